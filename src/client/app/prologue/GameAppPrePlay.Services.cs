using System.Numerics;
using Engine;

// What the game asks of the application and the UI manager, and meanwhile of the prologue.
public sealed partial class GameAppPrePlay
{
    private readonly BlurredBackdrop m_blurredBackdrop;

    [Optional] public Picture? m_RenderedSceneBluredImage;

    public GameAppPrePlay() => m_blurredBackdrop = new(() => m_RenderedSceneBluredImage);

    /// <summary>Seconds between two thoughts of an actor.</summary>
    public float AIUpdateTime = 1;

    public float DashSpeedFrom = 10;
    public float DashSpeedTo = 30;

    /// <summary>Seconds that a dash takes to get from one speed to the other.</summary>
    public float DashSpeedDuration = 0.15f;
    public Ease DashSpeedEase = Ease.InQuad;
    public float DashMaxTime = 2;
    public float CameraShakePower = 1;

    /// <summary>Seconds for which whoever was thrown into the air lies where he fell.</summary>
    public float AirborneTime = 0.28f;

    /// <summary>How much further away an enemy behind the hero counts.</summary>
    public float DirWeightForFindingMob = 2;
    public ProjectileManager ProjectiileManager { get; } = new();

    /// <summary>Metres from which a target that was chosen by hand is let go.</summary>
    public int m_ManualTargetReleaseDistance = 50;
    public UISystemSound m_UIButtonSound { get; } = new();

    public int ManualTargetReleaseDistance => m_ManualTargetReleaseDistance;
    public AudioKey ButtonClickAudioKey => m_UIButtonSound.ButtonClickAudioKey;

    public Vector2 GetCanvas2DSize() => Canvas.Reference;

    public Box GetCanvasRectTransform() => Box.Of(m_CanvasScaler.Owner);

    public SceneObject GetCanvasTransform() => m_CanvasScaler.Owner;

    public SceneObject GetSystemUILayerTransform() => m_SystemUILayer.Owner;

    /// <inheritdoc cref="BlurredBackdrop.Create"/>
    public void CreateBlurScreenShot(Picture? image = null) => m_blurredBackdrop.Create(image);

    /// <inheritdoc cref="BlurredBackdrop.Release"/>
    public void ReleaseBlurScreenShot() => m_blurredBackdrop.Release();
}
