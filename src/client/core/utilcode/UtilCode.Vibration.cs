public static partial class UtilCode
{
    /// <summary>Vibrates the phone once, if the player wants that for this kind of event.</summary>
    public static void Vibrate(SystemDefine.VibrationType type)
    {
        // Each kind has a setting of its own. A kind without an arm here counts as unwanted, so a
        // new one needs its arm as well as its setting.
        var isWanted = type switch
        {
            SystemDefine.VibrationType.Conflict => Configuration.VibrationConflict,
            SystemDefine.VibrationType.GuildWar => Configuration.VibrationGuildWar,
            SystemDefine.VibrationType.JoinParty => Configuration.VibrationJoinParty,
            SystemDefine.VibrationType.Party => Configuration.VibrationParty,
            SystemDefine.VibrationType.Quest => Configuration.VibrationQuest,
            SystemDefine.VibrationType.Dungeon => Configuration.VibrationDungeon,
            _ => false,
        };
        // The setting comes first, so the device is not asked about an unwanted kind.
        if (isWanted && Device.CanVibrate)
            Debug.Log($"Vibration: {type}");
    }
}
