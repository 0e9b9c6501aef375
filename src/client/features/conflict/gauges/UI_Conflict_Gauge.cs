/*
 * Draws the gauge of a conflict from two sources. Server notices reach UpdateViewFromServer, which
 * picks the table row, shows the parts that fit the state, corrects the time and lets the subclass
 * draw the points through OnUpdateGauge; OnUpdate writes the countdown between notices. The
 * process and the row kept from a notice serve the chase button, the help and the point limits
 * later on. The tooltip and the timer emphasis are looping tweens, held in fields so that they can
 * be stopped.
 */
using Engine;
using static E_CONFLICT_EVENT_STATE;

/// <summary>The gauge of a conflict: the time, both realms' points, and the way to the place that is fought for.</summary>
public abstract class UI_Conflict_Gauge : UI_BattleGauge
{
    private const float TooltipSeconds = 4, SecondsToNextTooltip = 60, SecondsToNextMergeTooltip = 30;

    /// <summary>
    /// Not null while the tooltip cycle runs, which is how a second one is kept from starting.
    /// </summary>
    private Tween? m_AutoChaseTooltipSequence;
    /// <summary>
    /// Not null while the timer is emphasised; OnUpdate reads the present state from this.
    /// </summary>
    private Tween? m_TimerTextEffect;

    public UIEffectLoader m_TimerEffect;

    /// <summary>The time until the conflict begins.</summary>
    [Optional] public Label? m_PreTimerText;
    public Button m_BattleSituationButton;

    /// <summary>Tarsk's, then Hollin's.</summary>
    public UI_BattlePointGauge[] m_RealmGauges = [];
    [Optional] public SceneObject? m_AutoChaseTooltip;
    [Optional] public Label? m_TooltipText;
    [Optional] public Button? m_OpenMergePopupButton;

    /// <summary>Starts and stops the automatic chase.</summary>
    [Optional] public Button? m_Trace;

    protected ConflictProcess m_ConflictProcess { get; private set; } = ConflictProcess.None;
    /// <summary>
    /// Null until a notice names a known conflict. A later notice with an unknown index leaves the
    /// earlier row in place.
    /// </summary>
    protected ConflictData? m_ConflictData { get; private set; }

    public void UpdateViewFromServer(ConflictProcess conflictProcess, SC_ConflictFieldNoti packet)
    {
        m_ConflictProcess = conflictProcess;
        // Without a row the view stays as it was, though the new process has already been taken.
        if (ConflictDataTable.instance.Get(packet.conflictIndex) is not { } row)
            return;

        m_ConflictData = row;
        m_TitleText.Text = row.Title;
        m_TimerText.Owner.Active = packet.eventState is not (PRE_EVENT or PRE_EVENT_CANCELED);
        m_PreTimerText.ShowIf(packet.eventState == PRE_EVENT);
        SetMergePopupButtonVisible(packet.eventState);
        // Comes before the return below, because the countdown to the start needs the server's
        // time as well.
        Correct(packet, row);

        // The end still counts as fought, so the final points are drawn and stay in view.
        var isFought = packet.eventState is IN_PROGRESS or END_EVENT;
        m_BattleSituationButton.Owner.Active = isFought;
        foreach (var gauge in m_RealmGauges)
            gauge.SetActive(isFought);
        if (!isFought)
            return;

        if (!IsGaugeInitialized)
        {
            // Tried again with each notice of the fight until it succeeds. The automatic chase is
            // started only on that success, so later notices do not switch it on again after the
            // player has stopped it.
            IsGaugeInitialized = OnInitializeGauge(packet);
            if (IsGaugeInitialized && Configuration.AutoConflictChase)
                conflictProcess.StartAutoConflictChase(null);
        }
        OnUpdateGauge(packet);
    }

