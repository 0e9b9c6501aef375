/*
 * Picks runes in the bag for sale in bulk, one toggle per grade. The base popup gets its bag,
 * setting key and toggles from the overrides; CanSellItem decides on each rune, and Choose cuts
 * the base's selection to the size of one request.
 */
using Engine;

/// <summary>Sells all runes of some grades, but for those that are worn, locked or reinforced.</summary>
public sealed class UI_RunePopupAutoSell : UI_PopupAutoSell
{
    public const string AutoSellSetting = "RuneAutoSellSetting";

    private const int HighestPlainGrade = 3;

    public Toggle[] toggleGrades = [];

    protected override InvenItemClientContainer Bag => Inventory[InventoryOfCharacter.Bag.rune];

    protected override string SettingKey => AutoSellSetting;

    protected override IEnumerable<Toggle> Toggles => toggleGrades;

    public static UI_RunePopupAutoSell Show() => UIManager.instance.New<UI_RunePopupAutoSell>();

    /// <summary>
    /// Grades start at 1 and toggles at 0, so grade 3 reads toggleGrades[2]. Without a selected
    /// character no rune counts as worn.
    /// </summary>
    public override bool CanSellItem(InvenItemClient item) => item is { isLock: false, level: <= 1 }
        && CharacterManager.instance.GetSelectedCharacterObjectData()?.Equipments.Runes.IsEquipped(item) != true
        && IsOn(toggleGrades, item.grade - 1);

    /// <summary>No more than one request may name.</summary>
    protected override IEnumerable<InvenItemClient> Choose() => base.Choose().Take((int)E_INVENTORY.MAX_ITEM_SELL_CNT);

    protected override bool IsItemToAskForSale(InvenItemClient item, ref TextEnum warning)
    {
        // Set for plain grades too, so only the result tells whether to ask: grade 3 gives false,
        // grade 4 true.
        warning = TextEnum.MESSAGE_UI_RunePopupAutoSell_01;
        return item.grade > HighestPlainGrade;
    }
}
