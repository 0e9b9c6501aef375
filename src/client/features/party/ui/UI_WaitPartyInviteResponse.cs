/*
 * Shows a dimension raid's party while it gathers and lets the master invite and enter. Outside
 * callers set the rule, limit, master and members, while invite answers and expiries arrive
 * through the events bound in WhenEnabled; these changes go into m_PartyContext and end in
 * Refresh. EachFrame runs two clocks, the pause between invitations and the lobby's deadline, and
 * closes the window when the deadline passes. Closing by any path also cancels the party play.
 */
using Engine;

/// <summary>The party of a dimension raid while it is gathered: who has accepted, who is still asked, and how long the lobby stays open.</summary>
public sealed partial class UI_WaitPartyInviteResponse : UIPopup, IHasDeadline
{
    public Label m_Title;
    public Label m_MemberCount;
    public Label m_RequireMemberCount;
    public List<UI_WaitPartyInviteResponseListItem> m_InvitedUserListItem = [];
    public Button m_Cancel;
    public Button m_Invite;
    public Button m_Enter;
    public Label m_InviteButtonText;
    public Label m_ExpireTimeTitle;
    public Label m_ExpireTime;

    private readonly PartyContext m_PartyContext = new();
    private StringUtil.UpdateTimeData m_AppliedTimeData;
    private bool m_IsMasterPlayer;
    private PartyRuleData? m_PartyRuleData;
    /// <summary>
    /// Negative means that no limit has been set, which keeps CanInvite false until SetMaxUserCount
    /// is called.
    /// </summary>
    private int m_MaxInviteCount = -1;
    private DateTime? m_ExpireDateTime;
    private float m_RemainInviteCooldownTime;

    public bool CanInvite => m_RemainInviteCooldownTime <= 0 && m_MaxInviteCount >= 0;
    /// <summary>
    /// Without a rule the right side is null and the comparison is false. With a minimum of 3, two
    /// accepted players are not enough and three are.
    /// </summary>
    public bool CanEnter => m_PartyContext.AcceptedUserCount >= m_PartyRuleData?.MinUserNum;

    private static PartyPlayManager Play => PartyPlayManager.instance;

    public void SetMaxUserCount(int count)
    {
        m_MaxInviteCount = count;
        Refresh();
    }

    public void SetRule(DimensionRaidRuleData? rule)
    {
        // A null rule clears the stored one, which empties the requirement text and blocks
        // entering.
        m_PartyRuleData = rule is null ? null : PartyRuleDataTable.instance.Get(rule.MapIndex, PartyRule.DIMENSION_RAID);
        m_RequireMemberCount.Text = m_PartyRuleData is null ? "" : PartyMatchingManager.GetMatchUserCountText(PartyMatchingManager.PartyMatchTypes.DimensionRaid, m_PartyRuleData.Index);
        Refresh();
    }

    public void SetMaster(long masterUserNumber)
    {
        m_IsMasterPlayer = masterUserNumber == CharacterManager.instance.GetSelectedCharacterObjectData()?.UserNumber;
        // Announces a real change of master: the former must be known and different, and the new
        // one must be listed so that his name is available. The first master is set silently. This
        // has to run before the number is overwritten below.
        if (m_PartyContext.MasterUserNumber is not 0 and var former && former != masterUserNumber && m_PartyContext.GetUser(masterUserNumber) is { } master)
            PartyTexts.Banner(TextEnum.UI_DIMENSIONRAID_MSG_03.Text(master.NickName));
        m_PartyContext.MasterUserNumber = masterUserNumber;
        Refresh();
    }

    public void LeaveMember(long userNumber)
    {
        m_PartyContext.Remove(userNumber);
        Refresh();
    }

    public void UpdateOrAddMember(PartyPlayMember member)
    {
        // Finds a pending request by user number and turns it into a member in place, so the
        // player keeps his row.
        m_PartyContext.GetOrAddUser(member.player.userNo).Update(member.player, isReady: true, expiredEpochTime: 0);
        Refresh();
    }

    public void UpdateOrAddRequest(PartyPlayInvite invite)
    {
        m_PartyContext.GetOrAddUser(invite.player.userNo).Update(invite.player, isReady: false, invite.invitieExpiredEpochTime);
        Refresh();
    }

    /// <summary>
    /// Empties just the data; the rows follow at the next Refresh.
    /// </summary>
    public void Clear() => m_PartyContext.Clear();

    /// <summary>
    /// Only loads the counter. EachFrame runs it down and updates the invite button from the next
    /// frame on.
    /// </summary>
    public void ResetInviteCooldown() => m_RemainInviteCooldownTime = ClientConfigDataTable.instance.FindIntValue("DIMENSIONRAID_INVITE_DELAY_TIME_SEC", 0);

    /// <summary>
    /// The remaining time is turned into a fixed moment on the server's clock, so the countdown
    /// does not drift with the frame rate.
    /// </summary>
    public void SetExpireTime(float expireRemainSeconds) => ShowExpireTime(NetworkManager.ServerNow.AddSeconds(expireRemainSeconds));

