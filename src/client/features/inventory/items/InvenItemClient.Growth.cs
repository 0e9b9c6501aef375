// Which kinds of growth an item is ready for.
public sealed partial class InvenItemClient
{
    private const int TopGrade = 6, MaxOverLevel = GrowthRules.MaxOverLevel;

    public bool CanOverLevel => grade >= TopGrade && level >= ItemOptionData.EquipmentMaxLevel && over_level < MaxOverLevel;

    public bool CanOptionTransfer => itemData.IsNotNull && GrowthRules.CanTransferOptions(this);

    /// <summary>The level under which the cost of the next over-level is listed. The level that the item can reach is <see cref="max_level"/>.</summary>
    public static int GetMaxLevel(InvenItemClient? item) => item is null ? 0 : GrowthRules.OverLevelKey(item.over_level);

    /// <summary>An essence of its kind, or a spare copy of itself.</summary>
    public bool CanOverLevelMaterial(InvenItemClient material)
    {
        if (material.isLock)
            return false;
        if (material.itemData.Type == E_ITEM_TYPE.ESSENCE_OVERLV && material.itemData.ItemOverLevelIndex == itemData.ItemOverLevelIndex)
            return true;

        return material != this && material.grade == TopGrade && material.index == index
            && CharacterManager.instance.GetSelectedCharacterObjectData() is { } character
            && !character.Equipments.IsEquipped(material) && !PresetHandler.IsEquipedInPresets(material);
    }

    public bool CanOverLevel_EnoughMaterials(IEnumerable<InvenItemClient> materials) =>
        ItemGrowCostDataTable.instance.Get(E_ITEM_GROW_TYPE.OVERLV, grade, GetMaxLevel(this)) is { } cost
        && materials.Count(material => material.itemData.Type is E_ITEM_TYPE.ESSENCE_OVERLV or E_ITEM_TYPE.EQUIP && CanOverLevelMaterial(material))
            >= Math.Max(cost.ItemCount, 1);

    /// <summary>Three sockets that open one after the other once the item is at its highest level.</summary>
    public sealed class PolishingInformation(InvenItemClient parent)
    {
        public int Level { get; set; }
        public long Exp { get; set; }

        /// <summary>The option in each socket; 0 while it is closed.</summary>
        public uint[] OptionIndices { get; } = new uint[3];

        public bool CanOpenAny => CanOpen(0) || CanOpen(1) || CanOpen(2);
        public bool AllowPolishingGrade => parent.grade >= PolishRules.LowestGrade;
        public bool AllowPolishingType => parent.itemData.SubType.IsActivePolish();
        public bool AllowPolishingItem => (parent.itemData.OptionPolishIndex_1 | parent.itemData.OptionPolishIndex_2 | parent.itemData.OptionPolishIndex_3) != 0;

        public bool IsOpened(int at) => OptionIndices[at] != 0;

        public bool CanOpen(int at) => PolishRules.Loaded.CanOpen(parent, at);

        public bool IsMaxLevel(int at) => Level >= ItemPolishDataTable.instance.LevelFacadeData.TotalLevelRanges_AtOption[at].Max;

        public void ValidateOptionIndices()
        {
            foreach (ref var option in OptionIndices.AsSpan())
            {
                if (option == 0 || ItemPolishDataTable.instance.OptionDataDictionary.ContainsKey((int)option))
                    continue;
                Debug.LogWarning($"invalid polishOption value : {option}");
                option = 0;
            }
        }
    }
}
