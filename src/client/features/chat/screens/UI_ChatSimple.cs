/*
 * Runs the small chat: it lists the manager's m_SimpleChats and sends what is written to
 * m_TabTypeSimple. OnAwake notes the normal height and applies the layout, while DoInit connects
 * the list to the manager and to the scroll flag. A tap on the list is told from a scroll by the
 * two press flags, and EachFrame turns it into a request in m_ToShowChat, which opens the window.
 * The chosen layout decides the places of the buttons, the height of the list and where the quick
 * chat opens.
 */
using Engine;

/// <summary>The small chat of the play screen: the latest lines, a field to write in, and a tap that opens the window.</summary>
[PlainTemplate(false)]
public sealed class UI_ChatSimple : UIBase
{
    /// <summary>
    /// The height of the list in the normal layout, kept because Relocate overwrites the one in the
    /// scene.
    /// </summary>
    private float m_ViewportHeight1;
    private bool m_IsDown, m_IsScrollStarted;

    /// <inheritdoc cref="UI_Chat.ShowNPCChat"/>
    public bool ShowNPCChat;
    public UI_ScrollViewTemplateFlexable m_ScrollView;
    public ChatInputField m_inputField;

    /// <summary>They take the colour of the tab that is written to.</summary>
    public Image m_keyboardImg, m_QuickChatImg, m_VoiceChatImg, m_PlayerHelpImg;

    /// <summary>Covers the field while that tab cannot be used.</summary>
    public SceneObject m_NoUseKeyboard;
    public SceneObject m_ButtonPlayerHelp;
    public Clip m_PlayerHelpTweenAlpha;
    public Group m_PlayerHelpCanvasGroup;
    public RectInfoStruct m_RectInfos = new();

    private static ChatManager Manager => ChatManager.instance;

    public override void OnAwake()
    {
        // Must be read before Relocate, which may already set the small height; the normal one
        // could then not be restored.
        m_ViewportHeight1 = m_ScrollView.rectTransform.Height;
        Relocate();
        m_ButtonPlayerHelp.Active = SceneManager.instance is var scenes && scenes.Exists() && scenes.IsFieldScene();
    }

    /// <summary>
    /// The last delegate marks that scrolling has begun, so that the release of this press does not
    /// count as a tap.
    /// </summary>
    public void DoInit() => m_ScrollView.SetDelegateFunctions(
        static (item, at, justCalcHeight) => Row(item).UpdateChat(Manager.m_SimpleChats[at], justCalcHeight),
        static () => Manager.m_SimpleChats.Count,
        static item => Row(item).m_Index,
        static at => Manager.m_SimpleChats[at].index,
        () => m_IsScrollStarted = true);

    /// <inheritdoc cref="UI_Chat.CacheChat"/>
    public void CacheChat(ChatClass chat) => Row(m_ScrollView.Proto).UpdateChat(chat, justCalcHeight: true);

    /// <summary>Takes the size that the options ask for.</summary>
    public void Relocate()
    {
        var (places, isSmall) = (m_RectInfos, Configuration.ChatSimpleMinimize);
        UtilCode.SetRectTransform(places.QuickChat.Owner, isSmall ? places.QuickChat2 : places.QuickChat1, copyWithSizeDelta: false);
        UtilCode.SetRectTransform(places.Keyboard.Owner, isSmall ? places.Keyboard2 : places.Keyboard1, copyWithSizeDelta: false);
        m_ScrollView.rectTransform.Height = isSmall ? places.ViewportHeight2 : m_ViewportHeight1;
    }

    public void DoAutoScroll() => m_ScrollView.DoAutoScroll();

    public void ChangeBottomButtonColor(Color color) => m_keyboardImg.Color = m_QuickChatImg.Color = m_VoiceChatImg.Color = m_PlayerHelpImg.Color = color;

    public void SetActiveNoUseKeyboard(bool isBlocked) => m_NoUseKeyboard.Active = isBlocked;

    /// <summary>Lets the help button blink, as somebody calls.</summary>
    public void FirePlayerHelpAlarm(bool isOn)
    {
        if (isOn)
        {
            m_PlayerHelpTweenAlpha.Play();
            return;
        }
        // The clip may stop halfway through a blink, so the alpha is set back to full by hand.
        m_PlayerHelpTweenAlpha.Stop();
        m_PlayerHelpCanvasGroup.Alpha = 1;
    }

    /// <summary>
    /// Clears the scroll flag with each new press, or an earlier scroll would keep the next tap
    /// from opening the window.
    /// </summary>
    public void OnPressList() => (m_IsDown, m_IsScrollStarted) = (true, false);

    public void CheckEnd(string message)
    {
        // A message that the manager did not accept is put back into the field, so the player need
        // not write it again.
        if (!Manager.SendMessage(Manager.m_TabTypeSimple, message))
            m_inputField.Text = message;
    }

    public void OnClick_Keyboard()
    {
        // The field is selected only if the tab can be used; otherwise the check is asked to show
        // a popup with the reason.
        if (Manager.CanUseCurrentTab(showPopup: true))
            m_inputField.m_inputField.Select();
    }

    public void OnClick_NoUseKeyboard() => Manager.ShowErrorPopupGuildParty(Manager.m_TabTypeSimple);

    public void OnClick_QuickChat() => Manager.ShowQuickChat(Configuration.ChatSimpleMinimize ? m_RectInfos.QuickChatUIRect2 : m_RectInfos.QuickChatUIRect1);

    public void OnClick_PlayerHelp() => Manager.SendPlayerHelp(Manager.m_TabTypeSimple);

    public void OnClick_ScreenShot() => UIManager.instance.GetOrNewAsync<UI_ScreenShotMode>(static (_, screen) =>
    {
        screen.SetActiveObject(true);
        UIManager.instance.OnTargetLayer(UIManager.instance.UIScreenShotLayers);
    });

    protected override void EachFrame()
    {
        if (!Manager.Exists())
            return;

        if (Manager.m_ToShowChat)
        {
            // Cleared before the window is opened, so that one request opens it once.
            Manager.m_ToShowChat = false;
            Manager.ShowChat(true);
        }
        // Judged when no finger is left on the screen. A press without scrolling sets the request,
        // one with scrolling sets it to false. As the request is read above, the window opens in
        // the next frame at the earliest.
        if (m_IsDown && Input.FingerCount == 0)
            (m_IsDown, Manager.m_ToShowChat) = (false, !m_IsScrollStarted);
    }

    private static UI_ChatSimpleListItem Row(SceneObject item) => item.Get<UI_ChatSimpleListItem>()!;

    /// <summary>Places in the normal layout (1) and in the minimised one (2).</summary>
    [Record]
    public sealed class RectInfoStruct
    {
        /// <summary>
        /// The box without a number is the one that Relocate moves; the numbered ones only give the
        /// places to copy.
        /// </summary>
        public Box QuickChat, QuickChat1, QuickChat2;
        public Box Keyboard, Keyboard1, Keyboard2;
        public Box QuickChatUIRect1, QuickChatUIRect2;
        /// <summary>
        /// Has no partner for the normal layout, because OnAwake takes that height from the scene.
        /// </summary>
        public float ViewportHeight2;
    }
}
