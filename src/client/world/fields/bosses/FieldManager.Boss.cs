/*
 * Keeps the boss's actor and works out from two separate facts whether the player is fighting it:
 * the boss is in battle, and the player is allowed into that battle. Assigning FieldBoss moves the
 * event handlers from the old actor to the new one, and these handlers then keep the battle state
 * up to date. Changes of either fact run through OnFieldBossBattleStateChanged, which refreshes
 * the gauge and tells the listeners. The boss's death takes a shorter way through
 * OnFieldBossAIChanged. Commands for the boss reach its controller through CommandBoss.
 */
using System.Numerics;
using Engine;

// The boss actor of the present field or raid, and whether it is being fought.
public partial class FieldManager
{
    private MonsterObject? m_FieldBoss;
    private bool m_allowFieldBossBattle, m_enableTraceBoss;

    public XAction<bool> OnFieldBossBattleStateChangedEvent { get; } = new();
    public XAction<bool> OnEnableTraceBossChangedEvent { get; } = new();

    public MonsterObject? FieldBoss
    {
        get => m_FieldBoss;
        set
        {
            // Setting the same actor again must stop here, or its handlers would be removed and
            // added anew and the support flag worked out again.
            if (m_FieldBoss == value)
                return;

            var previous = m_FieldBoss;
            m_FieldBoss = value;
            // In pre-play the actor is only stored: no handlers are attached, and
            // IsAllowFieldBossSupport stays as it was.
            if (!GameAppPrePlay.IsPrePlay)
                OnFieldBossReplaced(previous);
        }
    }

    /// <summary>The player may call others for help against it.</summary>
    public bool IsAllowFieldBossSupport { get; private set; }

    /// <summary>The boss fights somebody.</summary>
    public bool IsFieldBossBattleState { get; private set; }

    /// <summary>The player stands in the zone of the living boss.</summary>
    public bool AllowFieldBossBattle
    {
        get => m_allowFieldBossBattle;
        set
        {
            if (m_allowFieldBossBattle == value)
                return;

            m_allowFieldBossBattle = value;
            // The boss's own state is passed on unchanged, so this never counts as the end of a
            // battle; it serves to refresh the gauge and tell the listeners. The zero vector
            // leaves the zone where it is.
            OnFieldBossBattleStateChanged(IsFieldBossBattleState, Vector3.Zero);
        }
    }

    public bool IsFieldBossBattle => IsFieldBossBattleState && m_allowFieldBossBattle;

    /// <summary>The button that leads to the boss may be offered.</summary>
    public bool EnableTraceBoss
    {
        get => m_enableTraceBoss;
        set
        {
            // The assignment is made inside the argument, so listeners that read the property
            // already see the new value.
            if (m_enableTraceBoss != value)
                OnEnableTraceBossChangedEvent.DoEach(m_enableTraceBoss = value);
        }
    }

    private bool IsFieldBossAlive => !LivingObject.IsNullOrDie(m_FieldBoss);

    public void OnFieldBossActive() => CommandBoss(static boss => boss.ActiveBoss());

    public void OnFieldBossDeactive() => CommandBoss(static boss => boss.DeactiveBoss());

    public void OnFieldBossSleep() => CommandBoss(static boss => boss.SleepBoss());

    public void OnFieldBossWakeUp() => CommandBoss(static boss => boss.WakeUpBoss());

    public void OnFieldBossWakeUpWithoutMovie() => CommandBoss(static boss => boss.WakeUpBossWithoutMovie());

    public void OnFieldBossActiveFury(float duration) => CommandBoss(boss => boss.ActiveFuryMode(duration));

    /// <summary>The boss's own death message does all that there is to do.</summary>
    public void OnFieldBossDead() { }

    /// <summary>After a level load: the boss and his zone have gone with their scene, and the manager's routines were stopped.</summary>
    private void ResetFieldBoss()
    {
        // The fields are written directly, past the setters: no event is raised, and no handler is
        // taken off an actor that has gone. The pending flag must fall too, since the stopped
        // routine can no longer clear it and StartNavigationToFieldBoss would never start another
        // wait.
        m_FieldBoss = null;
        IsAllowFieldBossSupport = IsFieldBossBattleState = m_allowFieldBossBattle = IsPlayerStayInHostileFieldBossZone = m_StartNavigationFieldBossMoveLockPending = false;
    }

    private static void LeaveBossView()
    {
        UIManager.instance.OnFieldBossAIChangedToDie();
        if (CameraController.instance is var camera && camera.Exists())
            camera.UpdateViewMode();
    }

    /// <summary>
    /// A command is dropped without a word when there is no boss or its controller is not a
    /// MonsterController.
    /// </summary>
    private void CommandBoss(Action<MonsterController> command)
    {
        if (m_FieldBoss.Exists() && m_FieldBoss.Controllers.BController is MonsterController boss)
            command(boss);
    }

    private void OnFieldBossReplaced(MonsterObject? previous)
    {
        if (previous.Exists())
        {
            previous.Controllers.BController.AIStateChanged.Remove(OnFieldBossAIChanged);
            if (previous.Controllers.BController is NetObjectController left)
                left.OnBattleStateChangedEvent.Remove(OnFieldBossBattleStateChanged);
        }

        // A missing boss, a missing rule and a CanInvite of 0 all come out as false.
        IsAllowFieldBossSupport = m_FieldBoss.Exists() && FieldBossRuleDataTable.instance.GetItemFromPool(m_FieldBoss.MonsterData.ID) is { CanInvite: > 0 };
        if (!m_FieldBoss.Exists())
            return;

        m_FieldBoss.Controllers.BController.AIStateChanged.Add(OnFieldBossAIChanged);
        if (m_FieldBoss.Controllers.BController is NetObjectController driven)
            driven.OnBattleStateChangedEvent.Add(OnFieldBossBattleStateChanged);

        // Until now the player could only be led to its zone.
        if (TracingType == TracingType.FieldBoss && !TraceObject.Exists())
            LeadOn(StartNavigationToFieldBoss);
    }

    /// <summary>
    /// Acts only when the first of the two states is Die. The battle flag is cleared directly, so a
    /// battle-end message that follows finds no running battle and does not leave the boss view a
    /// second time.
    /// </summary>
    private bool OnFieldBossAIChanged(LivingObject boss, AIStateTypes startState, AIStateTypes endState)
    {
        if (startState != AIStateTypes.Die)
            return false;

        IsFieldBossBattleState = false;
        UI_BossStatus.Hide();
        LeaveBossView();
        return false;
    }

    public void OnFieldBossBattleStateChanged(bool isFieldBossBattleState, Vector3 battleStartPosition)
    {
        // A zero vector stands for "no position given". Otherwise the zone moves to where the
        // battle began.
        if (m_FieldBoss.Exists() && m_FieldBoss.m_zone.Exists() && battleStartPosition != Vector3.Zero)
            m_FieldBoss.m_zone.Owner.Position = battleStartPosition;

        // Must be worked out before the flag is overwritten. If the boss fights, the player is
        // allowed in and false arrives, this is true; with the player outside it is false and his
        // view is left alone.
        var hasEnded = IsFieldBossBattle && !isFieldBossBattleState;
        IsFieldBossBattleState = isFieldBossBattleState;
        if (hasEnded)
            LeaveBossView();
        RefreshPlayerTopGaugeUI();
        OnFieldBossBattleStateChangedEvent.DoEach(isFieldBossBattleState);
    }
}
