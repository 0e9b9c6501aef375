/*
 * Lists the guild's members with their war records and lets the player sort them. The sort key,
 * the direction and the sorted list all live in the shared GuildWarInformation: the option buttons
 * change them there and raise its notice, on which the board redraws its heading and list. Each
 * UI_GuildWarBoard_MemberRecordItem then looks up the personal record of its own member.
 */
using System.Globalization;
using Engine;

/// <summary>How each member has fared in the guild's wars.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildWarBoard_MemberRecord : UIBase
{
    public Label m_sortName;
    public Image m_imageSortType;
    public UI_GuildWarOptionButtons_MemberRecord m_uiSortOptionMember;
    public UI_ScrollViewTemplate m_scrollViewTemplate;

    private static GuildWarInformation War => UserDataStorage.GuildWarInfo.Value;

    public void OnClickSort() => m_uiSortOptionMember.Toggle();

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        m_uiSortOptionMember.Owner.Active = false;
        WhileShown.Listen(UserDataStorage.GuildWarInfo, (_, _) => UpdateView());
        // Draws what is held already, without waiting for the records requested on the next line.
        UpdateView();
        PacketFlow_Guild.Send_CS_GuildWarPersonalRecord();
    }

    protected override void WhenDisabled()
    {
        m_uiSortOptionMember.Owner.Active = false;
        base.WhenDisabled();
    }

    private void UpdateView()
    {
        m_imageSortType.Sprite = GuildManager.GetArrowImage(War.GuildWarMemberOrderType == E_GUILD_MEMBER_ORDER_TYPE.DESC);
        m_sortName.Text = War.GuildWarMemberSortType switch
        {
            E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_JOIN => TextEnum.GUILDWAR_UI_2.Text(),
            E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_WIN => TextEnum.GUILDWAR_UI_3.Text(),
            E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_LOSE => TextEnum.GUILDWAR_UI_4.Text(),
            _ => "",
        };
        m_scrollViewTemplate.SetData(War.SortedMembers);
    }
}

public sealed class UI_GuildWarBoard_MemberRecordItem : ScrollViewSlot
{
    private const int Digits = 5;

    /// <summary>
    /// Null until a member has been shown; OnClick does nothing in that case.
    /// </summary>
    private GuildMemberInformation? m_member;

    public Image m_jobImage;
    public Label m_charLv;
    public Label m_charName;
    public Image m_guildMaster;
    public Label m_charAtk;
    public Label m_charDef;
    public Label m_joinCount;
    public Label m_win;
    public Label m_lose;
    public Label m_draw;