    public override void OnUpdate(bool hasToEmphasis)
    {
        // The state comes from the manager, not from the last notice; outside these two states the
        // texts are left alone.
        var state = ConflictManager.instance.CurrentConflictStateType;
        if (state is not (PRE_EVENT or IN_PROGRESS))
            return;

        var isNew = IsNewSecond(out var seconds);
        if (state == PRE_EVENT)
        {
            if (isNew)
                m_PreTimerText.Write(TextEnum.UI_Conflict_Gauge_7000200.Text(seconds / 60, seconds % 60));
            return;
        }

        if (isNew)
        {
            // With 125 seconds left the format receives 2 and 5.
            m_TimerText.Text = ShortTexts.Format(m_TimerTextFormat, seconds / 60, seconds % 60);
            CheckAutoChaseTooltipDisplay();
        }
        // The null test binds tighter than the comparison, so this asks whether the wish differs
        // from the present state. Emphasise thus runs on a change and does not restart the tween
        // each frame.
        if (hasToEmphasis != m_TimerTextEffect is not null)
            Emphasise(hasToEmphasis);
    }

    public void SetMergePopupButtonVisible(E_CONFLICT_EVENT_STATE state) => m_OpenMergePopupButton.ShowIf(state == PRE_EVENT_CANCELED);

    /// <summary>The player stays: tells him where the offer can be found again.</summary>
    public void ShowMergeToolTip()
    {
        // ShowTooltip overwrites the field that holds the sequence, so a cycle still running has
        // to be stopped first or nothing could stop it later.
        StopAutoChaseTooltipDisplay();
        ShowTooltip(SecondsToNextMergeTooltip);
    }

    public override void Close(float delay)
    {
        // The cycle loops without end and would go on switching the tooltip while the gauge
        // closes.
        StopAutoChaseTooltipDisplay();
        base.Close(delay);
    }

    public override void OnClickHelp()
    {
        if (m_ConflictData is { } row)
            UtilCode.ShowHelpConflict(row.Title, row.Type);
    }

    public override void OnClickBattleSituation() => UI_ConflictSituation.Open();

    public void OnClickOpenMergePopupButton()
    {
        if (PacketFlow.TryGetScreen<UI_BMessageBox_MergeRoom>(out var box) && !box.IsVisible)
            box.SetVisible(true);
        // The hint goes even when no box was found or it was already in view.
        StopAutoChaseTooltipDisplay();
    }

    public void OnClickTracing()
    {
        LatePresses.TakeAsOne();
        m_ConflictProcess.ToggleAutoConflictChase();
    }

    /// <summary>
    /// Empty for gauges that have nothing to show; the death match gauge overrides this and its
    /// counterpart to switch a tag.
    /// </summary>
    public virtual void StartAutoConflictChaseIndicator(Area? chaseTargetArea) { }

    public virtual void StopAutoConflictChaseIndicator() { }

    /// <summary>False when the notice had not all that it takes; the next one is tried again.</summary>
    protected virtual bool OnInitializeGauge(SC_ConflictFieldNoti packet) => true;

    protected virtual void OnUpdateGauge(SC_ConflictFieldNoti packet) { }

    protected override void WhenDestroyed()
    {
        StopAutoChaseTooltipDisplay();
        m_TimerTextEffect?.Stop();
    }

    /// <summary>Who does not stand where it is fought is told how to get there.</summary>
    protected void CheckAutoChaseTooltipDisplay()
    {
        if (SceneManager.instance.IsHolyWarScene())
        {
            m_AutoChaseTooltip.ShowIf(false);
            return;
        }

        // Refreshed with each new second of the fight, as OnUpdate calls this method then.
        if (m_Trace.Exists())
            m_Trace.Interactable = AutoBattleDataTable.instance.IsTraceEnabled();
        var conflict = ConflictManager.instance;
        // No hint is wanted outside the fight, on the ground itself or while the chase leads
        // there. Otherwise a cycle already running is left alone, since starting anew each second
        // would keep the tooltip from ever being hidden.
        if (conflict.CurrentConflictStateType != IN_PROGRESS || conflict.IsPlayerInConflictArea() || m_ConflictProcess.UseAutoConflictChase)
            StopAutoChaseTooltipDisplay();
        else if (m_AutoChaseTooltipSequence is null)
            ShowTooltip(SecondsToNextTooltip);
    }

