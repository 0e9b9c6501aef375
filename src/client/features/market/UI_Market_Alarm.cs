/*
 * Shows a banner of three seconds for listings handed to Show. Show puts the listing in a static
 * queue and asks GameApp's OpeningQueue for a banner only when none is on screen; an open banner
 * works through the queue and then closes.
 */
using System.Collections;
using Engine;
using static MarketManager;

/// <summary>Tells, one after the other, of listings that were sold while the player looked elsewhere.</summary>
public sealed class UI_Market_Alarm : UIPopup, IBannerAbovePages
{
    private const float SHOW_DURATION = 3;

    /// <summary>
    /// Static, because listings are queued before a banner exists to show them.
    /// </summary>
    private static readonly Queue<MarketItemViewData> MarketItemViewDataQueue = [];

    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_ItemNameText, m_ItemAmountText;
    public UIEffectLoader m_EffectLoader;

    public static void Show(MarketItemViewData listing)
    {
        MarketItemViewDataQueue.Enqueue(listing);
        if (!PacketFlow.TryGetScreen<UI_Market_Alarm>(out _))
            GameApp.instance.OpeningQueue.AddBanner<UI_Market_Alarm>(OpenNew);
    }

    public static void Clear() => MarketItemViewDataQueue.Clear();

    public override bool OnDownBackButton() => false;

    private static void OpenNew() => UIManager.instance.New<UI_Market_Alarm>();

    protected override void WhenStarted() => StartRoutine(CO_Show());

    private IEnumerator CO_Show()
    {
        // The queue is read again after each wait, so a listing added meanwhile is shown by the
        // same banner.
        while (MarketItemViewDataQueue.TryDequeue(out var listing))
        {
            MarketLooks.ShowItem(m_ItemSlotHolder, m_ItemNameText, listing.InvenItemClient);
            m_ItemAmountText.Text = $"x{MarketLooks.Amount(listing.Quantity)}";
            m_EffectLoader.ForcePlay();
            yield return Wait.Seconds(SHOW_DURATION);
        }
        Close();
    }
}
