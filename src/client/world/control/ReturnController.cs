/*
 * Runs the timed cast of a recall or of an answer to a call for help, and then leaves. BeginReturn
 * starts the cast, Update counts it down and afterwards the cooldown, and OnStateChanged breaks it
 * when the character does something else. When the time is up, FinishCasting darkens the screen
 * and hands DoReturn to the fade, which sends the request or changes the scene.
 * OnReturningComplete or OnReturningFailed then closes the trip. Each mode has its own
 * TransportStatus, and isSupporting decides which one CurrentStatus gives.
 */
using Engine;

/// <summary>How far the recall has come.</summary>
public enum ReturnState
{
    Ready = 0,
    Casting = 1,
    Cooldown = 2,
    /// <summary>
    /// FinishCasting only passes through it: EndReturn goes on to Cooldown in the same call.
    /// </summary>
    Done = 3,

    /// <summary>The map has no camp.</summary>
    Disabled = 4,

    /// <summary>Only ever told to other players.</summary>
    Canceled = 5,
}

/// <summary>
/// The recall to the camp, and the answer to a call for help. Both are cast: doing anything else breaks them. For other
/// players it only shows the cast.
/// </summary>
public sealed class ReturnController(ControllerCollection parent)
{
    public enum TransportModes
    {
        /// <summary>To the camp.</summary>
        Return = 0,

        /// <summary>To an ally who called for help.</summary>
        Support = 1,
    }

    /// <summary>The times of one way of leaving, in seconds.</summary>
    public sealed class TransportStatus(TransportModes mode)
    {
        public TransportModes Mode => mode;
        public float CooldownTime { get; set; } = 10;
        public float CastingTime { get; set; } = 3;
        public float RemainCastingTime { get; set; }
        public float RemainCooldownTime { get; set; }
        public bool IsCasting { get; set; }
    }

    private const string FX_PREFAB = "FX_teleport";
    private const float FadeTime = 0.5f, DarkTime = 0.3f;

    /// <summary>
    /// The cooldown has to stay 0: after the cast CurrentStatus is returnStatus again, and Update
    /// would not count this one down.
    /// </summary>
    private readonly TransportStatus supportStatus = new(TransportModes.Support) { CooldownTime = 0, CastingTime = 2 };
    private readonly TransportStatus returnStatus = new(TransportModes.Return);
    private bool isSupporting;
    private ReturnState currentState;
    /// <summary>
    /// The state entered last, as OnStateChanged heard it.
    /// </summary>
    private AIStateTypes currentAISate = AIStateTypes.Idle;
    private Intent intent;
    private EffectObjectRequest? m_ReturnEffectRequest;

    public XAction<ReturnState, TransportStatus> onCastingStateChanged { get; } = new();

    /// <summary>The screen is dark and the character leaves.</summary>
    public XAction OnEventDoReturn { get; } = new();
    public XAction OnEventReturningComplete { get; } = new();
    public XAction OnEventReturningCanceled { get; } = new();

    /// <summary>The scene to return to; 0 for the current one.</summary>
    public int TargetSceneIndex { get; set; }

    /// <summary>Who called for help.</summary>
    public long TargetCharacterNumber { get; set; }
    public bool IsAllowCancel { get; set; } = true;

    /// <summary>From the end of the cast until the server has answered.</summary>
    public bool IsReturning { get; private set; }

    public bool IsReturnCasting => currentState == ReturnState.Casting;

    /// <summary>
    /// While Disabled holds, Update counts nothing down. Enabling works the state out from the
    /// timers instead of assuming Ready, so a cooldown goes on where it stopped.
    /// </summary>
    public bool IsEnabled
    {
        get => currentState != ReturnState.Disabled;
        set
        {
            if (value)
                RefreshReturnState();
            else
                InvokeStateChanged(ReturnState.Disabled);
        }
    }

    /// <summary>
    /// The "or" joins the patterns, not the conditions, so IsAtPeace is needed for all four states.
    /// Unlike GetAvaliable this also holds during the cast, in Returning.
    /// </summary>
    public bool IsAllowedState => IsAtPeace && currentAISate is AIStateTypes.Idle or AIStateTypes.StandIdle or AIStateTypes.Move or AIStateTypes.Returning;

    private TransportStatus CurrentStatus => isSupporting ? supportStatus : returnStatus;
    private bool IsAtPeace => !parent.BattleStateController.IsBattleMode && parent.Owner.LivingData.ClientControlLock.IsUnlock;

