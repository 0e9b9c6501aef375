/*
 * Sends the soul requests and applies the replies. Both requests go out through LockAndSend, and
 * each reply handler unlocks the type of its own request before anything else.
 * SC_CharacterSoulItemUnequipAllSet has no request here and so unlocks nothing. Failed results are
 * logged and change no data.
 */
using BNetwork;

// Soul spheres, destroyed soul items and the list of the best enchanters.
public static partial class PacketFlow_Awaken
{
    public static void CS_CharacterSoulSphereEnchant(CS_CharacterSoulSphereEnchant request) => PacketFlow.LockAndSend(request);

    public static void SC_CharacterSoulSphereEnchant(SC_CharacterSoulSphereEnchant reply)
    {
        // Stands before the check of the result, because a failed reply must release the request
        // as well.
        PacketLock<CS_CharacterSoulSphereEnchant>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
            UserDataStorage.SoulSphereAmplifyInfo.Value.OnSC_CharacterSoulSphereEnchant(reply);
        else
            GameServerHandler.LogOnFail(reply, reply.result);
    }

    public static void SC_CharacterSoulItemUnequipAllSet(SC_CharacterSoulItemUnequipAllSet notice)
    {
        if (notice.result == E_RESULT.SUCCESSED)
            PresetHandler.UpdateSoulItemPresetByDestruction(notice.charNo, (E_CHARACTER_PRESET_TYPE)notice.currentPresetIdx, notice.soulItemPresetArr, notice.currentPresetStatusData);
        else
            GameServerHandler.LogOnFail(notice, notice.result);
    }

    public static void Secd_CS_SoulItemEnchantTopLevelCharacterList() => PacketFlow.LockAndSend(new CS_SoulItemEnchantTopLevelCharacterList());

    /// <summary>
    /// The list is not stored: it goes to the keeper's screen if that can be found, and is dropped
    /// otherwise.
    /// </summary>
    public static void Recv_SC_SoulItemEnchantTopLevelCharacterList(SC_SoulItemEnchantTopLevelCharacterList reply)
    {
        PacketLock<CS_SoulItemEnchantTopLevelCharacterList>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
            GameServerHandler.LogOnFail(reply, reply.result);
        else if (PacketFlow.TryGetScreen<UI_AwakenSoulStrong_NPC>(out var screen))
            screen.UpdateView(reply.topLevelCharacterList);
    }
}
