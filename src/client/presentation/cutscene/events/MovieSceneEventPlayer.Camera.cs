/*
 * Carries out the camera operations that the rows of a cut-scene call by name. Moves and turns
 * become tweens, handed to Replace under the name of their operation; StopCameraTween and
 * StopAllCameraMoves later stop them by that same name. Looking at and following a bone go through
 * Track, which sets a target on the rig and lets go of it after a while. The remaining operations
 * pass straight on to the rig, the camera switch or the owner. Operations that need the rig, the
 * camera or an actor do nothing when it is absent.
 */
using System.Numerics;
using Engine;

// "Cam…" moves the rig in the world, "CamLocal…" the transformer in it, "CamComponent…" the camera itself.
public sealed partial class MovieSceneEventPlayer
{
    private const string CAMERA = "Camera";
    private const string StaticDOFPath = "Effect/Prefab/etc/StaticDOF";

    /// <summary>What the share by which the transformer turns in a frame gains in a second.</summary>
    private const float LookBlendRate = 0.3f;

    /// <summary>
    /// These properties look their object up at each use, so an operation works on the rig and
    /// camera of that moment, not on those with which the cut-scene began.
    /// </summary>
    private static CameraController Rig => CameraController.instance;
    private static SceneObject? Transformer => Rig.Exists() && Rig.m_transformer.Exists() ? Rig.m_transformer.Owner : null;
    private static Camera? Lens => Rig.Exists() ? Rig.CameraComponent : null;
    private static MainCameraSwitch? Switch => MovieSceneManager.CameraSwitch;
    /// <summary>
    /// Belongs to the current camera: after a switch it is the component of the new camera, or null
    /// if that has none.
    /// </summary>
    private static DepthOfFieldLumox? DepthOfField => Switch.Exists() && Switch.Current.Exists() ? Switch.Current.Owner.Get<DepthOfFieldLumox>() : null;

    [MovieSceneEventFuncType("Moves the camera to a point of the world", CAMERA)]
    public void CamPosition(Vector3 position, float duration, Ease ease)
    {
        if (Rig.Exists())
            Replace(nameof(CamPosition), Rig.Owner.MoveTo(position, duration), ease);
    }

    /// <summary>
    /// Goes through CamPosition and so shares its tag: the way back and a move to a point count as
    /// the same kind of tween.
    /// </summary>
    [MovieSceneEventFuncType("Moves the camera back to where it was", CAMERA)]
    public void CamPositionRestore(float duration, Ease ease) => CamPosition(m_owner.OriginalValue.Position, duration, ease);

    [MovieSceneEventFuncType("Moves the camera relative to its place", CAMERA)]
    public void CamLocalPosition(Vector3 position, float duration, Ease ease)
    {
        if (Transformer.Exists())
            Replace(nameof(CamLocalPosition), Transformer.MoveLocalTo(position, duration), ease);
    }

    [MovieSceneEventFuncType("Turns the camera to angles of the world", CAMERA)]
    public void CamRotation(Vector3 rotation, float duration, Ease ease)
    {
        if (Rig.Exists())
            Replace(nameof(CamRotation), Rig.Owner.TurnTo(rotation, duration), ease);
    }

    /// <summary>
    /// The kept rotation is turned into angles first, as CamRotation expects them.
    /// </summary>
    [MovieSceneEventFuncType("Turns the camera back to how it was", CAMERA)]
    public void CamRotationRestore(float duration, Ease ease) => CamRotation(Angles.Of(m_owner.OriginalValue.Rotation), duration, ease);

    [MovieSceneEventFuncType("Turns the camera relative to its heading", CAMERA)]
    public void CamLocalRotation(Vector3 rotation, float duration, Ease ease)
    {
        if (Transformer.Exists())
            Replace(nameof(CamLocalRotation), Transformer.TurnLocalTo(rotation, duration), ease);
    }

