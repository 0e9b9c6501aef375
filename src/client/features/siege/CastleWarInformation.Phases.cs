/*
 * Works out which phase the castle war is in from the schedule and the server's clock, and keeps
 * it current as time runs. SetScheduleIndex is the way in: it computes the phase and its
 * deadlines, may announce the bidding or offer the honour reward, and restarts CoUpdateTime. That
 * routine runs UpdateTime, which sends countdowns to listeners, switches the siege-point and
 * no-entry states, and calls SetScheduleIndex again when the phase has ended. New reward data
 * takes the same path, as it can change the phase.
 */
using System.Collections;
using Engine;
using static E_SIEGE_OPEN_CONTENTS_TYPE;

// What the castle war is at now, which follows from the schedule and the server's clock.
public sealed partial class CastleWarInformation
{
    private static readonly Wait BetweenLooks = Wait.Seconds(1), BetweenLooksWhenOver = Wait.Seconds(10);

    /// <summary>
    /// The phase last announced. A call that arrives at the same phase restarts the routine but
    /// notifies nobody.
    /// </summary>
    private E_SIEGE_OPEN_CONTENTS_TYPE m_ContentsTypeOld;
    private DateTime m_ExpiredTime, m_CalculateTime, m_SiegePointGiveOpenTime, m_SiegePointGiveCloseTime;

    /// <summary>From then on nobody visits the castle, until its siege is over.</summary>
    private DateTime? m_NoEnterTime;

    /// <summary>The end of the phase has not been dealt with.</summary>
    private bool m_IsWaitUpdateTime = true;
    private Routine? m_CoUpdateTime;

    public enum E_SIEGE_POINT { NONE = 0, CAN = 1, MAX = 2 }

    public E_SIEGE_OPEN_CONTENTS_TYPE ContentsType { get; private set; }
    public int ScheduleIndex { get; private set; }

    /// <summary>Whether siege points can be given to guilds now.</summary>
    public E_SIEGE_POINT SiegePointType { get; private set; }

    /// <summary>The castles are closed, as their siege begins soon.</summary>
    public bool IsNoEnter { get; private set; }

    /// <summary>The rest of the phase, each second.</summary>
    public XAction<TimeSpan> OnTimeSpan { get; } = new();

    /// <summary>The time until the siege, each second.</summary>
    public XAction<TimeSpan> OnCalculateTimeSpan { get; } = new();

    /// <summary>What the player's guild may be rewarded with for the schedule before this one.</summary>
    public GuildSiegeHonorRewardInfo SiegeHonorRewardInfo { get; private set; }

    /// <summary>What he has claimed of it.</summary>
    public GuildMemberSiegeHonorRewardInfo MemberSiegeHonorRewardInfo { get; private set; }

