using Engine;

/// <summary>A page of buttons for an artifact's slots, for screens that show more than one. <see cref="UI_Artifact.OnSlotClick"/> takes its clicks.</summary>
public sealed class UI_ArtifactSlotPage : BComponent
{
    public UI_ArtifactSlot[] m_slots = [];

    private int m_artifactIndex;

    /// <summary>The artifact's tab and the slot.</summary>
    public XAction<int, int> OnSlotClick { get; } = new();

    public void Initialize(int artifactIndex)
    {
        m_artifactIndex = artifactIndex;
        for (var i = 0; i < m_slots.Length; i++)
            m_slots[i].Initialize(i);
    }

    public void OnClick(int slotIndex) => OnSlotClick.DoEach(m_artifactIndex, slotIndex);

    protected override void WhenCreated()
    {
        foreach (var slot in m_slots)
            WhileAlive.Add(slot.OnSlotClick, OnClick);
    }
}

/// <summary>One button of a <see cref="UI_ArtifactSlotPage"/>.</summary>
public sealed class UI_ArtifactSlot : BComponent
{
    public Image m_icon;
    public Button m_button;

    private int m_slotIndex;

    public XAction<int> OnSlotClick { get; } = new();

    public string Icon
    {
        set => m_icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(value);
    }

    public void Initialize(int slotIndex) => m_slotIndex = slotIndex;

    public void OnClick() => OnSlotClick.DoEach(m_slotIndex);

    protected override void WhenCreated() => m_button.OnClick.Add(OnClick);
}
