using Engine;

public partial class PreviewController
{
    /// <summary>The model that the player turns.</summary>
    public SceneObject? PreviewObject { get; set; }

    /// <summary>The one that it stands in for.</summary>
    public SceneObject? OriginalPreviewObject { get; set; }
}
