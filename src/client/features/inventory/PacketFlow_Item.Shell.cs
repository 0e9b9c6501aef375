public static partial class PacketFlow_Item
{
    /// <summary>
    /// Int variables for count and option choose this overload, whose body is empty; the one with
    /// ushort and long is the one that sends.
    /// </summary>
    public static void CS_FieldUseItem(int itemSerial, int useCount, int option) { }

    public static void SC_InvenItem(SC_InvenItem notice)
    {
        // The store takes the notice first and its listeners are told second, so what they read is
        // already up to date.
        UserDataStorage.ItemInventoryInfo.Value.OnSN_InvenItem(notice);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
    }

    /// <summary>
    /// Reads nothing from the reply and changes no store, as do the other handlers here with empty
    /// bodies.
    /// </summary>
    public static void SC_UpdateCoinCash(SC_UpdateCoinCash reply) { }

    public static void SC_ItemUpdateSlot(SC_ItemUpdateSlot reply) { }

    public static void SC_ItemLock(SC_ItemLock reply) { }

    public static void SC_ItemRewardMail(SC_ItemRewardMail reply) { }

    public static void SC_ItemCombine(SC_ItemCombine reply) { }

    public static void SC_ItemCombineLimit(SC_ItemCombineLimit reply) { }

    public static void SC_ItemDecomposition(SC_ItemDecomposition reply) { }

    public static void SC_SealedItemOpenMulti(SC_SealedItemOpenMulti reply) { }

    public static void SC_ExpiredItems(SC_ExpiredItems reply) { }

    public static void SC_FieldUseItem(SC_FieldUseItem reply) { }

    /// <summary>
    /// Created once and never replaced, so a listener can keep its subscription.
    /// </summary>
    public static XAction OnPlayerPetChanged { get; } = new();

    public static XAction OnPlayerSoulEquipChanged { get; } = new();

    public static XAction<int, int> OnItemUpgrade { get; } = new();

    public static XAction<int, int> OnItemCompose { get; } = new();

    public static XAction<int> OnEthosEquip { get; } = new();

    public static XAction<int, int> OnPlayerItemAdd { get; } = new();

    public static XAction<long> OnItemWingLevelup { get; } = new();
}