    [MovieSceneEventFuncType("Plays a camera flight from a motion file", CAMERA)]
    public void CamAnimation(string path)
    {
        // A flight that cannot be loaded leaves the animation as it is, before anything has been
        // enabled or replaced.
        if (m_owner.GetAnimationFromPool(path) is var clip && !clip.Exists() || !Rig.Exists() || !Rig.CamAnimation.Exists())
            return;

        // The file name without folder and extension serves as the name throughout the new
        // machine: "a/b/fly.x" gives "fly".
        var name = Path.GetFileNameWithoutExtension(path);
        Rig.CamAnimation.Enabled = true;
        Rig.CamAnimation.Machine = new(name, [], [new(name, [new(name, clip)])]);
    }

    [MovieSceneEventFuncType("Changes the field of view", CAMERA)]
    public void CameraFov(float fov, float duration)
    {
        // The lens is handed to both functions as an argument, so they can be static and capture
        // nothing.
        if (Lens.Exists())
            Replace(nameof(CameraFov), Tweens.To(Lens, static lens => lens.FieldOfView, static (lens, value) => lens.FieldOfView = value, fov, duration));
    }

    [MovieSceneEventFuncType("Moves the camera within its rig", CAMERA)]
    public void CamComponentLocalPosition(Vector3 position, float duration, Ease ease)
    {
        if (Lens.Exists())
            Replace(nameof(CamComponentLocalPosition), Lens.Owner.MoveLocalTo(position, duration), ease);
    }

    [MovieSceneEventFuncType("Moves the camera back within its rig", CAMERA)]
    public void CamComponentLocalPositionRestore(float duration, Ease ease) => CamComponentLocalPosition(m_owner.OriginalValue.ComponentPosition, duration, ease);

    [MovieSceneEventFuncType("Cuts back to where the camera was", CAMERA)]
    public void CameraTransformRestore()
    {
        // The tweens must stop first: one still running would carry the rig away again in the next
        // frame.
        StopCameraTween();
        m_owner.RestoreCameraTransform();
    }

    /// <summary>
    /// Turns the transformer a share of the remaining way in each frame, and the share itself
    /// grows. With a lerpDelta of 0.1 it is 0.7 after 2 seconds and reaches 1 after 3, from where
    /// the view stays fixed on the bone. The share applies per frame, so a higher frame rate turns
    /// faster.
    /// </summary>
    [MovieSceneEventFuncType("Turns the camera, not its rig, to a bone of the player", CAMERA)]
    public void CameraLocalLookAtPlayer(string bone, float length, float lerpDelta)
    {
        if (!Player.Exists() || Transformer is var node && !node.Exists())
            return;

        var (target, share) = (FindBone(Player, bone), lerpDelta);
        // The tween's own value is ignored; it only provides a call per frame for the given
        // length.
        Replace(nameof(CameraLocalLookAtPlayer), Tweens.Value(0, 1, length, _ =>
        {
            // The bone is looked up once, at the start, and may vanish meanwhile. If both points
            // coincide there is no direction to look in, so the frame is passed over. The share is
            // capped at 1, beyond which it would overshoot.
            if (target.Exists() && target.Position != node.Position)
                node.Rotation = Quaternion.Lerp(node.Rotation, Angles.Looking(target.Position - node.Position), Math.Min(share, 1));
            share += Clock.Delta * LookBlendRate;
        }).On(node));
    }

    [MovieSceneEventFuncType("Looks at a bone of the player", CAMERA)]
    public void CameraLookAtPlayer(string bone, float length, float lerpDelta) => Track(Player, bone, length, lerpDelta, LookAt);

    [MovieSceneEventFuncType("Looks at a bone of a monster", CAMERA)]
    public void CameraLookAtMob(uint id, string bone, float length, float lerpDelta) => Track(Monster(id), bone, length, lerpDelta, LookAt);

    [MovieSceneEventFuncType("Moves along with a bone of the player", CAMERA)]
    public void CameraFollowPlayer(string bone, float length, float lerpDelta) => Track(Player, bone, length, lerpDelta, Follow);

