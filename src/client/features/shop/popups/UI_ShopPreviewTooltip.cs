using Engine;

/// <summary>What a product gives: the description of a single item, or a list with the bonus and the guild's share marked.</summary>
public sealed class UI_ShopPreviewTooltip : UIPopup
{
    private ShopProductData? m_ShopProductData;

    public Box PanelTransform;
    public Label m_TitleText, m_DescriptionText;
    public ScrollArea m_DescriptionScrollRect;
    public UI_ScrollViewTemplate m_ItemScrollViewTemplate;
    public UI_ClickOutsideChecker m_Outside;

    public static UI_ShopPreviewTooltip Show(ShopProductData product)
    {
        var tooltip = UIManager.instance.GetOrNew<UI_ShopPreviewTooltip>();
        tooltip.Open(product);
        return tooltip;
    }

    public void Open(ShopProductData product)
    {
        m_ShopProductData = product;
        var rewards = UI_ShopRewardSlot.RewardsOf(product, OnItemClick);
        if (rewards.Count == 0)
        {
            Close();
            return;
        }

        var single = rewards is [var only] ? only.Item.invenItemClient : null;
        m_TitleText.Text = single?.item_name ?? TextEnum.UI_ShopTierInfo_Popup_17002857.Text();
        m_DescriptionText.Text = single?.itemData.ItemDesc ?? "";
        m_DescriptionScrollRect.ShowIf(single is not null);
        m_ItemScrollViewTemplate.ShowIf(single is null);
        if (single is null)
            m_ItemScrollViewTemplate.SetData(rewards);
    }

    public void CloseIfShowing(ShopProductData showing)
    {
        if (showing == m_ShopProductData)
            Close();
    }

    /// <summary>It stays below the card of an item, so that the next one can be read.</summary>
    public void OnItemClick(ItemClient? item)
    {
        if (UI_RewardPopupUtility.ShowPopup(item, 0, true, null) is var card && card.Exists())
            m_Outside.ResetAdditionalCheckTransform(card.Owner);
    }

    public override void Close()
    {
        m_ShopProductData = null;
        base.Close();
    }
}
