/*
 * Serves two sets of editable texts and the panels that offer them: quick chat messages and party
 * recruiting titles. Each set is read and written by slot through QuickTexts and saved on request.
 * Opening and closing by button are only noted in a PanelSwitch, whose Update settles them
 * together; sending a text hides its panel at once.
 */
using Engine;

// The quick messages and the titles for recruiting a party, with their two panels.
public sealed partial class ChatManager
{
    private const float PartyViewPause = 3;

    /// <summary>
    /// The slot is added to the realm's first text, so slot 2 gives the text two values further on;
    /// those enum values must stay consecutive. Without one of these realms the text is empty.
    /// </summary>
    private readonly QuickTexts m_QuickMsgs = new("QuickMsg", 5, static slot => (E_REALM?)SelectedRealm?.Index switch
    {
        E_REALM.TARSK => (TextEnum.UI_Chat_100692 + slot).Text(),
        E_REALM.HOLLIN => (TextEnum.UI_Chat_100697 + slot).Text(),
        _ => "",
    });

    private readonly QuickTexts m_QuickPartyPRMsgs = new("QuickPartyPRMsg", 3, static _ => TextEnum.Party_UI_Message_RecruitDefault.Text());
    private readonly PanelSwitch m_QuickChat = new(), m_QuickPartyPR = new();

    public string GetQuickMsg(int index) => m_QuickMsgs[index];

    public void SetQuickMsg(int index, string value) => m_QuickMsgs[index] = value;

    public void TryWriteQuickMsg() => m_QuickMsgs.SaveChanges();

    public void SendQuickMessage(string msg)
    {
        if (!IsEnable() || !CanUseCurrentTab(showPopup: true))
            return;

        m_uiChat.m_ScrollView.ResetAnyKey();
        SendMessage(GetCurrentTabType(), msg);
        HideQuickChat();
    }

    /// <summary>Opens the panel at that place in the next frame, or closes it if it is open.</summary>
    public void ShowQuickChat(Box rect) => m_QuickChat.Toggle(rect);

    public void SetQuickChatClose() => m_QuickChat.RequestClose();

    public void HideQuickChat() => m_QuickChat.Hide();

    public string GetQuickPartyPRMsg(int index) => m_QuickPartyPRMsgs[index];

    public void SetQuickPartyPRMsg(int index, string value) => m_QuickPartyPRMsgs[index] = value;

    public void TryWritePartPRMsg() => m_QuickPartyPRMsgs.SaveChanges();

    /// <summary>
    /// The title goes to the party by its own packet, so the current tab is not checked as it is
    /// for a chat message.
    /// </summary>
    public void SendQuickPartPRMessage(string msg)
    {
        if (!IsEnable())
            return;

        PacketFlow_Party.CS_PartyPlayTitleChange(msg);
        m_uiChat.OnUseQuickPartyPRMessage();
        HideQuickPartPR();
    }

    /// <inheritdoc cref="ShowQuickChat"/>
    public void ShowQuickPartyPR(Box rect) => m_QuickPartyPR.Toggle(rect);

    public void SetQuickPartyPRClose() => m_QuickPartyPR.RequestClose();

    public void HideQuickPartPR() => m_QuickPartyPR.Hide();

    public void OnPartyPRViewClicked(long partyKey)
    {
        PacketFlow_Party.CS_PartyPlayMemberLiveInquiry(partyKey, true);
        m_Coroutine.StartCoroutine(PausePartyViewButtons());
    }

    /// <summary>
    /// Sets the buttons' flag for 3 seconds after an inquiry, then clears it.
    /// </summary>
    private IEnumerator<float> PausePartyViewButtons()
    {
        m_uiChat.SetPartyPRItemButtons(true);
        yield return SimpleCoroutine.WaitForSeconds(PartyViewPause);
        m_uiChat.SetPartyPRItemButtons(false);
    }

    /// <summary>
    /// Gathers what a frame wants of a panel. The click on its button is also a click beside it: together they close an open
    /// panel, rather than close it and open it again.
    /// </summary>
    private sealed class PanelSwitch
    {
        private QuickPanel? panel;
        private Box? place;
        private bool isCloseRequested;

        public bool Exists => panel.Exists();

        /// <summary>
        /// A new panel starts with nothing pending, so a wish meant for the old one cannot open or
        /// close it.
        /// </summary>
        public void Attach(QuickPanel? screen) => (panel, place, isCloseRequested) = (screen, null, false);

        public void Toggle(Box at)
        {
            LatePresses.TakeAsOne();
            place = at;
        }

        public void RequestClose() => isCloseRequested = true;

        public void Hide() => panel.ShowIf(false);

        /// <summary>
        /// Needs an attached panel, so Exists has to hold first. Either wish closes an open panel;
        /// on a closed one a place opens it and a lone close does nothing.
        /// </summary>
        public void Update()
        {
            if (panel!.Owner.Active && (place.Exists() || isCloseRequested))
            {
                Hide();
            }
            else if (place.Exists())
            {
                panel.SetActiveObject(true);
                panel.DoInit();
                UtilCode.SetRectTransform(panel.Owner, place, copyWithSizeDelta: false);
            }
            (place, isCloseRequested) = (null, false);
        }
    }
}
