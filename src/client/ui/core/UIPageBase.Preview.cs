using System.Numerics;
using Engine;

// For pages that show a model: a camera, a light and a background of their own, far below the world.
public abstract partial class UIPageBase
{
    private static readonly Vector3 BackgroundPlace = new(-1500, -1000, 5);
    private static readonly Vector3 DummyPlace = new(-1498, -1000, 0);
    private const float DummyScale = 0.9f;

    /// <summary>One for all pages: a page that brings another one takes this away.</summary>
    protected static SceneObject? m_PreviewBackground { get; private set; }

    /// <summary>What the camera looks at when a page has no model.</summary>
    private static SceneObject? m_PreviewDummyObj;

    /// <summary>Draws the scene straight to the screen, at the size of the high option.</summary>
    public static void DisableSceneRenderToTexture()
    {
        GameApp.m_enableSceneRenderToTexture = false;
        var size = Configuration.GetResolutionForOption(Configuration.BasicOption.HIGH);
        Configuration.UpdateCameraRenderTexture(size.width, size.height);
    }

    /// <summary>The player may change the option while a page has the shadows off, so it decides whether they come back.</summary>
    public virtual void EnableLightShadow(bool enable)
    {
        if (SceneManager.instance is var scenes && scenes.Exists())
            scenes.SetLight(enable && Configuration.RealtimeLighting, firstCallInThieScene: false);
    }

    public virtual void EnablePreviewCamera(bool enable)
    {
        if (enable)
            DisableSceneRenderToTexture();
        if (CameraController.instance is var camera && camera.Exists())
            camera.ViewTarget = enable ? CameraController.ViewTargets.PreviewCharacter : CameraController.ViewTargets.FieldCharacter;

        // The option counts for the field's camera only, so that one comes first.
        if (enable)
            return;
        Configuration.UpdateScreenResolution();
        if (MovieSceneManager.instance is var movies && movies.Exists())
            movies.ForgetPreview();
    }

    public virtual void EnableBackground(bool enable, SceneObject? background)
    {
        if (m_PreviewBackground.Exists() && background.Exists() && background.Name != m_PreviewBackground.Name)
            m_PreviewBackground.DestroyNow();

        if (!m_PreviewBackground.Exists())
        {
            if (!background.Exists())
                return;

            m_PreviewBackground = background.Copy();
            m_PreviewBackground.Position = BackgroundPlace;
            m_PreviewBackground.Name = background.Name;
        }
        m_PreviewBackground.Active = enable;
    }

    public virtual void EnablePreviewSystem(bool enable, PreviewStyles style, SceneObject? model)
    {
        if (!enable)
        {
            Manager.PreviewSystem.Disable();
            return;
        }

        var camera = CameraController.instance;
        if (!camera.Exists())
            return;
        if (!camera.CameraComponentClone.Exists() || !camera.CameraComponentCloneContainer.Exists())
            EnablePreviewCamera(true);
        if (!camera.CameraComponentClone.Exists() || !camera.CameraComponentCloneContainer.Exists())
            return;

        if (model.Exists())
            model.Active = true;
        var actor = model.Exists() ? model.Get<LivingObject>() : null;
        Manager.PreviewSystem.Enable(
            model.Exists() ? model : Dummy(), camera.CameraComponentClone, camera.CameraComponentCloneContainer, style,
            kind: actor.Exists() ? actor.LivingObjectType : LivingObjectTypes.Pet);
        if (actor.Exists())
            actor.Controllers.AnimationController.SetAnimaionTrigger(AnimationController.AnimationTriggerTypes.StandIdleTrigger);
    }

    private static SceneObject Dummy()
    {
        if (!m_PreviewDummyObj.Exists())
            m_PreviewDummyObj = new("PreviewDummy") { LocalScale = new(DummyScale), Position = DummyPlace };
        return m_PreviewDummyObj;
    }
}
