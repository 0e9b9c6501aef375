/*
 * Adds two raid features to the waiting bar: a timed call for supporters, and the notice that a
 * raid may start with fewer players. RunRaidSupportWaiting and StopRaidSupportWaiting start and
 * end the call by setting m_RaidSupportStartTime. After that EachFrame drives UpdateRaidSupport
 * and UpdateRaidCorrection, once for each new second shown. Whether a call is running is also kept
 * in Matching, and both must agree before the call's seconds are counted.
 */
using Engine;
using static PartyMatchingManager;

// The lines that only raids have: the call for supporters, and the start with fewer players after a long wait.
public sealed partial class UI_PartyMatchWaiting
{
    public Button m_RaidSupportRequestButton;
    public Button m_RaidSupportRequestingButton;
    public Label m_RaidSupportRequestingText;
    public SceneObject m_RaidInfoRoot;
    public Label m_RaidInfoTitle;
    public Label m_RaidInfoMatchWaiting;
    public Label m_RaidInfoMatchWaitingTime;
    public Label m_RaidInfoMatchReady;
    public Label m_RaidInfoMatchReadyDescription;

    /// <summary>
    /// Clock.RealTime at the start of the call; 0 means that no call is being timed.
    /// </summary>
    private double m_RaidSupportStartTime;

    public void UpdateButtonState(WaitType waitType, MatchArgument matchArgument)
    {
        // If the map has no genocide data, the pattern fails on the null and canCall is false.
        // With canCall true exactly one of the two buttons shows, otherwise neither.
        var canCall = waitType == WaitType.WaitAutoPartyMatch && matchArgument.matchType == E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH &&
            IndunRuleDataTable.instance.GetGenocideDungeonPairDataPair(matchArgument.mapIndex) is { GenocideDungeonData.IsActiveSupport: true } &&
            RaidSupportHelper.HasGenocideTicket(matchArgument.mapIndex);
        m_RaidSupportRequestButton.ShowIf(canCall && !Matching.IsWaitingForRaidSupport);
        m_RaidSupportRequestingButton.ShowIf(canCall && Matching.IsWaitingForRaidSupport);
    }

    public void RunRaidSupportWaiting()
    {
        // The start time must be set first, since UpdateRaidSupport returns while it is 0. The
        // update then writes the text at once instead of at the next full second.
        SetRaidSupportStart(Clock.RealTime);
        UpdateRaidSupport();
    }

    public void StopRaidSupportWaiting() => SetRaidSupportStart(0);

    public void SetRaidPartyMatchUI(bool root, bool title)
    {
        m_RaidInfoRoot.Active = root;
        m_RaidInfoTitle.ShowIf(title);
    }

    public void OnClickRaidSupportRequest()
    {
        // Taken before the question is asked, so the answer is handled by the match type at the
        // time of the press. A genocide dungeon may repeat its call while one is running; other
        // types may not.
        var isGenocide = m_PartyMatchType == PartyMatchTypes.GenocideDungeon;
        if (Matching.IsWaitingForRaidSupport && !isGenocide)
            return;

        UI_BMessageBox.ShowOkCancel(TextEnum.UI_GENO_SUPPORT_CONFIRM_TITLE, TextEnum.UI_GENO_SUPPORT_CONFIRM).OnOK = () =>
        {
            if (isGenocide)
                PacketFlow_Chat.Send_CS_ChatRequest(ChatRequestType.OPEN, $"{Matching.MatchingMapIndex}", ChatRequestTypeEx.GENOCIDE_DUNGEON_SUPPORT);
            Matching.WaitRaidSupportMatiching();
        };
    }

    private void SetRaidSupportStart(double realTime)
    {
        m_RaidSupportStartTime = realTime;
        m_RaidSupportRequestButton.ShowIf(realTime == 0);
        m_RaidSupportRequestingButton.ShowIf(realTime != 0);
    }

    private void UpdateRaidSupport()
    {
        if (!Matching.IsWaitingForRaidSupport || m_RaidSupportStartTime == 0)
            return;

        var seconds = SecondsSince(m_RaidSupportStartTime);
        // The limit itself still counts as waiting: with a limit of 30, second 30 is shown and
        // second 31 ends the call.
        if (seconds > CommonConfigDataTable.instance.FindIntValue("RaidSupportRefreshTime", 0))
            Matching.StopRaidSupportMatching();
        else
            m_RaidSupportRequestingText.Text = TextEnum.UI_RAID_SUPPORT_WAIT.Text(seconds);
    }

    private void UpdateRaidCorrection()
    {
        // The rule stays null unless this is a party raid whose start time has arrived, and null
        // hides the whole block below.
        var rule = m_PartyMatchType == PartyMatchTypes.DungeonPartyRaid && Matching.IsGetRaidMatchStartTime ? PartyRuleDataTable.instance.Get(Matching.MatchingMapIndex) : null;
        var (waited, alarmTime) = ((long)Matching.RaidMatchTime.TotalSeconds, ClientConfigDataTable.instance.FindIntValue("RaidCorrectionEnterMatchAlarmStartTime", 0));
        if (rule is null || waited <= alarmTime)
        {
            SetRaidPartyMatchUI(root: false, title: false);
            return;
        }

        // Seconds left until the smaller group may enter. With an alarm time of 60 and
        // WaitCorrectionEnter of 180, the block appears at second 61 with 119 left, still shows
        // the waiting lines at 180 with 0 left, and changes to the ready lines at 181, where delay
        // is -1.
        var delay = rule.WaitCorrectionEnter - waited;
        SetRaidPartyMatchUI(root: true, title: true);
        m_RaidInfoMatchWaiting.Owner.Active = m_RaidInfoMatchWaitingTime.Owner.Active = delay >= 0;
        m_RaidInfoMatchReady.Owner.Active = m_RaidInfoMatchReadyDescription.Owner.Active = delay < 0;
        // The texts of both states are written each time; only the Active flags above decide which
        // are seen, so a negative delay stays hidden.
        m_RaidInfoMatchWaiting.Text = TextEnum.UI_RAID_CORRECTION_02.Text(rule.WaitCorrectionEnter - alarmTime, rule.MinUserNum);
        m_RaidInfoMatchWaitingTime.Text = TextEnum.UI_RAID_CORRECTION_04.Text(delay);
        m_RaidInfoMatchReady.Text = TextEnum.UI_RAID_CORRECTION_03.Text(rule.MinUserNum);
    }
}
