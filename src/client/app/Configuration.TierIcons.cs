public partial class Configuration
{
    public static bool ShowMyInfoColosseumTier { get; set; }
    public static bool ShowMyInfoArenaTier { get; set; }

    /// <summary>Beside the player's name stands the icon of one arena.</summary>
    public static void UpdateCharacterSelectedTierInfo(E_TIER_ICON_SHOW_TYPE type)
    {
        // Any other type leaves both switches as they were, rather than turning them off.
        if (type is not (E_TIER_ICON_SHOW_TYPE.COLOSSEUM or E_TIER_ICON_SHOW_TYPE.ARENA))
            return;

        // Each switch is set from the same value, so one goes on as the other goes off: ARENA
        // gives false here and true below.
        ShowMyInfoColosseumTier = type == E_TIER_ICON_SHOW_TYPE.COLOSSEUM;
        ShowMyInfoArenaTier = type == E_TIER_ICON_SHOW_TYPE.ARENA;
    }
}
