/*
 * Shows the stock of one town shop tab and keeps it fresh. ShopManager must hold the tab's
 * category before the window starts. From then on, EachFrame updates the two countdowns once a
 * second and asks for the stock again when either runs out.
 */
using Engine;

/// <summary>A merchant's stock. Others buy from it too, so it is asked for again every half minute, and when it is renewed.</summary>
public sealed class UI_Town_Shop : ShopWindow
{
    private const float REFRESH_TIME = 30;

    private int m_CategoryIndex;
    private ShopDisplayTabData? m_ShopDisplayTabData;
    private float m_TimeCount, m_nextTickTime;

    /// <summary>The next renewal of the stock; null when there is none.</summary>
    private DateTime? m_TargetTime;

    public UI_Shop_List m_Shoplist;
    public Label m_ProductInfoRenewTime, m_ShopRenewTime;

    public void SetShopRenewTime() => m_TargetTime = m_ShopDisplayTabData?.NextRenewal(NetworkManager.ServerNow);

    public override void Close()
    {
        base.Close();
        // Sets the category to 0, so a late reply does not open the shop again.
        ShopManager.instance.ClearTownProductData(tabinit: true);
    }

    protected override void WhenStarted()
    {
        m_CategoryIndex = ShopManager.instance.m_TownShopCategoryIndex;
        m_Shoplist.InitializeByCategoryType((ShopCategoryTypes)m_CategoryIndex, 0);
        m_ShopDisplayTabData = ShopDisplayTabDataTable.instance.GetTownShopDataByCategory(m_CategoryIndex);
        m_TimeCount = Clock.UnscaledTime + REFRESH_TIME;
        SetShopRenewTime();
    }

    protected override void EachFrame()
    {
        if (Clock.UnscaledTime < m_nextTickTime || m_CategoryIndex == 0)
            return;

        m_nextTickTime = Clock.UnscaledTime + 1;
        var remaining = m_TimeCount - Clock.UnscaledTime;
        // Without a renewal m_TargetTime is null, and the comparison is false.
        if (remaining <= 0 || m_TargetTime <= NetworkManager.ServerNow)
        {
            Refresh();
            // Shows zero for this tick instead of a negative time.
            remaining = 0;
        }
        m_ProductInfoRenewTime.Text = TextEnum.ShopManager_1000012.Text(0, 0, remaining);
        m_ShopRenewTime.Text = m_TargetTime - NetworkManager.ServerNow is { } left ? TextEnum.ShopManager_1000013.Text(left.Hours, left.Minutes, left.Seconds) : "";
    }

    private void Refresh()
    {
        m_TimeCount = Clock.UnscaledTime + REFRESH_TIME;
        // The timer restarts even if a locked request is still open and none is sent.
        if (!PacketLock<CS_TownShopProductList>.IsLock)
            PacketFlow.CS_TownShopProductList(m_CategoryIndex, showlock: false);
        // Moves the target past the present; otherwise each tick would refresh again.
        SetShopRenewTime();
    }
}
