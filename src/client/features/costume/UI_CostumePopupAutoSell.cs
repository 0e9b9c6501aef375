/*
 * Decides which items of the costume bag may be sold, by ticks for type and grade.
 * UI_PopupAutoSell gets the bag, the setting's key and the toggles through the overrides, and
 * CanSellItem judges a single item. OnSelectAll copies the common tick to the others and OnTick
 * works it out from them; both switch without notice, so that neither sets off the other, and then
 * update the view.
 */
using Engine;

/// <summary>Sells all costumes and essences of some grades, but for those that are worn, locked or levelled up.</summary>
public sealed class UI_CostumePopupAutoSell : UI_PopupAutoSell
{
    public const string AutoSellSetting = "CostumeAutoSellSetting";

    /// <summary>
    /// The order must match toggleItemType, as a type's position here picks its toggle.
    /// </summary>
    private static readonly E_ITEM_TYPE[] ItemTypes = [E_ITEM_TYPE.COSTUME, E_ITEM_TYPE.COSTUME_ESSENCE];

    /// <summary>Costumes, and essences.</summary>
    public Toggle[] toggleItemType = [];
    public Toggle[] toggleGrade = [];
    public Toggle selectAll;

    protected override InvenItemClientContainer Bag => Inventory[InventoryOfCharacter.Bag.costume];

    protected override string SettingKey => AutoSellSetting;

    protected override IEnumerable<Toggle> Toggles => [.. toggleItemType, .. toggleGrade, selectAll];

    public static UI_CostumePopupAutoSell Show() => UIManager.instance.New<UI_CostumePopupAutoSell>();

    /// <summary>
    /// Each condition must hold. Grades count from 1, so grade 3 asks toggleGrade[2]. Without a
    /// selected character the check for worn items gives null, which is not true and so does not
    /// hold the item back.
    /// </summary>
    public override bool CanSellItem(InvenItemClient item) => item is { isLock: false, level: <= 1 }
        && CharacterManager.instance.GetSelectedCharacterObjectData()?.Equipments.Costumes.IsEquipped(item) != true
        && !PresetHandler.IsEquipedInPresets(item)
        && IsOn(toggleItemType, Array.IndexOf(ItemTypes, item.itemData.Type)) && IsOn(toggleGrade, item.grade - 1);

    public void OnSelectAll()
    {
        foreach (var toggle in Toggles)
            toggle.Switch(selectAll.IsOn, notify: false);
        UpdateView();
    }

    public void OnTick()
    {
        // One tick taken away clears the common one, and setting the last missing one brings it
        // back.
        selectAll.Switch(toggleItemType.Concat(toggleGrade).All(static toggle => toggle.IsOn), notify: false);
        UpdateView();
    }
}
