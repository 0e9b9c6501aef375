/*
 * Draws an item by handing it to the decorators found below the slot's object, and makes such
 * slots from the preset table. UpdateView resets the priority state, finds the decorators if none
 * are known, and runs Draw on each in order; decorators with a priority compete there for a single
 * place. The creater either takes a slot from the pool or copies the template, and whoever holds
 * the slot sets onClick.
 */
using Engine;

/// <summary>Draws an item with the decorators that its template carries.</summary>
public sealed class UI_ItemSlotEx : BComponent
{
    public const int NO_PRIORITY = 0, INVALID_INDEX = -1;

    private UI_ItemExpression[] m_decorators = [];

    public IReadOnlyList<UI_ItemExpression> Decorators => m_decorators;
    public ItemClient? item { get; private set; }
    public Action<ItemClient?>? onClick { get; set; }
    public string? TemplateName { get; set; }

    /// <summary>Of the decorators with a priority only one is shown; these tell which.</summary>
    public int DisplayPriority { get; private set; }
    public int PrioritiezedIndex { get; private set; } = INVALID_INDEX;

    public void Init() => m_decorators = Owner.GetAllBelow<UI_ItemExpression>(inactiveToo: true);

    public void OnInitialize()
    {
        // The search is not repeated once it has found something; call Init directly after
        // decorators were added.
        if (m_decorators.Length == 0)
            Init();
    }

    public void UpdateView(ItemClient? shown)
    {
        (item, DisplayPriority, PrioritiezedIndex) = (shown, NO_PRIORITY, INVALID_INDEX);
        OnInitialize();
        for (var i = 0; i < m_decorators.Length; i++)
        {
            // A decorator may have been destroyed since the search.
            if (m_decorators[i].Exists())
                Draw(i);
        }
    }

    public void RefreshView()
    {
        if (item is not null)
            UpdateView(item);
    }

    public void OnClickItem() => onClick?.Invoke(item);

    public void OnFinalize()
    {
        foreach (var decorator in m_decorators)
        {
            if (decorator.Owner.Get<Button>() is var button && button.Exists())
                button.OnClick.Clear();
        }
    }

    /// <summary>
    /// Keeps the visible decorator with the highest priority; on a tie the earlier one stays. With
    /// priorities 1 then 2, both applicable, the first is shown and then reset when the second
    /// succeeds; in the reverse order the one with 1 is reset without being asked. A decorator that
    /// returns false takes no place.
    /// </summary>
    private void Draw(int index)
    {
        var decorator = m_decorators[index];
        if (decorator.DisplayPriority == NO_PRIORITY)
        {
            decorator.UpdateView(item);
        }
        else if (decorator.DisplayPriority <= DisplayPriority)
        {
            decorator.ResetView();
        }
        else if (decorator.UpdateView(item))
        {
            if (PrioritiezedIndex != INVALID_INDEX)
                m_decorators[PrioritiezedIndex].ResetView();
            (DisplayPriority, PrioritiezedIndex) = (decorator.DisplayPriority, index);
        }
    }
}

/// <summary>Makes the slot that the preset table names for a kind of holder.</summary>
public sealed class UI_ItemSlotCreater : Singleton<UI_ItemSlotCreater>
{
    public UI_ItemSlotEx? createItemSlot(ITEMSLOT_HOLDER_TYPE holderType, ITEMSLOT_VIEW_TYPE viewType, SceneObject parent)
    {
        var template = TemplateOf(holderType, viewType);
        var slot = template.Length == 0 ? null : GameApp.instance.ItemSlotPool.Get(template, parent);
        if (!slot.Exists())
            return null;

        slot.TemplateName = template;
        slot.OnInitialize();
        return slot;
    }

    /// <summary>Makes a new copy, past the pool, and calls back before it returns.</summary>
    public void createItemSlotAsync(ITEMSLOT_HOLDER_TYPE holderType, ITEMSLOT_VIEW_TYPE viewType, SceneObject parent, Action<UI_ItemSlotEx?> onCreate)
    {
        // A missing preset throws here, before onCreate; an empty template name or a template that
        // is not found reaches onCreate as null.
        var template = TemplateOf(holderType, viewType);
        var original = template.Length == 0 ? null : ItemSlotPool.LoadTemplate(template);
        onCreate(original.Exists() ? original.Owner.Copy(parent).Get<UI_ItemSlotEx>() : null);
    }

    /// <summary>
    /// Destroys the slot's object, so the caller must let go of its reference.
    /// </summary>
    public void returnItemSlot(UI_ItemSlotEx itemSlot) => itemSlot.DestroyOwnObject();

    private static string TemplateOf(ITEMSLOT_HOLDER_TYPE holderType, ITEMSLOT_VIEW_TYPE viewType) =>
        ItemSlotPresetDataTable.instance.GetData(viewType, holderType)?.Prefab ?? throw new InvalidDataException("Has no itemslot preset");
}
