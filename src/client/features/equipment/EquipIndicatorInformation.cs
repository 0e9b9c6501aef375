/*
 * Keeps the marks for new items, slots that can be filled or polished, and boxes that can be
 * opened. A login, or a change of characters, inventory, achievements or content limits, leads to
 * Refresh, which rebuilds the slot sets and the box list from the bag and then sets the flags
 * through CheckEquipIndicatorState. The list of new items can't be rebuilt that way: AddNewItem
 * fills it, and it shrinks when marks are cleared or items vanish. The query methods read these
 * collections, so their answers are as fresh as the last update.
 */
using Engine;
using static E_ITEM_SUB_TYPE;
using Slot = E_CHARACTER_EQUIP_SLOT;
using TabTypes = UI_CharacterInfo.TabTypes;

/// <summary>The marks of the bag: items that are new, and things to do, such as an empty slot to fill or a box to open.</summary>
public sealed partial class EquipIndicatorInformation() : IndicatorInformation(IndicatorTarget.Equip, null)
{
    /// <summary>
    /// Callers pass this as a plain number; HasNewItem turns it into TabTypes.Max, the wildcard
    /// that Holds understands.
    /// </summary>
    private const int AllTabs = -1;

    // A slot with the sub-tabs that it counts for; 0 is the whole tab.
    private readonly HashSet<(Slot, int)> m_HasItemToPolishing = [], m_HasItemToEquipSlot = [], m_IsEquippedSlot = [];

    // The serials of items, each with its tab.
    private readonly Dictionary<int, TabTypes> m_NewItemSerialListPerTab = [], m_UsableBoxItemPerTab = [];

    /// <summary>Tells at each check whether an empty slot can be filled.</summary>
    public XAction<bool> OnNeedToCheckEmptyEquipableSlot { get; } = new();

    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    /// <summary>
    /// Null when the manager does not exist or nobody is selected, so test it before use.
    /// </summary>
    private static CharacterObjectData? Selected => CharacterManager.instance.Exists() ? CharacterManager.instance.GetSelectedCharacterObjectData() : null;
    private static ContentLimitInformation Limits => UserDataStorage.ContentLimitInfo.Value;

