using Engine;
using DirtyContexts = ShopDisplayDataSource.DirtyContexts;

/// <summary>A list of product slots, which follows the purchases and the clock while it is shown.</summary>
public class UI_Shop_List : UI_ShopContentBase
{
    private float m_nextUpdateTime;

    public UI_ScrollViewTemplate m_ScrollView;

    /// <summary>The preview of a slot stays inside this.</summary>
    [Optional] public Box? m_PreviewPopupBoundary;

    public Box? PreviewPopupBoundary => m_PreviewPopupBoundary;
    public virtual ShopDisplayTabType ShopDisplayTabType => ShopDisplayTabType.NormalShop;

    /// <summary>In seconds; 0 for never.</summary>
    public virtual float AutoUpdateViewInterval => 1;

    protected ShopDisplayDataSource? m_DataSource { get; private set; }

    /// <summary>The conditions that are tested again at each refresh.</summary>
    protected DirtyContexts m_ShopListDirtyContext { get; set; } = DirtyContexts.Quest | DirtyContexts.ShowTime;

    public override void Initialize(ShopDisplayTabData shopDisplayTabData) => Show(ShopManager.instance.GetItems(shopDisplayTabData, createCopy: false));

    public void InitializeByCategoryType(ShopCategoryTypes categoryType, int subCategoryType) =>
        Show(ShopManager.instance.GetItemsbyCategoryIndex(categoryType, subCategoryType, createCopy: false));

    /// <summary>Shows exactly these rows, in this order.</summary>
    public void InitializeByShopDisplayDataSource(List<ShopDisplayData> list, DirtyContexts context)
    {
        var source = new ShopDisplayDataSource(list);
        source.SetDirty(m_ShopListDirtyContext = context);
        source.Reload();
        Show(source);
    }

    public virtual void OnClickSlot(int dataIndex, object? data)
    {
        if (m_DataSource is not null && data is ShopDisplayData row)
            ShopManager.instance.Buy(row, MayBuy);
    }

    /// <summary>Redraws the slots that are seen.</summary>
    public void UpdateView() => m_ScrollView.UpdateRect(true);

    /// <summary>Also tests which rows belong in the list.</summary>
    public void OnUpdateView()
    {
        if (m_DataSource is null)
            return;

        m_DataSource.SetDirty(m_ShopListDirtyContext);
        m_ScrollView.SetDataSource(m_DataSource);
        UpdateView();
    }

    protected virtual bool MayBuy(ShopProductData product) => true;

    protected override void WhenStarted()
    {
        m_ScrollView.SetOnClickSlot(OnClickSlot);

        // A preview would stay where it is, beside another product.
        m_ScrollView.Owner.Get<ScrollArea>()!.OnChange.Add(static _ =>
        {
            using var scope = Intent.User.Resume();
            ShopManager.instance.CloseShopPreviewTooltip(null);
        });
    }

    protected override void WhenEnabled()
    {
        OnUpdateView();
        WhileShown.Add(ShopManager.OnPurchaseInfoChanged, OnUpdateView);
        m_nextUpdateTime = Clock.UnscaledTime + AutoUpdateViewInterval;
    }

    protected override void EachFrame()
    {
        if (AutoUpdateViewInterval <= 0 || Clock.UnscaledTime < m_nextUpdateTime || m_DataSource is null)
            return;
        m_nextUpdateTime = Clock.UnscaledTime + AutoUpdateViewInterval;
        UpdateView();
    }

    private void Show(ShopDisplayDataSource source)
    {
        m_DataSource = source;
        OnUpdateView();
        m_ScrollView.ScrollToTop();
    }
}

/// <summary>The products of the castle war's shop. Some are sold only after a number of defences in a row.</summary>
public sealed class UI_Shop_CastleWar_List : UI_Shop_List
{
    public UI_Shop_CastleWar_List() => m_ShopListDirtyContext = DirtyContexts.ShowTime;

    public override ShopDisplayTabType ShopDisplayTabType => ShopDisplayTabType.Siege;

    protected override bool MayBuy(ShopProductData product) => ShopManager.HasStreakFor(product);
}