    protected void StopAutoChaseTooltipDisplay()
    {
        m_AutoChaseTooltip.ShowIf(false);
        m_AutoChaseTooltipSequence?.Stop();
        // Must be null again, or CheckAutoChaseTooltipDisplay would take the stopped cycle for a
        // running one.
        m_AutoChaseTooltipSequence = null;
    }

    private void ShowTooltip(float secondsToNext)
    {
        if (!m_AutoChaseTooltip.Exists())
            return;

        m_TooltipText.Write(TextEnum.UI_Conflict_Gauge_15000081.Text());
        m_AutoChaseTooltip.ShowIf(true);
        // One round shows the tooltip for 4 seconds, hides it for 60, or 30 for the merge hint,
        // and shows it again just as the loop starts over. Unscaled time keeps these lengths when
        // the game runs slower or faster.
        m_AutoChaseTooltipSequence = Tweens.Sequence()
            .AppendPause(TooltipSeconds).AppendCall(() => m_AutoChaseTooltip.ShowIf(false))
            .AppendPause(secondsToNext).AppendCall(() => m_AutoChaseTooltip.ShowIf(true))
            .Looped().Timed(TweenClock.Unscaled);
    }

    /// <summary>The gauge counts down by itself; the server sets right what is off by a second.</summary>
    private void Correct(SC_ConflictFieldNoti packet, ConflictData row)
    {
        // Differences below a second are left, so the countdown does not jitter: 50.4 here against
        // 50 from the server stands, while 52 becomes 50.
        if (packet.eventState is IN_PROGRESS or PRE_EVENT && MathF.Abs(RemainTime - packet.remainedSeconds) >= 1)
            RemainTime = packet.remainedSeconds;
        else if (packet.eventState == END_EVENT && packet.pointOfTarsk > row.MaxPoint && packet.pointOfHollin > row.MaxPoint)
            RemainTime = 0;
        ForgetShownTime();
    }

    private void Emphasise(bool on)
    {
        // Stopped first, so that two tweens never work on the same colour.
        m_TimerTextEffect?.Stop();
        m_TimerTextEffect = on ? m_TimerText.ColorTo(Color.FromRgb(0xF0745F), 0.5f).Looped(kind: LoopKind.BackAndForth).Timed(TweenClock.Unscaled) : null;
        // The stopped tween may have left the text halfway between two colours.
        if (!on)
            m_TimerText.Color = Color.White;
        m_TimerEffect.PlayWhile(on);
    }
}

/// <summary>Points for holding the ground, and how many stand on it.</summary>
[PlainTemplate(false)]
public sealed class UI_Conflict_Gauge_AreaConquest : UI_Conflict_Gauge
{
    private const float EmphasisStartGaugeRatio = 0.9f;

    public override void OnUpdate(bool hasToEmphasis)
    {
        base.OnUpdate(hasToEmphasis);
        // Counted here each frame rather than on a notice, since the number standing on the ground
        // is worked out from the characters the client knows.
        if (ConflictManager.instance.CurrentConflictStateType == IN_PROGRESS && SceneManager.instance.CurrentScene is not null)
            CountCharacters();
    }

    protected override void OnUpdateGauge(SC_ConflictFieldNoti packet)
    {
        Show(m_RealmGauges[0], packet.pointOfTarsk);
        Show(m_RealmGauges[1], packet.pointOfHollin);
    }

    private void Show(UI_BattlePointGauge gauge, int points)
    {
        var max = m_ConflictData?.MaxPoint ?? 0;
        // A missing row or a maximum below 1 gives 0 and avoids the division. 450 points of 600
        // give 0.75, shown as 75; 700 of 600 are held at 1, shown as 100, though SetGaugeValue
        // still gets the 700.
        var ratio = max < 1 ? 0 : MathF.Min((float)points / max, 1);
        gauge.SetGaugeValue(points, max);
        gauge.SetGaugeText(ShortTexts.Of($"{MathF.Round(ratio * 100)}"));
        // Strictly above the limit: 90 points of 100 do not start the effect, 91 do.
        if (ratio > EmphasisStartGaugeRatio)
            gauge.PlayAlmostMaxEffect();
        else
            gauge.PauseAlmostMaxEffect();
    }

