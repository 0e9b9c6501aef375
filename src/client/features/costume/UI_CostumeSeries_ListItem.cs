/*
 * Lists costume series as rows in a big or a small layout. An item looks up its series when it is
 * made, and the DataType of a row class names the kind of item it draws. A click only tells
 * UI_CharacterInfo to toggle the series; which row is marked is read from the bag's stored filter
 * each time a row is updated.
 */
using Engine;

/// <summary>A series in the bag's list. Its class chooses the row's layout.</summary>
public abstract class CostumeSeriesListItemData(int series)
{
    public int CostumeSeriesIndex => series;
    /// <summary>
    /// Looked up once, so the table must be loaded before items are made. Null for a series that
    /// the table lacks.
    /// </summary>
    public CostumeSeriesData? m_CostumeSeriesData { get; } = CostumeSeriesDataTable.instance.GetItemFromPool(series);
}

public sealed class CostumeSeriesListItemDataBig(int series) : CostumeSeriesListItemData(series);

public sealed class CostumeSeriesListItemDataSmall(int series) : CostumeSeriesListItemData(series);

/// <summary>The row of a costume series; a click filters the bag by it.</summary>
public abstract class UI_CostumeSeries_ListItem : UI_ScrollViewTemplateMultipleSlot
{
    public Label m_NameText;
    [Optional] public Image? m_IconImage;
    public SceneObject m_SelectImage;

    /// <summary>
    /// 0 while the row has no series item.
    /// </summary>
    public int CostumeSeriesIndex => (Data as CostumeSeriesListItemData)?.CostumeSeriesIndex ?? 0;

    public override void UpdateView()
    {
        if (Data is CostumeSeriesListItemData { m_CostumeSeriesData: { } series })
        {
            m_NameText.Text = TextDataTable.instance.GetText((TextEnum)series.SeriesNameIndex);
            if (m_IconImage.Exists())
                m_IconImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(series.SeriesIcon);
        }
        // Stands outside the condition, so the mark is also right on a row whose series has no
        // table entry: with 7 in the filter, only a row of series 7 is marked.
        m_SelectImage.Active = UserDataStorage.ItemInventoryInfo.Value.SortingFilter.CostumeSeriesIndex == CostumeSeriesIndex;
    }

    public void OnClick_Toggle()
    {
        // Without an open UI_CharacterInfo the click does nothing.
        if (PacketFlow.TryGetScreen<UI_CharacterInfo>(out var screen))
            screen.ToggleCostumeSeriesUI(CostumeSeriesIndex);
    }
}

public sealed class UI_CostumeSeries_ListItem_Big : UI_CostumeSeries_ListItem
{
    public override Type DataType => typeof(CostumeSeriesListItemDataBig);
}

public sealed class UI_CostumeSeries_ListItem_Small : UI_CostumeSeries_ListItem
{
    public override Type DataType => typeof(CostumeSeriesListItemDataSmall);
}
