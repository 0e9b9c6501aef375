/*
 * Ties the player's character to input, scene, camera and server events over its lifetime.
 * WhenCreated builds the input translator and requests the effects, WhenEnabled adds the listeners
 * that a hidden player must not have, and WhenStarted places him, starts the AI and subscribes to
 * the longer-lived events. EachFrame then advances timers, reservation, held taps and state, in
 * that order. WhenDisabled and WhenDestroyed take back what the matching steps added, so a new
 * subscription needs its removal in the right one of them. Pre-play skips much of this.
 */
using System.Numerics;
using Engine;
using SceneType = SceneData.SceneType;

/// <summary>
/// Drives the local player's character: it turns game commands into AI states, keeps the targets, plays by itself when
/// asked to, and reports all that to the server.
/// </summary>
public sealed partial class PlayerController : BController, GameCommand.Listener
{
    /// <summary>
    /// How far InitPos lets the search for the ground reach when the map has no start position.
    /// </summary>
    private const float GroundSearchHeight = 100;

    /// <summary>The play-type listener that was added; the scene may be another one by the time it is removed.</summary>
    private SourceValue<BattlePlayType>.OnValueChangeDelegate? m_playTypeListener;

    /// <summary>The play type when he was last hidden, as by a ride; null before that.</summary>
    private BattlePlayType? m_lastPlayType;

