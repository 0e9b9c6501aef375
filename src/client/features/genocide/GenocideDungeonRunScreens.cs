/*
 * Screens for a run of the genocide dungeon: the invitation, the gauge during play and a short
 * announcement. The gauge redraws its timer each frame from the dungeon manager's end time, polls
 * the server around the end of a phase and closes once the state is the reward phase. The team
 * figures arrive through UpdateView. The invitation counts down in real time, and both buttons,
 * the back button and the timeout end in one method that runs a callback and closes.
 */
using Engine;
using static FIELD_STATE;

/// <summary>The time that is left and how both teams stand. It asks the server when a phase is due.</summary>
[PlainTemplate(false)]
public sealed class UI_GenocideGungeonGauge : UIBase
{
    /// <summary>
    /// Seconds between two polls, and also the margin before and after the due time that Poll uses.
    /// </summary>
    private const float TICK = 3;
    private const int MAX_ANNOUNCE = 64;

    /// <summary>
    /// Indexed by recommendation order; an order once announced is not announced again by this
    /// gauge.
    /// </summary>
    private readonly bool[] m_Annouces = new bool[MAX_ANNOUNCE];
    /// <summary>
    /// False until the first UpdateView, so no timer is drawn and nothing announced before the
    /// server's data is there.
    /// </summary>
    private bool m_init;
    private bool m_IsGenocideDungeonTeamSet;
    private float tick;
    /// <summary>
    /// This start value matches no real count of seconds, so the first one is always announced.
    /// </summary>
    private int prevTotalSecond = int.MinValue;
    private int prevTotalScore = int.MinValue;

    public Label m_TimerText;
    /// <summary>The player's own team first, in this and the others.</summary>
    public Image[] m_RealmImage = [];
    public Label[] m_RealmText = [];
    public Label[] m_ScoreRatio = [];
    public Label[] m_Score = [];

    private static IndunManager Dungeons => IndunManager.instance;

    /// <summary>Below 0 when the phase is overdue.</summary>
    private static TimeSpan Remaining => Dungeons.GenocideDungeonRemainTime - NetworkManager.ServerNow;

    /// <param name="withScore">New figures of the teams have come.</param>
    public void UpdateView(bool withScore)
    {
        m_init = true;
        if (!withScore)
            return;
        SetGenocideDungeonTeam();
        SetGenocideDungeonScore();
    }

    protected override void WhenCreated()
    {
        foreach (var (ratio, score) in m_ScoreRatio.Zip(m_Score))
            (ratio.Text, score.Text) = ("0%", "0");
        PacketFlow_Indun.Send_CS_GenocideDungeonFieldState();
    }

    /// <summary>
    /// Lets the teams be drawn afresh after the gauge has been hidden.
    /// </summary>
    protected override void WhenEnabled() => m_IsGenocideDungeonTeamSet = false;

    protected override void EachFrame()
    {
        if (m_init)
        {
            // An overdue phase shows 00:00 instead of a negative time. With 125 seconds left the
            // label reads 02:05.
            var left = Remaining > TimeSpan.Zero ? Remaining : TimeSpan.Zero;
            m_TimerText.Text = $"{left.Minutes:00}:{left.Seconds:00}";
            Announce((int)left.TotalSeconds);
        }

        // The counter starts at 0, so the first frame polls at once and later polls follow about
        // every 3 seconds.
        tick -= Clock.Delta;
        if (tick <= 0)
        {
            Poll();
            tick = TICK;
        }

        if (Dungeons.GenocideDungeonFieldState == GENOCIDE_DUNGEON_REWARD)
            Close();
    }

    private static void Poll()
    {
        // The remaining time with its sign turned. With 10 seconds left it is -10 and nothing is
        // sent; with 2 left it is -2 and the state is asked for. At 5 seconds overdue, an
        // unfinished play or reward phase asks for the result, and any other case asks for the
        // state again.
        var overdue = -Remaining.TotalSeconds;
        if (overdue > TICK && Dungeons.GenocideDungeonFieldState is GENOCIDE_DUNGEON_PLAY or GENOCIDE_DUNGEON_REWARD && !Dungeons.GenocideDungeonFinished)
            PacketFlow_Indun.Send_CS_GenocideDungeonResultConfirm();
        else if (overdue > -TICK)
            PacketFlow_Indun.Send_CS_GenocideDungeonFieldState();
    }

