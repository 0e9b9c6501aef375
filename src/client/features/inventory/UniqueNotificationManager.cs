/*
 * Keeps the serials of newly gained unique items by tab, for the marks on slots, and for popups
 * still to come. TryEnqueue enters an item in all of these; OnVisible moves it from the waiting
 * serials to the queue, and Update shows the queue one popup at a time. A kill only promises an
 * item index, which OnUpdateKillMobItem turns into an item when its bag record arrives. Changes to
 * the marks raise m_IsDirty, so that several of them cost the inventory one refresh.
 */
using Engine;
using TabTypes = UI_CharacterInfo.TabTypes;

/// <summary>Marks the unique items that the player has newly gained, and shows each once in a popup of its own.</summary>
public sealed class UniqueNotificationManager : GameAppManager
{
    private const float DELAY = 0.1f;

    /// <summary>
    /// Tells which marks go when a tab is cleared. A click on an item takes its serial from
    /// m_TagItemSlotUniqueItems alone, so serials here can outlast their mark.
    /// </summary>
    private readonly Dictionary<TabTypes, HashSet<long>> m_TagUniqueItems = [];
    private readonly Dictionary<ePetTab, HashSet<long>> m_TagUniquePetItems = [];
    private readonly Dictionary<UI_Rune.TabInventory, HashSet<long>> m_TagUniqueRuneItems = [];
    private readonly HashSet<long> m_TagItemSlotUniqueItems = [];

    /// <summary>These get their popup when a slot first shows them.</summary>
    private readonly HashSet<long> m_PopupNotifyUniqueItems = [];
    private readonly Queue<ItemClient> m_NotificationQueue = [];

    /// <summary>Promised by a kill, and not in the bag yet.</summary>
    private readonly HashSet<uint> m_KillMobUniqueItemIndex = [];
    private float m_RemainDelay = DELAY;
    private bool m_IsDirty;

    /// <summary>
    /// Stays true in the pause between two popups, as long as the queue holds another.
    /// </summary>
    public bool IsPlaying => m_NotificationQueue.Count > 0 || IsPopupOpen;

    private static bool IsPopupOpen => PacketFlow.TryGetScreen<UI_UniqueRewardItem_Popup>(out _);

    public override void OnFrame() => Update(Clock.Delta);

    public void Update(float deltaTime)
    {
        UpdateUniqueItem();
        // Counted down before the test below: with steps of 0.04, 0.1 falls to -0.02 in the third
        // update, and that one may show a popup. It also runs on while a popup is open.
        if (m_RemainDelay > 0)
            m_RemainDelay -= deltaTime;
        // Whatever holds the popup back, the item stays queued and is tried again in the next
        // update.
        if (m_NotificationQueue.Count == 0 || m_RemainDelay > 0 || IsPopupOpen || !GameApp.instance.OpeningQueue.CanShow<UI_UniqueRewardItem_Popup>())
            return;

        UI_UniqueRewardItem_Popup.Show(m_NotificationQueue.Dequeue());
        m_RemainDelay = DELAY;
    }

    /// <summary>False for what is not a unique item in a bag.</summary>
    public bool TryEnqueue(ItemClient? item)
    {
        // A reward without a bag record has no serial to remember, so it is turned away like an
        // item that is not unique.
        if (item is not { IsUnique: true, invenItemClient: { serial: not InvenItemClient.Invalid_Serial } held })
            return false;

        TabSetOf(held).Add(held.serial);
        m_TagItemSlotUniqueItems.Add(held.serial);
        m_PopupNotifyUniqueItems.Add(held.serial);
        // Raises the flag and returns true in one step.
        return m_IsDirty = true;
    }

    public void TryEnqueue(RewardResultData result) => TryEnqueue(result.RewardItems);

    public void TryEnqueue<T>(IEnumerable<T> items) where T : ItemClient
    {
        foreach (var item in items)
            TryEnqueue(item);
    }

    public void OnVisible(ItemClient? item)
    {
        // Remove succeeds once per entry, so a slot that is redrawn does not queue its item again.
        // A null item gives Invalid_Serial, which TryEnqueue never stores, so the item queued is
        // not null.
        if (m_PopupNotifyUniqueItems.Remove(SerialOf(item)))
            m_NotificationQueue.Enqueue(item!);
    }

    public void OnRewardKillMobItem(Reward reward)
    {
        // The reward has no serial yet, so the item index is what links it to the later record.
        if (reward.isUnique)
            m_KillMobUniqueItemIndex.Add(reward.refIndex);
    }

