/*
 * Fills the tab strip from the castle war rows of the shop table and hands the row of the chosen
 * tab to the content list. SelectPanel labels the buttons, subscribes and then selects tab 0,
 * while WhenEnabled keeps the marks for free items current as long as the panel is shown. Updates
 * from either side end in UpdateTabIndicator, which asks the indicator manager afresh for each
 * category.
 */
using Engine;

/// <summary>The shop of the castle war. Some of it is only for guilds that have defended their castle.</summary>
public sealed class UI_CastleWar_Shop : UIBase, ICastleWar_Panel
{
    public UI_TabControl_Basic m_uiTabControl;
    public UI_ShopContentBase m_ShopList;

    private static ShopDisplayTabDataTable Tabs => ShopDisplayTabDataTable.instance;

    public void SelectPanel()
    {
        var buttons = m_uiTabControl.TabButtonList;
        for (var i = 0; i < buttons.Length; i++)
        {
            // A button whose index has no row is hidden and its label emptied, so the strip may
            // hold more buttons than the table has rows.
            var tab = Tabs.GetCastleWarDataByIndex(i);
            buttons[i].ShowIf(tab is not null);
            buttons[i].SetLabelText(tab?.Name ?? "");
        }
        WhileAlive.Add(m_uiTabControl.OnSelectTabEvent, OnSelectTabEvent);
        WhileAlive.Bind(UserDataStorage.CastleWarInfo, (_, _) => UpdateTabIndicator());
        m_uiTabControl.SelectTabView(0);
    }

    public void OnSelectTabEvent(int tabIndex)
    {
        if (Tabs.GetCastleWarDataByIndex(tabIndex) is { } tab)
            m_ShopList.Initialize(tab);
    }

    public void OnClickTex() => UIManager.instance.GetOrNew<UI_CastleWarSiegeTax_Popup>();

    protected override void WhenEnabled()
    {
        WhileShown.Add(CastleWarIndicatorInformation.OnUpdateIndicator, UpdateTabIndicator);
        WhileShown.Add(IndicatorManager.CastleWarIndicatorInformation.OnNeedToCheckFreeItem, UpdateTabIndicator);
        WhileShown.Add(IndicatorManager.ShopIndicatorInformation.OnNeedToCheckFreeItem, UpdateTabIndicator);
        UpdateTabIndicator();
    }

    private void UpdateTabIndicator()
    {
        // Counts rows of the table, not buttons, and relies on each index below that count having
        // a row.
        for (var i = 0; i < Tabs.CastleWarCategoryCount; i++)
            m_uiTabControl.SetTabButtonTagAttention(i, IndicatorManager.CastleWarIndicatorInformation.HasFreeItemInCategory(Tabs.GetCastleWarDataByIndex(i)!.CategoryType));
    }
}
