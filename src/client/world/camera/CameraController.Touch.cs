using System.Numerics;
using Engine;

// What the player does with the camera: a swipe turns it, a pinch or the wheel brings it nearer, a double tap brings it
// behind him.
public sealed partial class CameraController
{
    /// <summary>Degrees for a swipe over the whole screen, across and upwards.</summary>
    private const float DegreesAcross = 360, DegreesUp = 200;
    private const float MetresPerPinch = 0.012f;

    protected override void WhenEnabled()
    {
        Gestures.Swiped.Add(On_Swipe);
        Gestures.Pinched.Add(On_Pinch);
        Gestures.PinchEnded.Add(On_PinchEnd);
        Gestures.DoubleTapped.Add(On_DoubleTap);
        Configuration.OnCameraViewModeChangedEvent += OnCameraTypeChanaged;
    }

    protected override void WhenDisabled()
    {
        Gestures.Swiped.Remove(On_Swipe);
        Gestures.Pinched.Remove(On_Pinch);
        Gestures.PinchEnded.Remove(On_PinchEnd);
        Gestures.DoubleTapped.Remove(On_DoubleTap);
        Configuration.OnCameraViewModeChangedEvent -= OnCameraTypeChanaged;
    }

    private void OnCameraTypeChanaged() => SetViewMode(Configuration.CameraViewMode);

    private void On_Swipe(Gesture gesture)
    {
        if (ViewTarget == ViewTargets.PreviewCharacter)
            return;

        if (Setting.UseHorizontalSwipe)
            m_cameraYaw += gesture.Delta.X * DegreesAcross / Canvas.Pixels.X;
        if (Setting.UseVerticalSwipe)
        {
            var angle = m_targetAngleVertical - gesture.Delta.Y * DegreesUp / Canvas.Pixels.Y;
            m_targetAngleVertical = Math.Clamp(angle, Setting.MinCameraPitch, Setting.MaxCameraPitch);
        }
    }

    private void On_Pinch(Gesture gesture) =>
        m_targetCameraDist = Math.Clamp(m_targetCameraDist - gesture.Spread * MetresPerPinch, Setting.MinCameraDistance, Setting.MaxCameraDistance);

    private void On_PinchEnd(Gesture gesture) => Setting.SetDefaultCameraDistance(m_targetCameraDist);

    private void On_DoubleTap(Gesture gesture)
    {
        if (Player.Exists())
            m_cameraYaw = Player.Owner.WorldAngles.Y;
    }
}
