/*
 * Shows a conversion recipe, lets the player choose the item to convert and sends the request once
 * a question is confirmed. The choice lives in the shared CraftInfo.SelectedItem, not in the view:
 * the selection popup's result is stored there, UpdateItem drops it when it no longer fits, and
 * Confirm takes the serial from it. The reward popup and its rows read their recipe and item level
 * from CraftInfo as well.
 */
using Engine;

/// <summary>A recipe that turns one of the player's items into another, or gives it an attribute.</summary>
public sealed class UI_Convert_Detail : CraftDetail
{
    public UI_ItemSlotHolder m_SelectedItemSlotHolder;
    public SceneObject m_LockSlotImage, m_EmptySlotButton, m_Info_Reward;
    public Image m_LockSlotAttribute;
    public UI_ItemExpressionAttributeFull m_EmptySlotAttribute;
    public Label m_TextPercentage;
    public Button m_Button_Convert;

    private static CraftInformation Crafts => UserDataStorage.CraftInfo.Value;

    public override void UpdateItem(CraftData recipe)
    {
        var isUnlocked = recipe is { IsLearned: true, CraftableCount: > 0, Materials.Count: > 0 };
        // The choice survives only a refresh of the same recipe, while that can still be made and
        // the item is still in the inventory. This has to run before the base call, as Recipe must
        // still hold the previous recipe for the comparison.
        if (recipe != Recipe || !isUnlocked || UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[Crafts.SelectedItem?.invenItemClient?.serial ?? 0] is null)
            Crafts.SelectedItem = null;
        base.UpdateItem(recipe);

        var chosen = Crafts.SelectedItem;
        // The probability is kept in hundredths of a percent: 8550 shows as 85.5%.
        m_TextPercentage.Text = $"{TextEnum.CRAFT_MSG_04.Text()} <color=#55FF39>{recipe.ProbComplete * 0.01:0.##}%</color>";
        (m_LockSlotImage.Active, m_EmptySlotButton.Active, m_Button_Convert.Interactable) = (!isUnlocked, isUnlocked && chosen is null, chosen is not null);
        m_EmptySlotAttribute.UpdateView(recipe.CreateProduct());
        var attribute = AttributeInfoDataTable.instance.GetItemFromPool((int)recipe.ConvertAttribute);
        m_LockSlotAttribute.Owner.Active = attribute is not null;
        ItemLooks.SetSprite(m_LockSlotAttribute, attribute?.IconCircle ?? "");
        m_SelectedItemSlotHolder.SetActiveObject(!m_EmptySlotButton.Active);
        // The recipe's own first material is the picture for a locked recipe; a chosen item
        // replaces it below, and a click on that opens the selection again.
        m_SelectedItemSlotHolder.ShowReward(recipe.Materials.FirstOrDefault()?.CreateItem());
        if (chosen is not null)
        {
            m_SelectedItemSlotHolder.UpdateView(chosen);
            m_SelectedItemSlotHolder.SetOnClick(_ => OnClick_ConvertEmpty());
        }
        m_Info_Reward.Active = CraftConvertRewardDataTable.instance.GetItemsAtIndex(recipe.Index).Count > 0;
        ShowMaterials();
    }

    /// <summary>
    /// Needs a recipe with at least one material, which UpdateItem demands before it shows the
    /// empty slot's button.
    /// </summary>
    public void OnClick_ConvertEmpty()
    {
        (Crafts.SelectedCraftDataIndex, Crafts.SelectedConvertItemIndex, Crafts.SelectedConvertItemAttribute) = (Recipe.Index, Recipe.Materials[0].ItemIndex, Recipe.TargetAttribute);
        UIManager.instance.GetOrNew<UI_SelectItemPopup>().OnClosed.Add(closing =>
        {
            // The view may be gone by the time the popup closes, and a cancelled popup keeps the
            // earlier choice.
            if (closing.Result != DialogResults.Ok || !this.Exists())
                return;

            Crafts.SelectedItem = closing.Item;
            UpdateItem(Recipe);
        });
    }

