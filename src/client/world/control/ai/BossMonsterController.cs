/*
 * Carries a boss through its life on the client: activation, sleep, waking, turning to its target,
 * heavy steps and the notice of its death. InitData subscribes to newly created states, and
 * WhenStarted then runs the derived class's OnStart, sets up the death and deactivates a boss
 * whose actor id is 0. WakeUpBossWithoutMovie enters BossShowUp, and UpdateBossShowUp completes
 * the appearance through ActiveBoss. SetKiller has to come before the Die state is entered,
 * because the notice reads the killer at that change.
 */
using System.Numerics;
using Engine;

/// <summary>
/// What field and raid bosses share: they are hidden until their hour, turn slowly, shake the ground and have their death
/// announced. The server picks their attacks.
/// </summary>
public abstract class BossMonsterController : MonsterController
{
    private const float DieSeconds = 10, DissolveSeconds = 2, MessageSeconds = 5;

    /// <summary>
    /// Filled in WhenStarted after OnStart has run, so an OnStart override still sees 0 here.
    /// </summary>
    protected int m_skillCount;

    /// <summary>
    /// Null or a vanished killer turns the death notice into the one for failure.
    /// </summary>
    private LivingObject? m_killer;
    /// <summary>
    /// Looked up once in WhenStarted; a boss without it walks without shake or sound.
    /// </summary>
    private FootStepParam? stepParam;

    /// <summary>Seconds of standing before it turns to its target.</summary>
    public float LookAtDelay { get; set; }

    public override void InitData()
    {
        base.InitData();
        // Removing before adding keeps a single registration when InitData runs again for the same
        // owner. The handler is static, so an equal delegate can be found and removed.
        var created = m_Owner.Controllers.StateController.OnCreateHandler;
        created.Remove(OnCreateStateHandler);
        created.Add(OnCreateStateHandler);
    }

    public void SetKiller(LivingObject? killerObject) => m_killer = killerObject;

    public override void OnStepL() => OnStep();

    public override void OnStepR() => OnStep();

    /// <summary>
    /// The object is made active before the hook runs, so an OnBossActive override works on an
    /// active object.
    /// </summary>
    public override void ActiveBoss()
    {
        base.ActiveBoss();
        Owner.Active = true;
        OnBossActive();
    }

    public override void DeactiveBoss()
    {
        base.DeactiveBoss();
        Owner.Active = false;
        OnBossDeactive();
    }

    public override void SleepBoss()
    {
        base.SleepBoss();
        Owner.Active = false;
        OnBossSleep();
    }

    /// <summary>
    /// Unlike the variant without a movie, this neither activates the object nor changes the AI
    /// state here.
    /// </summary>
    public override void WakeUpBoss()
    {
        base.WakeUpBoss();
        OnBossWakeUp();
    }

    /// <summary>
    /// The object becomes active at once, but OnBossActive waits until UpdateBossShowUp finds the
    /// show-up motion finished.
    /// </summary>
    public override void WakeUpBossWithoutMovie()
    {
        base.WakeUpBossWithoutMovie();
        Owner.Active = true;
        API.SetAiState(AIStateTypes.BossShowUp);
    }

    // For the kinds of boss to fill.
    protected virtual void OnStart() { }
    protected virtual void OnBossActive() { }
    protected virtual void OnBossDeactive() { }
    protected virtual void OnBossSleep() { }
    protected virtual void OnBossWakeUp() { }
    protected virtual void OnBossWakeUpWithoutMovie() { }

    protected virtual void ShowDieMessage()
    {
        // To its own realm neither is a success or a failure.
        if (RealmDataTable.instance.GetRelation(m_Owner.Realm, SceneDataTable.SelectedRealm) == RealmRelations.Friend)
            return;

        // The killer is read now, at the moment of death, and a later SetKiller does not change a
        // notice already shown.
        var (texts, notice) = (TextDataTable.instance, m_killer.Exists() ? TextEnum.NOTICE_BOSS_DIE : TextEnum.NOTICE_BOSS_FAILED);
        var line = NounSubstitutionUtil.instance.Do(texts.GetTextFormat(notice, m_Owner.Name)).text;
        UI_SystemMessage.Show(line, texts.GetSoundKey(notice) ?? "", playTime: MessageSeconds);
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        OnStart();
        m_skillCount = API.GetSkillsCount();
        API_SetDieStateAndActive(true, DieSeconds);
        API_SetUseDissolveEffect(true, DissolveSeconds);
        stepParam = Owner.Get<FootStepParam>();
        // Registered on the state change itself, so the notice does not depend on who owns the
        // boss.
        AIStateChanged.Add(AnnounceDeath);

        // It may have been the server's record that started it.
        if (m_Owner.ActorID == 0)
            DeactiveBoss();
    }

