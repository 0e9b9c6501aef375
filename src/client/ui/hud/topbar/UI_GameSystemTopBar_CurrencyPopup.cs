/*
 * Shows the further currencies in a panel whose rows are filled anew each time it is enabled. The
 * top bar opens it by activating it, which leads to BuildCurrenctyItems; a touch outside or
 * FoldPanel hides it.
 */
using Engine;

/// <summary>Lists the currencies that do not fit into the top bar. A click elsewhere closes it.</summary>
public sealed class UI_GameSystemTopBar_CurrencyPopup : BComponent, ISmallPanel
{
    private readonly List<UI_GameSystemTopBar_CurrencyItem> m_CurrencyUIItemList = [];

    /// <summary>The first row; the others are copies of it.</summary>
    public UI_GameSystemTopBar_CurrencyItem m_CurrencyUIItem;
    public UI_ClickOutsideChecker m_ClickOutsideChecker;

    public void Hide() => SetActiveObject(false);

    public bool FoldPanel()
    {
        // Read before Hide, which would make the answer false.
        var wasOpen = IsLive;
        Hide();
        return wasOpen;
    }

    public void BuildCurrenctyItems()
    {
        // Rows are added but never removed. Five currencies make the first row and four copies; if
        // only three come later, rows 3 and 4 are hidden and wait for the next use.
        var currencies = CurrencyInfoDataTable.instance.GetTopBarMoreCurrencyInfos();
        while (m_CurrencyUIItemList.Count < currencies.Count)
            m_CurrencyUIItemList.Add(m_CurrencyUIItemList.Count == 0 ? m_CurrencyUIItem : m_CurrencyUIItem.Owner.Copy(Owner).Get<UI_GameSystemTopBar_CurrencyItem>()!);

        for (var i = 0; i < m_CurrencyUIItemList.Count; i++)
        {
            if (i < currencies.Count)
                m_CurrencyUIItemList[i].SetCurrencyType(currencies[i]);
            m_CurrencyUIItemList[i].SetActiveObject(i < currencies.Count);
        }
    }

    protected override void WhenCreated() => m_ClickOutsideChecker.OnTouchOutside.Add(Hide);

    protected override void WhenEnabled() => BuildCurrenctyItems();
}
