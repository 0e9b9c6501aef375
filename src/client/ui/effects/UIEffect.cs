using System.Numerics;
using Engine;

/// <summary>An effect on a screen, made of pictures: it keeps its size beside the elements in every window.</summary>
public sealed class UIEffect : BComponent
{
    private Vector3 m_originalScale;

    /// <summary>The nodes that draw it.</summary>
    public SceneObject[] m_renderers = [];
    public Vector3 m_offsetScale = Vector3.One;

    public SceneObject[] Renderers
    {
        get => m_renderers;
        set => m_renderers = value;
    }

    public Vector3 OffsetScale
    {
        set => m_offsetScale = value;
    }

    /// <summary>Scales it as a whole, as its nodes may move in size by themselves.</summary>
    public void UpdateScale() => Owner.LocalScale = m_originalScale * m_offsetScale;

    protected override void WhenCreated() => m_originalScale = Owner.LocalScale;

    protected override void WhenStarted() => UpdateScale();
}
