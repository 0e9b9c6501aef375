using System.Numerics;
using Engine;

/// <summary>An effect on a screen. It looks the same on every shape of window: on a narrow one its parts shrink.</summary>
public sealed class UIEffect : BComponent
{
    private Vector3[] m_originalScale = [];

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

    public void UpdateScale()
    {
        var reference = UIManager.RATIO_WH;
        var scale = m_offsetScale * (Math.Min(reference, Canvas.Pixels.X / Canvas.Pixels.Y) / reference);
        if (Owner.GetAbove<UISafeArea>() is var area && area.Exists())
            scale *= area.scale;
        for (var i = 0; i < m_renderers.Length; i++)
        {
            if (m_renderers[i].Exists())
                m_renderers[i].LocalScale = m_originalScale[i] * scale;
        }
    }

    protected override void WhenCreated() =>
        m_originalScale = Array.ConvertAll(m_renderers, static node => node.Exists() ? node.LocalScale : Vector3.One);

    protected override void WhenStarted() => UpdateScale();
}
