using System.Numerics;
using Engine;

// What the player does with the camera: a swipe or a drag turns it, a pinch or the wheel brings it nearer, a double tap brings
// it behind him.
public sealed partial class CameraController
{
    private const float FlightMinPitch = -45, FlightMaxPitch = 89;

    /// <summary>The wheel tells its notches in pixels, as a pinch does.</summary>
    private const float MetresPerWheelPixel = 0.012f;

    private bool m_useSwipe;
    private bool m_usePinchInOut;

    /// <summary>Seconds left in which it does not turn by itself after a swipe.</summary>
    private float m_AutoRotationDisableTimerTick;

    /// <summary>The player holds the stick or a direction key. Taking hold of it ends a swing behind him.</summary>
    public bool IsTouchingPad
    {
        get;
        set
        {
            field = value;
            m_isBackwardSmoothMode &= !value;
        }
    }

    /// <summary>What the last press pointed at. Until the button comes up again, a running player has taken the view along.</summary>
    public (Vector3 Origin, Vector3 Direction) PressedRay { get; private set; }

    /// <summary>Whom the last press pointed at. He may have run on since.</summary>
    public LivingObject? PressedActor { get; private set; }

    // Degrees for a pixel of a swipe, at the window's present size.
    private static float horizAngleFactor => 360 / Canvas.Pixels.X;
    private static float vertAngleFactor => 200 / Canvas.Pixels.Y;

    private static bool IsScreenShotMode => !GameAppPrePlay.IsPrePlay && UIManager.instance.Exists() && UIManager.instance.ScreenShotMode;

    private bool IsGesturing => m_useSwipe || m_usePinchInOut;

    /// <summary>The figure of a page takes the gestures; the view of the field stays as it was.</summary>
    private bool IsPreviewing => ViewTarget == ViewTargets.PreviewCharacter;

    public bool IsUserInputBlockAutoRotation() => m_useSwipe || m_AutoRotationDisableTimerTick > 0;

    public void API_RotateAroundY(float angle)
    {
        if (Player.Exists())
            Owner.Orbit(ActorPosition, Vector3.UnitY, angle);
    }

    public void API_TouchEnable(bool enable) => Gestures.Enabled = enable;

    /// <summary>Notches come in steps, so the camera glides after them.</summary>
    public void MouseZoom(float delta) => m_targetCameraDist = LimitDistance(m_targetCameraDist - delta * MetresPerWheelPixel);

    /// <summary>Screenshot mode has ended, and with it its wider limits.</summary>
    public void ResetScreenShotModeCamDist() =>
        m_cameraDist = m_targetCameraDist = Math.Clamp(m_targetCameraDist, Setting.MinCameraDistance, Setting.MaxCameraDistance);

    private void ListenToGestures(bool listen)
    {
        Listen(Gestures.Pressed, On_TouchDown);
        Listen(Gestures.DoubleTapped, On_DoubleTap);
        Listen(Gestures.SwipeBegan, On_SwipeStart);
        Listen(Gestures.Swiped, On_Swipe);
        Listen(Gestures.SwipeEnded, On_SwipeEnd);
        Listen(Gestures.PairPressed, On_TouchStart2Fingers);
        Listen(Gestures.Pinched, On_Pinch);
        Listen(Gestures.PinchEnded, On_PinchEnd);

        void Listen(Signal<Gesture> signal, Action<Gesture> handler)
        {
            if (listen)
                signal.Add(handler);
            else
                signal.Remove(handler);
        }
    }

    private void UpdateAutoRotationTimerTick()
    {
        if (m_useSwipe || m_AutoRotationDisableTimerTick <= 0)
            return;

        m_AutoRotationDisableTimerTick -= Clock.Delta;
        // It glides back to the boss.
        if (HasToBossView())
            lookLerpDelta = 0;
    }

    private float LimitDistance(float distance) => IsScreenShotMode
        ? Math.Clamp(distance, Setting.MinCameraDistanceScreenShotMode, Setting.MaxCameraDistanceScreenShotMode)
        : Math.Clamp(distance, Setting.MinCameraDistance, Setting.MaxCameraDistance);

    private void On_TouchDown(Gesture gesture)
    {
        m_isBackwardSmoothMode = false;
        if (Camera.Main is var camera && !camera.Exists())
            return;

        var (origin, direction) = PressedRay = camera.RayThrough(gesture.Position);
        PressedActor = Player.Exists() ? PlayerController.PickActor(Player.m_Owner, origin, direction) : null;
    }

    private void On_DoubleTap(Gesture gesture)
    {
        if (IsInFixCameraTargetMode || IsPreviewing)
            return;

        SetOnCameraToBackward(force: true);
        m_AutoRotationDisableTimerTick = 0;
    }

    private void On_SwipeStart(Gesture gesture) => m_useSwipe = true;

    private void On_SwipeEnd(Gesture gesture) => (m_useSwipe, m_AutoRotationDisableTimerTick) = (false, Setting.AutoRotationDiableDelay);

    private void On_Swipe(Gesture gesture)
    {
        // A second finger may rest on the stick.
        if (Input.FingerCount > (IsTouchingPad ? 2 : 1) || IsPreviewing)
            return;

        if (Setting.UseHorizontalSwipe)
            API_RotateAroundY(gesture.Delta.X * horizAngleFactor);
        var rise = Setting.UseVerticalSwipe ? -gesture.Delta.Y * vertAngleFactor : 0;
        var pitch = Math.Clamp(m_CameraAngleVerticalAdjusted + rise, -PitchLimit, PitchLimit);
        m_CameraAngleVerticalAdjusted = IsCameraUnderMap(pitch, out var floor) ? PitchAtHeight(floor) : pitch;
        if (!Setting.UseVerticalAngleFix)
            return;

        var (lowest, highest) = isFly ? (FlightMinPitch, FlightMaxPitch) : (Setting.MinCameraPitch, Setting.MaxCameraPitch);
        m_CameraAngleVerticalAdjusted = Math.Clamp(m_CameraAngleVerticalAdjusted, lowest, highest);
        m_CameraAngleVerticalTarget = isFly || Setting.UseHeightAdjust ? m_CameraAngleVerticalAdjusted : Setting.ChangeDefaultCameraAngle(rise, m_CameraAngleVerticalAdjusted);
    }

    /// <summary>Fingers on the screens make no gestures, so a pair never includes one.</summary>
    private void On_TouchStart2Fingers(Gesture gesture) => Gestures.Twists = false;

    private void On_Pinch(Gesture gesture)
    {
        if (IsPreviewing)
            return;

        if (Input.Touches.IsEmpty)
        {
            MouseZoom(gesture.Spread);
            return;
        }

        m_usePinchInOut = true;
        m_cameraDist = m_targetCameraDist = LimitDistance(m_cameraDist - Clock.Delta * gesture.Spread);
    }

    private void On_PinchEnd(Gesture gesture)
    {
        m_usePinchInOut = false;
        if (!IsScreenShotMode && !IsPreviewing && !isFly)
            Setting.SetDefaultCameraDistance(m_targetCameraDist);
    }
}