    [MovieSceneEventFuncType("Moves along with a bone of a monster", CAMERA)]
    public void CameraFollowMob(uint id, string bone, float length, float lerpDelta) => Track(Monster(id), bone, length, lerpDelta, Follow);

    [MovieSceneEventFuncType("Shakes the camera", CAMERA)]
    public void CamShake(float time, float amount)
    {
        // The rig takes the amount before the time, the reverse of the order in the row.
        if (Rig.Exists())
            Rig.API_ShakeWithTween(amount, time, Ease.InExpo);
    }

    [MovieSceneEventFuncType("Takes a view mode for a while", CAMERA)]
    public void CamViewMode(CameraController.ViewModes mode, float length) => m_owner.CameraViewMode(mode, length, smooth: false);

    [MovieSceneEventFuncType("Sets a trigger of the transformer's animator", CAMERA)]
    public void CamState(string trigger)
    {
        if (Rig.Exists())
            Rig.API_SetTriggerOfTransformer(NameHash.Of(trigger));
    }

    [MovieSceneEventFuncType("Recolours the picture by a lookup texture", CAMERA)]
    public void CamEffectLUT(string texturePath)
    {
        // A texture that cannot be loaded leaves the present colours.
        if (Switch.Exists() && GameResourceManager.instance.Load<Texture>(texturePath) is { } texture)
            Switch.ChangePostProcessingLUT(texture);
    }

    [MovieSceneEventFuncType("Brings the scene's own colours back", CAMERA)]
    public void CamEffectLUTRestore()
    {
        if (Switch.Exists())
            Switch.RestorePostProcessingLUT();
    }

    [MovieSceneEventFuncType("Shows or hides a layer of the world", CAMERA)]
    public void CamCullingMask(bool on, string layerName)
    {
        if (Switch.Exists())
            Switch.SetCullingMask(on, layerName);
    }

    [MovieSceneEventFuncType("Shows the scene's layers again", CAMERA)]
    public void RestoreCamCullingMask()
    {
        if (Switch.Exists())
            Switch.RestoreCullingMask();
    }

    [MovieSceneEventFuncType("Stands behind the player in the normal view, or returns to his view mode", CAMERA)]
    public void SetMovieScenePosition(bool movieScene)
    {
        if (Rig.Exists())
            Rig.API_SetMovieScenePosition(movieScene);
    }

    [MovieSceneEventFuncType("Focuses on a bone of a monster, or with id 0 of the player", CAMERA)]
    public void CameraDepthOfField_C(uint id, string bone, float focalDistance, float focalSize, float aperture, float maxBlurDistance)
    {
        if (!Switch.Exists() || !Switch.Current.Exists())
            return;

        // An existing component is used again, even one that CameraDepthOfFieldClear has switched
        // off, which is why it is enabled here.
        var focus = Switch.Current.Owner.GetOrAddComponent<DepthOfFieldLumox>();
        focus.Enabled = true;
        (focus.focalLength, focus.focalSize, focus.aperture, focus.maxBlurSize) = (focalDistance, focalSize, aperture, maxBlurDistance);
        // Set in either case: without the actor or the bone it becomes null, so that the target of
        // an earlier call does not linger.
        focus.focalTransform = MonsterOrPlayer(id) is var actor && actor.Exists() ? FindBone(actor, bone) : null;
    }

    [MovieSceneEventFuncType("Switches the depth of field off", CAMERA)]
    public void CameraDepthOfFieldClear()
    {
        if (DepthOfField.Exists())
            DepthOfField.Enabled = false;
    }

    /// <summary>
    /// Removes the component itself, whereas CameraDepthOfFieldClear only disables it for later
    /// use. The next CameraDepthOfField_C then adds a new one.
    /// </summary>
    [EventFunction]
    public void CameraDepthOfFieldDestroy()
    {
        if (DepthOfField.Exists())
            DepthOfField.DestroyNow();
    }