    public void OnClick_Convert()
    {
        // An attribute recipe names the attribute in its question; if its option has no row, no
        // question appears and nothing is sent.
        if (Recipe.CraftType != CraftTabType.Attribute)
            Confirm(TextEnum.CRAFT_MSG_CONFIRM_DESC.Text(m_TextName.Text), TextEnum.CRAFT_MSG_CONFIRM_OK);
        else if (AttributeOptionDataTable.instance.GetData((int)Recipe.CompletionAttributeIndex) is { } option)
            Confirm(TextEnum.UI_Craft_Attribute_4.Text(m_TextName.Text, option.GetAttributeText()), TextEnum.UI_Craft_Attribute_2);
    }

    public void OnClick_Reward()
    {
        // Written before the popup is made, because the popup reads the index when it starts.
        Crafts.SelectedCraftDataIndex = Recipe.Index;
        UIManager.instance.GetOrNew<UI_Convert_RewardPopup>();
    }

    protected override void WhenDisabled() => Crafts.SelectedItem = null;

    private void Confirm(string question, TextEnum ok)
    {
        // Asks nothing without both a chosen item and a product. The serial is taken when the
        // question opens, so a later change of choice does not alter the request.
        if (Crafts.SelectedItem?.invenItemClient is { } target && Recipe.CreateProduct() is { } product)
            UI_BMessageBox_Sell.Show(TextEnum.PVP_OK.Text(), question, ok.Text(), TextEnum.MSG_COMMON_03.Text(), product).OnOK = () => RequestCraft(target.serial);
    }
}

/// <summary>What a conversion gives besides, by the level of the converted item.</summary>
public sealed class UI_Convert_RewardPopup : UIPopup
{
    public UI_ScrollViewTemplate m_scrollView;

    public void OnClickHelpBtn() => UI_BMessageBox_Help.Show(TextEnum.CRAFT_MSG_19.Text(), TextEnum.CRAFT_MSG_20.Text(), Align.Left, useSign: true);

    /// <summary>
    /// Flattens bands into rows: a band with three rewards gives three rows, each carrying the band
    /// for its level text.
    /// </summary>
    protected override void WhenStarted() => m_scrollView.SetData(
        CraftConvertRewardDataTable.instance.GetItemsAtIndex(UserDataStorage.CraftInfo.Value.SelectedCraftDataIndex)
            .SelectMany(static band => band.RewardInfos, static (band, reward) => new ConvertReward(reward, band)));
}

public sealed record ConvertReward(RewardInformation RewardData, CraftConvertRewardData Band);

public sealed class UI_Convert_RewardListItem : ScrollViewSlot
{
    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_TextName, m_TextLevel;
    public SceneObject m_TextPossible;

    public override void UpdateView(object? data, bool isSelected)
    {
        var (reward, band) = (ConvertReward)data!;
        var item = CraftData.CreateItem(reward);
        m_ItemSlotHolder.ShowReward(item);
        (m_TextName.Text, m_TextLevel.Text) = ($"{item?.Name} x {reward.Amount}", TextEnum.CRAFT_MSG_10.Text(band.LevelStart));
        // With no item chosen the level counts as 0.
        m_TextPossible.Active = band.Covers(UserDataStorage.CraftInfo.Value.SelectedItem?.invenItemClient?.level ?? 0);
    }
}

/// <summary>An item that can be converted, marked when it is the present choice.</summary>
public sealed class UI_Convert_SelectedListItem : ScrollViewSlot
{
    public UI_ItemSlotHolder m_ItemSlotHolder;
    public SceneObject m_ImageActive;

    public override void UpdateView(object? data, bool isSelected)
    {
        m_ItemSlotHolder.UpdateView((InvenItemClient)data!);
        m_ImageActive.Active = isSelected;
    }

    /// <summary>
    /// Added once at creation, since UpdateView runs again with each refill and would pile up
    /// handlers.
    /// </summary>
    protected override void WhenCreated() => m_ItemSlotHolder.AddOnClick(_ => RaiseClick());
}