    public void Refresh()
    {
        m_Invite.ShowIf(m_IsMasterPlayer);
        m_Enter.ShowIf(m_IsMasterPlayer);
        (m_Invite.Interactable, m_Enter.Interactable) = (CanInvite, CanEnter);
        // Rows beyond the listed players get null and show as empty.
        foreach (var (place, row) in m_InvitedUserListItem.Index())
            row.UpdateView(m_PartyContext.GetAt(place));
        m_MemberCount.Text = TextEnum.UI_SHOP_TIER_TEXT_POINT_02.Text(m_PartyContext.AcceptedUserCount, m_MaxInviteCount);
    }

    public void Expired() => Close();

    public void OnClickCancel() => UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_DIMENSIONRAID_MSG_02).OnOK = Close;

    public void OnClickInvite() => UIManager.instance.New<UI_PartyInvitePopup>().SetPartyInviteUI();

    public void OnClickEnter()
    {
        // Asked again on the click, as the accepted count may have changed since the button was
        // last refreshed.
        if (CanEnter)
            Play.PartyPlayMatchingStart();
    }

    public override bool OnDownBackButton()
    {
        // Back asks the same question as the cancel button, so the party is not given up by one
        // press.
        OnClickCancel();
        return true;
    }

    /// <summary>Also gives the party play up.</summary>
    public override void Close()
    {
        base.Close();
        Play.RequestPartyPlayCancel();
        Play.ClearPartyPlayMembers();
        // The raid is left only if the player is already in its scene; otherwise cancelling the
        // party play is all there is to do.
        if (SceneManager.instance.IsDimensionRaidScene())
            DimensionRaidManager.instance.Exit(false);
    }

    protected override void WhenEnabled()
    {
        // Drops the deadline of an earlier showing. It comes before the bindings, so that a
        // deadline set by OnRaidStateChanged is not wiped out.
        ShowExpireTime(null);
        WhileShown.Add(Play.OnRecvPartyInviteResult, OnInviteResult);
        WhileShown.Add(Play.OnRecvPartyInviteExpired, OnInviteExpired);
        WhileShown.Add(Play.OnPartyMemberReadyChanged, Refresh);
        WhileShown.Bind(DimensionRaidManager.instance.CurrentRaidState, OnRaidStateChanged);
        Refresh();
    }

    protected override void EachFrame()
    {
        if (m_RemainInviteCooldownTime > 0)
            UpdateInviteCooldown();
        // With no deadline the subtraction gives null, the pattern fails and the frame ends here.
        if (m_ExpireDateTime - NetworkManager.ServerNow is not { } left)
            return;

        if (left >= TimeSpan.Zero)
        {
            StringUtil.TryUpdateTimeFormat(m_ExpireTime, (float)left.TotalSeconds, ref m_AppliedTimeData);
            return;
        }
        // The deadline is cleared before closing, so that the expiry is handled once and not again
        // in a following frame.
        ShowExpireTime(null);
        Expired();
    }

    private void UpdateInviteCooldown()
    {
        m_RemainInviteCooldownTime -= Clock.Delta;
        // Whole seconds with the fraction cut off: 2.9 shows 2, and the last second shows 0 before
        // the normal text returns.
        if (m_RemainInviteCooldownTime > 0)
            UtilCode.SetValue(m_InviteButtonText, (int)m_RemainInviteCooldownTime);
        else
            m_InviteButtonText.Text = TextEnum.UI_DIMENSIONRAID_TEXT_25.Text();
        // Follows the counter down, so the button becomes usable in the very frame in which the
        // pause ends.
        m_Invite.Interactable = CanInvite;
    }

    private void ShowExpireTime(DateTime? time)
    {
        m_ExpireDateTime = time;
        m_ExpireTimeTitle.ShowIf(time.HasValue);
        m_ExpireTime.ShowIf(time.HasValue);
    }

    private void OnRaidStateChanged(DimensionRaidManager.RaidStates state, ParameterType parameter)
    {
        // The countdown starts from the raid's remaining seconds once the raid has ended; other
        // states leave the deadline alone.
        if (state == DimensionRaidManager.RaidStates.End && DimensionRaidManager.instance.Context is { } raid)
            SetExpireTime(raid.RemainSeconds);
    }

    private void OnInviteResult(PartyRule rule, SC_PartyPlayInviteResult answer)
    {
        // Answers for other party rules are ignored, as are answers from players no longer listed,
        // so a late acceptance does not bring back someone already removed.
        if (rule != PartyRule.DIMENSION_RAID || m_PartyContext.GetUser(answer.userNo) is null)
            return;

        if (answer.isAccept)
            UpdateOrAddMember(answer.newMember);
        else
            LeaveMember(answer.userNo);
    }

    private void OnInviteExpired(PartyRule rule, SC_PartyPlayInviteExpiredPlayers notice)
    {
        if (rule != PartyRule.DIMENSION_RAID)
            return;

        // An expired request is handled like a departure; a number that is not listed removes
        // nothing.
        foreach (var player in notice.expiredPlayers)
            LeaveMember(player.userNo);
    }
}
