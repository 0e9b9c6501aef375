/// <summary>A row of a <see cref="UI_ScrollViewTemplateMultiple"/>, for one kind of item.</summary>
public abstract class UI_ScrollViewTemplateMultipleSlot : BComponent
{
    public Action<UI_ScrollViewTemplateMultipleSlot>? m_OnClickSlotDelegate;

    /// <summary>The item shown; null while the row is idle.</summary>
    public object? Data { get; private set; }

    /// <summary>The class of the items that these rows are for.</summary>
    public abstract Type DataType { get; }

    public void SetData(object? data, bool forceUpdate)
    {
        if (Data == data && !forceUpdate)
            return;

        var before = Data;
        Data = data;
        OnDataChanged(before, data);
        UpdateView();
    }

    public void SetOnClickSlotDelegate(Action<UI_ScrollViewTemplateMultipleSlot>? onClick) => m_OnClickSlotDelegate = onClick;

    public virtual void OnDataChanged(object? oldData, object? newData) { }

    /// <summary>Shows <see cref="Data"/>, or nothing when there is none.</summary>
    public abstract void UpdateView();

    public virtual void OnClickSlot() => m_OnClickSlotDelegate?.Invoke(this);

    protected override void WhenDestroyed()
    {
        SetData(null, true);
        m_OnClickSlotDelegate = null;
    }
}