    /// <summary>
    /// The switch result is assigned to tabType and compared in one expression, so the out value is
    /// set even on failure. EQUIP_WING gives Wing and true; a kind that is not listed gives None
    /// and false. A new kind of item needs an entry here, or it gets neither a new mark nor a box
    /// mark.
    /// </summary>
    public static bool GetItemSubTypeToTabType(E_ITEM_SUB_TYPE subType, out TabTypes tabType) => (tabType = subType switch
    {
        EQUIP_WEAPON or EQUIP_SUBWEAPON or EQUIP_ETHOS_WEAPON or ESSENCE_WEAPON or ESSENCE_ETHOS_WEAPON
            or ESSENCE_OVERLV_WEAPON or ESSENCE_OVERLV_SUBWEAPON => TabTypes.Weapon,
        EQUIP_TOP or EQUIP_BOTTOMS or EQUIP_GLOVES or EQUIP_SHOES or EQUIP_HEAD or ESSENCE_ARMOR or ESSENCE_OVERLV_ARMOR => TabTypes.Armor,
        EQUIP_ACC_NECK or EQUIP_ACC_RING or EQUIP_ACC_EARRING or EQUIP_ACC_BRACELET or ESSENCE_ACCESSORY or ESSENCE_OVERLV_ACCESSORY => TabTypes.Accessory,
        UPGRADE_STONE or MAGIC_DUST or USE_POTION_HP or USE_POTION_IMMUNE or USE_RESURRECT or USE_RANDOMBOX or USE_STATE_BUFF
            or USE_ITEM_INVEN_SLOT_EXPAND or USE_ITEM_PRESET_SLOT_EXPAND or SEALED_ITEM => TabTypes.Material,
        ESSENCE_SOULSTONE_OFFENCE or ESSENCE_SOULSTONE_DEFENCE or ESSENCE_SOULSTONE_WING or SOULSTONE_OFFENCE or SOULSTONE_DEFENCE or SOULSTONE_WING => TabTypes.SoulStone,
        EQUIP_WING or ESSENCE_WING => TabTypes.Wing,
        COSTUME_TOP or COSTUME_BOTTOMS or COSTUME_GLOVES or COSTUME_SHOES or COSTUME_HEAD => TabTypes.Costume,
        COSTUME_FACE => TabTypes.Face,
        COSTUME_WING => TabTypes.CostumeWing,
        COSTUME_WEAPON => TabTypes.CostumeWeapon,
        _ => TabTypes.None,
    }) != TabTypes.None;

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Listen(CharacterManager.instance.CharacterObjectDataList, OnCharacterObjectDataListChanged);
        WhileLoggedIn.Listen(UserDataStorage.ItemInventoryInfo, OnItemInventoryInfoChanged);
        var achievements = AchieveManager.instance;
        // The local variable keeps one manager for both actions, so the handler is removed from
        // the same object that it was added to.
        WhileLoggedIn.Add(() => achievements.OnAchieveDoneEvent += achieveManager_Updated, () => achievements.OnAchieveDoneEvent -= achieveManager_Updated);
        // Must come before Refresh, which only drops serials that the store no longer knows and
        // then sets the New flag from what is left.
        m_NewItemSerialListPerTab.Clear();
        Refresh(characterObjectData);
    }

    /// <summary>Also called at each new level, which decides what can be worn.</summary>
    public override void OnContentLimitUpdated(ContentLimitInformation contentLimitInformation) => Refresh(CharacterObjectData);

    /// <summary>
    /// An item whose kind has no tab is not listed. Adding a serial twice just overwrites its tab.
    /// </summary>
    public void AddNewItem(InvenItemClient? item)
    {
        if (item is null)
            return;

        if (GetItemSubTypeToTabType(item.itemData.SubType, out var tab))
            m_NewItemSerialListPerTab[item.serial] = tab;
        CheckEquipIndicatorState(IndicatorState.New);
    }

    /// <summary>
    /// The result tells only that there was an item, not that it was a box or was added.
    /// </summary>
    public bool AddItem(InvenItemClient? item)
    {
        if (item is not null)
            AddAttentionableItem(item);
        return item is not null;
    }

    public bool RemoveItem(InvenItemClient? item)
    {
        if (item is not null)
            RemoveAttentionableItem(item);
        return item is not null;
    }

    /// <summary>
    /// Returns true for each usable box, also one already listed; the flag is worked out again only
    /// when the list has really grown.
    /// </summary>
    public bool AddAttentionableItem(InvenItemClient item)
    {
        if (!IsUsableBox(item, Selected, out var tab))
            return false;

        if (m_UsableBoxItemPerTab.TryAdd(item.serial, tab))
            CheckEquipIndicatorState(IndicatorState.Attention);
        return true;
    }

    public bool RemoveAttentionableItem(InvenItemClient item)
    {
        // Tests for a box only, not a usable one: use limits may have changed since it was listed,
        // and it must still come off the list.
        if (!IsBox(item, out _))
            return false;

        if (m_UsableBoxItemPerTab.Remove(item.serial))
            CheckEquipIndicatorState(IndicatorState.Attention);
        return true;
    }

    /// <summary>
    /// Falls back to the selected character when given null. The list is cleared first, so with no
    /// character at all it ends up empty.
    /// </summary>
    public void ReCalcUsableBoxItemPerTabInfo(CharacterObjectData? character)
    {
        m_UsableBoxItemPerTab.Clear();
        if ((character ?? Selected) is not { } owner)
            return;

        foreach (var item in ItemsOf(owner))
            AddAttentionableItem(item);
    }

    /// <param name="checkState">The marks to work out again.</param>
    public void CheckEquipIndicatorState(IndicatorState checkState)
    {
        // Drops the flags under check and keeps the rest; those that still hold are added back
        // below. With New and Attention set, a check of New that finds no new items leaves
        // Attention.
        var state = IndicatorState & ~checkState;
        // NeedsAttention runs only when asked for, since it walks several tables and raises an
        // event.
        if (checkState.HasFlag(IndicatorState.Attention) && NeedsAttention())
            state |= IndicatorState.Attention;
        if (checkState.HasFlag(IndicatorState.New) && m_NewItemSerialListPerTab.Count > 0)
            state |= IndicatorState.New;
        SetIndicatorState(state);
    }

    /// <param name="tabIndex">-1 for all.</param>
    public void ClearNewIndicator(int tabIndex)
    {
        foreach (var (serial, tab) in m_NewItemSerialListPerTab)
        {
            // Removing entries during the loop is allowed by Dictionary on modern .NET; adding one
            // here would throw.
            if (tabIndex == AllTabs || (int)tab == tabIndex)
                m_NewItemSerialListPerTab.Remove(serial);
        }
        CheckEquipIndicatorState(IndicatorState.New);
    }

    /// <summary>
    /// Null counts as an empty list. The New flag is worked out again after each tab.
    /// </summary>
    public void ClearNewIndicator(TabTypes[]? tabIndices)
    {
        foreach (var tab in tabIndices ?? [])
            ClearNewIndicator((int)tab);
    }

    public bool IsNewItem(int itemSerial) => m_NewItemSerialListPerTab.ContainsKey(itemSerial);

    /// <param name="tabIndex">-1 for any.</param>
    public bool HasNewItem(int tabIndex, int filterIndex) => Holds(m_NewItemSerialListPerTab, tabIndex == AllTabs ? TabTypes.Max : (TabTypes)tabIndex, filterIndex);

    /// <summary>
    /// Compares by the order of the enum: tabs before Costume belong to the bag, and Costume and
    /// later ones to HasCostumeNewItem. Moving a member of TabTypes can shift it from one to the
    /// other.
    /// </summary>
    public bool HasInvenNewItem() => m_NewItemSerialListPerTab.Values.Any(static tab => tab < TabTypes.Costume);

    public bool HasCostumeNewItem() => m_NewItemSerialListPerTab.Values.Any(static tab => tab >= TabTypes.Costume);

    public bool HasUsableBoxItem(TabTypes tabType, int filterindex) => Holds(m_UsableBoxItemPerTab, tabType, filterindex);

    /// <summary>
    /// Record stores the whole tab under 0, so a negative filter is raised to 0 here, as in the two
    /// methods below.
    /// </summary>
    public bool HasItemToEquipSlot(Slot slot, int filterIndex) => m_HasItemToEquipSlot.Contains((slot, Math.Max(filterIndex, 0)));

    public bool HasItemToPolishing(Slot slot, int filterIndex) => m_HasItemToPolishing.Contains((slot, Math.Max(filterIndex, 0)));

    public bool IsEquippedSlot(Slot slot, int filterIndex) => m_IsEquippedSlot.Contains((slot, Math.Max(filterIndex, 0)));

    /// <param name="tabType">Max for any.</param>
    public bool HasUnEquippedItem(TabTypes tabType, int filterindex)
    {
        // Both tests use the same filter. If the worn weapon has filter 1, the slot counts as
        // filled under 0 and 1 but as empty under 2, so a candidate with filter 2 gives a match
        // there.
        if (!SlotsOf(tabType).Any(slot => !IsEquippedSlot(slot, filterindex) && HasItemToEquipSlot(slot, filterindex)))
            return false;

        // While the wing slot limit is locked, the Wing tab shows the mark only for a new wing.
        // Other tabs, Max included, pass at once.
        return tabType != TabTypes.Wing || !Limits.IsContentLock(E_CONTENT_TYPE.WING_SLOTLIMIT, 0, 0) || HasNewItem((int)TabTypes.Wing, filterindex);
    }

    /// <summary>
    /// The cheap count comes first, so a character with nothing to polish skips the lock check and
    /// the walk over the slots.
    /// </summary>
    public bool HasOpenablePolishing(TabTypes tabType, int filterindex) =>
        m_HasItemToPolishing.Count > 0 && !Limits.IsContentLockPolishing() && SlotsOf(tabType).Any(slot => HasItemToPolishing(slot, filterindex));

    /// <summary>
    /// The collection is a live view of the bag, so nothing may be added to the bag while a caller
    /// loops over it.
    /// </summary>
    private static Dictionary<long, InvenItemClient>.ValueCollection ItemsOf(CharacterObjectData character) =>
        Store.GetOrCreateInventory(character.CharacterNumber)[InventoryOfCharacter.Bag.item].Items;

    private static bool IsBox(InvenItemClient item, out TabTypes tab) => GetItemSubTypeToTabType(item.itemData.SubType, out tab) && item.itemData.IsBox();

    /// <summary>
    /// Without an owner the limit is tested at level 0.
    /// </summary>
    private static bool IsUsableBox(InvenItemClient item, CharacterObjectData? owner, out TabTypes tab) =>
        IsBox(item, out tab) && !ItemUseLimitDataTable.instance.IsUseLimited(item.index, owner?.Level ?? 0);

    /// <summary>
    /// Max matches every slot, and a tab without slots, such as Material, matches none. Slots that
    /// are not named fall to Accessory, so a new slot of another kind needs its own case.
    /// </summary>
    private static IEnumerable<Slot> SlotsOf(TabTypes tab) => Enumerable.Range(0, (int)Slot.MAX).Cast<Slot>().Where(slot => tab == TabTypes.Max || tab == slot switch
    {
        Slot.WEAPON or Slot.SUBWEAPON => TabTypes.Weapon,
        Slot.TOP or Slot.BOTTOMS or Slot.GLOVES or Slot.SHOES or Slot.HEAD => TabTypes.Armor,
        Slot.WING => TabTypes.Wing,
        _ => TabTypes.Accessory,
    });

    /// <summary>
    /// A filter below 1 accepts each item of the tab without a look in the store. Otherwise an item
    /// that has left the store has no filter to compare and does not match.
    /// </summary>
    private static bool Holds(Dictionary<int, TabTypes> items, TabTypes tab, int filterIndex) => items.Any(item =>
        (tab == TabTypes.Max || item.Value == tab) && (filterIndex < 1 || Store.GetInvenItemClient(item.Key)?.itemData.filterIndex == filterIndex));

    /// <summary>
    /// Stores two pairs so that lookups need no search: an item with filter 2 answers for the whole
    /// tab (0) and for 2. With filter 0 both pairs are the same, and the set keeps one.
    /// </summary>
    private static void Record(HashSet<(Slot, int)> facts, Slot slot, InvenItemClient item)
    {
        facts.Add((slot, 0));
        facts.Add((slot, item.itemData.filterIndex));
    }

    /// <summary>
    /// The handlers ignore what has changed and rebuild for the selected character.
    /// </summary>
    private void OnCharacterObjectDataListChanged(CharacterObjectDataListImpl characters, ParameterType parameter) => Refresh(Selected);

    private void OnItemInventoryInfoChanged(InvenItemInformation store, ParameterType parameter) => Refresh(Selected);

    private void achieveManager_Updated(AchieveData? achievement) => Refresh(Selected);

    /// <summary>
    /// The order matters: the sets must be ready before the Attention check reads them, and
    /// vanished items must be gone before the New flag looks at the count. A null character leaves
    /// all marks as they were.
    /// </summary>
    private void Refresh(CharacterObjectData? character)
    {
        if (character is null)
            return;

        Update_HasItem(character);
        Update_IsEquippedSlot(character);
        CheckNewItemRemoval();
        CheckEquipIndicatorState(IndicatorState.New | IndicatorState.Attention);
    }

    private void Update_HasItem(CharacterObjectData character)
    {
        m_HasItemToPolishing.Clear();
        m_HasItemToEquipSlot.Clear();
        m_UsableBoxItemPerTab.Clear();
        foreach (var item in ItemsOf(character))
        {
            // Writes to the list directly rather than through AddAttentionableItem, so the flags
            // are worked out once at the end of Refresh and not for each box.
            if (IsUsableBox(item, character, out var tab))
                m_UsableBoxItemPerTab[item.serial] = tab;

            var slots = ItemDataTable.SubTypeToCharacterEquipSlots(item.itemData.SubType);
            // For an item that fits no slot the list may be null; the comparison is then false and
            // the loop does not run.
            for (var i = 0; i < slots?.Count; i++)
            {
                // These have two slots each, and count only where they are worn.
                if (item.itemData.SubType is EQUIP_ACC_EARRING or EQUIP_ACC_BRACELET && character.Equipments.GetEquippedItem(slots[i]) != item)
                    continue;

                if (InventoryOfCharacter.IsCandidate(item, character))
                    Record(m_HasItemToEquipSlot, slots[i], item);
                // An item without polishing data fails the pattern, so null needs no test of its
                // own.
                if (item.Polishing is { AllowPolishingGrade: true, AllowPolishingType: true, AllowPolishingItem: true, CanOpenAny: true })
                    Record(m_HasItemToPolishing, slots[i], item);
            }
        }
    }

    private void Update_IsEquippedSlot(CharacterObjectData character)
    {
        m_IsEquippedSlot.Clear();
        for (var slot = Slot.WEAPON; slot < Slot.MAX; slot++)
        {
            if (character.Equipments.GetEquippedItem(slot) is { } item)
                Record(m_IsEquippedSlot, slot, item);
        }
    }

    private void CheckNewItemRemoval()
    {
        // Items that were sold, used up or otherwise left the store lose their mark here, or the
        // New flag would stay on with nothing to show.
        foreach (var serial in m_NewItemSerialListPerTab.Keys)
        {
            if (Store.GetInvenItemClient(serial) is null)
                m_NewItemSerialListPerTab.Remove(serial);
        }
    }

    private bool NeedsAttention()
    {
        // Worked out before the other checks because listeners get the result each time, true or
        // false. The checks after it stop at the first that holds, with the stored sets ahead of
        // the walks over achievements and collections.
        var hasEmptySlot = HasUnEquippedItem(TabTypes.Max, 0);
        OnNeedToCheckEmptyEquipableSlot.DoEach(hasEmptySlot);
        return hasEmptySlot || HasOpenablePolishing(TabTypes.Max, 0) || HasUsableBoxItem(TabTypes.Max, 0)
            || HasOverLevelReward() || HasWingCollectionSkillLevelUp() || HasAttributeCollectionLevelUp();
    }
}
