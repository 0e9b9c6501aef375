using Engine;

/// <summary>What the figure of the collection book wears, as slots around it.</summary>
public sealed class UI_EquipmentPictorialBook : UI_EquipmentAbstractBase
{
    public XAction<ItemClient> OnClickItem { get; } = new();

    public override CharacterObjectData? CharacterObjectData => UserDataStorage.WikiModelInfo.Value.Figure;

    /// <summary>Each at the level at which the book shows all items.</summary>
    public void UpdateView()
    {
        foreach (var (slot, holder) in Holders)
            holder.UpdateView(InvenItemClient.Create(ItemAt(slot)?.itemData ?? default, SystemDefine.WIKI_ITEM_BASELEVEL));
        UpdateSlotSwitchSetEquippedStates();
    }

    public void SetCostumeMode(bool costumeMode)
    {
        foreach (var (slot, holder) in Holders)
            holder.Owner.Active = IsCostumeSlotIndex(slot) == costumeMode && !(slot == E_CHARACTER_SLOT.WING && IsWingHidden);
        UpdateSlotSwitchSetVisible();
    }

    protected override void WhenStarted()
    {
        foreach (var (_, holder) in Holders)
            holder.AddOnClick(OnClickEquipItem);
    }

    private void OnClickEquipItem(ItemClient? item)
    {
        if (item is not null)
            OnClickItem.DoEach(item);
    }
}
