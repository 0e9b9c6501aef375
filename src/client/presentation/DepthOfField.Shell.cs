/*
 * Holds the values of lens and backdrop as plain fields; setting them or calling UpdateParam
 * applies nothing by itself.
 */
using Engine;

public partial class DepthOfFieldLumox : Component
{
    public float focalLength, focalSize, aperture, maxBlurSize;
    [Optional] public SceneObject? focalTransform;
}

public partial class CubemapGenerator : Component
{
    public float radius, forcalDistance, forcalSize, aperture, nearClipFactor;
    public SkyboxMesh.Shape shape;

    public void UpdateParam() { }
}
