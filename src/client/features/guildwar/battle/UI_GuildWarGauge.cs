/*
 * Shows the state of a guild battle from two sources. UpdateViewFromServer takes each message from
 * the process for visibility, scores and time, while OnUpdate writes the clock and the phase
 * between messages, once per new second. Derived gauges add their own parts through
 * OnInitializeGauge, OnUpdateGauge and the two chase indicators. In all pairs the player's guild
 * comes first, whatever its place in the message.
 */
using Engine;
using static GuildWarMatchupState;

/// <summary>The gauge of a guild's battle: the phase and its time, both guilds' scores, and how many of the own are there.</summary>
public abstract class UI_GuildWarGauge : UI_BattleGauge
{
    /// <summary>
    /// The last fifth, of time as well as of score. With 600 seconds and a ClearScore of 1000, the
    /// effect starts at 120 seconds left or at 800 points.
    /// </summary>
    private const float EmphasisPercentForEffect = 0.2f;

    public Label m_StateText;

    /// <summary>How many of the guild are there, of how many can be.</summary>
    public Label m_PlayGuildWarText;
    public SceneObject m_InviteToolTip;

    /// <summary>A tap shows the members; held, it says what it is for.</summary>
    public UI_HoldButton m_InviteBtn;
    public Button m_BattleSituationButton;

    /// <summary>The player's guild, then the other.</summary>
    public UI_GuildWarGauge_PointGauge[] m_GuildWarPointGauges = [];

    /// <summary>The seconds that were shown last.</summary>
    public int LastMapAnnounceCheckTime { get; private set; }

    protected GuildWarProcess m_GuildWarProcess { get; private set; } = GuildWarProcess.None;

    protected static GuildWarManager War => GuildWarManager.instance;

    public override void OnAwake()
    {
        var match = UserDataStorage.GuildWarInfo.Value.GuildWarMatchInfo;
        var own = UserDataStorage.GuildInfo.Value.Guild;
        m_GuildWarPointGauges[0].SetGuildName(own.guildName);
        // The match may name the player's guild first or second, so the opponent is whichever is
        // not his.
        m_GuildWarPointGauges[1].SetGuildName(match.guild1.guildNo == own.guildNo ? match.guild2.guildName : match.guild1.guildName);
        foreach (var gauge in m_GuildWarPointGauges)
            gauge.SetGaugeText("0");

        m_InviteBtn.SetDisableEndHolding(false);
        WhileAlive.Add(CharacterManager.instance.OnCharacterCreated, OnCharacterObject);
        WhileAlive.Add(CharacterManager.instance.OnCharacterRemoved, OnCharacterObject);
        // Must start hidden, because OnHideToolTip takes a visible tip as the sign that the button
        // was held.
        m_InviteToolTip.Active = false;
        // Characters may exist already, and for those no event would come.
        CountMembers();
    }

    public void UpdateViewFromServer(GuildWarProcess guildWarProcess, SC_GuildWarMatchupPlayInfo packet)
    {
        m_GuildWarProcess = guildWarProcess;
        var isAhead = packet.state is MATCH_IN_READY or MATCH_IN_SCENE;
        m_TimerText.Owner.Active = isAhead || packet.state == MATCH_IN_PLAY;
        m_StateText.Owner.Active = isAhead;
        m_BattleSituationButton.Owner.Active = packet.state == MATCH_IN_PLAY;
        // The running time is corrected only when it is off by a second or more: against a message
        // of 57, 57.4 stays and 55.8 becomes 57. Smaller differences would only make the clock
        // jerk.
        if ((isAhead || packet.state == MATCH_IN_PLAY) && MathF.Abs(RemainTime - packet.remainedSeconds) >= 1)
            RemainTime = packet.remainedSeconds;

        // Tried again with each message of the fight until it returns true.
        if (packet.state == MATCH_IN_PLAY && !IsGaugeInitialized)
            IsGaugeInitialized = OnInitializeGauge(packet);
        if (packet.state is MATCH_IN_PLAY or MATCH_FINISHED)
            OnUpdateGauge(packet);
        // The chase finds its bases through the gauge, so it has to wait until the gauge is
        // initialized.
        if (packet.state == MATCH_IN_PLAY && IsGaugeInitialized)
            guildWarProcess.FollowPlayType();
    }

