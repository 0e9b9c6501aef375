using Engine;

/// <summary>
/// A button that opens a list of choices. Whoever uses it says how many there are, fills them in
/// <see cref="OnUpdateDropdownSlot"/>, and closes it when one was pressed.
/// </summary>
public class UI_ComboBox : BComponent
{
    private const int InitialSlotCapacity = 4;

    private readonly List<UI_ComboBoxSlot> m_DropdownSlots = new(InitialSlotCapacity);
    private int m_SlotCount;

    /// <summary>Slots that stand in the template.</summary>
    [Optional] public UI_ComboBoxSlot?[] m_BaseDropdownSlots = [];

    /// <summary>Copied when there are more choices than slots; it may be one of them itself.</summary>
    [Optional] public UI_ComboBoxSlot? m_DropdownSlotPrototype;
    public Box m_DropdownRectTransform;

    /// <summary>Where new slots go; the whole list when missing.</summary>
    [Optional] public Box? m_DropdownListRectTransform;
    public Button m_DropdownButton;
    [Optional] public Label? m_DropdownButtonText;

    public XAction<int, UI_ComboBoxSlot> OnClickDropdownSlot { get; } = new();

    /// <summary>Told of each choice when the list opens.</summary>
    public XAction<int, UI_ComboBoxSlot> OnUpdateDropdownSlot { get; } = new();

    /// <summary>Makes room for a number of choices.</summary>
    public void Resize(int slotCount)
    {
        m_SlotCount = slotCount;
        if (slotCount > 0 && m_DropdownSlots.Count == 0)
            TakeBaseSlots();
        while (m_DropdownSlots.Count < slotCount && m_DropdownSlotPrototype.Exists())
            Take(InstantiateSlot());
        for (var i = 0; i < m_DropdownSlots.Count; i++)
            m_DropdownSlots[i].Owner.Active = i < slotCount;
    }

    public void Show(int slotCount)
    {
        Resize(slotCount);
        Show();
    }

    public void Show()
    {
        m_DropdownRectTransform.Owner.Active = true;
        for (var i = 0; i < m_SlotCount && i < m_DropdownSlots.Count; i++)
        {
            m_DropdownSlots[i].Owner.Active = true;
            OnUpdateDropdownSlot.DoEach(i, m_DropdownSlots[i]);
        }
    }

    public void Hide() => m_DropdownRectTransform.Owner.Active = false;

    public void SetDropdownButtonText(string text) => m_DropdownButtonText.Write(text);

    public UI_ComboBoxSlot InstantiateSlot()
    {
        var list = m_DropdownListRectTransform.Exists() ? m_DropdownListRectTransform : m_DropdownRectTransform;
        return m_DropdownSlotPrototype!.Owner.Copy(list.Owner).Get<UI_ComboBoxSlot>()!;
    }

    protected override void WhenCreated() => m_DropdownButton.OnClick.Add(OnClick);

    protected override void WhenDestroyed()
    {
        foreach (var slot in m_DropdownSlots)
            slot.Deinit();
        m_DropdownSlots.Clear();
    }

    private void OnClick()
    {
        if (m_DropdownRectTransform.Owner.Active)
            Hide();
        else
            Show();
    }

    private void OnClickSlot(UI_ComboBoxSlot slot)
    {
        var index = m_DropdownSlots.IndexOf(slot);
        if (index >= 0)
            OnClickDropdownSlot.DoEach(index, slot);
    }

    private void TakeBaseSlots()
    {
        foreach (var slot in m_BaseDropdownSlots)
        {
            if (slot.Exists())
                Take(slot);
        }
        if (m_DropdownSlotPrototype.Exists() && !m_DropdownSlots.Contains(m_DropdownSlotPrototype))
            Take(m_DropdownSlotPrototype);
    }

    private void Take(UI_ComboBoxSlot slot)
    {
        slot.Init(OnClickSlot);
        m_DropdownSlots.Add(slot);
    }
}

/// <summary>A choice of a <see cref="UI_ComboBox"/>.</summary>
public class UI_ComboBoxSlot : BComponent
{
    private Action<UI_ComboBoxSlot>? m_OnClickSlot;

    public Button m_Button;
    [Optional] public Label[] m_TextComponents = [];
    [Optional] public Image[] m_ImageComponents = [];

    public void Init(Action<UI_ComboBoxSlot>? onClickSlot) => m_OnClickSlot = onClickSlot;

    public void Deinit() => m_OnClickSlot = null;

    /// <summary>Null when the slot has no such text.</summary>
    public Label? GetTextComponentAt(int index) => m_TextComponents.ElementAtOrDefault(index);

    /// <summary>Null when the slot has no such image.</summary>
    public Image? GetImageComponentAt(int index) => m_ImageComponents.ElementAtOrDefault(index);

    protected override void WhenCreated() => WhileAlive.Add(m_Button.OnClick, OnClick);

    private void OnClick() => m_OnClickSlot?.Invoke(this);
}
