public static partial class PacketFlow_Item
{
    public static void CS_FieldUseItem(int itemSerial, int useCount, int option) { }
}
