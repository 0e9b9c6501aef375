using Engine;

/// <summary>
/// Replays a recorded swing as a ribbon that grows at its head and shrinks at its tail. Where the object already shows a
/// ribbon mesh, that stays as it is and two values of its material tell how much of it is to be seen.
/// </summary>
public sealed class MeshTrail : Component
{
    public MeshTrailModeFields m_bakedFields = new();

    /// <summary>Seconds by which every sample comes later.</summary>
    public float m_adjectTime;

    /// <summary>Seconds for which a sample stays.</summary>
    public float m_disappearTime = 1;
    [Optional] public Texture? m_texture;
    public Color Color = Color.White;

    private MeshVisual m_visual = null!;
    private TrailRibbon? m_ribbon;
    private float m_currentTime;

    public float Speed { get; set; } = 1;

    public MeshTrailModeFields BakedFields
    {
        get => m_bakedFields;
        set => m_bakedFields = value;
    }

    public static Material NewMaterial(Texture? texture, Color color) =>
        new() { Shading = Shading.Unlit, Blending = Blending.Transparent, Glow = 0.3f, DoubleSided = true, Texture = texture, Color = color };

    protected override void WhenCreated()
    {
        m_visual = Owner.GetOrAddComponent<MeshVisual>();
        m_visual.CastsShadow = false;
        if (m_visual.Mesh is null)
            m_ribbon = new(m_visual, NewMaterial(m_texture, Color));
    }

    protected override void WhenEnabled()
    {
        (m_currentTime, Speed) = (0, 1);
        Show();
    }

    protected override void EachFrame()
    {
        m_currentTime += Clock.Delta * Speed;
        Show();
    }

    private void Show()
    {
        var head = m_currentTime - m_adjectTime;
        var tail = head - m_disappearTime;
        if (m_ribbon is not null)
        {
            var first = CountUpTo(tail);
            m_ribbon.Show(m_bakedFields, first, CountUpTo(head) - first);
        }
        else if (m_bakedFields.TipPathBefore(float.PositiveInfinity) is > 0 and var whole)
        {
            var revealed = m_bakedFields.TipPathBefore(head);
            m_visual.Set("_uvOffsetDisappear", (revealed - m_bakedFields.TipPathBefore(tail)) / whole);
            m_visual.Set("_uvOffset", revealed / whole - 1);
        }
    }

    private int CountUpTo(float time)
    {
        var count = 0;
        while (count < m_bakedFields.Count && m_bakedFields.Durations[count] <= time)
            count++;
        return count;
    }
}
