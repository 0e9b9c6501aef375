/*
 * Edits one guild text, either the notice or the introduction, as chosen by the tab type given to
 * UpdateView. Each change of the input runs through OnChangedInputText, which enforces the limits
 * and, for the introduction, lets ShowPay choose between paying and taking back. OnClickOk then
 * sends the matching request, relying on the flag that ShowPay left. Call UpdateView before the
 * player can type or confirm, since the type and the saved introduction steer both.
 */
using Engine;

/// <summary>Writes the notice of the guild for its members, or what it tells to others, which costs it gold.</summary>
public sealed class UI_BMessageBox_Input : UIPopup, IGuildWindow
{
    public const int LIMIT_TEXT_COUNT = PlayerText.LongestNotice;

    private const int MostLines = 5;

    private UI_GuildBoard_Situation.TabType m_eGuildBoxType;
    private string m_guildIntro = "";
    /// <summary>
    /// The last text within the limits, put back when a change breaks them.
    /// </summary>
    private string m_oldWriteText = "";

    /// <summary>OK takes the introduction back in place of paying for it.</summary>
    private bool m_isAdvertiseRemove;

    public Label m_uiTextTitle;

    /// <summary>Seen while nothing is written.</summary>
    public Label m_uiTextContents;
    public TextInput m_uiWriteInput;
    public Label m_uiTextLength;
    public SceneObject m_goPay;
    public Label m_textPay;
    public Label m_textBtn;

    /// <summary>Hides the notice from everyone else.</summary>
    public Toggle m_GuildNoticeViewToggle;

    public override void OnAwake() => m_uiWriteInput.OnChange.Add(OnChangedInputText);

    /// <summary>
    /// The type and the saved text are stored first because OnChangedInputText, called below,
    /// decides by them.
    /// </summary>
    public void UpdateView(UI_GuildBoard_Situation.TabType type, string text)
    {
        (m_eGuildBoxType, m_guildIntro) = (type, text);
        var isNotice = type == UI_GuildBoard_Situation.TabType.Notice;
        m_uiTextTitle.Text = (isNotice ? TextEnum.GUILD_HARD_44 : TextEnum.GUILD_HARD_46).Text();
        m_uiTextContents.Text = TextDataTable.instance.GetTextFormat(TextEnum.UI_BMESSAGEBOX_INPUT_MSG, LIMIT_TEXT_COUNT);
        m_textPay.Text = StringUtil.StringThousandsSeperate(CommonConfigDataTable.instance.FindIntValue("GuildAdvertiseRegistGold", 0));
        m_GuildNoticeViewToggle.Owner.Active = isNotice;
        m_GuildNoticeViewToggle.IsOn = UserDataStorage.GuildInfo.Value.Guild.isNoticeHide;

        m_uiWriteInput.Text = text;
        // Called directly so that the length, the price and the button are right from the start,
        // without relying on the input to report the assignment.
        OnChangedInputText(text);
        if (!isNotice)
            return;

        // A notice costs nothing and never reaches ShowPay, so the price and the button text are
        // set here.
        m_goPay.Active = false;
        m_textBtn.Text = TextEnum.GUILD_HARD_45.Text();
    }

    public void OnChangedInputText(string text)
    {
        // Counts line breaks, not lines: four '\n' make five lines and pass, a fifth is refused. A
        // "\r\n" pair counts as two.
        if (text.Length > LIMIT_TEXT_COUNT || text.Count(static letter => letter is '\n' or '\r') >= MostLines)
        {
            m_uiWriteInput.Text = m_oldWriteText;
            return;
        }

        m_oldWriteText = text;
        m_uiTextLength.Text = $"{text.Length} / {LIMIT_TEXT_COUNT}";
        // With no saved introduction OK always pays. With "Join us" saved, the same text or an
        // empty field means taking it back, and "Join now" means paying again.
        if (m_eGuildBoxType == UI_GuildBoard_Situation.TabType.Intro)
            ShowPay(m_guildIntro.Length == 0 || (text.Length > 0 && text != m_guildIntro));
    }

    /// <param name="show">OK pays for the introduction; otherwise it takes it back.</param>
    public void ShowPay(bool show)
    {
        m_goPay.Active = show;
        m_textBtn.Text = (show ? TextEnum.GUILD_HARD_47 : TextEnum.GUILD_HARD_48).Text();
        m_isAdvertiseRemove = !show;
    }

    public void OnClickOk()
    {
        var (guild, text) = (UserDataStorage.GuildInfo.Value, m_uiWriteInput.Text);
        // Comes before the branches, so forbidden text stops even a removal, and the box stays
        // open for correction.
        if (IsForbidden(text))
            return;

        if (m_eGuildBoxType == UI_GuildBoard_Situation.TabType.Notice)
        {
            guild.RequestGuildChangeNotice(text, m_GuildNoticeViewToggle.IsOn);
        }
        else if (m_isAdvertiseRemove)
        {
            guild.RequestGuildAdvertiseRemove();
        }
        else if (!string.IsNullOrWhiteSpace(text))
        {
            // What he wrote stays until it is paid for.
            guild.RequestGuildAdvertiseRegist(text, Close);
            return;
        }
        else
        {
            // Reached when a paid introduction is empty or only blanks; the box stays open.
            UI_BMessageBox.Show(TextEnum.GUILD_MAIN_04);
            return;
        }
        Close();
    }

    public void OnClickCancel() => Close();

    /// <summary>Tells the player that others may not read what he wrote.</summary>
    internal static bool IsForbidden(string text)
    {
        // Either check is enough to refuse. The message is shown here, so callers only have to
        // stop on true.
        if (ForbiddenKeywordHelper.HasForbiddenWordInChat(text).Count == 0 && !ForbiddenKeywordHelper.HasForbiddebUnicode(text))
            return false;

        UI_BMessageBox.Show(TextEnum.MSG_COMMON_05, TextEnum.MESSAGE_UI_BMessageBox_Write_01);
        return true;
    }

    protected override void WhenStarted() => m_uiWriteInput.Select();
}
