/*
 * Shows shop banners and takes the player to the product behind the one that is clicked. The list
 * itself is inherited unchanged from UI_Shop_List. A slot keeps its banner row from UpdateView,
 * and OnClick reads that row's Link as a product index, then opens either the popup for
 * conditional packages or, through GoToTab, the product's tab.
 */
using Engine;

/// <summary>Banners, each of which leads to a product.</summary>
public sealed class UI_Shop_Recommend : UI_Shop_List;

public sealed class UI_Shop_Recommend_Slot : ScrollViewSlot
{
    private ShopDisplayData? m_ShopDisplayData;

    public Image m_Image;
    [Optional] public Label? m_Title, m_Description;

    public override void UpdateView(object? data, bool isSelected)
    {
        m_ShopDisplayData = data as ShopDisplayData;
        if (m_ShopDisplayData is not { } banner)
            return;

        ItemLooks.SetSprite(m_Image, banner.IconName);
        if (m_Title.Exists() && m_Description.Exists())
            (m_Title.Text, m_Description.Text) = (banner.Name, LeadsToOwnCostume(banner) ? TextEnum.ShopCostumeOwned.Text() : banner.Desc);
    }

    public void OnClick()
    {
        // The page is opened last, so a link that is no number or names no row opens nothing. A
        // slot without a row fails at the parse.
        if (!uint.TryParse(m_ShopDisplayData?.Link, out var index) || ShopDisplayDataTable.instance.GetData(index) is not { } row
            || !UIManager.instance.PageController.TryOpen<UIPage_Shop>(out var page))
            return;

        if (ShopConditionalPackageDataTable.instance.GetDataByProductIndex(index) is null)
            GoToTab(page!, row);
        else if (row.IsShowTimeNow())
            UIManager.instance.GetOrNew<UI_Conditional_Package>();
        else
            ShopManager.ShowNotice(TextEnum.ShopManager_17005314);
    }

    private static bool LeadsToOwnCostume(ShopDisplayData banner) =>
        uint.TryParse(banner.Link, out var index) && ShopProductDataTable.instance.GetData(index) is { } product && ShopManager.OwnsCostume(product);

    private static void GoToTab(UIPage_Shop page, ShopDisplayData row)
    {
        var tabs = ShopDisplayTabDataTable.instance;
        var tab = tabs.GetDisplayTabDataBySubCategoryType(row.CategoryType, row.SubCategoryType);
        var isPlainPackages = tab?.DisplayType == ShopDisplayTypes.NormalPackage;

        // The bonus tab is gone while nothing in it can be bought.
        var isTabHidden = tabs.GetDataByCategoryType(row.CategoryType) is null;
        // A tab of plain packages is left unopened when it has no rows to show. isPlainPackages
        // implies that tab is not null, which GetItems relies on.
        if (!isTabHidden && (!isPlainPackages || ShopManager.instance.GetItems(tab!, createCopy: false).GetTotalCount() > 0))
            page.ChangeTabByShopCategoryType(row.CategoryType, row.SubCategoryType);

        // The page of a special package says itself that there is none.
        if (isTabHidden || ((tab is null || isPlainPackages) && row.ProductData is not null && !row.IsShowTimeNow()))
            ShopManager.ShowNotice(TextEnum.ShopManager_17005314);
    }
}
