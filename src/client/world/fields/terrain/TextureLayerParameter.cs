using System.Numerics;
using Engine;

/// <summary>The grain of a map's ground: the pictures, and for each kind of ground how large its own lies there and how strongly it shows.</summary>
public sealed class TextureLayerParameter : Component
{
    private const string Layers = "_LayerTex", TileScale = "_LayerTileScale", Power = "_LayerPower";

    public TextureArray? m_Layers;

    /// <summary>Of sand, earth, grass and rock, how often its picture repeats in a metre.</summary>
    public List<float> m_Scales = [];
    public List<float> m_ColorPowers = [];

    public void UpdateParams()
    {
        ShaderValues.Global.Set(TileScale, ToVector(m_Scales));
        ShaderValues.Global.Set(Power, ToVector(m_ColorPowers));
    }

    protected override void WhenEnabled()
    {
        UpdateParams();
        Configuration.OnEffectChangedEvent += ApplyEffectLevel;
        ApplyEffectLevel();
    }

    protected override void WhenDisabled()
    {
        Configuration.OnEffectChangedEvent -= ApplyEffectLevel;
        ShaderValues.Global.Set(Layers, (Texture?)null);
    }

    private static Vector4 ToVector(List<float> values) => new(values.ElementAtOrDefault(0), values.ElementAtOrDefault(1), values.ElementAtOrDefault(2), values.ElementAtOrDefault(3));

    private void ApplyEffectLevel() => ShaderValues.Global.Set(Layers, Configuration.EffectLevel > Configuration.BasicOption.LOW ? m_Layers : null);
}