    public void Init()
    {
        var config = ClientConfigDataTable.instance;
        returnStatus.CooldownTime = config.FindFloatValue("ReturnCooldownTime", returnStatus.CooldownTime);
        returnStatus.CastingTime = config.FindFloatValue("ReturnCastingTime", returnStatus.CastingTime);
        if (SceneManager.instance is var scenes && !scenes.Exists())
            return;

        // Takes the listener away first, so that a second Init does not leave it there twice.
        Clear();
        scenes.OnReturnCampAreaChanged.Add(OnReturnCampAreaChanged);
        // The area that is set already is passed by hand, as the event was not heard until now.
        OnReturnCampAreaChanged(scenes.ReturnCampAreaServerIndex);
    }

    public void Clear()
    {
        if (SceneManager.instance is var scenes && scenes.Exists())
            scenes.OnReturnCampAreaChanged.Remove(OnReturnCampAreaChanged);
    }

    /// <summary>Whether the character may leave in that way now.</summary>
    public bool GetAvaliable(TransportModes? mode = null) =>
        ((mode ?? CurrentStatus.Mode) == TransportModes.Return ? returnStatus : supportStatus) is { IsCasting: false, RemainCooldownTime: <= 0 }
        && IsEnabled && IsAtPeace && currentAISate is AIStateTypes.Idle or AIStateTypes.Walk or AIStateTypes.Move or AIStateTypes.StandIdle;

    public bool BeginReturn(TransportModes mode)
    {
        // The mode is passed on because isSupporting, and with it CurrentStatus, is only set
        // below.
        if (!GetAvaliable(mode))
            return false;

        // A target set beforehand serves one cast: DoReturn and a cancel put it back to 0.
        if (TargetSceneIndex == 0)
            TargetSceneIndex = SceneManager.instance.CurrentScene?.SceneID ?? 0;
        (isSupporting, intent) = (mode == TransportModes.Support, Intent.Current);
        // The cooldown is filled here but runs only in the Cooldown state, so it starts when the
        // cast ends, also when it was broken.
        var status = CurrentStatus;
        (status.IsCasting, status.RemainCastingTime, status.RemainCooldownTime) = (true, status.CastingTime, status.CooldownTime);

        parent.BController.SetActionCancelable(true);
        InvokeStateChanged(ReturnState.Casting);
        // Enters Returning, which OnStateChanged lets pass, so the cast does not break itself.
        BeginReturnState();
        parent.LivingObjectUtilityController.ClearTarget();
        Relay(ReturnState.Casting);
        MovieSceneManager.instance.PlayCameraSpinY(GameApp.instance.returnCameraSpinSpeed);
        return true;
    }

    /// <summary>
    /// The cast time is lowered inside the second condition, so only while casting. It must fall
    /// below 0: with 3 seconds and frames of 0.5, the sixth frame leaves 0 and the seventh
    /// finishes.
    /// </summary>
    public void Update(float deltaTime)
    {
        var status = CurrentStatus;
        if (currentState == ReturnState.Cooldown)
        {
            status.RemainCooldownTime = MathF.Max(0, status.RemainCooldownTime - deltaTime);
            if (status.RemainCooldownTime <= 0)
                InvokeStateChanged(ReturnState.Ready);
        }
        else if (currentState == ReturnState.Casting && (status.RemainCastingTime -= deltaTime) < 0)
        {
            FinishCasting(status.Mode);
        }
    }

    private void FinishCasting(TransportModes mode)
    {
        // This runs from Update, long after BeginReturn, so the intent kept there is resumed until
        // the method ends.
        using var scope = intent.Resume();
        IsReturning = true;
        // The mode is handed over because EndReturn below clears isSupporting, and CurrentStatus
        // could no longer tell it.
        MovieSceneManager.instance.FadeOutInScreen(FadeTime, DarkTime, FadeTime, 1, true, () => DoReturn(mode));
        InvokeStateChanged(ReturnState.Done);
        EndReturn(canceled: false);
    }

    /// <summary>
    /// Does nothing unless a cast is running, so later state changes pass without effect.
    /// IsAllowCancel holds back a cancel, but not the regular end.
    /// </summary>
    public void EndReturn(bool canceled)
    {
        if (canceled && !IsAllowCancel || !CurrentStatus.IsCasting)
            return;

        // Cleared before anyone is told, so that a listener that changes the state cannot end the
        // cast twice.
        CurrentStatus.IsCasting = false;
        InvokeStateChanged(ReturnState.Cooldown);
        MovieSceneManager.instance.StopCameraSpinY();
        if (canceled)
        {
            // Only a cancel forgets the target here; after a finished cast DoReturn still needs
            // it.
            TargetSceneIndex = 0;
            EndReturnState(canceled: true);
            OnEventReturningCanceled.Do();
        }
        Relay(canceled ? ReturnState.Canceled : ReturnState.Done);
        // Reset last, since the steps above need the status of the cast that ends. From here
        // Update counts down the return's cooldown, including what a support cast had interrupted.
        isSupporting = false;
    }

