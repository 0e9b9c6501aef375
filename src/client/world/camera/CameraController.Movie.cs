/*
 * Runs the camera while something other than the player leads it, and switches between the field
 * view and a model preview. While MovieSceneModeLock is locked, the late update calls
 * UpdateMovieSceneMode in place of the normal following, and the targets in m_MovieSceneInfo steer
 * the root. The preview is separate: SetViewTarget builds a second camera on first need, then
 * swaps which one is active and recolours the main light. The field's light colours are kept here,
 * so that leaving the preview can restore them.
 */
using System.Numerics;
using Engine;

// Cut-scenes and the creation screen drive the camera themselves; pages that show a model get a camera of their own.
public sealed partial class CameraController
{
    [Flags]
    public enum MovieSceneModeType : uint
    {
        CharacterCreate = 2,
        MovieScene = 4,
    }

    public enum ViewTargets
    {
        FieldCharacter = 0,
        PreviewCharacter = 1,
    }

    /// <summary>What a cut-scene has the camera look at and follow.</summary>
    public sealed class MovieSceneInfo
    {
        public SceneObject? LookAtTransform { get; set; }
        public SceneObject? FollowTransform { get; set; }
        public Vector3 FollowTransformOffset { get; set; }

        /// <summary>
        /// Drops only the look-at target; a follow target and its offset stay, and the camera goes
        /// on following.
        /// </summary>
        public void Clear() => LookAtTransform = null;
    }

    private const float PreviewFieldOfView = 40;

    /// <summary>
    /// Null until the first switch that finds a light, or until SaveFieldLighting fills it.
    /// </summary>
    private (Color SkyColor, Color GroundColor)? m_fieldEnvironmentLightingParam;

    public BehaveiorFlag<MovieSceneModeType> MovieSceneModeLock { get; } = new();
    public MovieSceneInfo m_MovieSceneInfo { get; } = new();

    /// <summary>Plays the camera clips of cut-scenes on the root of the rig.</summary>
    public Animator? CamAnimation { get; set; }

    /// <summary>The preview camera, the object that it turns about, and what moves it in between.</summary>
    public SceneObject? CameraComponentClone { get; set; }
    public SceneObject? CameraComponentCloneContainer { get; set; }
    public Animator? PreviewCameraAnimator { get; set; }

    public ViewTargets ViewTarget
    {
        get;
        set
        {
            // The new value is stored before the switch runs. Setting the same value does nothing;
            // UpdateViewTarget applies it again.
            if (field != value)
                SetViewTarget(field = value);
        }
    }

    private static SceneLight? MainLight => SceneManager.instance is var scenes && scenes.Exists() && scenes.SceneInfo.Exists() ? scenes.SceneInfo.mainLight : null;

    public void API_StartMovieSceneMode(MovieSceneModeType movieSceneModeType) => MovieSceneModeLock.Lock(movieSceneModeType);

    public void API_EndMovieSceneMode(MovieSceneModeType movieSceneModeType)
    {
        MovieSceneModeLock.Unlock(movieSceneModeType);
        ResetPlace(m_tweenMoveController);
        StopShake();
        if (!CameraSwitch.Exists() || !m_tweenShakeController.Exists())
            return;

        // The parent comes first, as ResetPlace then clears the place relative to that new parent.
        CameraSwitch.Owner.SetParent(m_tweenShakeController);
        ResetPlace(CameraSwitch.Owner);
    }

    /// <param name="lerpDelta">How tightly at first; it grows to 1.</param>
    public void API_SetMovieSceneLookAt(SceneObject? target, float lerpDelta) => (m_MovieSceneInfo.LookAtTransform, lookLerpDelta) = (target, lerpDelta);

    /// <summary>
    /// The blend is shared with the look-at and with normal following, so the last call decides. It
    /// gains 0.3 a second: from 0.1 it reaches 1 after 3 seconds.
    /// </summary>
    public void API_SetMovieSceneFollow(SceneObject? target, float lerpDelta)
    {
        (m_MovieSceneInfo.FollowTransform, lookLerpDelta) = (target, lerpDelta);
        // Keeps the present gap: a camera 10 behind the target at this moment stays 10 behind it.
        // With no target the old offset remains, but nothing reads it.
        if (target.Exists())
            m_MovieSceneInfo.FollowTransformOffset = Owner.Position - target.Position;
    }

    public void UpdateViewTarget() => SetViewTarget(ViewTarget);

    public void SetViewTarget(ViewTargets target)
    {
        if (!CameraComponent.Exists())
            return;

        var isPreview = target == ViewTargets.PreviewCharacter;
        if (isPreview && !CameraComponentCloneContainer.Exists())
            CreatePreviewCamera(CameraComponent);
        if (CameraComponentCloneContainer.Exists())
            CameraComponentCloneContainer.Active = isPreview;
        CameraComponent.Owner.Active = !isPreview;

        if (MainLight is var light && !light.Exists())
            return;

        // Must come before the light is overwritten, and fills only an empty value; otherwise a
        // repeated preview call would store white as the field's colours.
        m_fieldEnvironmentLightingParam ??= (light.Sky, light.Ground);
        (light.Sky, light.Ground) = isPreview ? (Color.White, Color.White) : m_fieldEnvironmentLightingParam.Value;
        light.Enabled = !isPreview;
    }

    private void SaveFieldLighting()
    {
        // In the preview the light is white, so saving then would lose the field's colours.
        if (ViewTarget == ViewTargets.FieldCharacter && MainLight is var light && light.Exists())
            m_fieldEnvironmentLightingParam = (light.Sky, light.Ground);
    }

    private void CreatePreviewCamera(Camera main)
    {
        CameraComponentCloneContainer = new SceneObject("CameraContainer(Inventory)");
        // The animator sits between container and camera, so its motion adds to any turn of the
        // container.
        PreviewCameraAnimator = new SceneObject("Preview", CameraComponentCloneContainer).Add<Animator>();
        CameraComponentClone = new SceneObject(main.Name, PreviewCameraAnimator.Owner) { Tag = main.Owner.Tag };

        var camera = CameraComponentClone.Add<Camera>();
        (camera.FieldOfView, camera.Near, camera.Far, camera.Background) = (PreviewFieldOfView, main.Near, main.Far, main.Background);
        if (main.Owner.Get<CameraPostProcessingUber>() is var picture && picture.Exists())
            CameraComponentClone.Add<CameraPostProcessingUber>().SetUpPreview(picture);
        var refraction = CameraComponentClone.Add<RefractionCommandBuffer>();
        (refraction.OverrideCamera, refraction.TargetResolution) = (camera, RefractionCommandBuffer.Resolution.Half);
        // Comes after the camera and resolution are set, so that the buffer is built with them.
        refraction.UpdateCommandBuffer();
    }

    private void UpdateMovieSceneMode()
    {
        // A title leaves the camera behind the player; where a film has led it elsewhere, nothing needs to open.
        if (Player.Exists() && Vector3.Distance(Owner.Position, GetLookAt()) < m_cameraDist + 1)
            TransparentMapObject();
        else
            RestoreOccluders();

        var movie = m_MovieSceneInfo;
        if (movie.LookAtTransform.Exists())
            TurnTowards(GetRotationForward(movie.LookAtTransform.Position, defaultView: true), lookLerpDelta);
        // Moves after the turn, so the turn is reckoned from where the camera stood before this
        // step.
        if (movie.FollowTransform.Exists())
            Owner.Position = Vector3.Lerp(Owner.Position, movie.FollowTransform.Position + movie.FollowTransformOffset, MathF.Min(lookLerpDelta, 1));
    }
}
