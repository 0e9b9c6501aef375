/*
 * Shows what a pet gains by rising one grade, and sends the request for it. ShowPet and Submit
 * both take the price from CostOf and the stones at hand from HeldOf, so that what is shown and
 * what is checked agree. SealExchange is shared state that outlives the page: the toggle writes
 * its Use flag, and from WhenEnabled until WhenDisabled its finish calls UpdateView.
 */
using Engine;

/// <summary>Turns a pet of full level into that of the next grade, for gold and stones.</summary>
public sealed class UI_PetGrowUpUpgrade : UI_PetGrowUpBase
{
    public Label m_TextGradeBefore, m_TextGradeAfter, m_TextUpgradeMaterialCount;
    public Image m_IconUpgradeMaterial;
    public SceneObject m_GradeCompareObject, m_PriceObject;
    public Toggle m_ExchangeItemToggle;
    public UI_PetGrowUpStatsCompareView m_StatsCompareView;

    private static ItemGrowInfo_Upgrade GrowInfo => (ItemGrowInfo_Upgrade)UserDataStorage.GetItemGrowInfo(ItemGrowTypes.ItemUpgrade)!;
    private static ExchangeSealItemInfomation SealExchange => UserDataStorage.ExchangeSealItemInfo.Value;

    public override TextEnum NoPetGuide => TextEnum.PetNoneToUpgrade;

    public override bool IsListed(InvenItemClient item) => GrowInfo.CanUpgradeItem(item);

    public void OnClickToggleExchangeUse()
    {
        // Kept in the shared exchange info and not here, so that WhenEnabled can put the toggle
        // back to it.
        SealExchange.Use = m_ExchangeItemToggle.IsOn;
        UpdateView();
    }

    protected override void WhenEnabled()
    {
        m_ExchangeItemToggle.Owner.Active = !ContentsSwitchManager.instance.IsOff(ContentsSwitchDefine.MarketStr);
        m_ExchangeItemToggle.Switch(SealExchange.Use, notify: false);
        SealExchange.AddOnFinish(UpdateView);
    }

    protected override void WhenDisabled() => SealExchange.DeleteOnFinish(UpdateView);

    /// <summary>One that cannot rise, as after it has just risen, shows what it is.</summary>
    protected override void ShowPet(InvenItemClient pet)
    {
        // No right to rise and no row of costs both give null, and so end in the same branch: the
        // pet's present stats, price 0 and nothing to press for.
        var cost = GrowInfo.CanUpgradeItem(pet) ? CostOf(pet) : null;
        m_GradeCompareObject.Active = m_PriceObject.Active = cost is not null;
        if (cost is null)
        {
            m_StatsCompareView.SetPetAndTargetLevel(pet, pet.level);
            ShowCost(0, isPossible: false);
            return;
        }

        ItemLooks.SetText(m_TextGradeBefore, ItemDataTable.GetPetGradeText(pet.grade), ItemDataTable.GetGradeColor(pet.grade, E_ITEM_SUB_TYPE.NONE));
        ItemLooks.SetText(m_TextGradeAfter, ItemDataTable.GetPetGradeText(pet.grade + 1), ItemDataTable.GetGradeColor(pet.grade + 1, E_ITEM_SUB_TYPE.NONE));
        m_StatsCompareView.SetPetAndTargetGrade(pet, pet.grade + 1);
        ItemLooks.SetSprite(m_IconUpgradeMaterial, ItemDataTable.instance.GetItemFromPool(cost.RefItemIndex).IconName);
        m_TextUpgradeMaterialCount.Text = SealExchange.CountText(HeldOf(cost), cost.ItemCount, (uint)cost.RefItemIndex, needShowOnly: false);
        ShowCost(cost.Coin, isPossible: true);
    }

    /// <summary>When sealed stones have to be opened first, the player sees what he has then, and presses again.</summary>
    protected override void Submit(InvenItemClient pet)
    {
        if (CostOf(pet) is not { } cost)
            return;

        // Sealed stones count as well. With 10 needed, 3 held and 4 sealed, 7 is too few and the
        // message shows; with 8 sealed, 11 is enough, and the request goes out only if
        // CoversShortage has nothing to do first.
        if (HeldOf(cost) + SealExchange.GetItemCount((uint)cost.RefItemIndex) < cost.ItemCount)
            UI_BMessageBox.Show(TextEnum.MESSAGE_UI_RuneDevelopmentUpgrade_01);
        else if (!SealExchange.CoversShortage((cost.RefItemIndex, cost.ItemCount)))
            PacketFlow_Item.CS_ItemUpgrade(pet);
    }

    private static int HeldOf(ItemGrowCostData cost) => Store.GetPlayerInventory().GetStackableItemCount(cost.RefItemIndex);

    /// <summary>
    /// The row is that of the grade that the pet has now, not of the one that it rises to. Null for
    /// a pet without info data.
    /// </summary>
    private static ItemGrowCostData? CostOf(InvenItemClient pet) =>
        PetDataTable.instance.GetPetInfoData(pet) is { } info ? ItemGrowCostDataTable.instance.Get((E_ITEM_GROW_TYPE)info.GrowUpType, pet.grade) : null;
}
