using Engine;

/// <summary>The camera that follows the player's character.</summary>
public partial class CameraController : SingletonBehaviour<CameraController>
{
    public enum ViewTargets
    {
        FieldCharacter = 0,
        PreviewCharacter = 1,
    }

    public ViewTargets ViewTarget { get; set; }
    public bool IsFadingBackground { get; private set; }

    /// <summary>The camera's second self, which shows models on pages, and the object that it turns about.</summary>
    public SceneObject? CameraComponentClone { get; private set; }
    public SceneObject? CameraComponentCloneContainer { get; private set; }

    /// <summary>Shows characters only, as during some skills.</summary>
    public void DoFadingBackground(bool active) { }
}
