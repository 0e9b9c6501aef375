public partial class SoulItemEnchantEffectDataTable : Singleton<SoulItemEnchantEffectDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null for each pair of item and level, so callers need a path without an effect file.
    /// </summary>
    public SoulItemEnchantEffectData? Get(int itemIndex, int enchantLevel) => null;
}

public partial class SoulItemEnchantEffectData
{
    public string EffectFilename { get; set; } = "";
}
