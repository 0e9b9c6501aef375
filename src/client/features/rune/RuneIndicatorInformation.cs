/*
 * Keeps the marks of the rune screen up to date from three pieces of state: the items not yet
 * seen, the kinds and grades of loose runes, and the empty slots of each relic. Init must fill the
 * relics before login, since the later steps only loop over them. Login, level changes, equip
 * packets and inventory changes rebuild the parts they affect and then call Refresh, which turns
 * the state into indicator flags. Refresh also raises the per-relic event, because
 * HasUnequipedRune tells its listeners while it computes the answer.
 */
using static E_ITEM_SUB_TYPE;
using RelicPage = Equipment_Rune.RelicPage;
using Slot = Equipment_Rune.Slot;

/// <summary>The marks of the rune screen: what is new in its bag, and the relics with an empty slot for which there is a rune.</summary>
public sealed class RuneIndicatorInformation() : IndicatorInformation(IndicatorTarget.Rune, E_CONTENT_TYPE.RUNE)
{
    public enum UITabType
    {
        Rune = 0,
        Material = 1,
        Max = 2,
    }

    /// <summary>
    /// Differs from each UITabType value, so the filters can test for it before they compare tabs.
    /// </summary>
    public const int AllTabs = -1;

    /// <summary>A rune that was added twice is new until it has been seen twice.</summary>
    private readonly List<(long Serial, UITabType Tab)> m_NewItems = [];

    /// <summary>Of the runes that are in no relic.</summary>
    private readonly HashSet<(E_ITEM_SUB_TYPE Kind, int Grade)> m_UnequipedRunes = [];
    /// <summary>
    /// Holds the last computed state of each relic; the keys are set in Init and only the values
    /// change afterwards.
    /// </summary>
    private readonly Dictionary<RuneRelic, Relic> m_Relics = [];

    public XAction<RuneRelic, bool> OnHasUnequipedRuneChanged { get; } = new();
    public XAction OnHasNewItemChanged { get; } = new();

    public override void Init()
    {
        base.Init();
        m_Relics.Clear();
        foreach (var relic in RuneDataTable.instance.Relics)
            m_Relics[relic] = new();
    }

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Listen(characterObjectData.LevelChanged, OnPlayerLevelChanged);
        WhileLoggedIn.Listen(UserDataStorage.ItemInventoryInfo, OnItemInventoryInfoChanged);
        WhileLoggedIn.Add(PacketFlow_Rune.OnRuneEquiped, OnRuneEquipPacket);
        WhileLoggedIn.Add(PacketFlow_Rune.OnRuneUnEquipped, OnRuneEquipPacket);

