// The value of one of an item's options.
public sealed partial class StatusObjectData
{
    public static float GetMaxLevelForSetValue(E_ITEM_TYPE itemType, int itemGrade) => itemType switch
    {
        E_ITEM_TYPE.SOULSTONE => ItemDataTable.SoulStoneMaxLevel,
        E_ITEM_TYPE.PET => PetDataTable.instance.GetMaxLevel(itemGrade),
        _ => ItemOptionData.EquipmentMaxLevel,
    };

    public void SetValue(InvenItemClient item, ItemOptionData itemOption, float overLevelFactor, bool isLevelOpenOption, bool isSoulItem) =>
        SetValue(item.itemData.Index, item.grade, item.level, item.itemData.Type, itemOption, overLevelFactor, isLevelOpenOption, isSoulItem);

    /// <param name="isSoulItem">It has no levels: its options are at the top of their range, and know no cap.</param>
    public void SetValue(
        int itemIndex, int itemGrade, int itemLevel, E_ITEM_TYPE itemType, ItemOptionData itemOption, float overLevelFactor, bool isLevelOpenOption, bool isSoulItem)
    {
        itemOption.GetMinMaxByGrade(itemGrade, out _, out var amount);
        if (isLevelOpenOption || !isSoulItem)
        {
            var openLevel = isLevelOpenOption ? ItemOptionOpenDataTable.instance.GetOptionOpenLevel(itemIndex, ItemOptionRandomDataTable.instance.GetOptionRandomIndex(itemOption.Index)) : 1;
            amount = itemOption.GetRoughValue(itemGrade, itemLevel, GetMaxLevelForSetValue(itemType, itemGrade), openLevel, overLevelFactor);
        }
        SetRoughValue(amount, restrictToMax: !isSoulItem);
    }

    /// <summary>The option's lowest value, in whole display units.</summary>
    public void SetValue(ItemOptionData itemOption, bool isWing) =>
        m_Value = Data.FromRough(Math.Min(itemOption.ValueMin1, Data.MaxValue) / Data.DecimalDevision * Data.DecimalDevision);

    public void AddEnchantValue(float amount) => (Value_Base, Value_Enchant, m_Value) = (m_Value, amount, m_Value + amount);

    public void Amplify(float ratio) => (AmplifyRatio, AmplifyValue, m_Value) = (ratio, m_Value * ratio, m_Value + m_Value * ratio);

    /// <summary>Adds what the soul spheres of its wearer, the selected or the visited character, give to a soul item.</summary>
    public void SetAmplifyValue(InvenItemClient item, int optionIndex)
    {
        if (item.itemData.Type != E_ITEM_TYPE.SOUL_ITEM_EQUIP)
            return;

        var selected = CharacterManager.instance.GetSelectedCharacterObjectData();
        var wearer = UIPage_Visit.characterObjectData is { } visited && visited.Equipments.SoulItem.IsEquipped(item) ? visited : selected;
        Amplify(wearer?.SoulSphereAmplifyInfo.GetSoulSphereEnchantTotalRatio(item.itemData.GetSoulShpereTypeBySubType) ?? 0);
    }

    /// <summary>Notes what the selected character's level adds to the option.</summary>
    public void SetLevelAddValue(int itemindex, int optionindex)
    {
        if (m_data is not null && ItemOptionCharacterDataTable.instance.GetOptionCharacterData(itemindex, optionindex) is { } growth
            && CharacterManager.instance.GetSelectedCharacterObjectData() is { } character)
            m_LevelAddValue = growth.GetAmount(m_data, character.Level);
    }
}