    /// <summary>
    /// An id that leads to no area counts as not contested.
    /// </summary>
    private static bool IsContested(int areaID) => AreaManager.instance.GetArea(areaID) is var area && area.Exists() && area.Type == AreaTypes.A_Conquest;

    private void CountCharacters()
    {
        var (tarsk, hollin) = (0, 0);
        foreach (var character in CharacterManager.instance.CharacterList)
        {
            // The dead, and those outside a conquest area, count for neither realm.
            if (!character.Exists() || character.IsDie() || !IsContested(AreaManager.instance.GetConquestAreaID(character)))
                continue;
            if (character.Realm == E_REALM.TARSK)
                tarsk++;
            else
                hollin++;
        }
        ((UI_Conflict_GaugeRealm_AreaConquest)m_RealmGauges[0]).SetCharacterCount(tarsk, forceUpdate: false);
        ((UI_Conflict_GaugeRealm_AreaConquest)m_RealmGauges[1]).SetCharacterCount(hollin, forceUpdate: false);
    }
}

/// <summary>The kills of each realm.</summary>
[PlainTemplate(false)]
public sealed class UI_Conflict_Gauge_DeathMatch : UI_Conflict_Gauge
{
    /// <summary>Seen while the chase is on.</summary>
    public SceneObject m_ChaseTag;

    /// <summary>
    /// The area is not used: the tag only tells that the chase is on.
    /// </summary>
    public override void StartAutoConflictChaseIndicator(Area? chaseTargetArea) => m_ChaseTag.Active = true;

    public override void StopAutoConflictChaseIndicator() => m_ChaseTag.Active = false;

    protected override void OnUpdateGauge(SC_ConflictFieldNoti packet)
    {
        m_RealmGauges[0].SetGaugeText(ShortTexts.Of($"{packet.pointOfTarsk}"));
        m_RealmGauges[1].SetGaugeText(ShortTexts.Of($"{packet.pointOfHollin}"));
    }
}

/// <summary>
/// Adds nothing to the shared gauge but a type of its own.
/// </summary>
public sealed class UI_Conflict_GaugeRealm_BaseConquest : UI_BattlePointGauge;

public sealed class UI_Conflict_GaugeRealm_DeathMatch : UI_BattlePointGauge;

/// <summary>Has a mark for each character on the ground.</summary>
public sealed class UI_Conflict_GaugeRealm_AreaConquest : UI_BattlePointGauge
{
    private int m_CharacterCount;
    /// <summary>
    /// Caps the marks that light up; 0 until WhenCreated sets it to the number of marks.
    /// </summary>
    private int m_MaxCharacterCount;

    public SceneObject[] m_CharacterMarks = [];

    public void SetCharacterCount(int characterCount, bool forceUpdate)
    {
        // The area gauge calls this each frame, so an unchanged count returns before the marks are
        // touched.
        if (characterCount == m_CharacterCount && !forceUpdate)
            return;

        m_CharacterCount = characterCount;
        // With 5 marks, a maximum of 4 and 7 characters, the marks 0 to 3 are on and the last is
        // off.
        for (var i = 0; i < m_CharacterMarks.Length; i++)
            m_CharacterMarks[i].Active = i < Math.Min(characterCount, m_MaxCharacterCount);
    }

    public void SetMaxCharacterCount(int maxCharacterCount)
    {
        m_MaxCharacterCount = maxCharacterCount;
        // Forced, because the count is the same and would otherwise return early, while the limit
        // on the marks has changed.
        SetCharacterCount(m_CharacterCount, forceUpdate: true);
    }

    /// <summary>
    /// With the count still at 0, this also switches off whatever marks were active from the start.
    /// </summary>
    protected override void WhenCreated() => SetMaxCharacterCount(m_CharacterMarks.Length);
}
