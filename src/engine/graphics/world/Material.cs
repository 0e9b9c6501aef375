using System.Numerics;

namespace Engine;

public enum Shading
{
    /// <summary>The texture as it is, with fog.</summary>
    Unlit,
    Lit,

    /// <summary>Lit; each corner takes "Color1" as far as its u coordinate says, and "Color2" as far as v: skin and eyes.</summary>
    Tinted,

    /// <summary>Lit; each corner takes the one of "MaskColorA" to "MaskColorD" that its u coordinate counts, or none with 0: clothes.</summary>
    Dyed,

    /// <summary>
    /// Lit ground, on which a layer of "_LayerTex" draws its grain: the one that the u coordinate counts. Without that global
    /// texture it is only lit.
    /// </summary>
    Layered,

    /// <summary>Grass and the like, drawn in many places: lit once for each corner, and bent by wind and by who walks there. With "_SortTex" it is of several sorts.</summary>
    Foliage,

    /// <summary>Water that mirrors and bends what it is given by name, as far as the global values "WATER_…" say.</summary>
    Water,

    /// <summary>Water that mirrors whatever it is given.</summary>
    MirrorWater,

    /// <summary>Shines by itself, under drifting plates of crust.</summary>
    Lava,
}

public enum Blending
{
    Opaque,

    /// <summary>Drawn where alpha is a half or more: leaves, fences.</summary>
    Cutout,
    Transparent,
    Additive,
}

/// <summary>
/// How a surface looks. Values are set by name, as tables and clips do; a leading underscore does not matter. The
/// shaders know "Color" (multiplied in), "Color1" and "Color2" (see <see cref="Shading.Tinted"/>), "MaskColorA" to "MaskColorD"
/// (see <see cref="Shading.Dyed"/>), "Factor" (opacity of a surface that fades), "Emission" (added light), "Greyscale", "Rim" (light around the edge), "DiffuseScatteringCol" and
/// "DiffuseScatteringBias" (the light that hair lets through, and how far round it reaches), "FlowSpeed" (by how much of itself the
/// texture moves in a second), "uvOffset" and "uvOffsetDisappear" (of a ribbon, where its seen part ends, counted back from its own
/// end, and how long that part is); other names are kept and answered.
/// </summary>
public sealed class Material
{
    private const int FirstMask = 12;

    private static readonly string[] Known =
    [
        "Color", "Emission", "Color1", "Rim", "Factor", "Greyscale", "Color2", "DiffuseScatteringCol", "DiffuseScatteringBias", "FlowSpeed", "uvOffset", "uvOffsetDisappear",
        "MaskColorA", "MaskColorB", "MaskColorC", "MaskColorD",
    ];

    /// <summary>A length that no ribbon has.</summary>
    private const float Whole = -1;

    private readonly Vector4[] values = [Vector4.One, Vector4.Zero, Vector4.One, Vector4.Zero, Vector4.One, Vector4.Zero, Vector4.One, Vector4.Zero,
        Vector4.Zero, Vector4.Zero, Vector4.Zero, Vector4.One * Whole, Vector4.One, Vector4.One, Vector4.One, Vector4.One];
    private Dictionary<string, Vector4>? others;

    public string Name { get; set; } = "";
    public Shading Shading { get; set; } = Shading.Lit;
    public Blending Blending { get; set; }
    public Texture? Texture { get; set; }
    public bool DoubleSided { get; set; }

    /// <summary>For transparent surfaces: 0 covers what lies behind, 1 only adds light to it.</summary>
    public float Glow { get; set; }

    /// <summary>Above 0, only what lies behind is seen, shifted by so much at a distance of a metre: hot air, a shock wave. Needs <see cref="View.Behind"/>.</summary>
    public float Bend { get; set; }

    /// <summary>Fog hides it with distance; not the sky and what belongs to it.</summary>
    public bool IsFogged { get; set; } = true;

    /// <summary>For transparent surfaces: nothing that stands before it hides it.</summary>
    public bool IsOnTop { get; set; }

    /// <summary>Transparent surfaces are drawn by this first, then from far to near.</summary>
    public int Order { get; set; }

    public Color Color
    {
        get => GetColor("Color");
        set => Set("Color", value);
    }

    // In the order of the known names, for the renderer.
    internal Vector4 Paint => values[0];
    internal Vector4 Emission => values[1];
    internal (Vector4 First, Vector4 Second) Tints => (values[2], values[6]);
    internal ReadOnlySpan<Vector4> Masks => values.AsSpan(FirstMask);
    internal Vector4 Rim => values[3];
    internal float Opacity => Math.Clamp(values[4].X, 0, 1);
    internal float Greyscale => values[5].X;
    internal Vector4 Scattering => values[7] with { W = values[8].X };

    internal Vector4 Flow => values[9];

    /// <summary>The end of a ribbon's seen part and its length, below 0 for all of it.</summary>
    internal (float Offset, float Length) Ribbon => (values[10].X, values[11].X);

    /// <summary>A surface that fades is drawn as a transparent one, whatever else it is.</summary>
    internal bool Fades => Opacity < 1 || (Blending == Blending.Opaque && Paint.W < 1);

    public void Set(string name, float value) => Set(name, new Vector4(value));

    public void Set(string name, Color value) => Set(name, new Vector4(value.R, value.G, value.B, value.A));

    public void Set(string name, Vector4 value)
    {
        var place = PlaceOf(name);
        if (place >= 0)
            values[place] = value;
        else
            (others ??= [])[name] = value;
    }

    public bool Has(string name) => PlaceOf(name) >= 0 || others?.ContainsKey(name) == true;

    /// <summary>Zero when nobody set it.</summary>
    public Vector4 Get(string name)
    {
        var place = PlaceOf(name);
        return place >= 0 ? values[place] : others?.GetValueOrDefault(name) ?? Vector4.Zero;
    }

    public float GetFloat(string name) => Get(name).X;

    public Color GetColor(string name)
    {
        var value = Get(name);
        return new(value.X, value.Y, value.Z, value.W);
    }

    public Material Copy()
    {
        var copy = new Material
        {
            Name = Name,
            Shading = Shading,
            Blending = Blending,
            Texture = Texture,
            DoubleSided = DoubleSided,
            IsFogged = IsFogged,
            IsOnTop = IsOnTop,
            Glow = Glow,
            Bend = Bend,
            Order = Order,
            others = others is null ? null : new(others),
        };
        values.CopyTo(copy.values, 0);
        return copy;
    }

    private static int PlaceOf(string name)
    {
        var plain = name.AsSpan().TrimStart('_');
        for (var i = 0; i < Known.Length; i++)
        {
            if (plain.SequenceEqual(Known[i]))
                return i;
        }
        return -1;
    }
}
