/*
 * Lets the player send ready messages, emoticons and party recruiting titles from two small
 * panels, and edit the texts in place. The shared base follows the first finger: the press decides
 * whether the panel counts as held, the release whether the subclass is asked to close. DoInit has
 * to run at each opening, since it notes the frame, clears the hold and fills the rows from
 * ChatManager by slot number. Rows hand edited texts to ChatManager under that number, and the
 * panel has the manager write them when it is disabled. The quick chat also counts idle seconds
 * and hides itself when they run out.
 */
using Engine;

/// <summary>A panel of ready texts. A click beside it closes it, and what was edited is saved when it hides.</summary>
public abstract class QuickPanel : UIBase, ISmallPanel
{
    /// <summary>The click that opened it is no click beside it.</summary>
    private int m_openedInFrame;

    /// <summary>A press began on it and has not ended.</summary>
    protected bool IsHeld { get; private set; }

    protected static ChatManager Manager => ChatManager.instance;

    /// <summary>It has just been opened.</summary>
    public virtual void DoInit() => (m_openedInFrame, IsHeld) = (Clock.Frame, false);

    public bool FoldPanel()
    {
        // Read before the panel is switched off, because afterwards it would be false in any case.
        // The caller learns from it whether there was something to fold.
        var wasOpen = Owner.Active;
        SetActiveObject(false);
        return wasOpen;
    }

    /// <summary>
    /// Called on the release of a press that lay wholly beside the panel. The subclasses leave the
    /// closing to the manager instead of hiding themselves.
    /// </summary>
    protected abstract void RequestClose();

    protected abstract void Save();

    protected override void EachFrame()
    {
        // Only the first finger is looked at. Without a finger nothing is judged, and IsHeld keeps
        // the value that the last press gave it.
        if (Input.Fingers is not [var finger, ..] || Clock.Frame == m_openedInFrame)
            return;

        // The second press of a double click on its button is no click beside it.
        if (finger.Phase == TouchPhase.Began)
            IsHeld = rectTransform.IsAt(finger.Position) || CanvasSystem.Running!.Pointers.Active.Any(LatePresses.IsLate);
        if (finger.IsDown)
            return;

        // Both ends of the press must lie outside. A press that begins on the panel and slides off
        // leaves it open, and so does one that begins outside and is lifted over it.
        if (!IsHeld && !rectTransform.IsAt(finger.Position) && Manager.Exists())
            RequestClose();
        IsHeld = false;
    }

    protected override void WhenDisabled()
    {
        // The panel can be disabled when the manager is already gone or switched off; then there
        // is nobody to write the texts, and saving is left out.
        if (Manager.Exists() && Manager.IsEnable())
            Save();
    }
}

/// <summary>The quick messages and the emoticons. Opened from the small chat, it also chooses the tab to write to.</summary>
[PlainTemplate(false)]
public sealed class UI_Chat_QuickChat : QuickPanel
{
    /// <summary>
    /// One toggle for each emoticon page, at the index of its page. While it is empty, DoInit takes
    /// the pages as not yet built.
    /// </summary>
    private readonly List<Toggle> m_pageToggles = [];
    private float m_HideDelayCurrent;

    public UI_Chat_QuickMsg[] m_MsgList = [];
    public SceneObject m_Top;
    public UI_Tab m_Tab;
    public PageScroller m_EmoticonScrollView;
    public UI_Chat_QuickChat_EmoticonPage m_EmoticonPageProto;
    public SceneObject m_Pagination;
    public Toggle m_ToggleProto;

    /// <summary>Seconds without a touch after which it hides.</summary>
    public float m_HideDelay = 15;

    public override void DoInit()
    {
        base.DoInit();
        (m_Top.Active, m_Tab.SelectedIndex) = (Manager.IsSimple(), (int)Manager.m_TabTypeSimple);
        for (var slot = 0; slot < m_MsgList.Length; slot++)
            m_MsgList[slot].DoInit(slot);
        // The pages are built at the first opening and kept; building them again would add a
        // second set of pages and toggles.
        if (m_pageToggles.Count == 0)
            BuildEmoticonPages();
        ResetHideDelay();
    }

    public void ResetHideDelay() => m_HideDelayCurrent = 0;

    public void OnSelectTab(int tabIndex)
    {
        // The index is cast straight to ChatTabType, and DoInit casts it back, so the tabs of
        // m_Tab must stand in the order of the enum values. The new tab is stored before the
        // manager is told of the change.
        Manager.m_TabTypeSimple = (ChatTabType)tabIndex;
        Manager.SimpleTabChanged();
    }

    public void OnPageChanged(int page)
    {
        // Without notify: false the switched toggles would run their OnChange handlers, which turn
        // the page again, even for a toggle being switched off.
        for (var i = 0; i < m_pageToggles.Count; i++)
            m_pageToggles[i].Switch(i == page, notify: false);
        ResetHideDelay();
    }

    protected override void RequestClose() => Manager.SetQuickChatClose();

