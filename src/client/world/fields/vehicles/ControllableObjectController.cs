/*
 * Turns the local player's input into actions of the boarded vehicle, and keeps screens, camera
 * and server in step with it. InitData prepares movement, subscribes through Bind, makes the input
 * translator and opens the screens; WhenDisabled drops the subscriptions, except the one for the
 * end of its death, and destroys the translator. In between, EachFrame works on the current AI
 * state while the vehicle is in control, and OnStateChanged answers each change by starting
 * skills, passing on a queued state or reporting to the server. Screens come through Load,
 * possibly later, so code using one must accept that it is not there yet.
 */
using Brask.UI.BattleRadar;
using Engine;
using InputType = GameCommandTranslator.INPUT_TYPE;

/// <summary>Drives a vehicle by the local player's commands, and reports what it does.</summary>
public sealed partial class ControllableObjectController : BController, GameCommand.Listener
{
    private const float DieSeconds = 3, DissolveSeconds = 2;

    private UI_Timer_ControllableObject? m_UI_Timer_ControllableObject;

    /// <summary>
    /// Tests the owner first, because Vehicle.State would fail on a missing one.
    /// </summary>
    public bool IsInControlState => m_Owner.Exists() && Vehicle.State == ControllableObjState.IN_CONTROL;

    private static SceneManager Scene => SceneManager.instance;

    /// <summary>
    /// A hard cast: this controller may only sit on a ControllableObject, and any other owner
    /// throws here.
    /// </summary>
    private ControllableObject Vehicle => (ControllableObject)m_Owner;
    private ControllableObjectDataRecord Row => Vehicle.CtrllableObjData.Record;
    private ControllerCollection Controllers => m_Owner.Controllers;

    public override void InitData()
    {
        base.InitData();
        PlayEffect(Row.BoardingEffect, null);
        // The vehicle is about to move by navigation, so the obstacle on its own object goes
        // before APINav is enabled.
        if (Owner.Get<NavigationObstacle>() is var obstacle && obstacle.Exists())
            obstacle.DestroyNow();
        m_Owner.LivingData.MoveLock.Clear();
        APINav.SetEnable(true);

        // Unbinding first keeps a second InitData on the same vehicle from leaving these handlers
        // subscribed twice, which would use a skill or send a report twice for one change.
        Unbind();
        Bind();
        API_SetDieStateAndActive(true, DieSeconds);
        API_SetUseDissolveEffect(true, DissolveSeconds);

        var translator = InputManager.instance.CreateGameCommandTranslator(Owner);
        translator.ClearListenerType();
        translator.SetByUserControl(this);
        OpenScreens(translator);
        // An aiming vehicle gets its D_PAD input from the cross pad once that has loaded, hence
        // the return before the ordinary pad is made below.
        if (Vehicle.IsAimType)
        {
            OpenAimScreens(translator);
            translator.SetAimTypeKeyBoardListner();
            return;
        }

        translator.CreateInput(InputType.D_PAD);
        translator.InitInputListener();
    }

    public override void SetPositionFromServer(Pos3D pos, Pos3D targetPos, bool syncServerPos)
    {
        base.SetPositionFromServer(pos, targetPos, syncServerPos);
        API_SetPosition(m_serverPos);
    }

    protected override void WhenEnabled()
    {
        m_markers.Create(Owner);
        m_markers.Request("FX_usertargeting", Owner, static ownRing => ownRing.Owner.Active = true);
        UserDataStorage.BattleInfo.PlayType.NotifyValueChange(ParameterType.None);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();

        // Nobody hears any more when they end, and the driver's screen would stay as they made it.
        Controllers.StateController.Clear();
        Unbind();
        StopCrossPadMove();
        HideTargetStatus();
        // The input manager may already be gone when the scene or the game closes, so it is tested
        // before the translator made in InitData is given back.
        if (InputManager.instance is var input && input.Exists())
            input.DestroyGameCommandTranslator(Owner);
        m_markers.Remove(m_Owner);
    }

    protected override void EachFrame()
    {
        // Nothing below runs before boarding is complete or after control has ended, not even the
        // release of a distant target.
        if (!IsInControlState)
            return;

        base.EachFrame();
        TakeReservation();
        switch (m_aiState)
        {
            case AIStateTypes.Idle or AIStateTypes.IdleMove or AIStateTypes.Move or AIStateTypes.Die or AIStateTypes.Respawn:
            // Shares its body with the label above. The range relies on the enum's order: a state
            // inserted between Attack and Skill04 would be handled here as well.
            case >= AIStateTypes.Attack and <= AIStateTypes.Skill04:
                UpdateState();
                break;
            case AIStateTypes.MoveBack:
                UpdateMove();
                break;
            case AIStateTypes.TurnLeft or AIStateTypes.TurnRight:
                // The sign gives the direction, -1 for left and 1 for right.
                Turn(m_aiState == AIStateTypes.TurnLeft ? -1 : 1);
                break;
        }
        // Runs for states that the switch does not name, too.
        ReleaseDistantTarget();
    }

