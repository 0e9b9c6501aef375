public static partial class PacketFlow_Item
{
    /// <summary>
    /// Has an empty body, as do the three methods below: the reply is taken and nothing is changed.
    /// </summary>
    public static void SC_CharacterCostumeSet(SC_CharacterCostumeSet reply) { }

    public static void SC_CharacterCostumeSetHost(SC_CharacterCostumeSetHost reply) { }

    public static void SC_CharacterSetCurrentItemSet(SC_CharacterSetUsedItemSet reply) { }

    public static void SC_ItemWingGrowLv(SC_ItemWingGrowLv reply) { }
}
