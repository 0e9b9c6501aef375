public static partial class PacketFlow_Item
{
    public static void SC_CharacterPetWalkIngSet(SC_CharacterPetWalkIngSet reply, bool isPresetChange = false) =>
        PresetHandler.CachePetPreset((E_CHARACTER_PRESET_TYPE)reply.petSetIdx, reply.petPreset);

    public static void SC_CharacterPetWalkIngSetHost(SC_CharacterPetWalkIngSetHost relay, bool isPresetChange = false) { }

    public static void SC_PetGrowLv(SC_PetGrowLv reply) => ApplyGrowth(reply, reply.eResult, Store.OnSC_PetGrowLevelUp);

    public static void SendPetEquip(int petSerial, InvenItemClient item) { }

    private static void ApplyGrowth<T>(T reply, E_RESULT result, Action<T> apply) where T : Packet
    {
        if (Succeeded(reply, result))
            apply(reply);
    }
}
