/*
 * Takes a character along an air route, for the local player and for others alike. WingFly looks
 * up the route, saves the agent's state, switches the agent off and starts a Flight, which builds
 * one tween sequence of three stages: jumping, flying and landing. Hooks on the stages drive
 * effects, sounds and animations and, for the local player only, the camera. The finished sequence
 * calls CompleteWingFly, which ends the flying state, releases the locks and, for the local
 * player, sends the last packets.
 */
using System.Numerics;
using Engine;

// Flying an air route: the take-off, the flight with its flourishes, and the landing.
public sealed partial class MovingController
{
    private const int NoVolume = -1;

    /// <summary>
    /// Set for the local player only, and before the Flight starts, because its first camera lookup
    /// already reads it. CompleteWingFly sends it once more and only then resets it.
    /// </summary>
    private int lastFlyVolumeIndex = NoVolume;

    /// <summary>Meanwhile everybody sees his wings, also if he has hidden them.</summary>
    public bool IsFlying
    {
        get;
        set
        {
            // Stored before the refresh, so that UpdateWingVisible already finds the new value.
            // The refresh runs at the start and at the end of a flight.
            field = value;
            if (Actor is CharacterObject { CharacterData.Equipments.Items.IsWingVisible: false } character)
                character.UpdateWingVisible();
        }
    }

    /// <summary>The actor was met in the air, and follows the positions that the server passes on.</summary>
    public bool IsFakeFlying { get; set; }
    public Vector3 FakeFlyingCurrentPosition { get; set; }
    public Vector3 FakeFlyingTargetPosition { get; set; }

    /// <summary>Where the flight ends.</summary>
    public Vector3 FlyingTargetPosition { get; set; }

    /// <summary>Whether the agent is switched on after the landing.</summary>
    public bool LastAgentState { get; set; }

    private CharacterObjectData? CharacterData => Actor.LivingData as CharacterObjectData;
    private bool IsLocalPlayer => Actor == CharacterManager.instance.Player;

    public static bool IsPlayerCharacterFlying() =>
        CharacterManager.instance.Player is var player && player.Exists() && player.Controllers?.MovingController is var moving && moving.Exists() && moving.IsFlying;

    public static bool PlayerCharacterEquipWing() => WingOf(CharacterManager.instance.GetSelectedCharacterObjectData()) is not null;

    public InvenItemClient? GetWingItem() => WingOf(CharacterData);

    public int GetClassIndex() => CharacterData?.CharacterTableIndex ?? -1;

    /// <param name="volumeIndex">-1 for another player.</param>
    public void WingFly(int airRouteGroupIndex, int volumeIndex)
    {
        // An unknown route ends the call before anything has changed, so there is nothing to undo.
        if (AirRouteManager.instance.GetPoolingInfo(airRouteGroupIndex) is not { } route)
            return;

        if (IsLocalPlayer)
        {
            lastFlyVolumeIndex = volumeIndex;
            if (CameraController.instance.Exists())
                CameraController.instance.OnPlayerFlyStart();
        }

        (IsFlying, FlyingTargetPosition, LastAgentState) = (true, route.SegmentsLanding[^1], APINav!.IsNavMeshEnable);
        // LastAgentState was read just above, before the agent is switched off. Read afterwards it
        // would hold the switched-off state, and CompleteWingFly would leave the agent off.
        APINav.StopNavigation();
        APINav.AgentEableForMovingController(false);
        new Flight(this, route).Start();
    }

    public void CompleteWingFly()
    {
        IsFlying = IsFakeFlying = false;
        APINav!.AgentEableForMovingController(LastAgentState);
        Actor.LivingData.MoveLock.Unlock(MoveLockType.WingFly);
        Actor.LivingData.ActionLock.Unlock(ActionLockType.WingFly);
        Actor.SetAiState(AIStateTypes.Idle);
        // Only the local player gives the camera back and reports to the server; for others the
        // flight ends here.
        if (!IsLocalPlayer)
        {
            if (Controller is NetObjectController driven)
                driven.ClearMoving();
            return;
        }

        if (CameraController.instance.Exists())
            CameraController.instance.OnPlayerFlyEnd();
        // Both positions are where the player stands now, so the last move reported has no length.
        PacketFlow.CS_CharacterWingFlyMove(CharacterData!.CharacterNumber, Owner.Position, Owner.Position);
        PacketFlow.CS_CharacterWingState(CharacterWingStateType.DOWN, lastFlyVolumeIndex);
        lastFlyVolumeIndex = NoVolume;
    }

