/*
 * Answers whether the selected character has a reward to take or a collection step to raise.
 * NeedsAttention asks the three checks without parameters last, after the checks on slots and
 * boxes. They read the live tables and the character's data and store nothing, so the answers
 * change without a refresh of the sets. With no character selected they all give false. The
 * attribute check fans out over attribute and item kind and ends in
 * IsAttributeCollectionLevelUpByItemSubType, which holds the actual rule.
 */
using static E_ITEM_SUB_TYPE;

// Rewards and steps that wait in the collections of equipment.
public sealed partial class EquipIndicatorInformation
{
    /// <summary>
    /// Armour and sub-weapons are not listed, so they never raise the mark through
    /// HasAttributeCollectionLevelUp.
    /// </summary>
    private static readonly E_ITEM_SUB_TYPE[] AttributeSubTypes = [EQUIP_WEAPON, EQUIP_ACC_NECK, EQUIP_ACC_RING, EQUIP_ACC_EARRING, EQUIP_ACC_BRACELET];

    /// <summary>
    /// Leaves out NONE and MAX, which bound the enum and are not attributes to collect.
    /// </summary>
    private static readonly E_ATTRIBUTE_OPTION_TYPE[] Attributes =
        [E_ATTRIBUTE_OPTION_TYPE.BEAST, E_ATTRIBUTE_OPTION_TYPE.DEVIL, E_ATTRIBUTE_OPTION_TYPE.SPIRIT, E_ATTRIBUTE_OPTION_TYPE.DRAGON];

    /// <summary>
    /// A reward with class index 0 counts for whichever character is selected; another index counts
    /// only if the line-up check accepts the character.
    /// </summary>
    public bool HasOverLevelReward() => Selected is { } character && AchieveManager.instance.AchieveListByType[(int)AchieveTurnType.Forever].Exists(entry =>
        entry.Data is { State: AchieveState.Done, record.ShowUIType: E_SHOW_UI_TYPE.EQUIP_ITEM_GROWLV, ItemData: { IsNotNull: true } item }
        && (item.refUsingCharacterClassIndex == 0 || UtilCode.IsContainCharIndexInLineUp(character.CharacterTableIndex, item.refUsingCharacterClassIndex)));

    /// <summary>
    /// Index 0 means that no step is active yet, so the table decides on the first one. Otherwise
    /// the row after the active one is looked up, such as 4 for an active 3. After the last step
    /// there is no row, and a comparison with null is false, so a finished wing stays quiet.
    /// </summary>
    public bool HasWingCollectionSkillLevelUp() => Selected is { } character && character.WingCollectionInfo.WingCollectInfoItems.Exists(static wing =>
        wing.currentWingCollectionIndex == 0
            ? CharacterWingCollectionDataTable.instance.CanFirstEffectApply(wing.wingitemIndex, wing.wingItemLevel)
            : wing.wingItemLevel >= CharacterWingCollectionDataTable.instance.GetWingCollection(wing.currentWingCollectionIndex + 1, wing.wingitemIndex)?.ConditionLevel);

    public bool HasAttributeCollectionLevelUp() => Attributes.Any(IsAttributeCollectionLevelUp);

    public bool IsAttributeCollectionLevelUp(E_ATTRIBUTE_OPTION_TYPE attributeType) =>
        AttributeSubTypes.Any(subType => IsAttributeCollectionLevelUpByItemSubType(attributeType, subType));

    /// <summary>
    /// Level 0 or less means that nothing of this kind has been reached, so no step can be ready.
    /// </summary>
    public bool IsAttributeCollectionLevelUpByItemSubType(E_ATTRIBUTE_OPTION_TYPE attributeType, E_ITEM_SUB_TYPE subType)
    {
        var table = ItemAttributeCollectionDataTable.instance;
        var reached = table.GetMaxAttributeLevel(attributeType, subType);
        if (reached <= 0 || Selected is not { } character)
            return false;

        var active = character.AttributeCollectionInfo.CollectInfoItems.Find(info => info.optionType == attributeType && info.itemSubType == subType);
        // Without a row for the active step, any reached level is enough. Otherwise the next level
        // must exist (above 0) and be reached: with the next at 5, a reached 4 gives false and 5
        // gives true.
        return table.GetData(active.currentActiveCollectionIndex) is not { } current
            || table.GetNextLevel(attributeType, subType, current.ItemLevel) is > 0 and var next && reached >= next;
    }
}
