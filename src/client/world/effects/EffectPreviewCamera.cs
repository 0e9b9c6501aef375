using Engine;

/// <summary>Where a preview shows an effect, and the camera that looks at it.</summary>
public sealed class EffectPreviewCamera : Component
{
    public SceneObject m_EffectLocation;
    public Camera m_Camera;

    public SceneObject EffectLocation => m_EffectLocation;
    public Camera Camera => m_Camera;
}
