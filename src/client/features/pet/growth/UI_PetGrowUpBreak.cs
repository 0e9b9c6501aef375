/*
 * Shows what a pet yields and costs when it is let go, and sends the request once the player
 * confirms; IsBreakable decides both which pets are listed and whether the button works.
 */
using Engine;

/// <summary>Lets a pet go, for gold and what its row names.</summary>
public sealed class UI_PetGrowUpBreak : UI_PetGrowUpBase
{
    public UI_ItemSlotHolder m_BreakItemHolder;

    private static ItemGrowInfo_Decomposition GrowInfo => (ItemGrowInfo_Decomposition)UserDataStorage.GetItemGrowInfo(ItemGrowTypes.ItemDecomposition)!;

    public override TextEnum NoPetGuide => TextEnum.PetNoneToBreak;

    /// <summary>
    /// The same test as for the button, so locked pets and those wearing equipment are not offered.
    /// </summary>
    public override bool IsListed(InvenItemClient item) => IsBreakable(item);

    public void OnClickBreakAll() => UIManager.instance.New<UI_PetPopupBreak>();

    /// <summary>What a pet wears would be lost with it.</summary>
    internal static bool IsBreakable(InvenItemClient pet) => !pet.isLock && !PetManager.instance.IsPetHasAnyEquippedItems(pet.serial) && GrowInfo.CanDecompositionItem(pet);

    protected override void WhenCreated() => m_BreakItemHolder.AddOnClick(UI_RewardPopupDetail_Fix.RewardPopupDetailFixUiOpen);

    protected override void ShowPet(InvenItemClient pet)
    {
        m_BreakItemHolder.UpdateView(GrowInfo.GetRewardItem(pet));
        // A pet without a price row is shown at 0 gold; whether it can be let go rests on
        // IsBreakable alone.
        ShowCost(ItemDecompositionDataTable.instance.GetData(pet)?.DecompositionPrice ?? 0, IsBreakable(pet));
    }

    /// <summary>
    /// The packet is sent only from OnOK, so cancelling leaves the pet untouched.
    /// </summary>
    protected override void Submit(InvenItemClient pet) =>
        UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI__PET_DECOMPOSITION_ALERT).OnOK = () => PacketFlow_Item.CS_ItemDecomposition(pet.serial, 1);
}
