/*
 * Draws the siege's state from SiegeManager. The main panel subscribes once on awake and then
 * calls its handlers by hand, so what is already known is shown before the first event. A change
 * of radar area goes through ShowTargets in the base class, which hands each target to a gauge;
 * the gauge follows its target's health, colour and the start of its wave. A smaller panel shows
 * the same guild figures with a clock of its own and listens only while it is shown. Both write
 * the figures through UI_SiegeInfo.ShowGuild.
 */
using Engine;
using static FIELD_STATE;

/// <summary>The siege at a glance: the guild's level and tickets, the time, and what the player's part of the castle is about.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeGauge : TargetGauges<UI_SiegeGauge_BaseGauge>
{
    /// <summary>
    /// The highest level seen so far. It only rises, so a status that repeats or lowers the level
    /// plays no effect, while a first status with level 3 does, because the count starts at 1.
    /// </summary>
    private int m_OldSiegeLevel = 1;

    public Label m_SiegeLevelText, m_ResurrectTicketAmount;
    public UI_Gauge m_SiegeExpGauge;
    public UI_SiegeGauge_BaseGauge[] m_SiegeGauges = [];

    /// <summary>A short click tells who of the guild is there, a long one what the button is for.</summary>
    public UI_HoldButton m_InviteButton;
    public SceneObject m_InviteToolTip;

    /// <summary>The help was not read since the panel came.</summary>
    public SceneObject m_Indicator;
    [Optional] public UIEffectLoader? m_EffectLevelUp;

    protected override UI_SiegeGauge_BaseGauge[] Gauges => m_SiegeGauges;
    protected override RemainTime Remaining => Siege.CurrentSiegeStateRemainTime;

    private static SiegeManager Siege => SiegeManager.instance;

    public override void OnAwake()
    {
        base.OnAwake();
        WhileAlive.Add(Siege.OnSiegeStateChanagedCallback, OnSiegeStateChanagedCallback);
        // Three events share one handler, since it redraws level, experience and tickets from the
        // manager's whole status, whichever of them has changed.
        WhileAlive.Add(Siege.OnSiegeGuildStatusReceivedCallback, UpdateMyGuildWarPoint);
        WhileAlive.Add(Siege.OnSiegeGuildWarPointReceivedCallback, UpdateMyGuildWarPoint);
        WhileAlive.Add(Siege.OnSiegeMyGuildResurrectTicketAmountReceivedCallback, UpdateMyGuildWarPoint);
        WhileAlive.Add(Siege.OnPlayerIsInSiegeRadarArea, OnPlayerIsInSiegeRadarArea);
        WhileAlive.Add(CharacterManager.instance.OnCharacterCreated, OnCharacterObjectModified);
        WhileAlive.Add(CharacterManager.instance.OnCharacterRemoved, OnCharacterObjectModified);
        m_InviteButton.SetDisableEndHolding(false);
        m_InviteButton.OnHolding.Add(OnShowToolTip);
        m_InviteButton.OnEndHolding.Add(OnHideToolTip);
        // The events tell only of later changes, so each handler runs once with the present
        // values.
        OnSiegeStateChanagedCallback(Siege.CurrentSiegeState);
        UpdateMyGuildWarPoint(Siege);
        OnPlayerIsInSiegeRadarArea(Siege.CurrentSiegeRadarArea);
        OnCharacterObjectModified(null);
    }

    public void OnShowToolTip() => m_InviteToolTip.Active = true;

    /// <summary>
    /// The tooltip itself tells the two presses apart. A long press has already switched it on
    /// through OnShowToolTip, so if it is still off at the release, the click was short and the
    /// popup opens. The test must therefore come before the tooltip is switched off.
    /// </summary>
    public void OnHideToolTip()
    {
        if (!m_InviteToolTip.Active)
            UserDataStorage.CastleWarInfo.Value.ShowCastleWarInfoPopup();
        m_InviteToolTip.Active = false;
    }

    public void OnClickDetailInfo() => UIManager.instance.GetOrNewAsync<UI_SiegeStatusBoard>((_, screen) => ((UI_SiegeStatusBoard)screen).Open());

    public void OnClickHelp()
    {
        UI_BMessageBox_Help.Show(TextEnum.RANKING_HELP_TITLE.Text(), TextEnum.Siege_Help.Text(), Align.Left, useSign: true);
        m_Indicator.Active = false;
    }

    protected override void WhenEnabled()
    {
        m_Indicator.Active = true;
        if (m_EffectLevelUp.Exists())
            m_EffectLevelUp.Stop();
    }

    /// <summary>
    /// Null, for every state but these two, hides the clock and both groups and stops the timer.
    /// </summary>
    private void OnSiegeStateChanagedCallback(FIELD_STATE state) => ShowPhase(state switch
    {
        SIEGE_WAR_PREPARE => false,
        SIEGE_WAR_PLAYING => true,
        _ => null,
    });

    private void UpdateMyGuildWarPoint(SiegeManager siege)
    {
        var guild = siege.MyGuildStatus;
        UI_SiegeInfo.ShowGuild(guild, m_SiegeLevelText, m_SiegeExpGauge, m_ResurrectTicketAmount);
        if (guild.siegeLevel > m_OldSiegeLevel)
        {
            m_OldSiegeLevel = guild.siegeLevel;
            if (m_EffectLevelUp.Exists())
                m_EffectLevelUp.Play();
        }
    }

    /// <summary>
    /// Where the area has no radar data, ShowTargets gets null and the last targets stay. An empty
    /// array would hide all gauges instead.
    /// </summary>
    private void OnPlayerIsInSiegeRadarArea(Area? area) => ShowTargets(Siege.GetSiegeRadarData(area)?.TargetObjects);

    /// <summary>
    /// Counts anew rather than adding or taking one, so the argument is not used and may be null. A
    /// member counts if a character object with his number exists here: 12 such members under a
    /// limit of 50 give "12/50". Without rule data the old text stays.
    /// </summary>
    private void OnCharacterObjectModified(CharacterObject? character)
    {
        if (Siege.CurrentSiegeRuleData is { } rule)
            m_PlayerCount.Text = $"{UserDataStorage.GuildInfo.Value.MemberList.Count(static member => CharacterManager.instance.GetCharacterObject(member.charNo).Exists())}/{rule.MaxPlayerCount}";
    }
}

