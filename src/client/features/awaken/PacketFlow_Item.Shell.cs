public static partial class PacketFlow_Item
{
    public static void SC_CharacterSoulItemEquipSet(SC_CharacterSoulItemEquipSet reply) { }

    /// <summary>
    /// A message type of its own, and so a handler apart from the one above.
    /// </summary>
    public static void SC_CharacterSoulItemEquipSetHost(SC_CharacterSoulItemEquipSetHost reply) { }
}
