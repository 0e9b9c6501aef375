// Which slots are open, and which moonstones they take.
public sealed partial class MoonstoneManager
{
    private static MoonstoneSlotDataTable Slots => MoonstoneSlotDataTable.instance;

    public static bool IsValidMoonstoneSlot(short page, short slotIndex) => Slots.IsValidPageAndSlotIndex(page, slotIndex);

    /// <summary>The quest that opens the slot for the player's realm; 0 for none.</summary>
    public static int GetSlotLimitQuestIndex(MoonstoneSlotData? slotData) => slotData?.LimitQuestIndexOf(SceneDataTable.SelectedRealm) ?? 0;

    /// <summary>
    /// A slot without a quest for the selected realm counts as closed, not as free to use. Null
    /// data also ends up as 0 and so as closed.
    /// </summary>
    public static bool IsOpenedSlot(MoonstoneSlotData? slotData) => GetSlotLimitQuestIndex(slotData) is not 0 and var quest && QuestManager.instance.IsCompletedQuest(quest);

    public static string GetSlotText(MoonstoneSlotData slotData) => SceneDataTable.SelectedRealm switch
    {
        E_REALM.TARSK => slotData.TarskText,
        E_REALM.HOLLIN => slotData.HollinText,
        _ => "",
    };

    /// <summary>
    /// Only asks whether the moonstone belongs to the map. Whether a slot there is open or empty is
    /// up to the caller.
    /// </summary>
    public static bool IsCompatibleMap(int mapIndex, InvenItemClient? moonstone) => moonstone is not null && MoonstoneRules.Loaded.Fits((int)moonstone.index, mapIndex);

    public static bool IsCompatibleSlot(MoonstoneSlotData? slotData, InvenItemClient? moonstone) => slotData is not null && IsCompatibleMap(slotData.LimitLinkMapIndex, moonstone);

    public static bool HasCompatibleSlotsInPage(MoonstonePageData? pageData, InvenItemClient? moonstone) => pageData is not null && HasCompatibleSlotsInPage(pageData.Page, moonstone);

    /// <summary>
    /// The comparison with true makes a page without a slot list give false.
    /// </summary>
    public static bool HasCompatibleSlotsInPage(short page, InvenItemClient? moonstone) => Slots.GetListInPage(page)?.Exists(slot => IsCompatibleSlot(slot, moonstone)) == true;

    public MoonstoneSlotData? FindEquipableEmptySlotDataInPage(MoonstonePageData? pageData, InvenItemClient? moonstone) =>
        pageData is null ? null : FindEquipableEmptySlotDataInPage(pageData.Page, moonstone);

    /// <summary>
    /// Gives the first slot in the order of the table that is open, takes the moonstone and is
    /// empty, or null if there is none. The table says nothing about occupancy, so that comes from
    /// the player's equipment.
    /// </summary>
    public MoonstoneSlotData? FindEquipableEmptySlotDataInPage(short page, InvenItemClient? moonstone) =>
        Slots.GetListInPage(page)?.Find(slot => IsOpenedSlot(slot) && IsCompatibleSlot(slot, moonstone) && !MoonstoneEquipments.IsEquippedSlot(slot));

    /// <summary>
    /// Closed slots count too, so a page with an empty slot that is still locked is not full. A
    /// page unknown to the table gives false.
    /// </summary>
    public bool IsFullEquippedPage(short page) => Slots.GetListInPage(page)?.TrueForAll(MoonstoneEquipments.IsEquippedSlot) == true;

    /// <summary>For the characters of either realm.</summary>
    public static bool HasAnyRelatedSlotsWithQuest(int questIndex) =>
        Slots.AllSlotDataList.Any(slot => slot.LimitQuestIndexHollin == questIndex || slot.LimitQuestIndexTarsk == questIndex);

    /// <summary>Names the region that the moonstone belongs to; empty for none.</summary>
    public static string GetRegionText(InvenItemClient moonstone) =>
        SceneDataTable.instance.Get(RegionOf(moonstone)) is { } region ? TextEnum.UI_MOONSTONE_MSG_04.Text(region.OrderMain) : "";

    /// <summary>
    /// Looked up by item index, so moonstones of the same item share a region.
    /// TryAddEquipableMoonstoneMapIndices accepts only results above 0 as a region.
    /// </summary>
    private static int RegionOf(InvenItemClient moonstone) => MoonstoneMapLinkDataTable.instance.FindMapIndexFromItem((int)moonstone.index);
}
