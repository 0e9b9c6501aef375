/*
 * Places the camera around a pivot on the model and flies it to the skill view and back. The
 * container carries pivot and orbit, the camera as its child only distance and offset, so the
 * container is placed first; the head's target comes last, from the camera's new position.
 * UpdatePopulate runs this whole chain, PopulateCamera only its latter part. In the skill view
 * tweens own the pose: a routine on the actor waits for an idle animation and starts the flight
 * back, and EndSkillView cuts this short. Both ways end in LeaveSkillView.
 */
using System.Collections;
using System.Numerics;
using Engine;

// Where the camera stands, and its flight to the skill view and back.
public sealed partial class PreviewController
{
    private const float PetHeight = 3;
    private const float FlightSeconds = 1;
    private const float IdleCheckSeconds = 0.1f;

    private Vector3 m_CameraObjectOriginalPosition;
    private Quaternion m_CameraContainerOriginalRotation = Quaternion.Identity;
    private LivingObject? m_CachedLivingObject;
    private Routine? m_SkillViewCorutine;

    /// <summary>The size for which it stands: how far beside the model depends on the window's proportions.</summary>
    private Vector2 m_WindowOfCamera;

    public bool OnSkillPreview { get; private set; }

    /// <summary>
    /// Where this is true both objects exist, which the null-forgiving uses behind it rely on.
    /// </summary>
    private bool MovesCamera => CameraObject.Exists() && CameraContaier.Exists() && CameraObject != CameraContaier;

    /// <summary>Half the height of the view at the camera's distance.</summary>
    private float HalfViewHeight => MovesCamera && CameraObject!.Get<Camera>() is var camera && camera.Exists()
        ? Style.CameraDistance.Current * MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2)
        : 0;

    /// <summary>Call it after changing <see cref="Style"/>.</summary>
    public void UpdatePopulate()
    {
        PopulateCameraContainer();
        PopulateCamera();
    }

    private void PopulateCamera()
    {
        m_WindowOfCamera = Canvas.Pixels;
        PopulateCameraObject();
        PopulateTraceCamera();
    }

    private void PopulateCameraContainer(bool placePet = true)
    {
        if (!PreviewObject.Exists() || !MovesCamera)
            return;

        // ViewCenter 0.5 gives 0, the capsule's middle; with a height of 1.8, 1 gives 0.5 and
        // lifts the pivot by 0.9 to its top.
        var (pivot, center) = (PreviewObject.Position, Style.ViewCenter.Current - 0.5f);
        if (PreviewObject.Get<CapsuleCollider>() is var capsule && capsule.Exists())
        {
            pivot += capsule.Center + Vector3.UnitY * capsule.Height * center;
        }
        else if (Pet is var pet && pet.Exists())
        {
            // Pivot and pet are both set from InvenPostion, so repeated calls do not add
            // InvenOffset up.
            if (placePet)
                (pivot, PreviewObject.Position) = (pet.InvenPostion, pet.InvenPostion + Vector3.UnitY * pet.InvenOffset);
            pivot.Y += PetHeight * center;
        }
        CameraContaier!.Position = pivot;
    }

    private void PopulateCameraObject()
    {
        if (!MovesCamera || !SceneManager.instance.Exists())
            return;

        var (pivot, distance) = (CameraContaier!.Position, Style.CameraDistance.Current);
        var toCamera = CameraObject!.Position - pivot;
        // The ray follows the direction the camera has now, so the container must be turned
        // before. Normalising a zero vector would give NaN.
        if (toCamera != Vector3.Zero && Physics.CastRay(pivot, Vector3.Normalize(toCamera), distance, Masks.MapObject, out CastHit wall))
            distance = wall.Distance;
        // At distance 2.5 and a 60 degree field HalfViewHeight is 1.44; a 16:9 window then sees
        // 5.13 by 2.89, and an offset of 0.25 in X is 1.28.
        var view = 2 * HalfViewHeight * new Vector2(Canvas.Pixels.X / Canvas.Pixels.Y, 1);
        CameraObject.LocalPosition = new(view * Style.CameraOffset, -distance);
    }

    private void SkillViewPopulateCameraTween()
    {
        (OnSkillPreview, Style.AllowSwipeAngleY) = (true, false);
        (m_CameraObjectOriginalPosition, m_CameraContainerOriginalRotation) = (CameraObject!.Position, CameraContaier!.Rotation);
        if (Style.SkillCameraPos is var pose && pose.Exists())
        {
            CameraObject.MoveTo(pose.Position, FlightSeconds).Tagged(this);
            TurnTo(CameraObject, pose.Rotation);
        }
        // Kept because Actor follows PreviewObject, while the routine has to be stopped on the
        // object that runs it.
        m_CachedLivingObject = Actor;
        if (m_CachedLivingObject.Exists())
            m_SkillViewCorutine = m_CachedLivingObject.StartRoutine(CheckSkillViewReturn(m_CachedLivingObject.Controllers.AnimationController));
    }

    private IEnumerator CheckSkillViewReturn(AnimationController animation)
    {
        // Waiting before the first test keeps an idle pose at the start from ending the view at
        // once.
        do
            yield return Wait.Seconds(IdleCheckSeconds);
        while (!animation.CheckCurrentAnim(AnimatorHash.StandIdle) && !animation.CheckCurrentAnim(AnimatorHash.Idle) && !animation.CheckCurrentAnim(AnimatorHash.ToStandIdle));

        if (!MovesCamera)
            yield break;

        TurnTo(CameraContaier!, m_CameraContainerOriginalRotation);
        CameraObject!.MoveTo(m_CameraObjectOriginalPosition, FlightSeconds).Eased(Ease.OutQuad).Tagged(this);
        Tweens.To(CameraObject!, static camera => camera.LocalRotation, static (camera, turn) => camera.LocalRotation = turn, Quaternion.Identity, FlightSeconds)
            .Eased(Ease.OutQuad).Tagged(this).WhenComplete(LeaveSkillView);
    }

    private void TurnTo(SceneObject item, Quaternion rotation) =>
        Tweens.To(item, static target => target.Rotation, static (target, turn) => target.Rotation = turn, rotation, FlightSeconds).Eased(Ease.OutQuad).Tagged(this);

    /// <summary>Puts the camera back at once.</summary>
    private void EndSkillView()
    {
        if (!OnSkillPreview)
            return;

        // Tweens still running would overwrite the pose set below.
        Tweens.StopTagged(this);
        if (MovesCamera)
        {
            // The container turns first: turned later, it would carry its child, the camera, off
            // the restored world position.
            CameraContaier!.Rotation = m_CameraContainerOriginalRotation;
            (CameraObject!.Position, CameraObject.LocalRotation) = (m_CameraObjectOriginalPosition, Quaternion.Identity);
        }
        if (m_SkillViewCorutine is { } routine && m_CachedLivingObject.Exists())
            m_CachedLivingObject.StopRoutine(routine);
        LeaveSkillView();
    }

    private void LeaveSkillView() => (Style.AllowSwipeAngleY, OnSkillPreview, m_SkillViewCorutine) = (true, false, null);
}
