using Engine;

public partial class CameraController
{
    public enum ViewModes
    {
        Near = 0,
        Fixed = 1,
        Free = 2,
        Normal = 3,
        Far = 4,
    }

    /// <summary>Moves the camera as a motion says.</summary>
    [Optional] public Animator? m_transformer;
    [Optional] public Animator? m_shaker;

    /// <summary>The objects between the transformer and the camera, which tweens move and shake.</summary>
    public SceneObject? MoveTweenHolder { get; set; }
    public SceneObject? ShakeTweenHolder { get; set; }

    public Camera? CameraComponent { get; set; }
    public MainCameraSwitch? CameraSwitch { get; set; }

    public void SetViewMode(ViewModes mode) { }

    /// <summary>Takes up the view of the present mode again.</summary>
    public void InitCamera() { }
}