        ClearTabNewIndicator(AllTabs);
        FindUnequipedRunes();
        FindEmptySlots();
        // Reset without telling listeners, so the Refresh below reports each relic that has a
        // fitting rune now, even if it had one before this login.
        foreach (var relic in m_Relics.Values)
            relic.HasRune = false;
        Refresh();
    }

    public void AddNewItem(InvenItemClient? item)
    {
        if (item is null)
            return;
        // Items that belong to neither tab are not recorded, yet the listeners are still told.
        if (GetItemSubTypeToTabType(item.itemData.SubType, out var tab))
            m_NewItems.Add((item.serial, tab));
        RefreshNewItems();
    }

    public void ClearNewIndicator(long serial)
    {
        // FindIndex gives -1 for an unknown serial, which fails the pattern, so nothing is removed
        // and nobody is told.
        if (m_NewItems.FindIndex(item => item.Serial == serial) is not (>= 0 and var position))
            return;
        m_NewItems.RemoveAt(position);
        RefreshNewItems();
    }

    public void ClearTabNewIndicator(int tab)
    {
        m_NewItems.RemoveAll(item => tab == AllTabs || (int)item.Tab == tab);
        RefreshNewItems();
    }

    public bool IsNewItem(long serial) => m_NewItems.Exists(item => item.Serial == serial);

    public bool HasNewItem(int tab) => m_NewItems.Exists(item => tab == AllTabs || (int)item.Tab == tab);

    /// <summary>Whether the relic, or any when there is none, has an empty slot for a rune that lies in the bag. Tells the listeners of each answer that has changed.</summary>
    public bool HasUnequipedRune(RuneRelic? target)
    {
        var hasAny = false;
        foreach (var (relic, state) in m_Relics)
        {
            if (target is not null && target != relic)
                continue;

            // A rune counts when the slot takes its kind and its grade is at most the relic's
            // maximum: with MaxRuneGrade 3, a fitting rune of grade 3 gives true and one of grade
            // 4 does not.
            var hasRune = state.EmptySlots.Exists(slot => m_UnequipedRunes.Any(rune => slot.IsEquipable(rune.Kind) && rune.Grade <= relic.MaxRuneGrade));
            // The loop goes on after a hit, so that the remaining relics get their state and event
            // updated too.
            hasAny |= hasRune;
            if (hasRune == state.HasRune)
                continue;
            // Stored before the listeners run, so one that calls this method again finds no change
            // and the event does not repeat.
            state.HasRune = hasRune;
            OnHasUnequipedRuneChanged.DoEach(relic, hasRune);
        }
        return hasAny;
    }

    public static bool GetItemSubTypeToTabType(E_ITEM_SUB_TYPE subType, out UITabType tab)
    {
        // Material is also set for kinds that belong to no tab; tab only means something when the
        // result is true.
        tab = subType.IsRune() ? UITabType.Rune : UITabType.Material;
        return subType.IsRune() || subType == RUNE_UPGRADE_STONE;
    }

    private void FindUnequipedRunes()
    {
        // Cleared before the check below, so a missing character or inventory leaves no runes
        // behind from an earlier one.
        m_UnequipedRunes.Clear();
        if (CharacterObjectData is not { } character || UserDataStorage.ItemInventoryInfo.Value.GetInventory(character.CharacterNumber) is not { } inventory)
            return;
        foreach (var rune in inventory[InventoryOfCharacter.Bag.rune].Items)
        {
            if (!character.Equipments.Runes.IsEquipped(rune))
                m_UnequipedRunes.Add((rune.itemData.SubType, rune.grade));
        }
    }

    private void FindEmptySlots()
    {
        foreach (var (relic, state) in m_Relics)
        {
            state.EmptySlots.Clear();
            // A relic above the character's level keeps an empty list and so gets no mark.
            if (CharacterObjectData is not { } character || character.Level < relic.LimitLevel)
                continue;
            foreach (var slot in relic.GetEquipableSlots(E_ITEM_SUB_TYPE.NONE, character.Level))
            {
                // The relic's index doubles as its page, and the slot's number as the position in
                // the slot types, so these numberings must agree.
                if (character.Equipments.Runes[(RelicPage)relic.Index, slot] is null)
                    state.EmptySlots.Add(relic.GetRuneSlotTypes()[(int)slot]);
            }
        }
    }

    private void OnPlayerLevelChanged(int level, ParameterType parameter) => RefreshRelics();

    private void OnRuneEquipPacket(E_RESULT result) => RefreshRelics();

    private void OnItemInventoryInfoChanged(InvenItemInformation store, ParameterType parameter)
    {
        FindUnequipedRunes();
        // An item that has left the inventory can no longer be seen, so its mark goes with it.
        if (m_NewItems.RemoveAll(item => store.GetPlayerInventory()[item.Serial] is null) > 0)
            OnHasNewItemChanged.DoEach();
        Refresh();
    }

    private void RefreshRelics()
    {
        FindUnequipedRunes();
        FindEmptySlots();
        Refresh();
    }

    private void RefreshNewItems()
    {
        OnHasNewItemChanged.DoEach();
        Refresh();
    }

    private void Refresh()
    {
        // Both flags can be set at once; without a character the state stays as it was.
        if (CharacterObjectData is not null)
            SetIndicatorState((HasNewItem(AllTabs) ? IndicatorState.New : IndicatorState.No) | (HasUnequipedRune(null) ? IndicatorState.Attention : IndicatorState.No));
    }

    private sealed class Relic
    {
        public List<RuneSlotType> EmptySlots { get; } = [];

        /// <summary>As the listeners were last told.</summary>
        public bool HasRune { get; set; }
    }
}
