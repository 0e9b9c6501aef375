/*
 * Shows the rewards of a product in one of two layouts. Show fetches the tooltip and calls Open,
 * which builds the reward list and picks the description for a single inventory item or the scroll
 * list for anything else. A click on a listed item opens a second popup, and while that exists a
 * touch outside does not close the tooltip.
 */
using Engine;

/// <summary>What a product gives: the description of a single item, or a list with the bonus and the guild's share marked.</summary>
public sealed class UI_ShopPreviewTooltip : UIPopup
{
    private ShopProductData? m_ShopProductData;

    /// <summary>Tells of one of the items, and lies above.</summary>
    private UIPopup? m_ItemPopup;

    public UI_ClickOutsideChecker m_ClickOutsideChecker;
    public Box PanelTransform;
    public Label m_TitleText, m_DescriptionText;
    public ScrollArea m_DescriptionScrollRect;
    public UI_ScrollViewTemplate m_ItemScrollViewTemplate;

    public static UI_ShopPreviewTooltip Show(ShopProductData product)
    {
        var tooltip = UIManager.instance.GetOrNew<UI_ShopPreviewTooltip>();
        tooltip.Open(product);
        return tooltip;
    }

    public override void OnAwake() => m_ClickOutsideChecker.OnTouchOutside.Add(() =>
    {
        // A touch on the item's popup is also outside this one, and would otherwise close the
        // tooltip beneath it.
        if (!m_ItemPopup.Exists())
            Close();
    });

    public void Open(ShopProductData product)
    {
        m_ShopProductData = product;
        var rewards = UI_ShopRewardSlot.RewardsOf(product, OnItemClick);
        // With nothing to show the tooltip closes itself, yet Show still returns it.
        if (rewards.Count == 0)
        {
            Close();
            return;
        }

        // A lone reward without an inventory item gives null too, and so goes to the list.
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
        // Another product may have taken over the tooltip since; then it stays open.
        if (showing == m_ShopProductData)
            Close();
    }

    public void OnItemClick(ItemClient? item) => m_ItemPopup = UI_RewardPopupUtility.ShowPopup(item, 0, true, null);

    public override void Close()
    {
        // Forgets the product, so a later CloseIfShowing for it does not match a closed tooltip.
        m_ShopProductData = null;
        base.Close();
    }
}
