/*
 * Opens a linked item in a popup, with a detail view that fits its type. Show converts the item
 * and fetches the popup, Fill picks the template, and Create copies it into m_Rect. The popup
 * holds one view at a time, and closing that view closes the popup too.
 */
using Engine;

/// <summary>Shows the item, rune or moonstone that a link in the chat leads to.</summary>
public sealed class UI_ChatLinkPopup : UIPopup
{
    private Component? m_shown;

    public SceneObject m_Rect;
    public UI_ItemInfo_Popup m_ItemProto;
    [Optional] public UI_RunePopupDetail? m_RuneProto;
    [Optional] public UI_MoonstonePopupInfo? m_MoonstoneProto;

    public static void Show(ItemClient? itemClient)
    {
        // An item that cannot be converted gives null, and no popup is opened.
        if (InvenItemClient.GetInvenItemClient(itemClient) is { } item)
            UIManager.instance.GetOrNewAsync<UI_ChatLinkPopup>((_, screen) => ((UI_ChatLinkPopup)screen).Fill(item));
    }

    public static void HideAll() => UIManager.instance.Close<UI_ChatLinkPopup>();

    private void Fill(InvenItemClient item)
    {
        // The rune and moonstone templates are optional. Where one is missing, the item falls
        // through to the common item view.
        if (item.itemData.Type == E_ITEM_TYPE.MOONSTONE && m_MoonstoneProto.Exists())
            ShowMoonstone(Create(m_MoonstoneProto), item);
        else if (item.itemData.Type == E_ITEM_TYPE.RUNE && m_RuneProto.Exists())
            ShowRune(Create(m_RuneProto), item);
        else
            ShowItem(Create(m_ItemProto), item);
    }

    private T Create<T>(T template) where T : Component
    {
        // The popup may be reused for another link while it still holds the last view, which must
        // go before the new one is added.
        if (m_shown.Exists())
            m_shown.Owner.Destroy();

        var view = template.Owner.Copy(m_Rect).Get<T>()!;
        (view.Owner.Active, m_shown) = (true, view);
        return view;
    }

    private void ShowMoonstone(UI_MoonstonePopupInfo view, InvenItemClient moonstone)
    {
        // The copied view has its own way to close; without this handler the popup around it would
        // stay open and empty.
        view.OnClose.Add(_ => Close());
        view.SetBackgroundCloseButtonActive(false);
        view.UpdateView(moonstone);
    }

    private void ShowRune(UI_RunePopupDetail view, InvenItemClient rune)
    {
        view.OnClosed.Add(_ => Close());
        (view.DataSource, view.DataSourceRelic) = (rune, RuneDataTable.instance.Relics.FirstOrDefault());
        view.UpdateView(false, false);
    }

    private void ShowItem(UI_ItemInfo_Popup view, InvenItemClient item)
    {
        view.OnRequestClosing.Add(_ => Close());
        view.HasActions = false;
        view.EnableLinkToContents(false);
        view.UpdateView(item, showFunctionButtons: false, isForPictorial: false, isShowDescription: false);
        UIManager.instance.ProcessTopUI(uiFrame);
    }
}