/// <summary>A gate, camp, guard, weapon or core of the castle.</summary>
public sealed class UI_SiegeGauge_BaseGauge : TargetGauge
{
    /// <summary>
    /// Runs down by itself: each read as a number gives the seconds left at that moment.
    /// </summary>
    private RemainTime m_WaveStartRemainTime;
    private Color? m_ColorPressed;

    /// <summary>Until the target comes.</summary>
    [Optional] public Label? m_GaugeText;

    /// <summary>
    /// The health is hidden while a wave is still to come. This is read when ShowHealth runs, that
    /// is after a bind, a change of health or news of the wave.
    /// </summary>
    protected override bool ShowsHealth => m_WaveStartRemainTime <= 0f;

    private static SiegeManager Siege => SiegeManager.instance;

    /// <summary>
    /// The number of the object on the server decides the side first. If that gives INVALID, the
    /// target's table number decides. A living object of another kind is looked up as 0.
    /// </summary>
    protected override Color ColorOf(LivingObject target)
    {
        var party = Siege.GetSiegePlayPartyByFieldMobIDInServer(target switch
        {
            MonsterObject monster => monster.m_fieldMobIDInServer,
            ControllableObject weapon => weapon.FieldIDInServer,
            _ => 0,
        });
        return Siege.GetColorBySiegePlayParty(party != SiegePlayParty.INVALID ? party : Siege.GetSiegePlayPartyByObejctID(TargetMapObjectData!.ObjectID));
    }

    /// <summary>
    /// The thing counts as the defenders': in my guild's colour for a defender, in the enemy's for
    /// everybody else, and grey unless it is active or being used.
    /// </summary>
    protected override Color ColorOf(InteractableObject? thing) => !thing.Exists() || thing.State is not (InteractableObjState.ACTIVE or InteractableObjState.INTERACTING) ? s_InactivateGaugeColor
        : Siege.MySiegePlayPartyType == SiegePlayParty.DEFENSE ? SiegeManager.ColorMyGuild
        : SiegeManager.ColorEnemyGuild;

    /// <summary>
    /// Bind calls this before ShowHealth, so the wave's time must be set here for the first view to
    /// be right. Bind also clears whileBound each time, so the handler is not added twice.
    /// </summary>
    protected override void Follow(MapObjectData target, Subscriptions whileBound)
    {
        m_WaveStartRemainTime = Siege.GetWaveStartRemainTime(target.ID);
        whileBound.Add(Siege.OnWaveStartRemainTime, OnWaveStartRemainTime);
    }

