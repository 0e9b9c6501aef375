public static partial class PacketFlow_Item
{
    public static void CS_FieldUseItem(int itemSerial, int useCount, int option) { }

    public static void SC_InvenItem(SC_InvenItem notice)
    {
        UserDataStorage.ItemInventoryInfo.Value.OnSN_InvenItem(notice);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
    }
}
