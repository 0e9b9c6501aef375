public partial class MagicEnchantDataTable : Singleton<MagicEnchantDataTable>
{
    /// <summary>
    /// The result can be null, so test it before reading the ratio or the effect level.
    /// </summary>
    public MagicEnchantData? GetData(E_ITEM_SUB_TYPE itemSubType, int enchantLevel) => null;
}

public partial class MagicEnchantData
{
    public int enchant_effect_level(int classIndex) => 0;

    public float enchant_state_ratio { get; set; }
}
