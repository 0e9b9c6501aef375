/*
 * Lets the player mark guild categories up to a limit and tells listeners of each accepted change.
 * The selector holds the chosen set, while each item holds its own mark and the state it began
 * with. A press flips the item first and then asks the selector, which may refuse; the item then
 * flips back. Init has to run before the items respond, since it hands them their category and
 * callback.
 */
using Engine;

/// <summary>The player chooses what a guild is about, two things at most.</summary>
public sealed class UI_GuildCategorySelector : BComponent
{
    /// <summary>
    /// Sorted, which gives SelectedGuildCategories its order, and a set, so a category given twice
    /// counts once.
    /// </summary>
    private readonly SortedSet<E_GUILD_CATEGORY> m_SelectedGuildCategories = [];

    public UI_GuildCategoryItem[] m_GuildCategoryItems = [];

    public XAction<UI_GuildCategorySelector> OnSelectedGuildCategoryChanged { get; } = new();

    /// <summary>In the order of their values.</summary>
    public IEnumerable<E_GUILD_CATEGORY> SelectedGuildCategories => m_SelectedGuildCategories;
    public int SelectedGuildCategoryCount => m_SelectedGuildCategories.Count;

    /// <summary>The choice differs from the one that it began with.</summary>
    public bool IsChanged { get; private set; }

    public void Init(IEnumerable<E_GUILD_CATEGORY> selected)
    {
        m_SelectedGuildCategories.Clear();
        m_SelectedGuildCategories.UnionWith(selected);
        IsChanged = false;
        var rows = GuildCategoryDataTable.instance.GuildCategoryDatas;
        // Items beyond the rows of the table are hidden and not initialised.
        for (var i = 0; i < m_GuildCategoryItems.Length; i++)
        {
            var item = m_GuildCategoryItems[i];
            item.ShowIf(i < rows.Count);
            if (i < rows.Count)
                item.Init(rows[i], m_SelectedGuildCategories.Contains(rows[i].Category), OnClickCategory);
        }
    }

    /// <returns>False when there is no room for one more.</returns>
    public bool OnClickCategory(E_GUILD_CATEGORY category, bool selected)
    {
        // Only adding is limited; removing a category is possible at any count.
        if (selected && SelectedGuildCategoryCount >= (int)E_GUILD.MAX_GUILD_CATEGORY_COUNT)
            return false;

        if (selected)
            m_SelectedGuildCategories.Add(category);
        else
            m_SelectedGuildCategories.Remove(category);
        // The pressed item has already flipped its mark, so it is counted in its new state.
        // Choosing a category and dropping it again brings this back to false.
        IsChanged = m_GuildCategoryItems.Any(static item => item.IsChanged);
        OnSelectedGuildCategoryChanged.DoEach(this);
        return true;
    }
}

public sealed class UI_GuildCategoryItem : BComponent
{
    private Func<E_GUILD_CATEGORY, bool, bool>? m_onClick;
    private E_GUILD_CATEGORY m_category;
    private bool m_InitSelected, m_Selected;

    public Label m_textName;
    public SceneObject m_goSelected;

    /// <summary>It was chosen before and is no longer.</summary>
    [Optional] public SceneObject? m_goAlreadySelected;

    public bool IsChanged => m_Selected != m_InitSelected;

    public void Init(GuildCategoryData row, bool selected, Func<E_GUILD_CATEGORY, bool, bool> onClick)
    {
        (m_category, m_onClick, m_textName.Text) = (row.Category, onClick, row.Name);
        m_InitSelected = m_Selected = selected;
        UpdateMarker();
    }

    public void OnClick()
    {
        LatePresses.TakeAsOne();
        // Flipped before the call because the selector reads IsChanged of the items during it. If
        // the selector refuses, or no callback is set, the flip is undone and the marker was never
        // touched.
        m_Selected = !m_Selected;
        if (m_onClick?.Invoke(m_category, m_Selected) == true)
            UpdateMarker();
        else
            m_Selected = !m_Selected;
    }

    public void UpdateMarker()
    {
        m_goSelected.Active = m_Selected;
        m_goAlreadySelected.ShowIf(!m_Selected && m_InitSelected);
    }
}
