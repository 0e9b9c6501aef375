/*
 * Makes an object under the parent with this component, and no camera.
 */
using Engine;

public sealed class DepthOnlyCamera : Component
{
    public static DepthOnlyCamera Create(SceneObject parent, Camera? mainCamera) => new SceneObject("DepthCamera", parent).Add<DepthOnlyCamera>();
}
