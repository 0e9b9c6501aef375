using System.Numerics;
using Engine;

// The work of a frame, after all actors have moved.
public sealed partial class CameraController
{
    /// <summary>What <see cref="lookLerpDelta"/> gains in a second.</summary>
    private const float LookBlendRate = 0.3f;

    /// <summary>The share of the way to its place that the camera goes in a frame; below 1 it glides.</summary>
    private float lookLerpDelta = 1;

    internal float Distance => m_cameraDist;

    private Vector3 ActorPosition => Player!.Owner.Position;

    /// <summary>The actor's feet, at their smoothed height.</summary>
    private Vector3 Pivot => ActorPosition with { Y = m_playerHeight };

    private float FieldOfView
    {
        get => CameraComponent.Exists() ? CameraComponent.FieldOfView : m_targetFieldOfView;
        set
        {
            if (CameraComponent.Exists())
                CameraComponent.FieldOfView = value;
        }
    }

    public Vector3 GetLookAt() => Pivot.AddOffset(0, Setting.TargetHeight, 0);

    /// <summary>Takes its place behind the actor at once.</summary>
    public void UpdateTransform()
    {
        if (Player.Exists())
            LerpTransform(GetTargetPosition(SmoothTime, 0), GetLookAt(), 1, defaultView: false);
    }

    protected override void EachLateFrame()
    {
        if (MovieSceneModeLock.IsLock)
        {
            UpdateMovieSceneMode();
            UpdateLookLerpDelta();
            return;
        }

        // With nobody to follow, as on the creation stage, the scene's own field of view stays.
        UpdateAutoRotationTimerTick();
        if (!Player.Exists())
            return;

        FieldOfView = Damping.Step(FieldOfView, m_targetFieldOfView, ref m_cameraFieldOfViewVelocity, isFly ? m_flyCamTransitionTime : SmoothTime);
        if (IsMovedByAnimation())
            return;

        UpdateFixedTargetFromPlayer();
        UpdateLookLerpDelta();
        if (HasToBossView())
            FollowBoss();
        else if (isFly)
            FollowFlight();
        else if (!FollowActor())
            return;

        TransparentMapObject();
        TransparentRoamingNPC();
    }

    /// <summary>False in the frames of a property change, which leave what is in the way as it is.</summary>
    private bool FollowActor()
    {
        if (CanUpdateToTarget() && !IsUserInputBlockAutoRotation())
            UpdateToTarget(m_ShowCharacterBack_Velocity);
        if (UpdateCamPropertyModify())
            return false;

        if (Setting.UseAutoRotation && !IsUserInputBlockAutoRotation())
            LerpRotation(GetLookAt(), lookLerpDelta);
        LerpTransform(GetTargetPosition(SmoothTime, HeightSmoothTime), GetLookAt(), lookLerpDelta, defaultView: false);
        if (m_isBackwardSmoothMode)
            UpdateToBackward(m_ShowCharacterBack_Velocity);

        AdjustVerticalTargetAngle();
        AdjustCameraAngleWithMapHeight();
        if (Setting.UseDistanceAdjust)
            AdjustCameraDistance();
        return true;
    }

    private Vector3 GetTargetPosition(float distSmoothing, float heightSmoothing) =>
        Approach(m_targetCameraDist + m_adjustCameraDist, distSmoothing, heightSmoothing);

    /// <summary>One step towards a distance and towards the actor's height; returns the place that they give.</summary>
    private Vector3 Approach(float distance, float distSmoothing, float heightSmoothing)
    {
        if (!IsGesturing)
            m_cameraDist = Damping.Step(m_cameraDist, distance, ref m_targetDistVelocity, distSmoothing);
        m_playerHeight = Damping.Step(m_playerHeight, ActorPosition.Y, ref m_targetHeightVelocity, heightSmoothing);
        return PlaceAt(m_CameraAngleVerticalAdjusted);
    }

    private Vector3 PlaceAt(float pitch) => Pivot + Offset(Owner.Forward, pitch);

    private void LerpTransform(Vector3 position, Vector3 lookAtPos, float blend, bool defaultView)
    {
        if (blend >= 1)
        {
            Owner.Position = position;
            Owner.LookAt(lookAtPos);
            return;
        }

        TurnTowards(GetRotationForward(lookAtPos, defaultView), blend);
        Owner.Position = Vector3.Lerp(Owner.Position, position, blend);
    }

    private void LerpRotation(Vector3 lookAtPos, float blend) => TurnTowards(GetRotationForward(lookAtPos, defaultView: false), blend);

    private void TurnTowards(Vector3 forward, float blend)
    {
        if (forward != Vector3.Zero)
            Owner.Rotation = Quaternion.Lerp(Owner.Rotation, Angles.Looking(forward), MathF.Min(blend, 1));
    }

    /// <summary>Towards a point; while it is fixed on a target, with the heading towards that.</summary>
    private Vector3 GetRotationForward(Vector3 lookAtPos, bool defaultView)
    {
        var forward = (lookAtPos - Owner.Position).Normalized();
        if (defaultView || !HasToForceRotateToTarget())
            return forward;

        return ((m_fixedCameraTarget!.Position - lookAtPos).Normalized() with { Y = forward.Y }).Normalized();
    }

    private void UpdateLookLerpDelta()
    {
        if (UpdateBossCamera())
            lookLerpDelta = 0;
        lookLerpDelta = MathF.Min(1, lookLerpDelta + LookBlendRate * Clock.Delta);
    }
}