    /// <summary>Where nobody may be led, the button does not look pressed.</summary>
    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        var button = Owner.Get<Button>()!;
        // Kept only the first time. The tint is overwritten below, so a later reading could take
        // white for the button's own colour.
        m_ColorPressed ??= button.PressedTint;
        button.PressedTint = SceneManager.instance.IsLockStartBattlePlayTypeData() ? Color.White : m_ColorPressed.Value;
    }

    protected override void EachFrame()
    {
        if (!m_GaugeText.Exists())
            return;
        // Rounded up: 61.2 seconds read "01:02", and the text is empty only once nothing is left.
        var seconds = (int)MathF.Ceiling(m_WaveStartRemainTime);
        m_GaugeText.Text = seconds > 0 ? ShortTexts.Format("{0:00}:{1:00}", seconds / 60, seconds % 60) : "";
    }

    private void OnWaveStartRemainTime(long mapObjectIndex, RemainTime remainTime)
    {
        // The news may be of another object. Without a target the comparison is with null, which
        // no number equals, so it is dropped too.
        if (mapObjectIndex != TargetMapObjectData?.ID)
            return;
        m_WaveStartRemainTime = remainTime;
        ShowHealth();
    }
}

/// <summary>The guild's level and tickets, and the time that is left.</summary>
public sealed class UI_SiegeInfo : UIBase
{
    public Label m_SiegeLevelText, m_RemainTimeText, m_ResurrectTicketAmount;
    public UI_GaugeSimplePro m_SiegeExpGauge;

    private static SiegeManager Siege => SiegeManager.instance;

    protected override void WhenEnabled()
    {
        WhileShown.Add(Siege.OnSiegeStateChanagedCallback, CheckCurrentSiegeState);
        WhileShown.Add(Siege.OnSiegeGuildStatusReceivedCallback, UpdateMyGuildWarPoint);
        WhileShown.Add(Siege.OnSiegeGuildWarPointReceivedCallback, UpdateMyGuildWarPoint);
        WhileShown.Add(Siege.OnSiegeMyGuildResurrectTicketAmountReceivedCallback, UpdateMyGuildWarPoint);
        // Whatever came while the panel was hidden was missed, so both handlers run at each
        // showing.
        CheckCurrentSiegeState(Siege.CurrentSiegeState);
        UpdateMyGuildWarPoint(Siege);
    }

    protected override void WhenDisabled() => CancelTimers();

    private void CheckCurrentSiegeState(FIELD_STATE state)
    {
        // The old timer goes first, or a second message of the playing state would leave two
        // running.
        CancelTimers();
        if (state == SIEGE_WAR_PLAYING)
            Every(0, 1, ShowRemainTime);
        else
            m_RemainTimeText.Text = state == SIEGE_WAR_FINISH ? "00:00" : "";
    }

    private void ShowRemainTime()
    {
        // The cast cuts the fraction off: 61.8 seconds read "01:01".
        var seconds = (int)(float)Siege.CurrentSiegeStateRemainTime;
        m_RemainTimeText.Text = ShortTexts.Format("{0:00}:{1:00}", seconds / 60, seconds % 60);
    }

    private void UpdateMyGuildWarPoint(SiegeManager siege) => ShowGuild(siege.MyGuildStatus, m_SiegeLevelText, m_SiegeExpGauge, m_ResurrectTicketAmount);

    /// <summary>The bar fills up from the last level to the next.</summary>
    internal static void ShowGuild(in SiegeGuildStatus guild, Label level, UI_BaseGauge experience, Label tickets)
    {
        level.Text = $"{TextEnum.UI_PlayerStatus_15000168.Text()}{guild.siegeLevel}";
        tickets.Text = $"x {guild.resurrectTicket}";
        // Without a next level the bar stays as it is; level and tickets are already written.
        if (SiegeLevelUpDataTable.instance.GetNextLevel(guild.siegePointAccum) is not { } next)
            return;
        // The points add up over all levels, but the bar starts at the last one. If level 2 was
        // reached at 100 points and level 3 takes 150 more, a guild with 180 shows 80 of 150.
        // Below level 1 there is nothing, so the floor is 0.
        var floor = next.Lv > 1 ? SiegeLevelUpDataTable.instance.GetByLv(next.Lv - 1)?.SiegePointAccum ?? 0 : 0;
        (experience.MaxValue, experience.CurValue) = (next.SiegePoint, guild.siegePointAccum - floor);
        experience.UpdateView();
    }
}
