using Engine;

/// <summary>What the panels for crafting and converting share: the product, the materials, and sealed items that make up for missing ones.</summary>
public abstract class CraftDetail : BComponent
{
    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_TextName, m_TextDescription;
    public UI_ScrollViewTemplate m_scrollView;
    public Toggle m_ExchangeItemToggle;

    protected CraftData Recipe { get; private set; } = null!;

    /// <summary>How many crafts the materials are counted for.</summary>
    protected virtual int Count => 1;

    public virtual void UpdateItem(CraftData recipe)
    {
        Recipe = recipe;
        var product = recipe.CreateProduct();
        m_ItemSlotHolder.ShowReward(product);
        (m_TextName.Text, m_TextDescription.Text) = (product?.Name ?? "", recipe.CraftDesc);
        m_ExchangeItemToggle.Owner.Active = !MarketManager.IsMarketContentsOff();
        m_ExchangeItemToggle.Switch(CraftMaterial.Sealed.Use, notify: false);
    }

    public void OnClickToggleExchangeUse(bool use)
    {
        CraftMaterial.Sealed.Use = use;
        UpdateItem(Recipe);
    }

    protected void ShowMaterials() => m_scrollView.SetData(Recipe.FurtherMaterials.Select(material => UI_Craft_MaterialSlot.Cell.Of(material, Count)));

    /// <summary>Where sealed items must be opened first, the player is asked for that and presses again afterwards.</summary>
    protected void RequestCraft(int targetItemSerial)
    {
        var exchange = CraftMaterial.Sealed;
        if (exchange.IsExchangeRun)
            return;

        exchange.Initialize();
        foreach (var material in Recipe.FurtherMaterials.Where(static material => material.IsItem))
            exchange.AddItem(material.ItemIndex, (int)(material.Info.Amount * Count - material.Held));
        if (exchange.CheckItem(null))
            exchange.SetOnFinish(OnFinishExchangeSealItem);
        else
            PacketFlow_Item.CS_CraftItem(Recipe.Index, Count, targetItemSerial);
    }

    private void OnFinishExchangeSealItem()
    {
        if (this.Exists())
            ShowMaterials();
    }
}

/// <summary>A material with what the player has and needs of it, or a reward with its amount.</summary>
public sealed class UI_Craft_MaterialSlot : ScrollViewSlot
{
    public UI_ItemSlotHolder m_ItemSlotHolder;
    public SceneObject m_TagImage;
    public Label m_Amount;

    public override void UpdateView(object? data, bool isSelected)
    {
        var cell = (Cell)data!;
        var item = CraftData.CreateItem(cell.Info);
        item?.show_stack_count = false;
        m_ItemSlotHolder.ShowReward(item);
        (m_Amount.Text, m_TagImage.Active) = (cell.Amount, cell.IsKeptOnFailure);
    }

    public sealed record Cell(RewardInformation Info, string Amount, bool IsKeptOnFailure = false)
    {
        public static Cell Of(CraftMaterial material, int count)
        {
            var needed = (long)material.Info.Amount * count;
            return new(
                material.Info,
                material.IsItem ? CraftMaterial.Sealed.CountText((int)material.Held, (int)needed, material.ItemIndex, false)
                    : $"<color={(needed > material.Held ? "#FF4343" : "#FFFFFF")}>{needed:n0}</color>",
                !material.IsLostOnFailure);
        }
    }
}
