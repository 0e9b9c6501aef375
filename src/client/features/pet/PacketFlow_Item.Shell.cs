public static partial class PacketFlow_Item
{
    public static void SC_CharacterPetWalkIngSet(SC_CharacterPetWalkIngSet reply) { }

    public static void SC_CharacterPetWalkIngSetHost(SC_CharacterPetWalkIngSetHost reply) { }
}