    public void PlayWingEffect(int effectExpressionIndex, List<EffectObjectRequest>? requests) => CreateEffect(effectExpressionIndex, requests);

    public void PlayWingSound(AirEffectData airEffectData, bool isJumping)
    {
        // Read at the moment of the call, so the take-off and the landing sound each follow the
        // ground reported then. A missing or empty key plays nothing.
        var ground = Actor.FieldMaterialType;
        if ((isJumping ? airEffectData.GetAudioKey_JumpingStart(ground) : airEffectData.GetAudioKey_LandingEnd(ground)) is { Key.Length: > 0 } sound)
            SoundManager.instance.PlayByKey(sound, Actor);
    }

    private static InvenItemClient? WingOf(CharacterObjectData? character) => character?.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WING);

    /// <summary>One flight along a route. Its tweens carry no tag, so no push or dash cuts it short.</summary>
    private sealed class Flight(MovingController flyer, AirRouteManager.MapAirRoutePoolingInfo route)
    {
        private const string TakeOffClip = "FlyStart_01", FlourishClip = "FlySecond_01", LandingClip = "FlyEnd_01";

        /// <summary>
        /// Looked up once, by class and wing, when the flight is created. Without a wing or a
        /// matching row an empty AirEffectData stands in, so the stages need no null checks.
        /// </summary>
        private readonly AirEffectData effects = (flyer.GetWingItem() is { } wing ? AirEffectDataTable.instance.Get(flyer.GetClassIndex(), (int)wing.index) : null) ?? new();
        private readonly FieldMaterial.MaterialTypes ground = flyer.Actor.FieldMaterialType;
        /// <summary>
        /// Belongs to the effect of the flying stage: BeginFlying passes the list when it starts
        /// the effect, EndFlying passes it again to stop it.
        /// </summary>
        private readonly List<EffectObjectRequest> flyingEffects = [];
        private Vector3 lastFlyingPosition = flyer.Owner.Position;
        /// <summary>
        /// Starts at 0, so the first update inside the flourish window rolls at once.
        /// </summary>
        private float untilNextRoll;
        private float? flourishLeft;

        private bool IsFilmed => flyer.IsLocalPlayer && CameraController.instance.Exists();

        public void Start()
        {
            SetView(CAMERA_FLYING_ANIM_TYPE.JUMP_START);
            SpreadWings(AnimState.WingFly);

            // Kept in a variable because the update hook reads its Elapsed. It names no clip to
            // fall back on, so the row's duration is used even if it is 0.
            var flying = Stage(route.SegmentsFlying, route.FlyingStartData, null);
            Tweens.Sequence()
                .Append(Stage(route.SegmentsJumping, route.JumpingStartData, TakeOffClip).WhenStarted(Jump).WhenComplete(() => Show(effects.EffectJumpingEnd)))
                .Append(flying.WhenStarted(BeginFlying).WhenUpdated(() => UpdateFlourish(flying.Elapsed)).WhenComplete(EndFlying))
                .Append(Stage(route.SegmentsLanding, route.LandingStartData, LandingClip).WhenStarted(BeginLanding).WhenComplete(TouchDown))
                .WhenUpdated(FaceTheWay)
                .WhenComplete(flyer.CompleteWingFly);
        }

        /// <param name="clip">Its length stands in for a duration that the row leaves out.</param>
        private Tween Stage(Vector3[] points, MapAirRouteData timing, string? clip) =>
            flyer.Owner.Follow(points, timing.Duration > 0 || clip is null ? timing.Duration : LengthOf(clip)).Eased(timing.EaseType);

        private float LengthOf(string clip) => flyer.Animation!.GetAnimationClipLength(clip);

        private void Jump()
        {
            Show(effects.GetEffectIndex_JumpingStart(ground));
            flyer.PlayWingSound(effects, isJumping: true);
        }

        private void BeginFlying()
        {
            flyer.PlayWingEffect(effects.EffectFlyingStart, flyingEffects);
            SetView(CAMERA_FLYING_ANIM_TYPE.LOOP_START);
        }

        private void UpdateFlourish(double elapsed)
        {
            var timing = route.FlyingStartData;
            // The countdown to the next roll stands still outside the window, because && stops
            // before the subtraction. The start time is inside the window, the end time outside.
            if (elapsed >= timing.SFStartTime && elapsed < timing.SFEndTime && (untilNextRoll -= Clock.UnscaledDelta) <= 0)
                RollForFlourish(timing);
            // Null minus a number stays null, and null is not <= 0, so this returns while no
            // flourish runs. It is checked outside the window too, so a flourish begun just before
            // the window closes can still end.
            if ((flourishLeft -= Clock.UnscaledDelta) is not <= 0)
                return;

            flourishLeft = null;
            Show(effects.EffectSecondFlyingEnd);
            SetView(CAMERA_FLYING_ANIM_TYPE.LOOP_START);
        }

        private void RollForFlourish(MapAirRouteData timing)
        {
            untilNextRoll = timing.SFInterval;
            // A ratio of 0.3 lets about three rolls in ten through, and 0 lets none through. After
            // a failed roll the wait is SFInterval, set above.
            if (Chance.Source.NextSingle() >= timing.SFRandomRatio)
                return;

            // With a clip of 2 seconds and a margin of 1, the flourish ends after 2 seconds and
            // the next roll comes after 3 at the earliest, so the two do not overlap.
            var length = LengthOf(FlourishClip);
            (untilNextRoll, flourishLeft) = (length + timing.SFMargin, length);
            Animate(AnimState.WingFlySecond);
            Show(effects.EffectSecondFlyingStart);
            SetView(CAMERA_FLYING_ANIM_TYPE.SECOND_FLY_START);
        }

        private void EndFlying()
        {
            EffectManager.instance.StopEmittingAndRemove(flyingEffects, flyer.Actor);
            flyingEffects.Clear();
            Show(effects.EffectFlyingEnd);
        }

        private void BeginLanding()
        {
            Show(effects.EffectLandingStart);
            SetView(CAMERA_FLYING_ANIM_TYPE.LAND_START);
            Animate(AnimState.WingFlyEnd);
        }

        private void TouchDown()
        {
            Show(effects.GetEffectIndex_LandingEnd(ground));
            flyer.PlayWingSound(effects, isJumping: false);
        }

        private void FaceTheWay()
        {
            var position = flyer.Owner.Position;
            if (IsFilmed)
                CameraController.instance.SetVerticalAngleForFlight();
            // The heading is that of the step since the last update, so the old position may be
            // replaced only afterwards.
            flyer.LookAtDir((position - lastFlyingPosition).Heading());
            lastFlyingPosition = position;
        }

        private void Show(int effect) => flyer.PlayWingEffect(effect, null);

        private void SetView(CAMERA_FLYING_ANIM_TYPE phase)
        {
            if (IsFilmed)
                CameraController.instance.SetPlayerFlyCamData(CameraSettingFlyingDataTable.instance.Get(SceneManager.instance.GetLoadSceneID(), flyer.lastFlyVolumeIndex, phase));
        }

        /// <summary>Not who died on the way: he would stand up.</summary>
        private void Animate(AnimState state)
        {
            // The flight itself goes on for the dead; only the animation states of body and wings
            // stay as they were.
            if (flyer.m_Parent.LivingObjectUtilityController.IsDead())
                return;

            flyer.Animation!.SetAnimState(state);
            SpreadWings(state);
        }

        private void SpreadWings(AnimState state)
        {
            if (flyer.m_Parent.WingAnimationController is var wings && wings.Exists())
                wings.SetWingAnimState(state);
        }
    }
}
