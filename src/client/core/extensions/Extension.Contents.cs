/*
 * Translates single values for display or for another part of the client: match commands, match
 * types, boss grades, sort orders, times and attributes. The methods are independent of each other
 * and keep no state. Texts, scene names and the server's time come from shared instances, which
 * must be ready before the methods that use them are called.
 */
namespace Brask;

// Small rules that matching, raids, sorting and timetables share.
public static partial class Extension
{
    /// <summary>The name of a content in quotes, for announcements of a match.</summary>
    public static string ToContentString(this E_MATCH_CMD command, int contentMapIndex)
    {
        // Dungeon, quest and tower commands put a bracketed kind before the scene's name, as in
        // '[kind]name'; the other four listed commands give just 'name'.
        var prefix = command switch
        {
            E_MATCH_CMD.DUNGEON_JOIN_REQ => Labelled(TextEnum.MESSAGE_UIPageList_23),
            E_MATCH_CMD.QUEST_JOIN_REQ => Labelled(TextEnum.MESSAGE_UIPageList_20),
            E_MATCH_CMD.TOWER_PARTY_JOIN_REQ => Labelled(TextEnum.UI_ARENA_TOWER),
            E_MATCH_CMD.ARENA_COLOSSEUM_JOIN_REQ or E_MATCH_CMD.DUNGEON_PARTY_RAID_JOIN_REQ or E_MATCH_CMD.ARENA_PVP_JOIN_REQ
                or E_MATCH_CMD.GUILD_DUNGEON_JOIN_REQ => "'",
            _ => "",
        };
        return SceneDataTable.instance.Get(contentMapIndex) is { } scene ? $"{prefix}{scene.SceneName}'" : prefix;

        static string Labelled(TextEnum kind) => $"'[{TextDataTable.instance.GetText(kind)}]";
    }

    /// <summary>
    /// A type other than these two gives None.
    /// </summary>
    public static PartyMatchingManager.PartyMatchTypes GetPartyMatchType(this E_MATCH_TYPE type) => type switch
    {
        E_MATCH_TYPE.RAID_MATCH => PartyMatchingManager.PartyMatchTypes.DungeonPartyRaid,
        E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH => PartyMatchingManager.PartyMatchTypes.GenocideDungeon,
        _ => PartyMatchingManager.PartyMatchTypes.None,
    };

    public static string ToBossGradeSprite(this IndunRulePartyRaidData.BossGradeTypes grade)
    {
        // The grade's number, padded to two digits, picks the icon, so a grade of 3 gives
        // Icon_PartyRaid_03.
        if (grade is >= IndunRulePartyRaidData.BossGradeTypes.Easy and <= IndunRulePartyRaidData.BossGradeTypes.VeryHard)
            return $"Icon_PartyRaid_{(int)grade:00}";

        // An unknown grade is logged, not thrown, and the first icon is returned so that the
        // caller still has one to show.
        CrashReporter.instance.LogException(new NotSupportedException($"not supported type : {grade}"));
        return "Icon_PartyRaid_01";
    }

    /// <summary>
    /// Complex has no opposite and stays as it is.
    /// </summary>
    public static ItemComparerBase.OrderType GetToggleValue(this ItemComparerBase.OrderType order) => order switch
    {
        ItemComparerBase.OrderType.DESC => ItemComparerBase.OrderType.ASC,
        ItemComparerBase.OrderType.ASC => ItemComparerBase.OrderType.DESC,
        _ => ItemComparerBase.OrderType.Complex,
    };

    /// <summary>By the server's clock.</summary>
    public static bool IsExpired(this DateTime time) => time.Ticks <= NetworkManager.instance.serverTime.GetCurrentTime(useUnscaledTime: true, useCheatableTime: false).Ticks;

    /// <summary>On a clock of twelve hours, where midnight is 0 and noon is 12.</summary>
    public static string ToHMString(this DateTime time)
    {
        var texts = TextDataTable.instance;
        var half = texts.GetText(time.Hour < 12 ? TextEnum.CONFLICT_START_TIME_AM : TextEnum.CONFLICT_START_TIME_PM);
        // 15:05 passes 3 and 5, with the afternoon's text chosen above.
        return texts.GetTextFormat(TextEnum.CONFLICT_START_TIME_FORMAT, half, time.Hour > 12 ? time.Hour - 12 : time.Hour, time.Minute);
    }

    /// <summary>The plain attack for no attribute; 0 when the list lacks the stat.</summary>
    public static int GetAttributeAttack(this StatusList stats, E_ATTRIBUTE_OPTION_TYPE attribute) =>
        (int)(stats.statArr?.ElementAtOrDefault((int)UtilCode.GetDamageStatusTypeByAttributeType(attribute) - 1) ?? 0);
}
