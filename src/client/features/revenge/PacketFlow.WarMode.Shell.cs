public static partial class PacketFlow
{
    public static void CS_ChangeCharacterWarModeFlag(bool isWarModeFlagOn) => ContentLimitManager.ShowNotReady();
}
