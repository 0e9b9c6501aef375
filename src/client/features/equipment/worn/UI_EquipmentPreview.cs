/*
 * Shows another character's equipment and pet, but no costumes, and opens his detail and moonstone
 * views. The owner calls SetCharacterObjectData first and UpdateView after it, because setting the
 * character redraws nothing. Until a character is set, these actions do nothing.
 */
using Engine;

/// <summary>What another character wears. The last slot is his pet's.</summary>
public sealed class UI_EquipmentPreview : UI_EquipmentAbstractBase
{
    private CharacterObjectData? m_CharacterObjectData;

    public bool m_showAllButton;
    public UI_CharacterDetailInfoV2 m_CharacterDetailInfo;

    public override CharacterObjectData? CharacterObjectData => m_CharacterObjectData;

    public void SetCharacterObjectData(CharacterObjectData character) => m_CharacterObjectData = character;

    public void UpdateView()
    {
        if (m_CharacterObjectData is null)
            return;

        // The last holder is tested first, since its position need not be that of PET. Costume
        // holders get null and so stay empty.
        foreach (var (slot, holder) in Holders)
            holder.UpdateView(holder == m_ItemSlotHolders[^1] ? ItemAt(E_CHARACTER_SLOT.PET) : IsEquipmentSlotIndex(slot) ? ItemAt(slot) : null);
        // Follows the hidden state of the wing content, whether or not a wing is worn.
        SetSlotSwitchActive(E_CHARACTER_SLOT.WING, !IsWingHidden);
    }

    public void ShowDetail()
    {
        if (m_CharacterObjectData is null)
            return;

        m_CharacterDetailInfo.SetActiveObject(true);
        m_CharacterDetailInfo.SetDataSource(m_CharacterObjectData);
        m_CharacterDetailInfo.SetEnableClose(false);
    }

    public void OnClickMoonstoneInfo()
    {
        if (m_CharacterObjectData is not null)
            UIManager.instance.Open<UI_Moonstone_Popup>().UpdateView(m_CharacterObjectData);
    }

    protected override void WhenStarted()
    {
        foreach (var (_, holder) in Holders)
            holder.AddOnClick(OnClickEquipItem);
    }

    protected override void WhenEnabled()
    {
        // Inventory changes redraw this view only if no player exists at the time it is enabled.
        if (!CharacterManager.instance.Player.Exists())
            WhileShown.Bind(UserDataStorage.ItemInventoryInfo, OnInventoryChanged);
    }

    protected override void WhenDisabled()
    {
        // The detail panel is closed along with this view, if it still exists by then.
        if (m_CharacterDetailInfo.Exists())
            m_CharacterDetailInfo.SetActiveObject(false);
    }

    private void OnInventoryChanged(InvenItemInformation store, ParameterType parameter) => UpdateView();

    private void OnClickEquipItem(ItemClient? item)
    {
        if (item is not null)
            UI_ItemInfoPopupBoth.ShowLeft(item, m_showAllButton);
    }
}