    /// <summary>
    /// Undoes the registration made in InitData, so the state controller's handler list does not
    /// keep it after the boss is destroyed.
    /// </summary>
    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        m_Owner.Controllers.StateController.OnCreateHandler.Remove(OnCreateStateHandler);
    }

    /// <summary>
    /// The result of FollowOrders is dropped because there is nothing to choose here; the raid boss
    /// overrides this and uses it to decide whether to pick a skill.
    /// </summary>
    protected override void OnStateTimer() => FollowOrders();

    protected override void UpdateIdle()
    {
        base.UpdateIdle();
        TurnToTarget();
    }

    protected override void UpdateIdleDelay()
    {
        TurnToTarget();
        base.UpdateIdleDelay();
    }

    /// <summary>
    /// Once the base routine leaves the object inactive, DeactiveBoss is run as well so that
    /// OnBossDeactive is reached after a death too.
    /// </summary>
    protected override void UpdateDie()
    {
        base.UpdateDie();
        if (!Owner.Active)
            DeactiveBoss();
    }

    protected override void UpdateBossShowUp()
    {
        // Until the idle check passes, the boss stays in BossShowUp and this is tried again at the
        // next update.
        if (!API.CheckIdleState())
            return;

        API.SetAiState(AIStateTypes.Idle);
        ActiveBoss();
    }

    private static void OnCreateStateHandler(StateController.StateInfo? stateInfo, LinkedList<StateController.StateInfo>? stateInfoList)
    {
        // A null stateInfo compares as unequal and shows nothing.
        if (stateInfo?.StateData.WorkType == E_STATE_WORK.SPECIAL_MOTION)
            UI_SystemMessage.Show(TextEnum.NOTICE_BOSS_FURY, playTime: MessageSeconds);
    }

    /// <summary>Not in <see cref="BController.OnStateChanged"/>, which only the client of its owner hears.</summary>
    private bool AnnounceDeath(LivingObject boss, AIStateTypes startState, AIStateTypes endState)
    {
        // The first state passed is the one being entered, as in the bots' own handler for this
        // event, so the notice appears when Die begins and not when it ends.
        if (startState == AIStateTypes.Die)
            ShowDieMessage();
        return false;
    }

    private void TurnToTarget()
    {
        // The delay counts from the start of the present state: with 0.3 and a state begun at
        // 12.0, turning starts once the clock is past 12.3. A new state starts the wait again.
        if (Clock.Time > API.StateStartTime + LookAtDelay)
            API.LookAtTargetSmooth(LookAtSpeed);
    }

    /// <summary>
    /// Both feet come here. Without step data or a local player there is nothing to measure, and
    /// the step is skipped.
    /// </summary>
    private void OnStep()
    {
        if (!stepParam.Exists() || CharacterManager.instance.Player is var player && !player.Exists())
            return;

        var distance = Vector3.Distance(Owner.Position, player.Owner.Position);
        // The first entry that reaches the player wins, so list order matters. With distances 10
        // and 20 and a player 15 away, the first is passed over and the second shakes the camera
        // and sounds; at 25 nothing happens. Nearer ranges have to stand first to have any effect.
        foreach (var step in stepParam.FootStepCameraParams)
        {
            if (step.distance < distance)
                continue;

            CameraController.instance.API_ShakeWithTween(step.power, step.duration, Ease.Linear);
            SoundManager.instance.PlayByKey(step.audioKeyData, m_Owner);
            return;
        }
    }
}

[NamedController]
public sealed class BossMonsterController_Armadillo : BossMonsterController
{
    /// <summary>
    /// The turn waits for the first 0.3 seconds of a state.
    /// </summary>
    protected override void OnStart() => (LookAtSpeed, LookAtDelay) = (0, 0.3f);
}

[NamedController]
public sealed class BossMonsterController_Golem : BossMonsterController
{
    public const string GOLEM_STONEBROKEN_PREFAB = "Golem_StoneBroken_01";

    /// <summary>
    /// LookAtDelay is left at 0, so turning starts right after the state has begun.
    /// </summary>
    protected override void OnStart() => LookAtSpeed = 5;
}

[NamedController]
public sealed class BossMonsterController_Tree : BossMonsterController
{
    protected override void OnStart() => LookAtSpeed = 3;
}
