/*
 * Runs the carving of a soul stone from selection to result. Choosing the stone picks dust by
 * itself if enough is held; after a confirmation the panel stores a copy of the stone and sends
 * the request. The reply starts the effect, and ShowResult sets the carved stone against the
 * stored copy. A rollback resets the panel and shows the stone again.
 */
using Engine;

/// <summary>Carves a stone. The result's popup lets the player keep it, take it back or carve again.</summary>
public sealed class UI_EquipDevelopment_SoulStoneCraft : UI_EquipDevelopment_SingleMaterial<ItemGrowInfo_SoulStoneCraft>
{
    /// <summary>The stone before the first of a run of carvings.</summary>
    private InvenItemClient? m_prevSoulStone;
    /// <summary>
    /// The material now marked in the bag. Only Mark changes it, so that the old mark can be found
    /// and removed.
    /// </summary>
    private InvenItemClient? m_pBeforeSelectMaterial;

    public SceneObject m_Info, m_itemStatContainer, m_randomStatContainer;
    public UI_ItemStatusList m_itemStatuses;
    public UI_ScrollViewTemplate m_scrollView;
    public Label m_amoutText;
    public MergePresentation m_EffectProperties = new();

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.SoulStone_Craft;

    protected override GrowthPresentation Presentation => m_EffectProperties;

    public override void Init(bool refresh)
    {
        // Takes the mark off before the base class starts the panel afresh.
        Mark(null);
        base.Init(refresh);
    }

    public void SetSoulStoneDustMaterial(InvenItemClient dust)
    {
        GetGrowInfo.SetMaterial(dust);
        // Called by hand because the line above sets the material on the model directly, and the
        // effect's slot still has to be filled.
        SetMaterial_Success();
    }

    protected override void AddEvent()
    {
        PacketFlow_Item.OnSoulStoneCraft.Add(ShowEffect);
        PacketFlow_Item.OnSoulStoneCarveRollback.Add(packetflow_SoulStoneCraftRollback);
    }

    protected override void RemoveEvent()
    {
        PacketFlow_Item.OnSoulStoneCraft.Remove(ShowEffect);
        PacketFlow_Item.OnSoulStoneCarveRollback.Remove(packetflow_SoulStoneCraftRollback);
        Mark(null);
    }

    protected override void OnClickInvenItem_Impl(InvenItemClient? item)
    {
        // With a main stone set, a click chooses the material, and a click on the chosen one takes
        // it back.
        if (GetGrowInfo.MainItem is not null)
        {
            SetMaterial(item == GetGrowInfo.MaterialItem ? null : item);
            return;
        }

        base.OnClickInvenItem_Impl(item);
        // Runs after the base class has handled the click; if no main stone came of it, m_costData
        // is null and nothing is preselected. With a cost of 10, a stack of 10 is chosen and one
        // of 9 is not.
        if (GetGrowInfo.m_costData is { } cost && Store.GetPlayerInventory().GetStackableItem(cost.required_item_index) is { } dust && dust.stack_count >= cost.required_item_cnt)
            SetMaterial(dust);
    }

    protected override void SetMain_Success()
    {
        var stone = GetGrowInfo.MainItem!;
        m_itemStatuses.UpdateView_StatusCompareStep(stone, stone, 1, enchant: false, isEthosEquip: false);
        // Gathers the names of the stats that carving can bring, from the random options of each
        // slot. Options missing from the table drop out at OfType, and Distinct keeps a status
        // shared by several options from being listed twice.
        m_scrollView.SetData(Enumerable.Range(0, ItemDataBlock.Handle.ref_option_random_index_count)
            .SelectMany(slot => ItemOptionRandomDataTable.instance.Get(stone.itemData.ref_option_random_index(slot)))
            .Select(static row => ItemOptionDataTable.instance.GetItemFromPool(row.option_index)?.StatusIndex).OfType<int>().Distinct()
            .Select(static status => StatusObjectData.Create(status).Name));
    }

    protected override void SetMaterial_Success()
    {
        if (GetGrowInfo is not { UsesDust: true, m_costData: { } cost })
            return;

        // The effect should show what is spent and not the whole stack: of 500 dust at a cost of
        // 20 it shows 20. The count is set on a newly created item, so the one in the bag keeps
        // its own.
        var portion = InvenItemClient.Create(GetGrowInfo.MaterialItem!);
        portion.stack_count = cost.required_item_cnt;
        SetSlotItem(m_EffectProperties.MaterialItemClone, portion);
    }

    protected override void Refresh_Develop()
    {
        base.Refresh_Develop();
        var model = GetGrowInfo;
        Mark(model.MaterialItem);
        m_Info.Active = model.MainItem is null;
        m_itemStatContainer.Active = m_randomStatContainer.Active = model.MainItem is not null;
        // The exchange can only make up for dust, so its toggle is hidden while a stone is the
        // material.
        m_ExchangeItemToggle.ShowIf(model.UsesDust && !MarketManager.IsMarketContentsOff());
        ShowDust();
    }

    protected override void Refresh_Held()
    {
        ShowDust();
        Refresh_Cost();
    }

    private void ShowDust() => m_amoutText.Text = GetGrowInfo is { UsesDust: true, m_costData: { } cost }
        ? SealExchange.CountText(Store.GetPlayerInventory().GetStackableItemCount(cost.required_item_index), cost.required_item_cnt, (uint)cost.required_item_index, needShowOnly: false)
        : "";

    protected override void OnClickProcess_Impl()
    {
        // A stone as material passes an empty list, as there is no amount to fall short of. If the
        // exchange steps in, the question is not asked and nothing is sent.
        if (!SealExchange.CoversShortage(GetGrowInfo is { UsesDust: true, m_costData: { } cost } ? [(cost.required_item_index, cost.required_item_cnt)] : []))
            UI_BMessageBox.ShowOkCancel(TextEnum.UI_EQUIPDEVELOPMENT_SOULSTONECRAFT_CONFIRM).OnOK = SendCraftPacket;
    }

    protected override void ShowResult(int serial)
    {
        // Without the copy from before the carving there is nothing to compare with, so no popup
        // opens.
        if (Store.GetInvenItemClient(serial) is not { } carved || m_prevSoulStone is null)
            return;

        CreatePopUp(m_prevSoulStone);
        var popup = CreatePopUp();
        popup.ActiveEntireCloseButton(false);
        popup.SetActiveitemSlotEffect(true);
        popup.ShowSoulStoneAfterOption(carved, m_prevSoulStone, this);
    }

    private void SendCraftPacket()
    {
        // The player answers the question later, and the main stone may have been cleared by then.
        if (GetGrowInfo.MainItem is not { } stone)
            return;

        // Taken before the request, while the stone still has its old options. The field is set
        // nowhere else, so carving again from the popup leaves the first state in place.
        m_prevSoulStone = InvenItemClient.Create(stone);
        PacketFlow_Item.CS_SoulStoneCarve(GetGrowInfo, isRetryCarve: false);
    }

    private void Mark(InvenItemClient? material)
    {
        // The old mark goes first: if the same material is passed again, the reverse order would
        // leave it unmarked.
        m_pBeforeSelectMaterial?.selected = false;
        m_pBeforeSelectMaterial = material;
        material?.selected = true;
    }

    private void packetflow_SoulStoneCraftRollback(int mainItemSerial)
    {
        Init(refresh: true);
        CreatePopUp(mainItemSerial);
        // Closing is allowed again here, whereas ShowResult turns it off.
        CreatePopUp().ActiveEntireCloseButton(true);
        UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
    }
}