    [MovieSceneEventFuncType("Replaces the distance by a blurred backdrop", ETC)]
    public void CreateStaticDOF(float radius, float forcalDistance, float forcalSize, float aperture, SkyboxMesh.Shape shape, float nearClipFactor)
    {
        // Checked before the old backdrop is removed, so a failed load leaves that one standing.
        if (GameResourceManager.instance.Load<SceneObject>(StaticDOFPath) is var template && !template.Exists())
            return;

        // There is one backdrop at a time. The old one goes before the new one is registered,
        // since both use the same name.
        DestroyStaticDOF();
        var backdrop = template.Copy().Get<CubemapGenerator>()!;
        (backdrop.radius, backdrop.forcalDistance, backdrop.forcalSize) = (radius, forcalDistance, forcalSize);
        (backdrop.aperture, backdrop.shape, backdrop.nearClipFactor) = (aperture, shape, nearClipFactor);
        // Comes after all the values are set, so that it works with the complete set.
        backdrop.UpdateParam();
        // DestroyStaticDOF finds the backdrop by this name; the two must stay the same.
        Register(nameof(CreateStaticDOF), backdrop.Owner);
    }

    [MovieSceneEventFuncType("Removes the blurred backdrop", ETC)]
    public void DestroyStaticDOF() => DestroyPrefab(nameof(CreateStaticDOF));

    [MovieSceneEventFuncType("Blacks out all but the fighters for a while", ETC)]
    public void BackGroundFade(float delayTime)
    {
        if (Rig.Exists())
            Rig.API_FadeBackground(delayTime);
    }

    /// <summary>The node of that name that lies nearest to the actor's root.</summary>
    private static SceneObject? FindBone(LivingObject actor, string name)
    {
        // A queue visits the nodes level by level, beginning with the root itself. With one "Head"
        // two levels down and another four levels down, the upper one is found, wherever its
        // branch stands among the children.
        var nodes = new Queue<SceneObject>([actor.Owner]);
        while (nodes.TryDequeue(out var node))
        {
            if (node.Name == name)
                return node;
            foreach (var child in node.Children)
                nodes.Enqueue(child);
        }
        // Callers must expect null: Track passes it on as no target, and CameraLocalLookAtPlayer
        // then does not turn.
        return null;
    }

    private static void LookAt(SceneObject? target, float lerpDelta)
    {
        if (Rig.Exists())
            Rig.API_SetMovieSceneLookAt(target, lerpDelta);
    }

    private static void Follow(SceneObject? target, float lerpDelta)
    {
        if (Rig.Exists())
            Rig.API_SetMovieSceneFollow(target, lerpDelta);
    }

    /// <summary>
    /// Serves the four operations that look at or follow a bone; setTarget decides which. The bone
    /// is searched once, at the start. Without the actor nothing changes, but without the bone the
    /// rig is given null, which replaces its present target.
    /// </summary>
    private void Track(LivingObject? actor, string bone, float length, float lerpDelta, Action<SceneObject?, float> setTarget)
    {
        if (!actor.Exists())
            return;

        setTarget(FindBone(actor, bone), lerpDelta);
        // Lets go after the given seconds by setting no target.
        Later(length, () => setTarget(null, 1));
    }

    private static void StopCameraTween()
    {
        // Only the rig's own data depend on the rig; the tweens are stopped by name even when it
        // is gone.
        if (Rig.Exists())
            Rig.m_MovieSceneInfo.Clear();
        Tweens.StopTagged(nameof(CamPosition));
        Tweens.StopTagged(nameof(CamRotation));
    }

    /// <summary>
    /// Stops the tweens of the rig through StopCameraTween, then those of the transformer and the
    /// camera by the list. An operation that hands Replace a new tag must be added to it, or its
    /// tween runs on.
    /// </summary>
    private static void StopAllCameraMoves()
    {
        StopCameraTween();
        Follow(null, 1);
        foreach (var tag in (ReadOnlySpan<string>)
            [nameof(CamLocalPosition), nameof(CamLocalRotation), nameof(CameraFov), nameof(CamComponentLocalPosition), nameof(CameraLocalLookAtPlayer)])
            Tweens.StopTagged(tag);
    }
}
