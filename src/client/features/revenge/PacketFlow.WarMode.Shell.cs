public static partial class PacketFlow
{
    /// <summary>
    /// Sends nothing and ignores the flag; the player only gets a message.
    /// </summary>
    public static void CS_ChangeCharacterWarModeFlag(bool isWarModeFlagOn) => ContentLimitManager.ShowNotReady();

    public static void SC_UpdateCharacterWarModeFlag(SC_UpdateCharacterWarModeFlag notice) { }
}
