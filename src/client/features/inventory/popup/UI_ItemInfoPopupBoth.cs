/*
 * Shares one host popup, with a copy of the item popup on each side, among callers that use static
 * methods. The Show methods fetch or create the host, wake it and the wanted side, and then fill
 * that side. HideAll and HideRight put things out of sight but keep the host for the next call.
 * When a side asks to be closed it is hidden, and the host closes once neither side is active.
 */
using System.Diagnostics.CodeAnalysis;
using Engine;

/// <summary>Two item popups side by side: what is worn on the left, an item of the bag or the catalogue on the right.</summary>
public sealed class UI_ItemInfoPopupBoth : UIPopup
{
    private static UI_ItemInfoPopupBoth? m_this;

    private UI_ItemInfo_Popup m_leftPopup = null!;
    private UI_ItemInfo_Popup m_rightPopup = null!;

    public UI_ItemInfo_Popup m_popupProto;
    public SceneObject m_leftNode;
    public SceneObject m_rightNode;

    /// <summary>
    /// The attribute tells the compiler that m_this is not null after a true result, so callers
    /// need no check of their own.
    /// </summary>
    [MemberNotNullWhen(true, nameof(m_this))]
    private static bool HasInstance => m_this.Exists() && !m_this.Closed;

    /// <summary>
    /// Creates the host if there is none or it was closed. Methods that merely hide or notify test
    /// HasInstance instead, so they never open one.
    /// </summary>
    public static UI_ItemInfoPopupBoth GetInstance() => HasInstance ? m_this : m_this = UIManager.instance.New<UI_ItemInfoPopupBoth>();

    public static void ShowLeft(int itemSerial, bool showAllButtons) => Show(onLeft: true, popup => popup.UpdateView(itemSerial, showAllButtons));

    public static void ShowLeft(ItemClient itemClient, bool showFunctionButtons) =>
        Show(onLeft: true, popup => popup.UpdateView(itemClient, showFunctionButtons, false, false));

    public static void ShowRight(int itemSerial) => Show(onLeft: false, popup => popup.UpdateViewByItemSerial(itemSerial));

    public static void ShowRightBySlotIndex(int inventorySlotIndex) => Show(onLeft: false, popup => popup.UpdateViewByInventorySlotIndex(inventorySlotIndex));

    public static void ShowRightForPictorial(ItemDataBlock.Handle itemData, int itemLevel) =>
        Show(onLeft: false, popup => popup.UpdateViewForPictorial(itemData, itemLevel));

    public static void HideAll()
    {
        if (HasInstance)
            m_this.Owner.Active = m_this.m_leftPopup.Owner.Active = m_this.m_rightPopup.Owner.Active = false;
    }

    public static void HideRight()
    {
        if (HasInstance)
            m_this.m_rightPopup.SetActiveObject(false);
    }

    /// <summary>
    /// The single | calls both sides even if the left one returns true; || would leave the right
    /// one stale. It binds tighter than &amp;&amp;, so without a host neither side is touched.
    /// </summary>
    public static bool NotifyValueChanged(int itemSerial, int itemCount) =>
        HasInstance && m_this.m_leftPopup.NotifyValueChanged(itemSerial, itemCount) | m_this.m_rightPopup.NotifyValueChanged(itemSerial, itemCount);

    /// <summary>
    /// Show reads the sides right after New, so they have to exist by then.
    /// </summary>
    public override void OnAwake() => (m_leftPopup, m_rightPopup) = (CreateSide(m_leftNode), CreateSide(m_rightNode));

    /// <summary>
    /// With both sides open, closing the right one leaves the host and the left one in place.
    /// Closing the left one after that closes the host.
    /// </summary>
    public void popup_RequestClosing(UI_ItemInfo_Popup sender)
    {
        sender.SetActiveObject(false);
        if (!m_leftPopup.Owner.Active && !m_rightPopup.Owner.Active)
            Close();
    }

    /// <summary>
    /// The host is woken before the side, since HideAll may have switched off both.
    /// </summary>
    private static void Show(bool onLeft, Action<UI_ItemInfo_Popup> fill)
    {
        var both = GetInstance();
        var side = onLeft ? both.m_leftPopup : both.m_rightPopup;
        both.SetActiveObject(true);
        side.SetActiveObject(true);
        fill(side);
        UIManager.instance.ProcessTopUI(both.uiFrame);
    }

    private UI_ItemInfo_Popup CreateSide(SceneObject node)
    {
        var popup = m_popupProto.ShowCopy(node);
        popup.SetActiveObject(false);
        // Makes ShowButtonRows keep both button rows hidden, whatever the fill methods ask for.
        popup.HasActions = false;
        popup.OnRequestClosing.Add(popup_RequestClosing);
        return popup;
    }
}
