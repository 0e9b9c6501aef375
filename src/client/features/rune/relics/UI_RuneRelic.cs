/*
 * Shows one relic with the runes in its slots, and the button that stands for a relic in the list.
 * Both redraw when their DataSource is set and draw nothing while it is null. The relic view also
 * redraws on inventory changes, and passes a press on a slot to its host as the slot's index.
 */
using Engine;
using RelicPage = Equipment_Rune.RelicPage;
using Slot = Equipment_Rune.Slot;

/// <summary>A relic with its seven slots, and the lines between them. Each relic has a template of its own.</summary>
public sealed class UI_RuneRelic : UIBase
{
    private RuneRelic? m_DataSource;

    public SceneObject[] m_SlotPanels = [];

    /// <summary>Each leads to the next slot, and is seen when that is open.</summary>
    public SceneObject[] m_SlotLines = [];
    public UI_RuneRelicSlot m_UIRuneRelicSlotPrefab;

    public UI_RuneRelicSlot[] Slots { get; private set; } = [];
    public XAction<int> SlotClick { get; } = new();

    public RuneRelic? DataSource
    {
        get => m_DataSource;
        set
        {
            m_DataSource = value;
            UpdateView();
        }
    }

    public override void OnAwake()
    {
        // One slot is made per panel, so the order of the panels is the order of
        // Equipment_Rune.Slot. Slot types, limit levels and the worn runes are all read by that
        // same index.
        Slots = System.Array.ConvertAll(m_SlotPanels, panel => m_UIRuneRelicSlotPrefab.ShowCopy(panel));
        foreach (var slot in Slots)
            slot.Click.Add(SlotClick.DoEach);
        WhileAlive.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => UpdateView());
    }

    public void UpdateView()
    {
        if (m_DataSource is not { } relic || CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;

        var (runes, page, levels) = (character.Equipments.Runes, (RelicPage)relic.Index, relic.GetRuneSlotLimitLevels());
        // A worn rune gets the set effect only if its set is among those found for this relic.
        var sets = RuneDataTable.instance.GetRuneSets(page, runes);
        foreach (var (i, slot) in Slots.Index())
        {
            var rune = runes[page, (Slot)i];
            slot.UpdateView(i, relic.GetRuneSlotTypes()[i], levels[i], rune, rune is not null && sets.Exists(set => set.Index == rune.itemData.refSetItemIndex));
        }
        foreach (var (i, line) in m_SlotLines.Index())
            line.Active = character.Level >= levels[i + 1];
    }
}

/// <summary>Stands for a relic in the list of relics.</summary>
public sealed class UI_RuneRelicButton : BComponent
{
    private RuneRelic? m_DataSource;

    public Image m_ImageIcon;
    public SceneObject m_ImageSelected, m_PanelLock;
    public Label m_TextLockLevel;
    [Optional] public SceneObject? m_AttentionIndicator;

    public XAction<RuneRelic> Click { get; } = new();

    public RuneRelic? DataSource
    {
        get => m_DataSource;
        set
        {
            m_DataSource = value;
            UpdateView();
        }
    }

    public void SetSelected(bool selected) => m_ImageSelected.Active = selected;

    /// <summary>
    /// The indicator is optional in the template, so it goes through ShowIf instead of setting
    /// Active directly.
    /// </summary>
    public void UpdateIndicator(bool hasRune) => m_AttentionIndicator.ShowIf(hasRune);

    public void UpdateView()
    {
        if (m_DataSource is not { } relic)
            return;

        ItemLooks.SetSprite(m_ImageIcon, relic.IllustName);
        // Without a selected character the comparison with null is false, and the lock stays
        // hidden.
        m_PanelLock.Active = CharacterManager.instance.GetSelectedCharacterObjectData()?.Level < relic.LimitLevel;
        m_TextLockLevel.Text = $"Lv{relic.LimitLevel}";
        UpdateIndicator(IndicatorManager.RuneIndicatorInformation.HasUnequipedRune(relic));
    }

    public void OnClick()
    {
        // A button without a relic ignores the press, so listeners get a relic that is not null.
        if (m_DataSource is not null)
            Click.DoEach(m_DataSource);
    }
}