    /// <param name="startState">The state that was entered.</param>
    public bool OnStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        // A hit or a change to Idle leaves the cast running; Move, for example, breaks it.
        currentAISate = startState;
        if (startState is not (AIStateTypes.Idle or AIStateTypes.Hitten or AIStateTypes.Returning))
            EndReturn(canceled: true);
        return false;
    }

    /// <summary>The server has moved the character.</summary>
    public void OnReturningComplete()
    {
        IsReturning = false;
        OnEventReturningComplete.Do();
    }

    /// <summary>The transport was refused, or its answer lost: the character stays, and is free again.</summary>
    public void OnReturningFailed()
    {
        IsReturning = false;
        // DoReturn has left the character in Returning, and this is what puts him back to Idle.
        EndReturnState(canceled: true);
        OnEventReturningCanceled.Do();
    }

    public void BeginReturnState()
    {
        parent.LivingObjectUtilityController.SetAiState(AIStateTypes.Returning);
        RemoveEffect();
        m_ReturnEffectRequest = EffectManager.instance.CreateEffectAsync(
            FX_PREFAB, parent.Owner, parent.Owner.Owner, CreateOptions.Link | CreateOptions.EnsureCreation | CreateOptions.CreateRequest);
    }

    /// <summary>
    /// Without a cancel only the effect goes, and the character stays in Returning while he waits
    /// for the jump. With one he becomes Idle only if he is still Returning, so the action that
    /// broke the cast is not overwritten.
    /// </summary>
    public void EndReturnState(bool canceled)
    {
        if (canceled && parent.BController.AIState == AIStateTypes.Returning)
            parent.LivingObjectUtilityController.SetAiState(AIStateTypes.Idle);
        RemoveEffect();
    }

    /// <summary>
    /// Casting is tested first because the remaining cooldown is already full during the cast.
    /// </summary>
    public void RefreshReturnState() =>
        InvokeStateChanged(CurrentStatus.IsCasting ? ReturnState.Casting : CurrentStatus.RemainCooldownTime > 0 ? ReturnState.Cooldown : ReturnState.Ready);

    public void InvokeStateChanged(ReturnState state)
    {
        currentState = state;
        onCastingStateChanged.Do(state, CurrentStatus);
    }

    private void OnReturnCampAreaChanged(int areaIndex) => IsEnabled = areaIndex > 0;

    private void RemoveEffect()
    {
        if (m_ReturnEffectRequest is { } request)
            EffectManager.instance.RemoveUsing(request, parent.Owner);
        m_ReturnEffectRequest = null;
    }

    private void Relay(ReturnState state)
    {
        if (parent.Owner is CharacterObject character)
            CustomPacket.Send_CP_CharacterReturn(character.CharacterData.CharacterNumber, state);
    }

    private void DoReturn(TransportModes mode)
    {
        // The character may be gone by the time the fade calls.
        if (!parent.Owner.Exists())
            return;

        OnEventDoReturn.Do();
        EndReturnState(canceled: false);
        if (mode == TransportModes.Support)
            PacketFlow.Send_CS_ResponseHelpToComeHere(TargetCharacterNumber);
        else if (!LeaveFor(SceneDataTable.instance.Get(TargetSceneIndex)))
            OnReturningFailed();
        TargetSceneIndex = 0;
    }

    /// <summary>False when the scene manager refuses.</summary>
    private bool LeaveFor(SceneData? target)
    {
        var scenes = SceneManager.instance;
        // Without a scene, or with one that is neither field nor siege war, the way leads to the
        // lobby.
        if (target is null || !scenes.IsFieldTypeScene(target) && !scenes.IsSiegeWarScene(target))
        {
            EndReturnState(canceled: true);
            return scenes.BackToLobby(UIPageBase.UIPageType.UIPage_Lobby);
        }

        if (target.SceneID == scenes.CurrentScene?.SceneID)
        {
            // True means only that the request is out; Recv_SC_ReturnCampJump brings the outcome.
            PacketFlow.Send_CS_ReturnCampJump(target.SceneID);
            return true;
        }

        var join = new SceneManager.JoinSceneArgs();
        scenes.GoToNextScene(target.SceneID, join);
        return join.result == SceneManager.JoinSceneArgs.Result.Success;
    }
}