    protected override void Save() => Manager.TryWriteQuickMsg();

    protected override void EachFrame()
    {
        base.EachFrame();
        // Runs after the base has updated IsHeld. A held panel stays at 0, and the count starts in
        // the frame of the release.
        m_HideDelayCurrent = IsHeld ? 0 : m_HideDelayCurrent + Clock.Delta;
        if (m_HideDelayCurrent >= m_HideDelay)
            Manager.HideQuickChat();
    }

    private void BuildEmoticonPages()
    {
        // Keys are cut into pages of as many as the template has slots, which must be at least
        // one. With 8 slots, 20 keys give pages of 8, 8 and 4.
        foreach (var keys in EmoticonDataTable.instance.Pool.Keys.Chunk(m_EmoticonPageProto.m_Emoticons.Length))
        {
            var page = m_EmoticonScrollView.AddPage(m_EmoticonPageProto.Owner);
            page.Get<UI_Chat_QuickChat_EmoticonPage>()!.Show(keys);

            // The count is taken before the toggle is added, so it equals the number of this page.
            // Each round has its own variable, and the handler below keeps the right one.
            var (toggle, number) = (m_ToggleProto.Owner.Copy(m_Pagination).Get<Toggle>()!, m_pageToggles.Count);
            toggle.Owner.Active = true;
            toggle.OnChange.Add(_ => m_EmoticonScrollView.TurnTo(number));
            m_pageToggles.Add(toggle);
        }
        m_EmoticonScrollView.TurnTo(0);
    }
}

public sealed class UI_Chat_QuickMsg : BComponent
{
    private int m_Index = -1;

    public ChatInputField m_inputField;

    /// <summary>
    /// The slot is stored while the argument is evaluated, so m_Index is already right when the
    /// text is set.
    /// </summary>
    public void DoInit(int slot) => m_inputField.Text = ChatManager.instance.GetQuickMsg(m_Index = slot);

    public void CheckInput(string text)
    {
        ChatManager.instance.SetQuickMsg(m_Index, text);
        Owner.GetAbove<UI_Chat_QuickChat>()!.ResetHideDelay();
    }

    public void OnClick_Send()
    {
        if (m_inputField.Message is not "" and var message)
            ChatManager.instance.SendQuickMessage(message);
    }
}

public sealed class UI_Chat_QuickChat_EmoticonPage : BComponent
{
    public UI_Chat_QuickChat_Emoticon[] m_Emoticons = [];

    public void Show(string[] keys)
    {
        // Goes through the slots and not the keys: past the end of a short last page the key is
        // null, which hides the slot instead of leaving the template's picture.
        for (var slot = 0; slot < m_Emoticons.Length; slot++)
            m_Emoticons[slot].Show(keys.ElementAtOrDefault(slot));
    }
}

public sealed class UI_Chat_QuickChat_Emoticon : BComponent
{
    public Image m_Emoticon;

    public string m_EmoticonKey { get; private set; } = "";

    /// <param name="key">Null hides the slot.</param>
    public void Show(string? key)
    {
        (Owner.Active, m_EmoticonKey) = (key is not null, key ?? "");
        m_Emoticon.Sprite = ChatManager.instance.GetEmoticon(m_EmoticonKey);
    }

    public void OnClick() => ChatManager.instance.SendQuickMessage(m_EmoticonKey);
}

/// <summary>The titles under which a party's leader looks for members.</summary>
[PlainTemplate(false)]
public sealed class UI_Chat_QuickPartyPR : QuickPanel
{
    public UI_Chat_QuickPartyPRMsg[] m_MsgList = [];

    public override void DoInit()
    {
        base.DoInit();
        for (var slot = 0; slot < m_MsgList.Length; slot++)
            m_MsgList[slot].DoInit(slot);
    }

    protected override void RequestClose() => Manager.SetQuickPartyPRClose();

    protected override void Save() => Manager.TryWritePartPRMsg();
}

public sealed class UI_Chat_QuickPartyPRMsg : BComponent
{
    private const int ShortestTitle = 2;

    private int m_Index = -1;

    public ChatInputField m_inputField;
    public Button m_SendButton;

    public void DoInit(int index)
    {
        // The default text only asks for a title: the empty field shows it as its hint.
        var title = ChatManager.instance.GetQuickPartyPRMsg(m_Index = index);
        m_inputField.Text = title == TextDataTable.instance.GetText(TextEnum.Party_UI_Message_RecruitDefault) ? "" : title;
        m_SendButton.Interactable = m_inputField.Text != "";
    }

    public void CheckInput(string text)
    {
        ChatManager.instance.SetQuickPartyPRMsg(m_Index, text);
        m_SendButton.Interactable = PartyManager.instance.IsPlayerMasterOfParty;
    }

    public void OnClick_Send()
    {
        // A title of one character is not sent, one of two is; a null message fails the pattern as
        // well.
        if (m_inputField.Message is { Length: >= ShortestTitle } title)
            ChatManager.instance.SendQuickPartPRMessage(title);
    }
}
