using System.Numerics;
using Engine;

/// <summary>
/// Recolours the picture by a table of colours. The table is a strip of square slices: red grows to the right in each, green
/// from its first row on, and blue from slice to slice.
/// </summary>
public sealed class LutComponent(LutComponent.LUTSettingsSerializedData settings) : PostProcessBaseComponent
{
    private const int IdentitySize = 16;

    private Texture? m_identityLut;

    [Record]
    public sealed class LUTSettingsSerializedData
    {
        public bool enabled;
        [Optional] public Texture? texture;

        /// <summary>How far the picture takes the table's colours, 0..1.</summary>
        public float contribution = 1;
    }

    public LUTSettingsSerializedData LutSettings => settings;
    public bool validUserLutSize { get; private set; }
    public override bool IsEnabled => settings.enabled;
    protected override string[] Keywords { get; } = ["ENABLE_COLOR_GRADING"];

    /// <summary>A table that changes nothing, with so many steps for each colour.</summary>
    public static Texture GenerateIdentityLut(int dim)
    {
        var (width, pixels) = (dim * dim, new byte[dim * dim * dim * 4]);
        for (var i = 0; i < dim * width; i++)
        {
            var (x, y) = (i % width, i / width);
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = (Part(x % dim), Part(y), Part(x / dim), 255);
        }
        return new(width, dim, pixels) { Name = "Identity LUT" };

        byte Part(int step) => (byte)(step * 255f / (dim - 1) + 0.5f);
    }

    public bool CheckUserLut() => validUserLutSize = settings.texture is { } texture && texture.Height == (int)MathF.Sqrt(texture.Width);

    public override void OnDisable()
    {
        m_identityLut = null;
        base.OnDisable();
    }

    protected override void Apply(PassMaterial uberMaterial)
    {
        uberMaterial.Switch("ENABLE_COLOR_GRADING", true);
        var table = CheckUserLut() ? settings.texture! : m_identityLut ??= GenerateIdentityLut(IdentitySize);
        uberMaterial.Set("_LutTex", table);
        uberMaterial.Set("_LutParams", new Vector4(1f / table.Width, 1f / table.Height, table.Height - 1, settings.contribution));
    }
}