    /// <param name="startState">The state that was entered.</param>
    /// <param name="endState">The state that was left.</param>
    protected override bool OnStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        // The skill is used on entering the state, so the input code only has to change the state
        // and need not call UseSkill itself.
        if (startState == AIStateTypes.Evade || startState.IsAttack() || startState.IsSkill())
            Controllers.ActiveSkillController.UseSkill(startState);
        // Entering an attack leaves the input as it is; entering anything else resets it.
        if (!startState.IsAttack())
            InitInput();
        m_SkillBaseReInput = false;

        // A queued state takes over at once and is used up. The early return means that the stage
        // change and the server report below happen only when nothing was queued; true tells the
        // caller that another state was set.
        if (m_nextAIState != AIStateTypes.None)
        {
            API.SetAiState(m_nextAIState);
            m_nextAIState = AIStateTypes.None;
            return true;
        }

        if (startState == AIStateTypes.Die)
            Scene.m_stageState = SceneManager.StageState.ControllableObjectDied;
        if (Scene.IsBattleServerUseScene())
            ReportState(startState, endState);
        return false;
    }

    /// <summary>
    /// A result that is null or of another type is dropped without calling show. Callers put all
    /// work on the screen inside the callback, as the method itself returns nothing to wait for.
    /// </summary>
    private static void Load<T>(Action<T> show) where T : UIBase => UIManager.instance.GetOrNewAsync<T>((_, screen) =>
    {
        if (screen is T loaded)
            show(loaded);
    });

    private static void OnCreateStateHandler(StateController.StateInfo? stateInfo, LinkedList<StateController.StateInfo>? states)
    {
        if (stateInfo?.StateData.WorkType is not { } work)
            return;

        // The pattern binds tighter than the &&, so it reads as (ALL or MOVE) and tracing: either
        // loss of control stops a trace, and without one there is nothing to clear.
        if (work is E_STATE_WORK.UNCONTROL_ALL or E_STATE_WORK.UNCONTROL_MOVE && FieldManager.instance.IsTracing)
            FieldManager.instance.ClearTracing(false);
        PlayerController.ShowCombatState(work, isOn: true);
    }

    private static void OnDestroyStateHandler(StateController.StateInfo? stateInfo, LinkedList<StateController.StateInfo>? states)
    {
        if (stateInfo is not null)
            PlayerController.ShowCombatState(stateInfo.StateData.WorkType, isOn: false);
    }

    private void ReportState(AIStateTypes state, AIStateTypes previous)
    {
        // Tested first, because leaving Respawn matters more than what follows it: going from
        // Respawn to Attack sends the respawn and not the attack. States such as Idle or Move,
        // when not entered from Respawn, send nothing.
        if (previous == AIStateTypes.Respawn)
            PacketFlow_Actor.CS_ActorClientState(m_Owner.ActorID, AIStateTypes.Respawn);
        else if (state is (>= AIStateTypes.Attack and <= AIStateTypes.Skill04) or AIStateTypes.Evade)
            Vehicle.RelayAction(state);
        else if (state == AIStateTypes.Die)
            PacketFlow_Actor.CS_ActorClientState(m_Owner.ActorID, AIStateTypes.Die);
    }

    private void Bind()
    {
        AIStateChanged.Add(Controllers.ReturnController!.OnStateChanged);
        AIStateChanged.Add(APIMoving.OnStateChanged);
        AIStateChanged.Add(OnStateChanged);
        APIMoving.OnSprintChanged.Add(OnSprintChanged);
        // Has no counterpart in Unbind, because the driver must still be let out when the death
        // ends after disabling.
        OnUpdateDieFinish.Add(Vehicle.PlayerToExtricate);
        Controllers.ReturnController.OnEventReturningComplete.Add(APINav.ClearNavigationSearchInfo);
        Controllers.BattleStateController.OnBattleModeChangedEvent += OnBattleModeChanged;
        Controllers.StateController.OnCreateHandler.Add(OnCreateStateHandler);
        Controllers.StateController.OnDestroyHandler.Add(OnDestroyStateHandler);
        // One handler serves both values, since the bar needs the two together whichever of them
        // changed.
        m_Owner.LivingData.Health.AddListenerDelegate(OnHPChanaged, getValue: true);
        m_Owner.LivingData.MaxHealth.AddListenerDelegate(OnHPChanaged, getValue: true);
        Gestures.Tapped.Add(On_SimpleTap);
    }

    /// <summary>The end of its death is still heard: it is disabled just before that.</summary>
    private void Unbind()
    {
        AIStateChanged.Remove(Controllers.ReturnController!.OnStateChanged);
        AIStateChanged.Remove(APIMoving.OnStateChanged);
        AIStateChanged.Remove(OnStateChanged);
        APIMoving.OnSprintChanged.Remove(OnSprintChanged);
        Controllers.ReturnController.OnEventReturningComplete.Remove(APINav.ClearNavigationSearchInfo);
        // A method group makes a new delegate here, yet it equals the one added in Bind by target
        // and method, so none has to be stored. A handler newly added to Bind needs its removal in
        // this method.
        Controllers.BattleStateController.OnBattleModeChangedEvent -= OnBattleModeChanged;
        Controllers.StateController.OnCreateHandler.Remove(OnCreateStateHandler);
        Controllers.StateController.OnDestroyHandler.Remove(OnDestroyStateHandler);
        m_Owner.LivingData.Health.RemoveListenerDelegate(OnHPChanaged);
        m_Owner.LivingData.MaxHealth.RemoveListenerDelegate(OnHPChanaged);
        Gestures.Tapped.Remove(On_SimpleTap);
    }

    /// <summary>The player's own controller puts his screens back when he comes out.</summary>
    private void OpenScreens(GameCommandTranslator translator)
    {
        Load<UI_PlayActionButtons_ControllableObject>(panel =>
        {
            // The action input is created only once its panel has loaded, so there is never an
            // input waiting for a panel that did not come.
            panel.Init(Vehicle, translator.CreateInput(InputType.ACTION_PAD)!);
            panel.SetActiveObject(true);
        });
        Load<UI_Timer_ControllableObject>(timer =>
        {
            m_UI_Timer_ControllableObject = timer;
            timer.SetName(Row.Name);
            timer.StartTimer(Row.ControlDurationSec, Row.TweenAlphaStartTime);
            timer.InitHPBar();
        });

        // TryGetScreen touches only screens that are there; which radar is open depends on the
        // scene, and a missing one is no error.
        if (PacketFlow.TryGetScreen<UI_SiegeRadar>(out var siege))
            siege.CameraTypeBtn.Active = false;
        if (PacketFlow.TryGetScreen<UI_SiegeSkirmish_Radar>(out var skirmish))
            skirmish.CameraTypeBtn.Active = false;
        if (PacketFlow.TryGetScreen<UI_PlayerState>(out var state))
            state.SetActiveObject(false);
        CameraController.instance.ShowCamButton(false);
    }

    private void OpenAimScreens(GameCommandTranslator translator)
    {
        // The ordinary stick is switched off because the cross pad takes over the same D_PAD
        // input.
        if (PacketFlow.TryGetScreen<DirectionPadTouchArea>(out var stick))
            stick.SetEnablePad(false);
        Load<DirectionCrossPad>(pad =>
        {
            pad.SetListener(translator.CreateInput(InputType.D_PAD));
            pad.SetActiveObject(true);
            pad.SetAimType(Row.Aimtype);
        });
        Load<UI_Crosshair>(crosshair =>
        {
            crosshair.SetPosY(Row.AimPosY);
            crosshair.SetActiveObject(true);
        });
    }

    private void PlayEffect(int index, List<EffectObjectRequest>? requests)
    {
        // An index without a row, as for a vehicle that has no such effect, plays nothing.
        if (EffectExpressionDataTable.instance.Get(index) is { } effect)
            EffectManager.instance.CreateEffect(effect, m_Owner, m_Owner, null, LOAD_PRIORITY.EFFECT, ensureCreation: true, requests);
    }

    /// <summary>Hears of the maximum too.</summary>
    private void OnHPChanaged(float value, ParameterType param1)
    {
        // The argument may be health or maximum, so it is ignored and both are read afresh.
        // Changes that come before the timer has loaded are skipped.
        if (m_UI_Timer_ControllableObject.Exists())
            m_UI_Timer_ControllableObject.UpdateHP(m_Owner.LivingData.Health.Value, m_Owner.LivingData.MaxHealth.Value);
    }

    private void OnSprintChanged(SprintData sprintData) => CameraController.instance.ApplySprint(sprintData, APIMoving.IsSprinting);

    private void OnBattleModeChanged(bool isBattleMode) => PlayerController.ApplyBattleMode(APIMoving, isBattleMode);
}
