/*
 * Shows a main rune, the materials to be joined with it, the price, and the options of a selected
 * material. Setting DataSource empties the materials and redraws everything; the owner then fills
 * DataSourceMaterials and calls UpdateView_Materials. ItemGrowCostData for the rune's grade sets
 * how many materials and how much gold are needed. The screen itself joins nothing: it reports
 * clicks through its XActions.
 */
using Engine;

/// <summary>Joins a full rune and others of its kind and grade to one of the next grade.</summary>
public sealed class UI_RuneDevelopmentCompound : BComponent
{
    private InvenItemClient? m_DataSource, m_SelectedMaterialItem;

    public UI_RuneItem m_MainItem;

    /// <summary>Each lies in a place of its own, which is seen when a material belongs there.</summary>
    public UI_RuneItem[] m_MaterialItems = [];
    public SceneObject[] m_SelectImage = [];
    public Label m_TextMainItemGrade, m_TextMainItemName, m_TextMaterialCount, m_TextPrice;
    public SceneObject m_CompoundGuide;
    public Button m_ButtonCompound;
    public UI_ScrollViewTemplate m_StatusScroll;

    public XAction ClearMainItem { get; } = new();
    public XAction RemoveMaterial { get; } = new();
    public XAction<InvenItemClient> ClickCompose { get; } = new();

    /// <summary>The owner changes it, and then calls <see cref="UpdateView_Materials"/>.</summary>
    public List<InvenItemClient> DataSourceMaterials { get; } = [];
    /// <summary>
    /// Is 0 without a main rune or a cost row, which hides every material place.
    /// </summary>
    public int AllowMaterialCount => Cost?.ItemCount ?? 0;

    public InvenItemClient? DataSource
    {
        get => m_DataSource;
        // Materials belong to one main rune, so they go even when the same rune is set again. They
        // are cleared before the redraw, which reads them.
        set
        {
            m_DataSource = value;
            DataSourceMaterials.Clear();
            m_SelectedMaterialItem = null;
            UpdateAll();
        }
    }

    private static long Gold => UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.Gold, 0);
    private ItemGrowCostData? Cost => m_DataSource is { } rune ? ItemGrowCostDataTable.instance.Get(E_ITEM_GROW_TYPE.RUNE_COMPOSE, rune.grade) : null;

    /// <summary>
    /// A null rune, or one that is not among the materials, brings back the guide instead of the
    /// options.
    /// </summary>
    public void SelectMaterialItem(InvenItemClient? rune)
    {
        m_SelectedMaterialItem = rune;
        UpdateViewSelectedItemInfo();
    }

    /// <summary>
    /// Relies on the button being interactable only when there is a cost, and so a main rune.
    /// </summary>
    public void OnClickCompound() => ClickCompose.DoEach(m_DataSource!);

    public void UpdateView_Materials()
    {
        foreach (var (i, slot) in m_MaterialItems.Index())
        {
            slot.Owner.Parent!.Active = i < AllowMaterialCount;
            // Places beyond the chosen materials get null, which empties them.
            slot.DataSource = DataSourceMaterials.ElementAtOrDefault(i);
        }
        m_TextMaterialCount.Text = m_DataSource is null
            ? TextEnum.MESSAGE_UI_RuneDevelopmentCompound_01.Text()
            : TextEnum.MESSAGE_UI_RuneDevelopmentCompound_02.Text(DataSourceMaterials.Count, AllowMaterialCount);
        // For a cost of 3 runes and 1000 gold, 3 runes with exactly 1000 gold are enough, while 2
        // runes or 999 gold are not.
        m_ButtonCompound.Interactable = Cost is { } cost && DataSourceMaterials.Count >= cost.ItemCount && Gold >= cost.Coin;
    }

    protected override void WhenCreated()
    {
        m_MainItem.Click.Add(_ =>
        {
            // Emptied before the event, so listeners already find no rune and no materials.
            DataSource = null;
            ClearMainItem.DoEach();
        });
        foreach (var slot in m_MaterialItems)
            slot.Click.Add(material_Click);
    }

    protected override void WhenEnabled()
    {
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.CommonCurrency, UpdateAll);
        // Draws at once, because gold may have changed while the screen was hidden.
        UpdateAll();
    }

    /// <summary>
    /// Only the selection is dropped; the main rune and the materials stay for the next showing.
    /// </summary>
    protected override void WhenDisabled() => m_SelectedMaterialItem = null;

    private void UpdateAll()
    {
        UpdateView();
        UpdateView_Materials();
        UpdateViewSelectedItemInfo();
    }

    private void UpdateView()
    {
        m_MainItem.DataSource = m_DataSource;
        var color = m_DataSource?.grade_color ?? Color.White;
        ItemLooks.SetText(m_TextMainItemGrade, m_DataSource?.grade_text ?? "", color);
        // Levels count from 1 but are shown from 0, so a rune of level 1 reads +0.
        ItemLooks.SetText(m_TextMainItemName, m_DataSource is { } rune ? $"{rune.item_name}+{rune.level - 1}" : "", color);
        // Without a cost the comparison with null is false, so the price stays white.
        ItemLooks.SetText(m_TextPrice, StringUtil.StringThousandsSeperate(Cost?.Coin ?? 0), Gold < Cost?.Coin ? Color.FromRgb(0xFF0000) : Color.White);
    }

    /// <summary>The first tap shows the rune's options, the second takes it out.</summary>
    private void material_Click(InvenItemClient? rune)
    {
        if (rune is null)
            return;
        if (rune != m_SelectedMaterialItem)
        {
            SelectMaterialItem(rune);
            return;
        }

        DataSourceMaterials.Remove(rune);
        m_SelectedMaterialItem = null;
        UpdateView_Materials();
        UpdateViewSelectedItemInfo();
        // Raised last, when the list is already without the rune and the view is up to date.
        RemoveMaterial.DoEach();
    }

    private void UpdateViewSelectedItemInfo()
    {
        // Is -1 when nothing is selected or the selected rune has left the list; no mark matches
        // that, and the guide shows.
        var position = DataSourceMaterials.FindIndex(rune => rune == m_SelectedMaterialItem);
        foreach (var (i, mark) in m_SelectImage.Index())
            mark.Active = i == position;
        m_CompoundGuide.Active = position < 0;
        m_StatusScroll.SetActiveObject(position >= 0);
        if (position >= 0)
            m_StatusScroll.SetData(RuneStatusData.Of(DataSourceMaterials[position]));
    }
}
