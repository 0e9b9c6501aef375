/*
 * Opens a popup for a single reward or inventory item by copying one of four templates into a
 * panel. Show closes the popup that is open, creates a new host and calls Fill, which picks the
 * template by the kind of item. Each of the methods that fill a copy first ties its closing event
 * to the host's Close, so content and host go away together.
 */
using Engine;

/// <summary>Hosts the popup that describes one reward. Only one is open at a time.</summary>
public sealed class UI_RewardPopup : UIPopup
{
    public SceneObject popupPanel;
    public UI_ItemInfo_Popup popupTemplate;
    public UI_BuffPopupDetail m_BuffPopupTemplate;
    [Optional] public UI_RunePopupDetail? m_RunePopupTemplate;
    [Optional] public UI_MoonstonePopupInfo? m_MoonstonePopupInfoTemplate;

    /// <summary>Null for a rune, a moonstone or a buff.</summary>
    public UI_ItemInfo_Popup? ItemInfoPopup { get; private set; }

    public static UI_RewardPopup? Show(ItemClient? item, bool enableLinkToContents, SceneObject? parent)
    {
        // This runs before the type check, so an item that cannot be shown still closes the open
        // popup, and the caller gets null.
        UIManager.instance.Close<UI_RewardPopup>();
        if (item is not (RewardItem or InvenItemClient))
            return null;

        var popup = UIManager.instance.New<UI_RewardPopup>(parent: parent);
        popup.Fill(item, enableLinkToContents, parent);
        UI_RewardPopupUtility.RaiseOverQuestReward(popup);
        return popup;
    }

    private void Fill(ItemClient item, bool enableLinkToContents, SceneObject? parent)
    {
        var owned = item.invenItemClient;
        // An item without an invenItemClient fails both type tests, since null equals no enum
        // value. A rune or moonstone whose optional template is missing falls through to the later
        // cases.
        if (owned?.itemData.Type == E_ITEM_TYPE.RUNE && m_RunePopupTemplate.Exists())
            ShowRune(Create(m_RunePopupTemplate), owned);
        else if (owned?.itemData.Type == E_ITEM_TYPE.MOONSTONE && m_MoonstonePopupInfoTemplate.Exists())
            ShowMoonstone(Create(m_MoonstonePopupInfoTemplate), owned);
        else if (item is RewardItem { info.Type: E_REWARD_TYPE.BUFF_STATE } buff)
            ShowBuff(Create(m_BuffPopupTemplate), buff);
        else
            ShowItem(Create(popupTemplate), item, enableLinkToContents, parent);
    }

    private T Create<T>(T template) where T : Component
    {
        // The copy is switched on here, so the template itself can stay inactive.
        var content = template.Owner.Copy(popupPanel);
        content.Active = true;
        return content.Get<T>()!;
    }

    private void ShowRune(UI_RunePopupDetail content, InvenItemClient rune)
    {
        content.OnClosed.Add(_ => Close());
        content.DataSource = rune;
        content.UpdateView(true, true);
        content.HideOptionBonus();
    }

    private void ShowMoonstone(UI_MoonstonePopupInfo content, InvenItemClient moonstone)
    {
        content.OnClose.Add(_ => Close());
        content.SetBackgroundCloseButtonActive(false);
        content.UpdateView(moonstone);
    }

    private void ShowBuff(UI_BuffPopupDetail content, RewardItem buff)
    {
        content.OnClosed.Add(_ => Close());
        content.UpdateView(buff);
    }

    private void ShowItem(UI_ItemInfo_Popup content, ItemClient item, bool enableLinkToContents, SceneObject? parent)
    {
        // UI_SelectItemPopup.OnClickSlot tests this property before it adds its select and release
        // handlers.
        ItemInfoPopup = content;
        content.OnRequestClosing.Add(_ => Close());
        content.EnableLinkToContents(enableLinkToContents);
        content.SetParent(parent);
        // A reward with no item behind it takes the overload for rewards; a reward that wraps an
        // item goes the same way as an inventory item.
        if (item is RewardItem { invenItemClient: null } reward)
            content.UpdateView(reward);
        else
            content.UpdateView(item, false, false, false);
    }
}
