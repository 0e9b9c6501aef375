/*
 * Shows the first of the player's open applications to a guild, or an empty state if there is
 * none. While visible, the board follows the stored search information, and each change runs
 * through UpdateView. That method fills the labels and selects the remembered tab, whose handler
 * writes either the notice or the introduction. From here the player can cancel the application or
 * open the guild's member list, which is requested first and shown when its event arrives.
 */
using Engine;

/// <summary>The guild that the player has applied to.</summary>
public sealed class UI_GuildBoard_Apply : UIBase
{
    public enum TabType
    {
        Notice = 0,
        Intro = 1,
        Max = 2,
    }

    private TabType m_tabType;
    /// <summary>
    /// 0 while no application is shown; OnShowGuildMember relies on that to do nothing.
    /// </summary>
    private long m_guildNo;

    public SceneObject m_goGuildNone, m_goGuildReq, m_goNoRank, m_goTopRank, m_containerNameChanged, m_goNoticeHide;
    public Label m_textGuildName, m_textGuildLv, m_textMasterName, m_textGuildMember, m_textGuildRank, m_textReqTime, m_textGuildCreateTime;
    public Label m_textGold, m_textRelic, m_textGuildFameExp, m_GuildCategoryText, m_textNameChanged, m_textGuildText;
    public UI_Gauge m_uiGaugeGuildFame;
    public UI_TabControl_Basic m_uiTabControl;

    private static GuildSearchInformation Search => UserDataStorage.GuildSearchInfo.Value;

    /// <summary>
    /// Bound once for the life of the board, not at each showing, so reopening does not add the
    /// handler again.
    /// </summary>
    public override void OnAwake() => WhileAlive.Add(m_uiTabControl.OnSelectTabEvent, OnSelectTabEvent);

    public void UpdateView(GuildSearchInformation info)
    {
        var hasRequest = info.GuildJoinReqInfoCount > 0;
        (m_guildNo, m_goGuildNone.Active, m_goGuildReq.Active) = (0, !hasRequest, hasRequest);
        if (!hasRequest)
            return;

        // Only slot 0 is shown, even if there are more applications. Reading it is allowed only
        // after the count was checked above.
        var request = info.GetGuildJoinReqInfoBySlotIndex(0);
        m_guildNo = request.guildNo;
        (m_textGuildName.Text, m_textMasterName.Text, m_textGuildLv.Text) = (request.guildName, request.masterCharNick, GuildLooks.Level(request.guildLevel));
        m_textGuildMember.Text = GuildLooks.Count(request.guildMemberCount, request.guildMemberCountMax);
        m_textReqTime.Text = GuildManager.ConvertToTimeText(request.reqTime, true);
        m_textGuildCreateTime.Text = GuildManager.ConvertToTimeText(request.guildCreateTime, false);
        (m_textGold.Text, m_textRelic.Text) = (UtilCode.UnitPoint(request.guildGold), UtilCode.UnitPoint(request.guildRelicPiece));
        GuildLooks.ShowRank(request.guildRank, m_textGuildRank, m_goNoRank, m_goTopRank);
        GuildLooks.ShowExperience(request.guildLevel, request.guildExp, request.guildExpMax, m_uiGaugeGuildFame, m_textGuildFameExp);
        GuildLooks.ShowFormerName(request.beforeGuildName, request.guildName, m_containerNameChanged, m_textNameChanged);
        m_GuildCategoryText.Text = request.GetGuildCategoryString();
        // The notice or introduction is written only in OnSelectTabEvent, so the remembered tab is
        // selected again for the new data.
        m_uiTabControl.SelectTabView((int)m_tabType);
    }

    public void OnSelectTabEvent(int tabIndex)
    {
        // Stored before the check for an application, so a tab chosen while there is none still
        // applies once one arrives.
        m_tabType = (TabType)tabIndex;
        if (Search.GuildJoinReqInfoCount == 0)
            return;
        var request = Search.GetGuildJoinReqInfoBySlotIndex(0);
        var isNotice = m_tabType == TabType.Notice;
        m_textGuildText.Text = isNotice ? request.guildNotice : request.guildIntro;
        // The hidden mark belongs to the notice alone; on the introduction it is off even if the
        // guild hides its notice.
        m_goNoticeHide.Active = isNotice && request.isGuildNoticeHide;
    }

    /// <summary>
    /// Nothing is sent until the player presses OK. The application is read at that moment, not
    /// when the box opens, so it is the one then in slot 0. The amount in the text comes from the
    /// configuration and is 0 if the key is absent.
    /// </summary>
    public void OnClickJoinCancel() => UI_BMessageBox.ShowOkCancel(
        TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.GuildSearchInformation_20008.Text(CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.GuildJoinGold, 0))).OnOK = static () => Search.RequestGuildJoinReqCancel(Search.GetGuildJoinReqInfoBySlotIndex(0).guildNo);

    public void OnShowGuildMember()
    {
        if (m_guildNo < 1)
            return;
        // Listens before asking, so the answer cannot come too early. ShowMembers takes the
        // listener off again after one call.
        WhileAlive.Add(GuildManager.OnGuildSearchMemberList, ShowMembers);
        UserDataStorage.GuildInfo.Value.RequestGuildSearchMemberList(m_guildNo);
    }

    public void OnClickShaerMateriralHelp() => UIManager.instance.Open<UI_BMessageBox_Guild>();

    protected override void WhenEnabled()
    {
        // With no application in the storage there is nothing to refresh, so no request is made.
        if (Search.GuildJoinReqInfoCount > 0)
            Search.RequestGuildJoinReqList();
        WhileShown.Bind(UserDataStorage.GuildSearchInfo, (info, _) => UpdateView(info));
    }

    /// <summary>
    /// The next showing starts on the notice, whichever tab was left open.
    /// </summary>
    protected override void WhenDisabled() => m_tabType = TabType.Notice;

    private void ShowMembers()
    {
        // Removed first, so that a member list requested later from elsewhere does not open the
        // member view through this board. If the guild screen has closed meanwhile, the answer has
        // no further effect.
        GuildManager.OnGuildSearchMemberList.Remove(ShowMembers);
        if (PacketFlow.TryGetScreen<UI_GuildSystem>(out var frame))
            frame.ShowGuildMember();
    }
}
