/*
 * Lets the player pick a guild member to receive a buff. The caller hands over the buff through
 * SetTargetGuildBuffData, which builds the member list from GuildInfo and redraws it; a later
 * change of GuildInfo runs the same method again with the stored buff. Each row keeps its member
 * and the buff, and a click passes both to a message box and closes this popup, so nothing is sent
 * to the server from here.
 */
using Engine;

/// <summary>The player chooses the member who gets a buff from him.</summary>
public sealed class UI_GuildPresent_Popup : UIPopup, IGuildWindow
{
    private List<GuildMemberInformation> m_GuildMemberList = [];
    /// <summary>
    /// Null until SetTargetGuildBuffData is called; until then rows are not filled and changes of
    /// GuildInfo are ignored.
    /// </summary>
    private GuildBuffData? m_GuildBuffData;

    public Label m_GuildMemberCountText;
    public UI_ScrollViewTemplate m_GuildMemberScrollView;

    public override void OnAwake()
    {
        m_GuildMemberScrollView.SetUpdateRectDelegate((indexUI, indexData) =>
        {
            // The index is checked against the present list, which may have become shorter than
            // the row asked for.
            if (m_GuildMemberScrollView.GetSlotByIndexUI<UI_GuildPresent_PopupItem>(indexUI) is var row && row.Exists() && indexData < m_GuildMemberList.Count && m_GuildBuffData is { } buff)
                row.UpdateView(m_GuildMemberList[indexData], buff);
        });
        WhileAlive.Listen(UserDataStorage.GuildInfo, (_, _) =>
        {
            if (m_GuildBuffData is { } buff)
                SetTargetGuildBuffData(buff);
        });
    }

    public void SetTargetGuildBuffData(GuildBuffData guildBuffData)
    {
        var guild = UserDataStorage.GuildInfo.Value;
        m_GuildBuffData = guildBuffData;
        m_GuildMemberCountText.Text = GuildLooks.Count(guild.MemberListCount, guild.Guild.maxMemberCount);
        // The player is left out of the rows but not out of the count above: in a guild of 30 the
        // label says 30 and the list has 29.
        m_GuildMemberList = guild.MemberList.FindAll(static member => member.charNo != UserDataStorage.AccountInfo.Value.SelectedCharacterNumber);
        m_GuildMemberScrollView.Resize(m_GuildMemberList.Count);
        m_GuildMemberScrollView.UpdateRect(true);
    }
}

/// <summary>A member who may get the present.</summary>
public sealed class UI_GuildPresent_PopupItem : BComponent
{
    private GuildMemberInformation? m_MemberInfo;
    private GuildBuffData? m_GuildBuffData;

    public Image m_JobImage, m_MemberTypeImage;
    public Label m_LevelText, m_NameText, m_AttackText, m_DefenceText, m_DonationPointText, m_ActivityPointText, m_TotalDonationPointText;
    public Button m_SelectButton, m_DisableButton;

    public void UpdateView(GuildMemberInformation memberInfo, GuildBuffData guildBuffData)
    {
        (m_MemberInfo, m_GuildBuffData) = (memberInfo, guildBuffData);
        GuildLooks.ShowClass(memberInfo.charIndex, m_JobImage);
        m_MemberTypeImage.Sprite = GuildManager.GetMamberTypeSprite(memberInfo.guildMemberType);
        m_MemberTypeImage.ShowIf(memberInfo.guildMemberType != E_GUILD_MEMBER_TYPE.NONE);
        (m_LevelText.Text, m_NameText.Text) = (GuildLooks.Level(memberInfo.charLevel), memberInfo.char_nick);
        m_AttackText.Text = StringUtil.StringThousandsSeperate(memberInfo.charAtk);
        m_DefenceText.Text = StringUtil.StringThousandsSeperate(memberInfo.charDef);
        m_DonationPointText.Text = StringUtil.StringThousandsSeperate(memberInfo.weeklyDonationPoint);
        m_ActivityPointText.Text = StringUtil.StringThousandsSeperate(memberInfo.weeklyActivityPoint);
        // The cast makes the addition run in 64 bits: 2,000,000,000 and 500,000,000 add up to more
        // than an int can hold.
        m_TotalDonationPointText.Text = StringUtil.StringThousandsSeperate((long)memberInfo.totalDonationPoint + memberInfo.totalActivityPoint);
        // The limit itself is still allowed: with a limit of 50, a member of level 50 can be
        // chosen and one of level 51 gets the disabled button.
        var isTooHigh = memberInfo.charLevel > guildBuffData.CanGiftLevelBelow;
        m_SelectButton.ShowIf(!isTooHigh);
        m_DisableButton.ShowIf(isTooHigh);
    }

    public void OnClickSelect()
    {
        // A row that has not been filled yet has nothing to give and ignores the click.
        if (m_MemberInfo is not { } member || m_GuildBuffData is not { } buff)
            return;
        UIManager.instance.GetOrNew<UI_BMessageBox_Present>().UpdateView(buff, member);
        if (PacketFlow.TryGetScreen<UI_GuildPresent_Popup>(out var popup))
            popup.Close();
    }
}
