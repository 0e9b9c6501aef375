/*
 * Lends the camera other targets while the player flies. The start notes the setting's field of
 * view and distance, each phase writes its own targets, and the end puts the noted ones back as
 * targets. The late update does the gliding, taking FollowFlight while isFly is set.
 */
using Engine;

// In flight each phase brings its own distance, pitch and field of view.
public sealed partial class CameraController
{
    private bool isFly;
    private float flightRecoveryFov = 10;
    private float flightRecoveryDistance = 10;
    private float m_flyCamTransitionTime;
    private float m_FlightTargetAngleVerticalAdjusted;

    private bool IsHeldByPlayer => m_usePinchInOut || IsUserInputBlockAutoRotation();

    public void OnPlayerFlyStart()
    {
        (isFly, flightRecoveryFov, flightRecoveryDistance) = (true, Setting.FieldOfView, Setting.DefaultCameraDistance);
        ShowCamButton(false);
    }

    public void SetPlayerFlyCamData(CameraSettingFlyingData camData)
    {
        (m_targetFieldOfView, m_targetCameraDist) = (camData.FOV, camData.Distance);
        (m_flyCamTransitionTime, m_FlightTargetAngleVerticalAdjusted) = (camData.TransitionTime, camData.Angle);
    }

    /// <summary>Called at every step of the flight.</summary>
    public void SetVerticalAngleForFlight()
    {
        // Starts at zero on every call, so no speed carries over from one step to the next.
        var velocity = 0f;
        if (isFly && !IsHeldByPlayer)
            m_CameraAngleVerticalAdjusted = Damping.Step(m_CameraAngleVerticalAdjusted, m_FlightTargetAngleVerticalAdjusted, ref velocity, SmoothTime);
    }

    public void OnPlayerFlyEnd()
    {
        (isFly, m_targetFieldOfView, m_targetCameraDist) = (false, flightRecoveryFov, flightRecoveryDistance);
        ShowCamButton(true);
    }

    private void FollowFlight()
    {
        if (!IsHeldByPlayer)
            LerpRotation(GetLookAt(), lookLerpDelta);
        // Leaves out m_adjustCameraDist, unlike GetTargetPosition, so the phase's distance applies
        // unchanged.
        LerpTransform(Approach(m_targetCameraDist, m_flyCamTransitionTime, 0), GetLookAt(), lookLerpDelta, defaultView: false);
    }
}
