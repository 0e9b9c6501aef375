public partial class CraftDataTable : Singleton<CraftDataTable>, ITable
{
    /// <summary>
    /// Every group gives an empty list, not null, so callers can loop over it unchecked.
    /// </summary>
    public List<CraftData> GetGroupItem(int groupIndex) => [];

    /// <summary>
    /// Finds nothing for any arguments, so callers have to take null as no recipe.
    /// </summary>
    public CraftData? GetItemsAtCompletionMaterialMaterialRefIndex(int refIndex, CraftTabType excluded, bool showCraftGuide, E_ATTRIBUTE_OPTION_TYPE attribute) => null;

    public void LoadPool() { }

    public CraftData? GetItemFromPool(int index) => null;
}

public partial class CraftData
{
    public E_REWARD_TYPE RewardType { get; set; }
    public int RewardRefIndex { get; set; }
    public int RewardAmount { get; set; }

    public int LevelMin { get; set; }
    public int LevenMax { get; set; }
}

public enum CraftTabType
{
    Attribute = 3,
}
