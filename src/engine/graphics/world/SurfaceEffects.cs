namespace Engine;

/// <summary>Passing changes to the look of one model. All its parts share one; their materials stay shared with other models.</summary>
public sealed class SurfaceEffects
{
    public Color RimColor { get; set; } = Color.White;

    /// <summary>Strength of the light around its edge; 0 for none.</summary>
    public float RimPower { get; set; }

    /// <summary>The higher, the thinner the rim.</summary>
    public float RimExponent { get; set; } = 2;

    /// <summary>Covers the whole model as far as its alpha says.</summary>
    public Color Flash { get; set; }

    /// <summary>How much of it is drawn, from 0 to 1, as an even grain that needs no sorting.</summary>
    public float Fade { get; set; } = 1;

    /// <summary>How much of it has burnt away, from 0 to 1, with an edge that glows in <see cref="DissolveColor"/>.</summary>
    public float Dissolve { get; set; }

    public Color DissolveColor { get; set; } = new(1, 0.55f, 0.2f);

    internal bool IsActive => RimPower > 0 || Flash.A > 0 || Fade < 1 || Dissolve > 0;

    /// <summary>However faint it is, its shadow stays.</summary>
    public bool KeepsShadow { get; set; }

    internal bool CastsShadow => KeepsShadow || Fade > 0.5f && Dissolve < 0.5f;
}
