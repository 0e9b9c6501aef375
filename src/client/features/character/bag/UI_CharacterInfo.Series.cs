/*
 * Keeps one entry for each costume series the player owns, shows them as a list and lets one of
 * them filter the bag. Entries come from the saved sizes and are then matched against the costume
 * bag each time the tab is shown. The chosen series lives in the store's filter, not here. Sizes
 * are loaded once when the screen awakes and written back when it is destroyed.
 */
using Engine;

// The list of costume series that the player has a piece of. Each is large or small, as he left it.
public sealed partial class UI_CharacterInfo
{
    /// <summary>
    /// Keyed by series index, so the list runs in ascending order of index.
    /// </summary>
    private readonly SortedDictionary<int, CharCostumeSeriesData> m_CostumeSeriesDic = [];

    /// <summary>Kept, because the player may be gone when the screen is destroyed.</summary>
    private string m_seriesKey = "";

    public UI_ScrollViewTemplateMultiple m_CostumeSeriesListView;
    public SceneObject[] m_CostumeSeriesGOs = [];
    public Label m_CostumeSeriesNameText;

    /// <summary>0 for all series.</summary>
    public int SelectCostumeSeriesIndex
    {
        get => Store.SortingFilter.CostumeSeriesIndex;
        set
        {
            // Setting the present value does nothing, not even to the caption, which is why
            // OnAwake writes the caption for 0 itself.
            if (value == SelectCostumeSeriesIndex)
                return;

            if (value == 0)
                m_CostumeSeriesNameText.Text = TextEnum.UI_OVERLEVEL_BOOK_ALL_SUBTAB.Text();
            else if (CostumeSeriesDataTable.instance.GetItemFromPool(value) is { } series)
                m_CostumeSeriesNameText.Text = ((TextEnum)series.SeriesNameIndex).Text();
            else
                Debug.LogError($"SelectCostumeSeriesItem - Invalid CostumeSeriesData : CostumeSeriesIndex = {value}");
            Store.SetFilterCostumeSeriesIndex(value, doSort: true);
            m_CostumeSeriesListView.UpdateRect(true);
        }
    }

    public bool HasCharCostumeSeriesIndex(int index) => m_CostumeSeriesDic.ContainsKey(index);

    public void ToggleCostumeSeriesUI(int costumeSeriesIndex)
    {
        // Toggling replaces the entry's data object, so the list must be given its source again.
        // An unknown index toggles nothing.
        m_CostumeSeriesDic.GetValueOrDefault(costumeSeriesIndex)?.ToggleData();
        m_CostumeSeriesListView.SetDataSource(GetCostumeSeriesUIDataList());
    }

    private IEnumerable<object> GetCostumeSeriesUIDataList() => m_CostumeSeriesDic.Values.Select(static entry => entry.m_Data);

    private void CostumeSeriesList_Click(UI_ScrollViewTemplateMultipleSlot slot)
    {
        LatePresses.TakeAsOne();
        var series = ((UI_CostumeSeries_ListItem)slot).CostumeSeriesIndex;
        // Pressing the chosen series again turns the filter off: with 5 chosen, 5 gives 0 and 7
        // gives 7.
        SelectCostumeSeriesIndex = series == SelectCostumeSeriesIndex ? 0 : series;
        UpdateView_Inventory();
    }

    private void UpdateView_CostumeSeriesUI()
    {
        var isShown = Tab == TabTypes.CostumeSeries;
        foreach (var part in m_CostumeSeriesGOs)
            part.Active = isShown;
        if (isShown)
        {
            CalcCharCostumeSeries(init: false);
            m_CostumeSeriesListView.SetDataSource(GetCostumeSeriesUIDataList());
        }
        // Comes after the recount, so a series whose last piece is gone stops filtering. Leaving
        // the tab also drops the filter.
        if (!isShown || !HasCharCostumeSeriesIndex(SelectCostumeSeriesIndex))
            SelectCostumeSeriesIndex = 0;
    }

    private void CalcCharCostumeSeries(bool init)
    {
        // Loading has to come first, because the TryAdd below keeps an existing entry and so its
        // saved size. With "3:b,12:s," saved and series 3 and 20 owned, 3 keeps its size, 12 is
        // dropped and 20 is added large.
        if (init)
            LoadCharCostumeSeriesData();

        var owned = Store.GetPlayerInventory()[InventoryOfCharacter.Bag.costume].Items
            .Where(static item => item.itemData.Type == E_ITEM_TYPE.COSTUME)
            .Select(static item => WikiDataTable.instance.GetCostueSeriesIndexByWikiIndex(item.itemData.refWikiGroupItemIndex))
            .Where(static series => series > 0)
            .ToHashSet();
        // ToList is needed because the dictionary may not change while its keys are being
        // enumerated.
        foreach (var series in m_CostumeSeriesDic.Keys.Except(owned).ToList())
            m_CostumeSeriesDic.Remove(series);
        foreach (var series in owned)
            m_CostumeSeriesDic.TryAdd(series, new(series, isBig: true));
    }

    /// <summary>Stored like "3:b,12:s,".</summary>
    private void LoadCharCostumeSeriesData()
    {
        // The character's number is in the key, so each character has sizes of his own.
        if (CharacterManager.instance.Player is var player && player.Exists())
            m_seriesKey = $"{player.CharacterData.CharacterNumber}-CharCostumeSeriesData";
        foreach (var entry in Preferences.Get(m_seriesKey, "").Split(','))
        {
            // The text after the last comma is empty, matches no pair and is skipped, as is an
            // entry without a whole number or with a size longer than one character.
            if (entry.Split(':') is [var index, [var size]] && int.TryParse(index, out var series))
                m_CostumeSeriesDic.TryAdd(series, new(series, isBig: size == 'b'));
        }
    }

    /// <summary>
    /// Must write what LoadCharCostumeSeriesData reads.
    /// </summary>
    private void SaveCharCostumeSeriesData() =>
        Preferences.Set(m_seriesKey, string.Concat(m_CostumeSeriesDic.Values.Select(static entry => $"{entry.Index}:{(entry.IsBigUI() ? 'b' : 's')},")));

    private sealed class CharCostumeSeriesData(int index, bool isBig)
    {
        public int Index => index;
        public CostumeSeriesListItemData m_Data { get; private set; } = Entry(index, isBig);

        /// <summary>
        /// The size has no field of its own; the type of the data object is the only record of it.
        /// </summary>
        public bool IsBigUI() => m_Data is CostumeSeriesListItemDataBig;

        public void ToggleData() => m_Data = Entry(index, !IsBigUI());

        private static CostumeSeriesListItemData Entry(int series, bool big) => big ? new CostumeSeriesListItemDataBig(series) : new CostumeSeriesListItemDataSmall(series);
    }
}