    /// <summary>False while there is no player, or something else controls him.</summary>
    public static bool TryGetCurrent([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out PlayerController? controller)
    {
        // Tests the manager first, so this can also be asked when there is no CharacterManager.
        // The cast with "as" gives null when the player has another kind of controller.
        var player = CharacterManager.instance.Exists() ? CharacterManager.instance.Player : null;
        controller = player.Exists() ? player.Controllers?.BController as PlayerController : null;
        return controller.Exists();
    }

    private static SceneManager Scene => SceneManager.instance;
    private static SourceValue<BattlePlayType> PlayType => UserDataStorage.BattleInfo.PlayType;

    /// <summary>
    /// A direct cast: it throws if the owner is not a CharacterObject, so this controller belongs
    /// on characters only.
    /// </summary>
    private CharacterObject Character => (CharacterObject)m_Owner;
    private ControllerCollection Controllers => m_Owner.Controllers;
    private bool IsMoveLocked => m_Owner.LivingData.MoveLock.IsLock;

    /// <summary>
    /// Clears the direction and the tapped point along with the route, so that none of the three is
    /// left to move him on.
    /// </summary>
    public void StopNavigation()
    {
        APINav.StopNavigation();
        (m_moveDir, m_clickedPoint) = (Vector3.Zero, null);
    }

    /// <summary>Puts the player at a place on the map, at his own height, facing another.</summary>
    public void SetWhenCameraWorks(Vector3 pos, Vector3 viewPos)
    {
        // With pos (5, 10, 7) and the player at height 3, he ends up at (5, 3, 7).
        Owner.Position = pos with { Y = Owner.Position.Y };
        API.LookAtPos(viewPos);
        API.SetAiState(AIStateTypes.Idle);
        StopNavigation();
    }

    public void UpdateGameCommandTranslator()
    {
        if (Owner.Get<GameCommandTranslator>() is var translator && translator.Exists())
            translator.SetListner();
    }

    public override void OnStepL() => PlayFootStep();

    public override void OnStepR() => PlayFootStep();

    protected override void WhenCreated()
    {
        base.WhenCreated();
        var translator = InputManager.instance.CreateGameCommandTranslator(Owner);
        translator.SetByUserControl(this);
        translator.CreateInput(GameCommandTranslator.INPUT_TYPE.D_PAD);
        translator.CreateInput(GameCommandTranslator.INPUT_TYPE.ACTION_PAD);
        RequestTargetingEffects();
        // Pre-play ends here, after the controls and effects that it needs too, and sets up none
        // of the managers below.
        if (GameAppPrePlay.IsPrePlay)
            return;

        NPCManager.instance.CreateNpcTargetObject();
        HarvestManager.instance.CreateHarvestTargetObject();
        InteractableObjectManager.instance.CreateInteractTargetingEffect();
        // Added here and not in WhenEnabled, so squad changes are heard while he is hidden as
        // well; WhenDestroyed removes it.
        PartyManager.instance.OnHasPlayerSquadChanged.Add(OnHasPlayerSquadChanged);
    }

    protected override void WhenEnabled()
    {
        // Both gestures share one handler, so the second tap of a quick pair is handled like a
        // single one.
        Gestures.Tapped.Add(On_SimpleTap);
        Gestures.DoubleTapped.Add(On_SimpleTap);
        if (GameAppPrePlay.IsPrePlay)
            return;

        m_playTypeListener = PlayTypeListenerFor(Scene.GetSceneType());
        // The present value is not requested here. After a time hidden, HearWhatChanged delivers a
        // change that was missed, and on the first start WhenStarted sends the notification.
        PlayType.AddListenerDelegate(m_playTypeListener, getValue: false);
        EventSayManager.instance.WaitTalkEventChanged.Add(OnWaitTalkEventChanged);
        // Has to follow the choice of m_playTypeListener, which it calls.
        HearWhatChanged();
        if (CameraController.instance is var camera && camera.Exists())
        {
            camera.ChangePlayer(this);
            camera.SetPrevViewMode();
            camera.ShowCamButton(true);
        }
        TakeViewAgent();
        UpdateGameCommandTranslator();
        ShowPlayScreen();
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        // He is placed before the AI and the position trail start, so both begin from the right
        // spot.
        InitPos();
        StartAIFunction();
        StartPositionTrail();
        API_SetDieStateAndActive(false, 0);
        API_SetUseDissolveEffect(false, 0);

        SubscribeToOwnControllers();
        if (!GameAppPrePlay.IsPrePlay)
        {
            AIStateChanged.Add(HarvestManager.instance.OnPlayerStateChanged);
            UserDataStorage.AccountInfo.Value.IsWarMode.AddListenerDelegate(OnCharacterWarModeFlagChanged, getValue: true);
            QuestManager.instance.OnEventQuestAccept.Add(OnQuestAccepted);
        }
        IndunManager.instance.OnDungeonStateChangedEvent.Add(OnDungeonStateChanged);
        // Repeats the present play type to its listeners, because WhenEnabled added its own
        // without asking for the value.
        PlayType.NotifyValueChange(ParameterType.None);
        Scene.CurrentBattleContentType.AddListenerDelegate(OnBattleContentTypeChanged, getValue: true);
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        // The server counts on in a long frame, and so do the cooldowns of skills.
        Controllers.PotionController?.Update(Clock.UnscaledDelta);
        Controllers.ReturnController?.Update(Clock.UnscaledDelta);
        UpdateReservation();
        HoldTapped();
        UpdateState();

        if (!GameAppPrePlay.IsPrePlay)
            UpdateQuestTargeting();
        // Comes after UpdateState because the check reads his position and m_aiState, and so
        // judges this frame's state and not the last one's.
        UpdateReleaseDistanceManualTarget();
    }

    /// <summary>The base is not called: the AI timers of a hidden player keep running.</summary>
    protected override void WhenDisabled()
    {
        // Removed before the pre-play test, just as WhenEnabled adds them before its own.
        Gestures.Tapped.Remove(On_SimpleTap);
        Gestures.DoubleTapped.Remove(On_SimpleTap);
        if (GameAppPrePlay.IsPrePlay)
            return;

        // Saved before ResetPlayType, so that HearWhatChanged later compares with the type he
        // really had. The listener is removed in between and does not hear the reset.
        m_lastPlayType = PlayType.Value;
        if (m_playTypeListener is not null)
            PlayType.RemoveListenerDelegate(m_playTypeListener);
        ResetPlayType();
        EventSayManager.instance.WaitTalkEventChanged.Remove(OnWaitTalkEventChanged);
        ResetRandomEmotionProcess();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        UserDataStorage.AccountInfo.Value.IsWarMode.RemoveListenerDelegate(OnCharacterWarModeFlagChanged);
        IndunManager.instance.OnDungeonStateChangedEvent.Remove(OnDungeonStateChanged);
        // This manager and the two tested below may already be gone when the game shuts down,
        // hence the tests.
        if (InputManager.instance is var input && input.Exists())
            input.DestroyGameCommandTranslator(Owner);
        if (PartyManager.instance is var party && party.Exists())
            party.OnHasPlayerSquadChanged.Remove(OnHasPlayerSquadChanged);
        if (QuestManager.instance is var quests && quests.Exists())
            quests.OnEventQuestAccept.Remove(OnQuestAccepted);
        m_markers.Remove(m_Owner);
        if (Scene.Exists())
            Scene.CurrentBattleContentType.RemoveListenerDelegate(OnBattleContentTypeChanged);
    }

    /// <summary>While he was hidden.</summary>
    private void HearWhatChanged()
    {
        // Null means that he has never been hidden, so there is nothing to catch up on.
        if (m_lastPlayType is not { } lastPlayType)
            return;

        // If he was hidden in Manual and the type is still Manual, nothing is sent; any other type
        // goes to the listener. Scenes without a listener have null here, which the call allows
        // for.
        if (PlayType.Value != lastPlayType)
            m_playTypeListener?.Invoke(PlayType.Value, ParameterType.None);
        // The two flags differ at this point, so the negated one equals the manager's present
        // value.
        if (EventSayManager.instance.IsWaitTalkEvent != m_isTalkAwaited)
            OnWaitTalkEventChanged(!m_isTalkAwaited);
    }

    /// <summary>
    /// The first arm wins, so the two special scenes never reach SetAutoBattle. The range follows
    /// the numeric order of SceneType: a member inserted between Field and DimensionRaid gets
    /// SetAutoBattle unless it is excluded as Field_War is.
    /// </summary>
    private SourceValue<BattlePlayType>.OnValueChangeDelegate? PlayTypeListenerFor(SceneType scene) => scene switch
    {
        SceneType.SpecialDungeon or SceneType.EternalSanctum => SetSpecialDungeonControl,
        >= SceneType.Field and <= SceneType.DimensionRaid and not SceneType.Field_War => SetAutoBattle,
        _ => null,
    };

    /// <summary>Where the server places nobody, the map does.</summary>
    private void InitPos()
    {
        if (GameAppPrePlay.IsPrePlay || Scene.IsBattleServerUseScene())
            return;

        // Without a start position he keeps his place and is only set onto the ground. In a PvP
        // arena that has one, he is not moved at all.
        if (MapObjectManager.instance.DefaultStartPos is not { } start)
            Owner.Position = SceneManager.GetPositionOnMap(Owner.Position, GroundSearchHeight);
        else if (!Scene.IsArenaPvpScene())
            API_SetPosition(start.Position, start.Angle);
    }

    /// <summary>These end with the actor and are never removed.</summary>
    private void SubscribeToOwnControllers()
    {
        // Not each character has a ReturnController; the subscriptions after this block are made
        // regardless.
        if (Controllers.ReturnController is { } recall)
        {
            AIStateChanged.Add(recall.OnStateChanged);
            recall.OnEventReturningComplete.Add(APINav.ClearNavigationSearchInfo);
        }
        AIStateChanged.Add(APIMoving.OnStateChanged);
        APIMoving.OnSprintChanged.Add(OnSprintChanged);
        Controllers.BattleStateController.OnBattleModeChangedEvent += OnBattleModeChanged;
        Controllers.StateController.OnCreateHandler.Add(OnCreateStateHandler);
        Controllers.StateController.OnDestroyHandler.Add(OnDestroyStateHandler);
    }

    private void TakeViewAgent()
    {
        // An arena shows him everything; elsewhere the view agent is limited to what is near.
        if (CharacterManager.instance is var characters && characters.Exists())
            characters.ViewAgentChangeParent(Owner, Scene.IsArenaScene() ? ViewAgent.Everything : ViewAgent.Near);
    }

    private void PlayFootStep()
    {
        // The sound depends on the current sprint data and the material underfoot. If either gives
        // no step, or the sound manager is gone, the step is silent.
        if (APIMoving.Exists() && APIMoving.CurrentSprintData?.GetFootStep(m_Owner.FieldMaterialType) is { } step && SoundManager.instance.Exists())
            SoundManager.instance.PlayByKey(step.Sound, m_Owner);
    }
}
