using System.Collections;
using Engine;

// The camera circles the actor by itself: to stand behind it, or to look past it at the chosen enemy.
public sealed partial class CameraController
{
    /// <summary>When it swings behind the actor unasked.</summary>
    public enum ViewPointModes
    {
        Off = 0,

        /// <summary>When the actor turns to a target.</summary>
        Back = 1,

        /// <summary>When a skill asks for it.</summary>
        Skill = 2,
    }

    private const float m_ShowCharacterBack_Angle = 45;
    private const float SwingEndAngle = 0.1f;
    private const float ResetDelay = 0.1f;

    private float m_ShowCharacterBack_Velocity = 5;
    private bool m_isBackwardSmoothMode;
    private SceneObject? m_fixedCameraTarget;
    private SceneObject? m_preFixedCameraTarget;

    public ViewPointModes ViewPointMode { get => Configuration.CameraViewPoint; set => Configuration.CameraViewPoint = value; }

    public bool IsInFixCameraTargetMode => m_fixedCameraTarget.Exists() && Configuration.ManualTargetingCameraFix;

    private CameraInterpolator Interpolator => new(this);

    /// <summary>Whether the actor faces far from where the camera looks.</summary>
    public bool IsOutOfRange() => Player.Exists() && Player.Owner.Forward.Heading().AngleTo(Owner.Forward.Heading()) > m_ShowCharacterBack_Angle;

    /// <param name="force">Also in view modes that do not swing by themselves.</param>
    public void SetOnCameraToBackward(bool force) => m_isBackwardSmoothMode |= (force || Setting.UseAutoBackward) && Player.Exists();

    /// <summary>Takes the view mode's distance and pitch without gliding, a moment after the actor was placed.</summary>
    public void ResetCameraToBackward(bool toBackward)
    {
        if (!Player.Exists() || !IsLive)
            return;

        UpdateAtBoss();
        StartRoutine(CoResetCamera(toBackward));
    }

    private IEnumerator CoResetCamera(bool toBackward)
    {
        yield return Wait.Seconds(ResetDelay);
        if (!Player.Exists())
            yield break;

        TakeDistanceAndPitch(Setting);
        (m_adjustCameraDist, m_fixedCameraTarget) = (0, null);
        if (toBackward)
            Interpolator.SetToBackward();
        UpdateTransform();
    }

    private void UpdateToBackward(float velocity)
    {
        if (IsGesturing || IsTouchingPad || IsInFixCameraTargetMode)
            return;

        Interpolator.RotateToBackward(velocity, out var angle);
        m_isBackwardSmoothMode = angle >= SwingEndAngle;
    }

    private void UpdateFixedTargetFromPlayer()
    {
        m_preFixedCameraTarget = m_fixedCameraTarget;
        m_fixedCameraTarget = Player is PlayerController player && player.IsManualTargetEnemy() ? player.ManualTarget!.Owner : null;
    }

    private bool HasToForceRotateToTarget() =>
        IsInFixCameraTargetMode && !m_useSwipe && Player.Exists() && !Interpolator.HasToRotateToTarget(m_fixedCameraTarget!);

    private bool CanUpdateToTarget() => IsInFixCameraTargetMode && (IsRaidBossSetting || !m_usePinchInOut);

    private void UpdateToTarget(float velocity) => Interpolator.RotateToTarget(m_fixedCameraTarget!, velocity);
}
