public partial class UI_ItemSlotHolder
{
    public void UpdateView(ItemClient? item, bool createImmediate, Action? onComplete) => UpdateView(item);

    /// <summary>
    /// Replaces the handlers set so far, where AddOnClick joins one to them.
    /// </summary>
    public void SetOnClick(Action<ItemClient?> onClick) => m_ButtonEvents = onClick;

    public void OnClose() { }
}

public partial class UI_ItemSlotHolderEquip : UI_ItemSlotHolder
{
    public E_ITEM_SUB_TYPE m_ItemSubType;

    public XAction<E_ITEM_SUB_TYPE, ItemClient?> OnClick { get; } = new();

    /// <summary>
    /// Reads m_ItemSubType at the click, and passes null for an empty slot.
    /// </summary>
    protected override void WhenCreated() => AddOnClick(item => OnClick.DoEach(m_ItemSubType, item));
}
