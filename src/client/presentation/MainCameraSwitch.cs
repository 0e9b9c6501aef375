using System.Collections;
using System.Numerics;
using Engine;
using static Configuration;

/// <summary>
/// Stands on the camera rig of a scene and knows its main camera: which one that is for the camera-effect option, what is done
/// to its picture, and what it sees. Screens that cover the world hide it through this.
/// </summary>
public sealed partial class MainCameraSwitch : Component
{
    private const float ResumeSeconds = 0.1f, TextureSeconds = 0.5f;

    /// <summary>The options from which on a device is of the second kind.</summary>
    private const int SecondClass = (int)CameraEffectOption.LOW_IOS;

    /// <summary>The cameras of the rig. All of one kind of device are on together, so a rig has one pair for each kind.</summary>
    [Optional] public List<CameraPair> m_cameraPairs = [];

    private CommandBufferRef? commandBufferRef;
    private DepthOnlyCamera? m_DepthOnlyCamera;

    [Record]
    public sealed class CameraPair
    {
        public CameraEffectOption Option;
        public Camera Camera;
    }

    /// <summary>With the camera that showed the scene until now.</summary>
    public static XAction<Camera?> OnMainWillCameraChange { get; } = new();

    /// <summary>With the camera that shows the scene from now on.</summary>
    public static XAction<Camera?> OnMainCameraChangedEvent { get; } = new();

    public Camera? Current { get; set; }

    /// <summary>Lets transparent things bend what lies behind them, while somebody needs it.</summary>
    public CommandBufferRef CommandBuffer => commandBufferRef!;

    private static bool IsStage => SceneManager.instance is var scenes && scenes.Exists()
        && (scenes.CurrentScene?.Type == SceneData.SceneType.Lobby || scenes.IsCreateCharacterScene());

    /// <summary>Selects the rig's cameras for the camera-effect option.</summary>
    /// <returns>0 plain, 1 with tone curve and colour table, 2 with glow too.</returns>
    public int GetCurrentCameraQuality()
    {
        var option = (int)GetCameraEffectOption();
        foreach (var pair in m_cameraPairs)
        {
            var isSelected = (int)pair.Option < SecondClass == option < SecondClass;
            pair.Camera.Owner.Active = isSelected;
            pair.Camera.Owner.Tag = isSelected ? Camera.MainTag : "";
            if (isSelected)
                Current = pair.Camera;
        }
        return option % SecondClass;
    }

    public void EnableAudioListeners(bool enable)
    {
        foreach (var pair in m_cameraPairs)
        {
            if (pair.Camera.Owner.Get<SoundListener>() is var listener && listener.Exists())
                listener.Enabled = enable;
        }
    }

    public void RemoveAllAudioListeners()
    {
        foreach (var pair in m_cameraPairs)
        {
            if (pair.Camera.Owner.Get<SoundListener>() is var listener && listener.Exists())
                listener.Destroy();
        }
    }

    /// <summary>The camera is made when it is first needed, and stays.</summary>
    public void SetActiveDepthCamera(bool active)
    {
        if (active && !m_DepthOnlyCamera.Exists())
            m_DepthOnlyCamera = DepthOnlyCamera.Create(Owner, Current);
    }

    protected override void WhenCreated()
    {
        Current = Camera.Main;
        if (!Current.Exists())
        {
            GetCurrentCameraQuality();
            OnMainCameraChangedEvent.DoEach(Current);
        }
        CullingMaskUpdate(0);
        if (Current.Exists())
            CullLayerMask = CurrentCullingLayerMask = Current.SeenLayers;

        foreach (var pair in m_cameraPairs)
        {
            pair.Camera.Owner.LocalPosition = Vector3.Zero;
            pair.Camera.Owner.LocalRotation = Quaternion.Identity;
        }
        OnCameraEffectChangedEvent += OnCameraEffectChanged;
        commandBufferRef = CommandBufferRef.Create(Owner);
        ApplyQuality(GetCurrentCameraQuality());
    }

    protected override void WhenDestroyed() => OnCameraEffectChangedEvent -= OnCameraEffectChanged;

    protected override void WhenPaused(bool paused)
    {
        if (!paused && GameApp.instance.Exists() && !GameAppPrePlay.IsPrePlay && GameApp.m_enableSceneRenderToTexture)
            StartRoutine(RestoreCameraRenderTexture());
    }

    private static void Switch(CameraPostProcessingUber picture, int quality)
    {
        var (isToned, isGlowing, isStage) = (quality >= 1, quality >= 2, IsStage);
        picture.Enabled = isToned;
        picture.Bloom.BloomSettings.enabled = isGlowing && isStage;
        picture.BloomOpt.BloomOptSettings.enabled = isGlowing && !isStage;
        picture.Tonemapper.TonemapperSettings.enabled = picture.Lut.LutSettings.enabled = isToned;
    }

    private void ApplyQuality(int quality)
    {
        if (PictureOf(Current) is var picture && picture.Exists())
            Switch(picture, quality);
    }

    private void OnCameraEffectChanged()
    {
        var previous = Current;
        ApplyQuality(GetCurrentCameraQuality());
        if (previous.Exists() && Current.Exists() && previous != Current)
        {
            Current.Owner.Position = previous.Owner.Position;
            Current.Owner.Rotation = previous.Owner.Rotation;
            (Current.Enabled, Current.FieldOfView) = (previous.Enabled, previous.FieldOfView);
        }
        OnMainWillCameraChange.DoEach(previous);
        OnMainCameraChangedEvent.DoEach(Current);
        RestoreCullingMask();
    }

    /// <summary>A device that was away may have lost the texture that the world is drawn into.</summary>
    private IEnumerator RestoreCameraRenderTexture()
    {
        yield return Wait.Seconds(ResumeSeconds);
        if (!GameApp.instance.Exists())
        {
            SceneManager.instance.BackToIntro(isSkipServerSelect: false);
            yield break;
        }

        UpdateCameraRenderTexture();
        while (!Camera.Main.Exists())
            yield return Wait.EndOfFrame;
        while (GameApp.instance.m_SceneRenderTexture is { } texture && Camera.Main is var camera && camera.Exists() && camera.Target != texture)
        {
            UpdateCameraRenderTexture();
            yield return Wait.Seconds(TextureSeconds);
        }
    }
}