    private static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);
    private static AccountLocalData Seen => UserDataStorage.AccountLocalInfo;

    public SiegeTimeTableData? GetNowSiegeTimeTableData() => SiegeTimeTableDataTable.instance.Get(ScheduleIndex);

    /// <summary>The phase still runs.</summary>
    public bool BeInTime() => BeInTime(m_ExpiredTime);

    /// <summary>
    /// The end itself is outside: at 12:00:00, an end of 12:00:00 is no longer in time.
    /// </summary>
    public bool BeInTime(DateTime end) => end > Now;

    public void SetScheduleIndex(int scheduleIndex)
    {
        ScheduleIndex = scheduleIndex;
        // Without a row for the index, the phase, the deadlines and the routine stay as they were,
        // though ScheduleIndex is already the new one.
        if (GetNowSiegeTimeTableData() is not { } schedule)
            return;

        (ContentsType, m_ExpiredTime) = PhaseOf(schedule, Now);
        if (ContentsType == BID)
            TellOfBidding();
        // Must run before the comparison with m_ContentsTypeOld, as it may turn BID_WAIT into
        // HONOR_REWARD and bring m_ExpiredTime forward.
        if (ContentsType == BID_WAIT && OwnGuild != 0)
            LookForHonorReward();
        // With a siege at 20:00 and a value of 600, entry ends after 19:50. In other phases null
        // lifts the ban, so it is gone once the siege opens.
        m_NoEnterTime = ContentsType == SIEGE_WAR_WAIT ? schedule.SiegeTimeOpen - Seconds("SiegeVisitimpossibleTime") : null;
        m_CalculateTime = schedule.SiegeTimeOpen;
        (m_SiegePointGiveOpenTime, m_SiegePointGiveCloseTime) =
            (schedule.SiegeTimeOpen - Seconds("SiegePointReceiveTimeStart"), schedule.SiegeTimeOpen - Seconds("SiegePointReceiveTimeEnd"));

        // UpdateTime also gets here from within the running routine; stopping the old one keeps
        // two loops from counting side by side.
        m_CoUpdateTime?.Stop();
        m_CoUpdateTime = GameApp.instance.StartRoutine(CoUpdateTime());
        if (ContentsType == m_ContentsTypeOld)
            return;

        m_ContentsTypeOld = ContentsType;
        if (ContentsType != SIEGE_WAR)
            m_IsEnteringCastleWar = false;
        NotifyChange();
    }

    public void SetGuildSiegeHonorRewardInfo(GuildSiegeHonorRewardInfo info)
    {
        SiegeHonorRewardInfo = info;
        SetScheduleIndex(ScheduleIndex);
    }

    public void SetGuildMemberSiegeHonorRewardInfo(GuildMemberSiegeHonorRewardInfo info)
    {
        MemberSiegeHonorRewardInfo = info;
        SetScheduleIndex(ScheduleIndex);
    }

    private static TimeSpan Seconds(string key) => TimeSpan.FromSeconds(CommonConfigDataTable.instance.FindIntValue(key, 0));

    private static void NotifyChange()
    {
        UserDataStorage.CastleWarInfo.NotifyValueChange(ParameterType.None);
        IndicatorManager.CastleWarIndicatorInformation.UpdateIndicator();
    }

    /// <summary>
    /// Each phase includes its start and excludes its end. With bids from 10:00 to 12:00 and a
    /// siege at 20:00, 12:00 sharp gives SIEGE_WAR_WAIT until 20:00.
    /// </summary>
    private static (E_SIEGE_OPEN_CONTENTS_TYPE Phase, DateTime End) PhaseOf(SiegeTimeTableData schedule, DateTime now)
    {
        if (now < schedule.BidTimeClose)
            return now < schedule.BidTimeOpen ? (BID_WAIT, schedule.BidTimeOpen) : (BID, schedule.BidTimeClose);
        if (now < schedule.SiegeTimeOpen)
            return (SIEGE_WAR_WAIT, schedule.SiegeTimeOpen);
        // The close depends on the schedule's rule. After it, NONE gets the epoch as its end,
        // which is long past, so BeInTime() is false.
        return schedule.SiegeTimeClose(SiegeRuleDataTable.instance.GetData(schedule.RuleIndex)) is var end && now < end ? (SIEGE_WAR, end) : (NONE, UtilCode.EpochToDateTime(0));
    }

    /// <summary>Once for a schedule, and only where the player can do something about it.</summary>
    private void TellOfBidding()
    {
        if (!SceneManager.instance.IsFieldScene() || Seen.CastleWarBid == ScheduleIndex || !Guild.IsJoinedGuild()
            || UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.SIEGE_WAR, 0, 0))
        {
            return;
        }
        // Marked only after the checks passed, so a player who was outside the field can still be
        // told by a later call during the bidding.
        Seen.CastleWarBid = ScheduleIndex;
        ContestNews.Tell(TextEnum.CastleWarInformation_17006098.Text());
    }

    /// <summary>Before the next bidding, who was in the guild when it won its castle may claim a reward.</summary>
    private void LookForHonorReward()
    {
        var reward = SiegeHonorRewardInfo;
        // Only the schedule just before counts: a reward of 41 is offered while 42 holds, if it is
        // the own guild's and neither claimed nor marked as seen.
        if (Seen.CastleWarHonorReward == reward.scheduleIndex || reward.scheduleIndex + 1 != ScheduleIndex
            || MemberSiegeHonorRewardInfo.scheduleIndex == reward.scheduleIndex || reward.guildNo != OwnGuild)
            return;

        var expires = UtilCode.EpochToDateTime(reward.expireTime);
        if (!BeInTime(expires))
        {
            Seen.CastleWarHonorReward = reward.scheduleIndex;
            return;
        }

        // A reward that expires before the bidding opens ends the phase early; the next look then
        // finds it expired, marks it and falls back to BID_WAIT.
        if (expires < m_ExpiredTime)
            m_ExpiredTime = expires;
        if (Guild.GetInfo(UserDataStorage.AccountInfo.Value.SelectedCharacterNumber) is not { } member)
            return;
        // Joining must come strictly before the reward: for a reward of 1000, a member of 900 gets
        // it, while one of 1000 has it marked as seen.
        if (reward.insertTime > member.joinEpochTime)
            ContentsType = HONOR_REWARD;
        else
            Seen.CastleWarHonorReward = reward.scheduleIndex;
    }

    private IEnumerator CoUpdateTime()
    {
        while (true)
            yield return UpdateTime() ? BetweenLooks : BetweenLooksWhenOver;
    }

    /// <returns>Whether something is going on.</returns>
    private bool UpdateTime()
    {
        var now = Now;
        UdpateTimeSiegePoint(now);
        OnCalculateTimeSpan.DoEach(m_CalculateTime - now);
        // When all is over, the phase countdown and the no-entry check rest, but siege points and
        // the time until the siege are still updated.
        if (ContentsType == NONE)
            return false;

        var remain = m_ExpiredTime - now;
        if (remain > TimeSpan.Zero)
            m_IsWaitUpdateTime = true;
        else if (m_IsWaitUpdateTime)
        {
            // Lowered before the call, so that if the schedule has no row and the end stays past,
            // the lookup is not repeated each second.
            m_IsWaitUpdateTime = false;
            SetScheduleIndex(ScheduleIndex);
        }

        BeIsNoEnterTime(now);
        OnTimeSpan.DoEach(remain);
        return true;
    }

    private void UdpateTimeSiegePoint(DateTime now)
    {
        var type = m_SiegePointGiveOpenTime <= now && now < m_SiegePointGiveCloseTime ? E_SIEGE_POINT.CAN : E_SIEGE_POINT.NONE;
        if (type == SiegePointType)
            return;
        SiegePointType = type;
        NotifyChange();
    }

    private void BeIsNoEnterTime(DateTime now)
    {
        // A comparison with null is false, so no deadline means that entry is open.
        IsNoEnter = m_NoEnterTime < now;
        if (!IsNoEnter || Seen.CastleWarNoEnter == ScheduleIndex)
            return;
        Seen.CastleWarNoEnter = ScheduleIndex;
        UserDataStorage.CastleWarInfo.NotifyValueChange(ParameterType.None);
    }
}
