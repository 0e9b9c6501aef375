// Whether the character takes part in fights between players.
public static partial class PacketFlow
{
    public static void CS_ChangeCharacterWarModeFlag(bool isWarModeOn)
    {
        // Held until SC_UpdateCharacterWarModeFlag releases it under the same type.
        PacketLock<CS_ChangeCharacterWarModeFlag>.Lock(useScreenLock: false);
        NetworkManager.instance.SendToGameServer(new CS_ChangeCharacterWarModeFlag { isWarModeFlagOn = isWarModeOn });
    }

    public static void SC_UpdateCharacterWarModeFlag(SC_UpdateCharacterWarModeFlag notice)
    {
        PacketLock<CS_ChangeCharacterWarModeFlag>.Unlock();
        // The stored mode changes only here, on the server's word, and not when the request is
        // sent.
        UserDataStorage.AccountInfo.Value.SetWarMode(notice.isWarModeFlagOn);
    }
}
