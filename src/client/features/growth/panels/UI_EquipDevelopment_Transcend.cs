/*
 * Raises the maximum level of an item by means of other items, and previews level and stats as the
 * choice changes. Refresh_Inventory decides between two faces of the panel: the normal one with
 * the process button, or, when no item passes the bag's filter and a recipe exists, a notice with
 * a button that leads to crafting. Sending sets the static UI_DevelopmentWindow.IgnoresBag, which
 * outlives the panel, so Init and RemoveEvent both clear it.
 */
using Engine;

/// <summary>Raises an item's highest level. Without materials it leads to the recipe of a copy.</summary>
public sealed class UI_EquipDevelopment_Transcend : UI_EquipDevelopment_MultiMaterial<ItemGrowInfo_OverLevel>
{
    private const int NoRecipe = -1;

    /// <summary>
    /// Renewed by each Refresh_Inventory; OnClickLinkToContnects hands it to the craft screen.
    /// </summary>
    private int m_CraftIndex = NoRecipe;

    public Label m_mainItemLevel;
    public Label m_expectItemLevel;
    public Label m_textDesc;
    public Label m_materialCountText;
    public SceneObject m_itemStatContainer;
    public UI_ItemStatusList m_itemStatuses;
    public SceneObject m_uiInfo;
    public SceneObject m_NoItemNotice;
    public Button m_ButtonCraft;
    public MergePresentation m_EffectProperties = new();

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.ItemOverLevel;

    protected override GrowthPresentation Presentation => m_EffectProperties;

    public override void Init(bool refresh)
    {
        base.Init(refresh);
        m_itemStatContainer.Active = m_uiInfo.Active = false;
        m_mainItemLevel.Text = m_expectItemLevel.Text = "";
        m_textDesc.Text = TextEnum.MESSAGE_UI_EquipDevelopment_Transcend_01.Text();
        UI_DevelopmentWindow.IgnoresBag = false;
    }

    public void OnClickLinkToContnects() => UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.ANCIENTCRAFT, null, m_CraftIndex, false);

    protected override void AddEvent() => PacketFlow_Item.OnItemOverLevel.Add(ShowEffect);

    protected override void RemoveEvent()
    {
        PacketFlow_Item.OnItemOverLevel.Remove(ShowEffect);
        UI_DevelopmentWindow.IgnoresBag = false;
    }

    protected override void SetMain_Success()
    {
        m_mainItemLevel.Text = TextEnum.MESSAGE_UI_EquipDevelopment_Transcend_02.Text(GetGrowInfo.MainItem!.max_level);
        // With no material yet, this hides the preview and writes the prompt, so one method draws
        // both states.
        SetMaterial_Success();
    }

    protected override void SetMaterial_Success()
    {
        var expected = LastMaterial is null ? null : GetGrowInfo.GetExpectInvenItem();
        m_itemStatContainer.Active = expected is not null;
        m_textDesc.Text = expected is null ? TextEnum.MESSAGE_UI_EquipDevelopment_Transcend_03.Text() : "";
        m_expectItemLevel.Text = expected is null ? "" : TextEnum.MESSAGE_UI_EquipDevelopment_Transcend_02.Text(expected.max_level);
        m_itemStatuses.UpdateView_StatusCompareStep(expected, GetGrowInfo.MainItem, 1, enchant: true, isEthosEquip: false);
    }

    protected override void Refresh_Inventory()
    {
        // The base goes first, so that the count below is read after its refresh.
        base.Refresh_Inventory();
        // An empty list alone does not lead to crafting: with a main item, 0 listed items and no
        // recipe, the index is -1 and the process button stays.
        m_CraftIndex = GetGrowInfo.MainItem is { } main && Store.FilteredItemCount == 0 ? RecipeOf(main) : NoRecipe;

        var leadsToCraft = m_CraftIndex != NoRecipe;
        m_NoItemNotice.Active = m_ButtonCraft.Owner.Active = leadsToCraft;
        (m_doButton.Owner.Active, m_uiInfo.Active) = (!leadsToCraft, !leadsToCraft && GetGrowInfo.MainItem is not null);
        // Removes the prompt for materials that SetMaterial_Success may have written, as there are
        // none to choose.
        if (leadsToCraft)
            m_textDesc.Text = "";
    }

    protected override void Refresh_Develop()
    {
        base.Refresh_Develop();
        var (chosen, needed) = (GetGrowInfo.MaterialItems.Count, GetGrowInfo.GetNeedMaterialCount());
        // White when the need is met exactly, red otherwise: 2 of 3 shows a red 2 before /3. A
        // need of 0 empties the label.
        m_materialCountText.Text = needed == 0 ? "" : $"<color={(chosen == needed ? "#ffffff" : "#e60000")}>{chosen}</color>/{needed}";
    }

    protected override void ShowErrorMessage(ItemGrowInfo_Base.Result result)
    {
        // Other results pass without a message here.
        if (result == ItemGrowInfo_Base.Result.OverLevel_Essence_Full)
            UI_BMessageBox.Show(TextEnum.TRANSCEND_MSG_01);
    }

    /// <summary>
    /// Tells the check whether a chosen material carries attribute options, and hands Send over as
    /// a callback instead of calling it here.
    /// </summary>
    protected override void OnClickProcess_Impl() =>
        UtilCode.CheckItemTierAndGrade(GetGrowInfo.MaterialItems.Any(material => material.AttributeOptionData is not null), TextEnum.UI_ATTRIBUTE_ITEM_INFO_8, Send);

    protected override void ShowResult(int serial)
    {
        base.ShowResult(serial);
        CreatePopUp().SetActiveItemSlotFireEffect(true);
    }

    /// <summary>
    /// Goes from the item to the reward product for the selected character's table index, then to
    /// the recipe found by that product's index. A missing character, product or recipe gives
    /// NoRecipe.
    /// </summary>
    private static int RecipeOf(InvenItemClient item) => CharacterManager.instance.GetSelectedCharacterObjectData() is { } character
        && RewardDataTable.instance.GetRewardCharacterItemDataValues(item.itemData.Index, character.CharacterTableIndex) is { IsNotNull: true } product
        ? CraftDataTable.instance.GetItemsAtCompletionRefIndex(product.Index)?.Index ?? NoRecipe
        : NoRecipe;

    private void Send()
    {
        // Set before the packet leaves, so that the flag already stands when the answer arrives. A
        // panel that is not live sets it to false.
        UI_DevelopmentWindow.IgnoresBag = IsLive;
        PacketFlow_Item.CS_ItemOverLevel(GetGrowInfo);
    }
}
