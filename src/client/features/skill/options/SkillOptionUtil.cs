/*
 * Answers the questions that the option views and popups share: which options the selected
 * character holds, what the account and bag contain, and whether a price can be met. The
 * properties read the live data at each call and store nothing, so an answer holds only for that
 * moment. The lookups by skill choose between the active and the passive tables.
 */
using Engine;

/// <summary>What the screens of the options all ask of the character and the tables.</summary>
public static class SkillOptionUtil
{
    /// <summary>Null until the server has told of them.</summary>
    public static SkillOptionSet? Set => CharacterManager.instance.GetSelectedCharacterSkillOptionSet();

    public static long Gold => UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.COIN);

    public static InventoryOfCharacter Bag => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();

    private static SkillDataTable Skills => SkillDataTable.instance;

    /// <summary>
    /// Gives 0 for an unknown skill, and the set views show no slots for a group of 0.
    /// </summary>
    public static int GroupOf(E_SKILL_WORK_TYPE type, int skill) =>
        (type == E_SKILL_WORK_TYPE.PASSIVE ? Skills.GetSkillPassive(skill)?.RefOptionGroupIndex : Skills.GetSkill(skill)?.RefOptionGroupIndex) ?? 0;

    /// <summary>The index of a level's row, by which a slot travels.</summary>
    public static int? LevelIndexOf(E_SKILL_WORK_TYPE type, int skill, int level) => type == E_SKILL_WORK_TYPE.PASSIVE
        ? Skills.GetSkillPassiveLevelData(skill, level)?.Index
        : Skills.GetSkillLevelData(skill, level) is { IsNotNull: true } row ? row.Index : null;

    /// <summary>
    /// Index 0 asks for no material and passes whatever the count. Otherwise the exact amount is
    /// enough: 3 held for a price of 3 passes, 2 does not.
    /// </summary>
    public static bool HasMaterial(SkillOptionResetData cost) => cost.MaterialItemIndex == 0 || Bag.GetStackableItemCount(cost.MaterialItemIndex) >= cost.MaterialItemCount;

    public static bool CanPay(SkillOptionResetData cost) => Gold >= cost.Gold && HasMaterial(cost);

    public static void Write(SkillOptionData option, Label name, Label value) => (name.Text, value.Text) = (option.Name, SkillOptionSet.GetStatusValueText(option));

    /// <summary>
    /// Gold and material shortages get their own texts, and any other result shares a general one.
    /// </summary>
    public static void ShowRefusal(E_RESULT result) => UI_BMessageBox.Show(result switch
    {
        E_RESULT.FAILED_NOT_ENOUGH_COIN => TextEnum.MSG_FAIL_GOLD,
        E_RESULT.FAILED_NOT_ENOUGH_MATERIAL => TextEnum.UI_Skill_Option_Error_03,
        _ => TextEnum.UI_Skill_Option_Error_02,
    });
}