    private void Announce(int seconds)
    {
        if (Dungeons.GenocideDungeonFieldState != GENOCIDE_DUNGEON_PLAY)
            return;
        // Called each frame, so the table is told only when the whole second changes.
        if (seconds != prevTotalSecond)
        {
            prevTotalSecond = seconds;
            MapAnnounceTable.instance.OnGenocideDungeonTimeChanged(seconds);
        }

        // Without a character the strength counts as 0. An unchanged strength ends the method
        // before the table is searched.
        var strength = DungeonAccess.Character is { } character ? character.TotalAttackBuff + character.TotalDefenseBuff : 0;
        if (strength == prevTotalScore)
            return;
        prevTotalScore = strength;
        var order = GenocideDungeonRecommendDataTable.instance.GetRecommendOrder(Dungeons.RefMapIndex, strength);
        // Only orders from 1 to 63 that have not been announced go on, which also keeps the index
        // inside the array.
        if (order is <= 0 or >= MAX_ANNOUNCE || m_Annouces[order])
            return;
        m_Annouces[order] = true;
        MapAnnounceTable.instance.OnGenocideDungeonAttackPointChanged(order);
    }

    private void SetGenocideDungeonTeam()
    {
        // The first call after enabling always draws. Later ones redraw only while the manager
        // reports the realms as set; otherwise the teams already shown stay.
        if (m_IsGenocideDungeonTeamSet && !Dungeons.IsGenocideDungeonTeamRealmSet())
            return;
        Show(0, Dungeons.GetGenocidePlayerRealm());
        Show(1, Dungeons.GetGenocideEnemyRealm());
        m_IsGenocideDungeonTeamSet = true;

        // Team 0 is the player's own and 1 the enemy. A realm of NONE disables the image and
        // leaves the name empty.
        void Show(int team, E_REALM realm)
        {
            (m_RealmImage[team].Sprite, m_RealmImage[team].Enabled) = (UI_KillIndicator.GetRealmSprite(realm), realm != E_REALM.NONE);
            m_RealmText[team].Text = realm switch
            {
                E_REALM.HOLLIN => BuiltInTextEnum.REALM_HOLLIN.Text(),
                E_REALM.TARSK => BuiltInTextEnum.REALM_TARSK.Text(),
                _ => "",
            };
        }
    }

    private void SetGenocideDungeonScore()
    {
        (m_ScoreRatio[0].Text, m_Score[0].Text) = ($"{Dungeons.GetGenocidePlayerTotalPoint()}%", $"{Dungeons.GetGenocidePlayerTotalScore():n0}");
        (m_ScoreRatio[1].Text, m_Score[1].Text) = ($"{Dungeons.GetGenocideEnemyTotalPoint()}%", $"{Dungeons.GetGenocideEnemyTotalScore():n0}");
    }
}

/// <summary>An announcement of the dungeon.</summary>
[PlainTemplate(false)]
public sealed class UI_GenocideDungeonGuidePopup : UIBase
{
    private const float ShownSeconds = 5;

    public Label m_Text;

    public void Init(string message)
    {
        m_Text.Text = message;
        // A new message gets its full time: if it comes 4 seconds after the last one, the old
        // timer is dropped and the popup closes 5 seconds later, not 1.
        CancelTimers();
        After(ShownSeconds, Close);
    }
}

/// <summary>Asks whether the player comes along, and with which buff. It declines by itself when the time is up.</summary>
[PlainTemplate(false)]
public sealed class UI_GenocideDungeonEnterRecv : UIPopup, IHasDeadline
{
    private const float UpdatePeriod = 0.1f;

    /// <summary>
    /// The moment in real time when the question expires; each tick measures against it, so delays
    /// between ticks don't add up.
    /// </summary>
    private double m_CountDownEnd;

    public Label m_txtMessage;
    public Label m_CountDownText;
    public GenocideBuffChoice m_Buffs;

    public Action? OnOK { get; set; }
    public Action? OnCancel { get; set; }

    public void Init(string message, int mapIndex)
    {
        m_txtMessage.Text = message;
        // For a map without a rule the buff choice is left as it was, and the question can still
        // be answered.
        if (GenocideDungeonRuleDataTable.instance.GetItemFromPool(mapIndex) is { } rule)
            m_Buffs.Init(rule);
    }

    public void SetAutoCountDown(float seconds)
    {
        m_CountDownEnd = Clock.RealTime + seconds;
        // A repeated call replaces the running countdown, so only one timer can decline.
        CancelTimers();
        Every(0, UpdatePeriod, CountDown);
    }

    public void OnClickOK() => Answer(OnOK);

    public void OnClickCancel() => Answer(OnCancel);

    public override bool OnDownBackButton()
    {
        // Going back counts as declining, so the callback runs here too.
        OnClickCancel();
        return true;
    }

    private void CountDown()
    {
        var left = m_CountDownEnd - Clock.RealTime;
        // One is added so that the last second reads 1: 9.95 seconds left shows 10, and 0.4 shows
        // 1. Only below 0 does the question decline by itself.
        m_CountDownText.Text = $"{(int)Math.Max(left, 0) + 1}";
        if (left < 0)
            OnClickCancel();
    }

    private void Answer(Action? answer)
    {
        // The timers stop first, so the countdown can't give a second answer while the callback
        // runs or the popup closes. Without a callback the popup just closes.
        CancelTimers();
        answer?.Invoke();
        Close();
    }
}