    /// <summary>The newest first.</summary>
    public Label[] m_recentWar = [];
    public Color m_winColor = Color.White, m_drawColor = Color.White, m_loseColor = Color.White;

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not GuildMemberInformation member)
            return;

        m_member = member;
        m_jobImage.Sprite = UtilCode.GetIconByCharacterClassEmblem(member.charIndex);
        (m_charLv.Text, m_charName.Text) = (GuildLooks.Level(member.charLevel), member.char_nick);
        (m_charAtk.Text, m_charDef.Text) = (StringUtil.StringThousandsSeperate(member.charAtk), StringUtil.StringThousandsSeperate(member.charDef));
        m_guildMaster.Sprite = GuildManager.GetMamberTypeSprite(member.guildMemberType);
        // The mark is shown for the guild's master, a sub-master or an excellent member; for
        // others the sprite is set but stays hidden.
        m_guildMaster.Owner.Active = member.charNo == Guild.Guild.masterCharNo || Guild.IsGuildSubMaster(member.charNo) || member.guildMemberType == E_GUILD_MEMBER_TYPE.EXCELLENT;

        var record = UserDataStorage.GuildWarInfo.Value.GetPersonalRecord(member.charNo);
        (m_win.Text, m_lose.Text, m_draw.Text) = (TextOf(record.win), TextOf(record.lose), TextOf(record.draw));
        m_joinCount.Text = StringUtil.StringThousandsSeperate(record.PlayCount);
        UpdateView_Result(record);
    }

    public void OnClick()
    {
        if (m_member is not null)
            PacketFlow_Friend.Send_CS_CharacterPublicInfo(m_member.userNo, m_member.charNo);
    }

    private void UpdateView_Result(GuildWarPersonalRecord personlRecord)
    {
        // Each decimal digit of last_result is one GuildWarMatchupResult, read from the left. 312
        // becomes the text 312, so the first label gets 3, the second 1, the third 2, and the rest
        // are hidden. Zero or less means no results and hides every label.
        var results = personlRecord.last_result > 0 ? TextOf(personlRecord.last_result) : "";
        for (var i = 0; i < m_recentWar.Length; i++)
        {
            // Digits caps the reading at five, even with more labels or a longer number.
            // Subtracting '0' turns the character into the enum's value: '3' becomes 3.
            var result = i < results.Length && i < Digits ? (GuildWarMatchupResult)(results[i] - '0') : GuildWarMatchupResult.NONE;
            // NONE falls into the default arm below and takes the text of a loss, which goes
            // unseen because the label is hidden here.
            m_recentWar[i].Owner.Active = result != GuildWarMatchupResult.NONE;
            (m_recentWar[i].Text, m_recentWar[i].Color) = result switch
            {
                GuildWarMatchupResult.WIN or GuildWarMatchupResult.WIN_BY_DEFAULT => (TextEnum.GUILDWAR_UI_5.Text(), m_winColor),
                GuildWarMatchupResult.DRAW => (TextEnum.GUILDWAR_UI_6.Text(), m_drawColor),
                _ => (TextEnum.GUILDWAR_UI_7.Text(), m_loseColor),
            };
        }
    }

    /// <summary>
    /// The invariant culture gives plain digits without separators, which UpdateView_Result needs
    /// to read one result per character.
    /// </summary>
    private static string TextOf(int number) => number.ToString(CultureInfo.InvariantCulture);
}

/// <summary>By what the members are sorted. The same key once more turns the list round.</summary>
public sealed class UI_GuildWarOptionButtons_MemberRecord : UI_OpenedList
{
    /// <summary>
    /// The order must match m_sortOrderImage, because SetMemberSort pairs the two by position.
    /// </summary>
    private static readonly E_GUILD_MEMBER_SORT_TYPE[] Keys =
        [E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_JOIN, E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_WIN, E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_LOSE];

    /// <summary>Of the three keys.</summary>
    public Image[] m_sortOrderImage = [];

    private static GuildWarInformation War => UserDataStorage.GuildWarInfo.Value;

    public void Toggle()
    {
        Owner.Active = !Owner.Active;
        // The arrows are refreshed on opening only, since a choice closes the list.
        if (Owner.Active)
            SetMemberSort();
    }

    public void OnClick_SortJoin() => Sort(E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_JOIN);

    public void OnClick_SortWin() => Sort(E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_WIN);

    public void OnClick_SortLose() => Sort(E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_LOSE);

    private void SetMemberSort()
    {
        // Only the key in use can get the descending arrow; the images of the other keys get the
        // opposite one.
        foreach (var (image, key) in m_sortOrderImage.Zip(Keys))
            image.Sprite = GuildManager.GetArrowImage(key == War.GuildWarMemberSortType && War.GuildWarMemberOrderType == E_GUILD_MEMBER_ORDER_TYPE.DESC);
    }

    /// <summary>The notice makes the list draw itself anew.</summary>
    private void Sort(E_GUILD_MEMBER_SORT_TYPE key)
    {
        // Sorting has to precede the notice, since the listening view reads SortedMembers when it
        // is told.
        War.SortGuildWarMemberList(key, order: true);
        UserDataStorage.GuildWarInfo.NotifyValueChange(ParameterType.None);
        Owner.Active = false;
    }
}
