/*
 * Builds the slots of one moonstone page and keeps track of which of them is active. Init must run
 * once, after WhenCreated has loaded the slot prefab; it reads the page's rows and puts a slot at
 * each place. A press comes back from the slot to OnClickRegionSlot, which moves the light and
 * then tells the owner. Page effects are made on first use and kept by prefab name, while each
 * slot looks after its own effect.
 */
using Engine;

/// <summary>A page with its slots around a centre. The slot that was pressed last lights both up.</summary>
public sealed class UI_MoonstonePage : BComponent
{
    private readonly Dictionary<string, UIEffect> m_SlotPageEffects = [];
    private readonly List<UI_MoonstoneRegionSlot> m_Slots = [];
    private UIEffect? m_ActiveSlotPageEffect;
    private UI_MoonstoneRegionSlot? m_ActiveSlot;
    private UI_MoonstoneRegionSlot m_SlotPrefab = null!;
    private UI_MoonstonePageMain m_Owner = null!;
    private Action<MoonstoneSlotData> m_OnClickSlot = null!;

    /// <summary>The places of the slots. Rows beyond them are not seen.</summary>
    public SceneObject[] m_SlotTransforms = [];
    public SceneObject m_PageEffectPanel;

    /// <summary>Seen while no slot is active.</summary>
    public SceneObject m_DefaultPageEffectObject;

    public MoonstonePageData PageData { get; private set; } = null!;
    public List<MoonstoneSlotData> SlotDataList { get; private set; } = [];
    public MoonstoneSlotData? ActiveSlotData => m_ActiveSlot.Exists() ? m_ActiveSlot.SlotData : null;

    public void Init(UI_MoonstonePageMain owner, MoonstonePageData pageData, Action<MoonstoneSlotData> onClickSlot)
    {
        (m_Owner, PageData, m_OnClickSlot) = (owner, pageData, onClickSlot);
        // A page without rows gives an empty list, so SlotDataList is never null.
        SlotDataList = MoonstoneSlotDataTable.instance.GetListInPage(pageData.Page) ?? [];
        LoadSlots();
    }

    public void UpdateView()
    {
        // The candidate is read from the owner at each drawing, so the page holds no copy that
        // could grow stale.
        foreach (var slot in m_Slots)
            slot.UpdateView(m_Owner.EquipCandidateMoonstone);
    }

    /// <summary>A copy of an effect of the tables; null, with a word in the log, when there is no such one.</summary>
    internal static UIEffect? CreateEffect(string kind, string name, SceneObject parent)
    {
        var path = "UI/Effect/Prefab/Common/" + name;
        // The var pattern matches null too; it is Exists that decides.
        if (UIManager.instance.GetPrefab<UIEffect>(path) is var template && template.Exists())
            return template.ShowCopy(parent);

        Debug.LogWarning($"unable to load {kind} effect prefab: {path}");
        return null;
    }

    protected override void WhenCreated() => m_SlotPrefab = GameResourceManager.instance.Load<UI_MoonstoneRegionSlot>("UI/Prefab/Moonstone/UI_MoonstoneRegionSlot")!;

    /// <summary>
    /// A page that is shown again starts without an active slot.
    /// </summary>
    protected override void WhenEnabled() => SetActiveSlot(null);

    private void LoadSlots()
    {
        // Row and place are paired by position, and Zip stops at the shorter list: 6 rows and 5
        // places make 5 slots.
        foreach (var (row, place) in SlotDataList.Zip(m_SlotTransforms))
        {
            var slot = m_SlotPrefab.ShowCopy(place);
            slot.Init(m_Owner.MoonstoneEquipments!, row, OnClickRegionSlot);
            m_Slots.Add(slot);
        }
    }

    private void OnClickRegionSlot(UI_MoonstoneRegionSlot slot)
    {
        // A locked slot only explains itself; the active slot stays as it was and the owner hears
        // nothing.
        if (slot.IsLocked)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), MoonstoneManager.GetSlotText(slot.SlotData));
            return;
        }
        // The slot becomes active before the owner is told, so a listener that reads
        // ActiveSlotData already finds the new one. Pressing the active slot again changes no
        // light but is still reported.
        SetActiveSlot(slot);
        m_OnClickSlot(slot.SlotData);
    }

    private void SetActiveSlot(UI_MoonstoneRegionSlot? slot)
    {
        if (slot == m_ActiveSlot)
            return;

        // The old slot goes dark before the field changes, since afterwards nothing here would
        // remember it.
        if (m_ActiveSlot.Exists())
            m_ActiveSlot.SetSlotEffectOn(false, null);
        m_ActiveSlot = slot;
        if (slot.Exists())
            slot.SetSlotEffectOn(true, m_PageEffectPanel);
        LoadSlotPageEffect(slot.Exists() ? slot.SlotData : null);
    }

    private void LoadSlotPageEffect(MoonstoneSlotData? slotData)
    {
        // The old effect is hidden before the new one is looked up. Slots that name the same
        // prefab share one copy, which is then hidden and shown again.
        m_ActiveSlotPageEffect.ShowIf(false);
        m_ActiveSlotPageEffect = null;
        m_DefaultPageEffectObject.Active = slotData is null;
        if (slotData is null)
            return;

        // A miss sets the field to null. An effect that fails to load is not stored, so the next
        // activation of the slot tries again.
        if (!m_SlotPageEffects.TryGetValue(slotData.PageEffectPrefab, out m_ActiveSlotPageEffect))
        {
            m_ActiveSlotPageEffect = CreateEffect("page", slotData.PageEffectPrefab, m_PageEffectPanel);
            if (m_ActiveSlotPageEffect.Exists())
                m_SlotPageEffects.Add(slotData.PageEffectPrefab, m_ActiveSlotPageEffect);
        }
        m_ActiveSlotPageEffect.ShowIf(true);
    }
}
