/*
 * Runs the waiting bar for a match or an invitation. RunWaiting stores what is awaited and the
 * start time, and must come first, because EachFrame does nothing while m_startTime is 0. From
 * then on EachFrame refreshes the seconds and the raid lines whenever the rounded second changes.
 * SetMatchingUserCount adds the number of players found, and the cancel button asks before it
 * sends anything.
 */
using Engine;
using static PartyMatchingManager;

/// <summary>The bar that shows while the player waits for a match: for what, how long already, and with how many others.</summary>
[PlainTemplate(false)]
public sealed partial class UI_PartyMatchWaiting : UIBase
{
    public enum WaitType
    {
        WaitAutoPartyMatch = 0,
        WaitRequestInvite = 1,
        WaitStartManualMatch = 2,
    }

    public Label m_WaitingText;
    public Label m_waitingTimeMessage;
    public SceneObject m_MatchingUser;
    public Label m_MatchingUserText;

    private double m_startTime;
    /// <summary>
    /// The last second written to the label. RunWaiting resets it to -1, which no elapsed time
    /// equals, so the first frame of a new wait draws at once.
    /// </summary>
    private int m_shownSeconds = -1;
    /// <summary>
    /// The open cancel question, kept so that WhenDisabled can close it with the bar; null when
    /// none is open.
    /// </summary>
    private UI_BMessageBox? m_MessageBox;
    private PartyMatchTypes m_PartyMatchType;
    private WaitType m_waitType;

    private static PartyMatchingManager Matching => PartyMatchingManager.instance;

    public void RunWaiting(PartyMatchTypes partyMatchType, WaitType waitType)
    {
        (m_PartyMatchType, m_waitType, m_startTime, m_shownSeconds) = (partyMatchType, waitType, Clock.RealTime, -1);
        m_MatchingUser.Active = false;
        Matching.SetPartyRaidJoinMatchStartTime(0, initialize: true);
        SetRaidPartyMatchUI(root: false, title: false);
        // Must follow the assignment at the top, because GetWaitingText reads the type of match
        // and of waiting from the fields.
        m_WaitingText.Text = GetWaitingText();
    }

    public void SetMatchingUserCount(int currentCount, int goalCount)
    {
        m_MatchingUser.Active = true;
        // A goal of 1 needs no count, so "(1/1)" is not shown.
        m_MatchingUserText.ShowIf(goalCount > 1);
        m_MatchingUserText.Text = $"({currentCount}/{goalCount})";
        // The two arena types change their text once the group is full: 2 of 3 gives the ordinary
        // text, 3 of 3 the special one.
        m_WaitingText.Text = (m_PartyMatchType switch
        {
            PartyMatchTypes.ArenaPvp when currentCount == goalCount => TextEnum.Party_Wait_AutoMaching_ARENA_PVP,
            PartyMatchTypes.ArenaColosseum when currentCount == goalCount => TextEnum.COLOSEUM_MACTH_MSG_13,
            _ => TextEnum.Party_Wait_AutoMaching,
        }).Text();
    }

    public void OnClickPartyMatchingCancel()
    {
        var question = m_waitType != WaitType.WaitRequestInvite ? TextEnum.MESSAGE_UI_PartyMatchWaiting_02
            : Matching.IsMyManualMatchRequest ? TextEnum.Party_Wait_Invite_Cancle : TextEnum.Party_Wait_Answer_Cancle;
        m_MessageBox = PartyTexts.Ask(question.Text());
        // The field is cleared on any answer, so that WhenDisabled doesn't close the same box
        // again. Only Ok cancels the wait.
        m_MessageBox.OnClosing.Add(answer =>
        {
            m_MessageBox = null;
            if (answer.Result == DialogResults.Ok)
                Matching.RequestPartyMatchCancel();
        });
    }

    protected override void EachFrame()
    {
        var seconds = SecondsSince(m_startTime);
        // Frames within the same rounded second stop here, which limits the text and raid updates
        // to about one a second.
        if (m_startTime == 0 || seconds == m_shownSeconds)
            return;

        m_shownSeconds = seconds;
        m_waitingTimeMessage.Text = TextEnum.MESSAGE_UI_PartyMatchWaiting_01.Text(seconds);
        UpdateRaidSupport();
        UpdateRaidCorrection();
    }

    protected override void WhenDisabled()
    {
        if (m_MessageBox.Exists())
            m_MessageBox.Close();
        m_MessageBox = null;
    }

    /// <summary>
    /// Rounds to the nearest second, and halves to the even one: 2.4 gives 2, 2.6 gives 3, 2.5
    /// gives 2.
    /// </summary>
    private static int SecondsSince(double realTime) => (int)Math.Round(Clock.RealTime - realTime);

    private string GetWaitingText()
    {
        if (m_waitType != WaitType.WaitAutoPartyMatch)
            return (m_waitType == WaitType.WaitRequestInvite ? TextEnum.Party_Wait_Invite : TextEnum.Party_Wait_Start).Text();

        var text = (m_PartyMatchType == PartyMatchTypes.ArenaPvp ? TextEnum.Party_Wait_AutoMaching_ARENA_PVP : TextEnum.Party_Wait_AutoMaching).Text();
        // The "or" belongs to the type pattern, so DomainGroupMatching is required for both arena
        // types.
        var isAcrossServers = m_PartyMatchType is PartyMatchTypes.ArenaPvp or PartyMatchTypes.ArenaColosseum && ColosseumManager.instance.DomainGroupMatching;
        return isAcrossServers ? $"{TextEnum.MATCHING_MSG_01.Text()} {text}" : text;
    }
}
