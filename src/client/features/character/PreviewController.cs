using Engine;

/// <summary>Shows a model on a page and lets the player turn it.</summary>
public partial class PreviewController
{
    public void Enable(SceneObject model, SceneObject camera, SceneObject container, PreviewStyles style) { }

    public void Disable() { }

    public void EachFrame() { }

    public void EachFixedStep() { }
}
