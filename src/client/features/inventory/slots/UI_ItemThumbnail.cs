using Engine;

/// <summary>An item that stands in a screen's own template: all its decorators are drawn, whatever their priority.</summary>
public sealed class UI_ItemThumbnail : BComponent
{
    private UI_ItemExpression[] m_decorators = [];

    public ItemClient? item { get; private set; }
    public Action<ItemClient?>? onClick { get; set; }

    /// <summary>Finds the decorators, also those that were added since the last time.</summary>
    public void Init()
    {
        m_decorators = Owner.GetAllBelow<UI_ItemExpression>(inactiveToo: true);
        foreach (var decorator in m_decorators)
        {
            var button = decorator.Owner.Get<Button>();
            if (!button.Exists())
                continue;

            button.OnClick.Remove(OnClickItem);
            button.OnClick.Add(OnClickItem);
        }
    }

    public void UpdateView(ItemClient? shown)
    {
        item = shown;
        if (m_decorators.Length == 0)
            Init();
        foreach (var decorator in m_decorators)
            decorator.UpdateView(shown);
    }

    public void OnClickItem() => onClick?.Invoke(item);
}

/// <summary>Hands a click on a thumbnail to a subclass.</summary>
public abstract class UI_ItemOnClickDeco : BComponent
{
    [Optional] public UI_ItemThumbnail? m_uiItemThumbnail;

    public void OnClick() => ProcessClick(m_uiItemThumbnail.Exists() ? m_uiItemThumbnail.item : null);

    public abstract void ProcessClick(ItemClient? item);
}
