/*
 * Lists the applicants to the player's guild and lets him sort, accept or refuse them. While the
 * board is shown, each change of the guild information redraws the counts, the sort caption and
 * the scroll list. The scroll view then calls back for each visible slot, and the slot takes its
 * applicant from the stored list by index. Rows keep the numbers of the applicant drawn last, and
 * their buttons send requests with these.
 */
using Engine;

/// <summary>Who has applied to the player's guild. Managers take them or refuse them.</summary>
public sealed class UI_GuildBoard_Support : UIBase
{
    private UI_GuildBoard_SupportListItem[] m_slots = [];

    public Label m_textMemberCount, m_textSupportCount, m_textSort;
    public Image m_imageSortArrow;
    public UI_ScrollViewTemplate m_scrollView;
    public UI_ItemSortOptionButtons_Support m_sortOptionButtons;
    public SceneObject m_goEmpty;

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    public override void OnAwake()
    {
        m_scrollView.SetUpdateRectDelegate(OnUpdateView_ScrollWikiItemSlot);
        // The slots are in the order of the scroll view's items, so that the callback's indexUI
        // finds the right one.
        m_slots = m_scrollView.GetItems<UI_GuildBoard_SupportListItem>()!;
    }

    public void UpdateView(GuildInformation info)
    {
        m_textMemberCount.Text = GuildLooks.Count(info.MemberListCount, info.Guild.maxMemberCount);
        m_textSupportCount.Text = GuildLooks.Count(
            info.JoinReqUserInfoListCount, CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.GuildJoinRequestCountMax, 0));
        m_goEmpty.Active = info.JoinReqUserInfoListCount == 0;
    }

    public void UpdateView_Sort()
    {
        m_imageSortArrow.Sprite = GuildManager.GetArrowImage(Guild.JoinReqUserOrderType == E_GUILD_MEMBER_ORDER_TYPE.DESC);
        m_textSort.Text = Guild.JoinReqUserSortType switch
        {
            E_GUILD_JOIN_SORT_TYPE.JOIN_TIME => TextEnum.GUILD_HARD_43.Text(),
            E_GUILD_JOIN_SORT_TYPE.CLASS => TextEnum.GUILD_HARD_39.Text(),
            E_GUILD_JOIN_SORT_TYPE.LEVEL => TextEnum.GUILD_HARD_37.Text(),
            E_GUILD_JOIN_SORT_TYPE.BATTLE_POINT => TextEnum.GUILD_HARD_40.Text(),
            E_GUILD_JOIN_SORT_TYPE.LOGIN_TIME => TextEnum.GUILD_HARD_42.Text(),
            _ => "",
        };
    }

    public void OnClickSort()
    {
        // The state is read before ShowIf changes it. The sort buttons are set up only when the
        // press opens them.
        var isOpen = m_sortOptionButtons.Owner.Active;
        m_sortOptionButtons.ShowIf(!isOpen);
        if (!isOpen)
            m_sortOptionButtons.SetSupportSort();
    }

    protected override void WhenEnabled() => WhileShown.Bind(UserDataStorage.GuildInfo, OnUpdateGuildInfo);

    protected override void WhenDisabled() => m_sortOptionButtons.ShowIf(false);

    private void OnUpdateGuildInfo(GuildInformation info, ParameterType parameter)
    {
        UpdateView(info);
        UpdateView_Sort();
        // The length is set before the slots are redrawn, since the list may have grown or shrunk.
        m_scrollView.Resize(info.JoinReqUserInfoListCount);
        m_scrollView.UpdateRect(true);

        // Also those who come while he reads the list, or with a reply that was on its way when he opened it.
        if (GuildManager.instance.NewReqRecvCount == 0)
            return;
        // The count is cleared before the listeners are called, so they already find it at 0. The
        // early return above spares them a call when nothing new has come.
        GuildManager.instance.RemoveReqRecvCount();
        GuildManager.OnGuildRewardUpdate.DoEach();
    }

    private void OnUpdateView_ScrollWikiItemSlot(int indexUI, int indexData)
    {
        // When the index has no applicant, the slot keeps what it showed.
        if (Guild.GetInfo(indexData, out var applicant))
            m_slots[indexUI].UpdateView(applicant!);
    }
}

public sealed class UI_GuildBoard_SupportListItem : BComponent
{
    private readonly RowOccupant m_occupant = new();
    private long m_i64UserNo, m_i64CharNo;
    private string m_charNick = "";

    public Image m_imageClass;
    public Label m_textLevel, m_textName, m_textAttack, m_textDefence, m_textReqTime, m_textConnect;

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    public void UpdateView(GuildSupportInformation applicant)
    {
        (m_i64UserNo, m_i64CharNo, m_charNick) = (applicant.userNo, applicant.charNo, applicant.char_nick);
        // Tells the occupant helper who stands in this row and how long the list is; OnClickCancel
        // relies on it.
        m_occupant.Set(m_i64CharNo, Guild.JoinReqUserInfoListCount);
        (m_textLevel.Text, m_textName.Text) = (GuildLooks.Level(applicant.charLevel), m_charNick);
        (m_textAttack.Text, m_textDefence.Text) = (UtilCode.UnitPoint(applicant.charAtk), UtilCode.UnitPoint(applicant.charDef));
        m_textReqTime.Text = GuildManager.ConvertToTimeText(applicant.reqTime, false);
        // Someone online gets a fixed text, anyone else the time of the last logout.
        m_textConnect.Text = applicant.isConnect ? TextEnum.GUILD_MEMBER_28.Text() : GuildManager.ConvertToTimeText(applicant.lastLogoutEpochTime, true);
        GuildLooks.ShowClass(applicant.charIndex, m_imageClass);
    }

    public void OnClickAccept()
    {
        // Copied before the question is asked, because the row may be redrawn for another
        // applicant while it is open. The answer then still concerns the one named in it.
        var charNo = m_i64CharNo;
        GuildWindows.Ask(TextEnum.GUILD_MEMBER_16.Text(m_charNick), () => Guild.RequestGuildJoinAccept(charNo));
    }

    public void OnClickCancel()
    {
        // A refusal is sent without a question, so a press counts only if the occupant helper
        // reports this applicant as noticed.
        if (m_occupant.IsNoticed)
            Guild.RequestGuildJoinReject(m_i64CharNo);
    }

    public void OnClickDetail() => PacketFlow_Friend.Send_CS_CharacterPublicInfo(m_i64UserNo, m_i64CharNo);
}