    public void OnUpdateKillMobItem(InvenItem record)
    {
        // The promise is used up by Remove even if no item can be made from the record.
        if (!m_KillMobUniqueItemIndex.Remove(record.dwItemIndex) || InvenItemClient.Create(record) is not { } item)
            return;

        // TryEnqueue refuses an item without this flag.
        item.IsUnique = true;
        TryEnqueue(item);
        // Queues the popup at once instead of waiting for a slot to show the item.
        OnVisible(item);
    }

    public bool IsUnique(ItemClient? item) => m_TagItemSlotUniqueItems.Contains(SerialOf(item));

    public void UpdateUniqueTag(InvenItemClientContainer bag)
    {
        foreach (var item in bag.Items)
            item.IsUnique = IsUnique(item);
    }

    public void UpdateUniqueItem()
    {
        if (!m_IsDirty)
            return;
        // Lowered before the refresh, so that a change made during it is kept for the next one.
        m_IsDirty = false;
        UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().UpdateUniqueInfo();
    }

    public void ClearUniqueTag(TabTypes tab) => ClearTab(m_TagUniqueItems, tab);

    public void ClearUniquePetTag(ePetTab tab) => ClearTab(m_TagUniquePetItems, tab);

    public void ClearUniqueRuneTag(UI_Rune.TabInventory tab) => ClearTab(m_TagUniqueRuneItems, tab);

    /// <summary>
    /// Leaves the tab sets in place and waits for the next Update to refresh, whereas clearing a
    /// single tab drops its set and refreshes at once.
    /// </summary>
    public void ClearUniqueTag() => Unmark(m_TagUniqueItems.Values);

    public void ClearUniquePetTag() => Unmark(m_TagUniquePetItems.Values);

    public void ClearUniqueRuneTag() => Unmark(m_TagUniqueRuneItems.Values);

    /// <summary>The player has clicked it. True when its slot has to be drawn again.</summary>
    public bool ClearUniqueTag(ItemClient item)
    {
        (var wasUnique, item.IsUnique) = (item.IsUnique, false);
        m_TagItemSlotUniqueItems.Remove(SerialOf(item));
        // An item from the bag is redrawn in any case, another only if it bore the mark.
        return item.invenItemClient is not null || wasUnique;
    }

    /// <summary>The next character has not found what waits for its popup.</summary>
    public void ForgetFinds()
    {
        m_NotificationQueue.Clear();
        m_KillMobUniqueItemIndex.Clear();
    }

    public void ClearNotify() => m_PopupNotifyUniqueItems.Clear();

    public void ClearPopupNotify(ItemClient? item) => m_PopupNotifyUniqueItems.Remove(SerialOf(item));

    /// <summary>
    /// Items without a bag record share Invalid_Serial, which is in none of the sets, so lookups
    /// and removals for them find nothing.
    /// </summary>
    private static long SerialOf(ItemClient? item) => item?.invenItemClient?.serial ?? InvenItemClient.Invalid_Serial;

    private static HashSet<long> SetOf<TTab>(Dictionary<TTab, HashSet<long>> tabs, TTab tab) where TTab : notnull =>
        tabs.TryGetValue(tab, out var serials) ? serials : tabs[tab] = [];

    /// <summary>
    /// Pets and runes are sorted out first because they have tabs of their own; a sub type that no
    /// tab claims falls to Material.
    /// </summary>
    private HashSet<long> TabSetOf(InvenItemClient item)
    {
        var (type, subType) = (item.itemData.Type, item.itemData.SubType);
        if (type == E_ITEM_TYPE.PET || type.IsPetMaterialType())
            return SetOf(m_TagUniquePetItems, PetIndicatorInformation.GetTab(item));
        if (type == E_ITEM_TYPE.RUNE || subType == E_ITEM_SUB_TYPE.RUNE_UPGRADE_STONE)
            return SetOf(m_TagUniqueRuneItems, RuneIndicatorInformation.GetItemSubTypeToTabType(subType, out var runeTab) ? (UI_Rune.TabInventory)runeTab : UI_Rune.TabInventory.Material);
        if (subType == E_ITEM_SUB_TYPE.ESSENCE_SUBWEAPON)
            return SetOf(m_TagUniqueItems, TabTypes.Weapon);
        return SetOf(m_TagUniqueItems, EquipIndicatorInformation.GetItemSubTypeToTabType(subType, out var tab) ? tab : TabTypes.Material);
    }

    private void ClearTab<TTab>(Dictionary<TTab, HashSet<long>> tabs, TTab tab) where TTab : notnull
    {
        if (!tabs.Remove(tab, out var serials))
            return;
        Unmark([serials]);
        UpdateUniqueItem();
    }

    private void Unmark(IEnumerable<HashSet<long>> tabs)
    {
        foreach (var serials in tabs)
            m_TagItemSlotUniqueItems.ExceptWith(serials);
        m_IsDirty = true;
    }
}