    public override void OnUpdate(bool hasToEmphasis)
    {
        // The phase is tested first, so IsNewSecond is not even asked outside the three phases.
        if (War.CurrentGuildWarStateType is not (MATCH_IN_READY or MATCH_IN_SCENE or MATCH_IN_PLAY) || !IsNewSecond(out var seconds))
            return;

        m_StateText.Text = War.CurrentGuildWarStateType switch
        {
            MATCH_IN_READY => TextEnum.UI_BattleGauge_7004023.Text(),
            MATCH_IN_SCENE => TextEnum.UI_BattleGauge_7004024.Text(),
            _ => "",
        };
        LastMapAnnounceCheckTime = seconds;
        // 125 seconds become 2 and 5.
        m_TimerText.Text = ShortTexts.Format(m_TimerTextFormat, seconds / 60, seconds % 60);
    }

    public override void OnClickHelp() =>
        UI_BMessageBox_Help.Show(TextEnum.RANKING_HELP_TITLE.Text(), TextEnum.UI_BattleGauge_7004050.Text(), Align.Left, useSign: true);

    public override void OnClickBattleSituation() => UIManager.instance.Open<UI_GuildWar_DetailView>();

    public void OnShowToolTip() => m_InviteToolTip.Active = true;

    public void OnHideToolTip()
    {
        // After a tap the tip was never shown, so the members open; after a hold it is visible and
        // is only hidden.
        if (!m_InviteToolTip.Active)
            UIManager.instance.Open<UI_GuildWarInfo_Popup>();
        m_InviteToolTip.Active = false;
    }

    /// <summary>
    /// GuildWarProcess calls this when a chase is shown; the area may be null.
    /// </summary>
    public abstract void StartAutoGuildWarChaseIndicator(Area? chaseTargetArea);

    public abstract void StopAutoGuildWarChaseIndicator();

    /// <summary>False when the message had not all that it takes; the next one is tried again.</summary>
    protected virtual bool OnInitializeGauge(SC_GuildWarMatchupPlayInfo packet) => true;

    protected virtual void OnUpdateGauge(SC_GuildWarMatchupPlayInfo packet)
    {
        // The message orders scores by the match's first and second guild; from here on they are
        // own and enemy.
        var (own, enemy) = War.IsFirstGuild ? (packet.guild1Score, packet.guild2Score) : (packet.guild2Score, packet.guild1Score);
        var rule = War.CurrentGuildWarRuleData;
        m_GuildWarPointGauges[0].SetScore(own, rule);
        m_GuildWarPointGauges[1].SetScore(enemy, rule);
        // Before the last stretch, or without a rule, the effects stay as they are; they are not
        // switched off here.
        if (rule is null || (RemainTime > rule.PlayTimeSec * EmphasisPercentForEffect && Math.Max(own, enemy) < rule.ClearScore * (1 - EmphasisPercentForEffect)))
            return;
        // At a tie both are lit.
        m_GuildWarPointGauges[0].OnOffPointEffect(own >= enemy);
        m_GuildWarPointGauges[1].OnOffPointEffect(enemy >= own);
    }

    private void OnCharacterObject(CharacterObject character) => CountMembers();

    private void CountMembers()
    {
        if (!SceneManager.instance.IsGuildWarScene() || War.CurrentGuildWarRuleData is not { } rule)
            return;
        // Counts members whose character exists on this client, not those who are merely online.
        var count = UserDataStorage.GuildInfo.Value.MemberList.Count(static member => CharacterManager.instance.GetCharacterObject(member.charNo).Exists());
        m_PlayGuildWarText.Text = $"{count}/{rule.MaxPlayerCount}";
    }
}

/// <summary>A guild's score.</summary>
public sealed class UI_GuildWarGauge_PointGauge : UI_BattlePointGauge
{
    public Label m_GuildNameText;

    /// <summary>Seen while the guild leads shortly before the end.</summary>
    public SceneObject m_PointEffect;

    public void SetGuildName(string guildName) => m_GuildNameText.Text = guildName;

    public void SetScore(int score, GuildWarRuleData? rule)
    {
        SetGaugeText(ShortTexts.Of($"{score}"));
        // ClearScore is the full gauge. Without a rule only the number changes.
        if (rule is not null)
            SetGaugeValue(score, rule.ClearScore);
    }

    public void OnOffPointEffect(bool isOn) => m_PointEffect.Active = isOn;
}
