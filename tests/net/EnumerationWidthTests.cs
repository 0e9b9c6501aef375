/*
 * Compares the width in which PackHelper writes each listed enumeration with the width of the list
 * that names it. The names are looked up by reflection, and WidthOf leads from the type found to
 * the generic WrittenBytes, which does the writing. Mismatches are gathered first, so one run
 * reports them all.
 */
using System.Reflection;

namespace Tests.Net;

/// <summary>
/// What the server expects of every enumeration that messages carry. A wrong declaration would shift all fields behind it.
/// </summary>
public class EnumerationWidthTests
{
    /// <summary>
    /// What counts is the number of bytes written, not the declared underlying type: an int
    /// enumeration marked with TravelsAsByte belongs here as well. Spaces and line breaks both
    /// separate names, so the layout of the list is free.
    /// </summary>
    private const string OneByte = """
        ArenaPlayType ArenaPosActionCmdType ArenaTargetingStatusType BattleFieldEntryType ChatMessageContentType ChatMessageType
        ChatReceiverType ChatReportType ChatRequestType ChatRequestTypeEx DimensionRaidPlayResult DimensionRaidRewardType
        E_ARENA_LEAGUE E_ARENA_MATCH_RESULT E_ARENA_REWARD_STATUS E_ARENA_REWARD_WHY E_ARENA_TYPE E_ATTRIBUTE_OPTION_TYPE
        E_CHAR_STATE E_CHARACTER_PRESET_TYPE E_FIELD_JOIN_TYPE E_GUILD_BUFF_DELIVERY E_GUILD_CATEGORY E_GUILD_DONATION_METHOD_TYPE
        E_GUILD_JOIN_REQ_TYPE E_GUILD_JOIN_TYPE E_GUILD_MEMBER_TYPE E_ITEM_TYPE E_MAPEVENT_ACTION_TYPE E_MAPEVENT_CONDITION_TYPE
        E_MAPEVENT_OBJECT_TYPE E_MARKET E_MARKET_HISTORY_ACTION E_MARKET_STATE E_OS_TYPE E_RANK_ADJUST_STATE E_RANK_TOTAL_TYPE
        E_REALM E_SIEGE_BID_STATUS E_SIEGE_OPEN_CONTENTS_TYPE E_SIEGE_WAR_JOINABLE_STATE E_SIEGE_WAR_MATCHUP_STATE E_SKILL_WORK_TYPE
        E_SQUAD_TYPE E_TIER_ICON_SHOW_TYPE E_USER_MATCH_STATE FieldBossRewardGrade FriendRequestState GuildWarCommanderType
        GuildWarJoinableState GuildWarMatchupResult GuildWarMatchupResultReason GuildWarMatchupState GuildWarProgressNotifyType
        GuildWarRewardType GuildWarType HostActionCmd IndunJoinType KillMobRewardType ManualMatchState PartyMemberState
        PartyRaidPosActionCmdType PlayerControlType SeasonEventState StateActionEvent TowerPosActionCmdType
        """;

    private const string FourBytes = """
        CharacterWingStateType ConflictPlayEvent D_COUPON E_AWAKEN_TRANSFORMATION_STATE E_CHARACTER_FORM E_CHARACTER_SOUL_SPHERE_SLOT
        E_GUILD_HALL_RAID_RESULT E_GUILD_NEWS_TYPE E_ITEM_SUB_TYPE E_LOGIN_MEM_TYPE E_LOGIN_SERVICE_ID E_MAP_TYPE E_MATCH_CMD
        E_MATCH_TYPE E_PRICE_TYPE E_RANK_INDEX E_REGION_ACTION E_REGION_TYPE E_RESULT E_REWARD_TYPE E_REWARD_WHY E_SPECIALIZE_SEQ
        FIELD_STATE HostObjective PartyRule PartyType PetSetType QUEST_CANCEL_REASON QUEST_TARGET
        """;

    [Fact]
    public void Enumerations_travel_in_the_width_that_the_server_expects()
    {
        // A lookup keeps several enumerations of the same name from different namespaces, and all
        // of them are checked. For an unknown name it gives an empty group instead of throwing, so
        // a listed name that matches no top-level enumeration adds nothing to the result.
        var declared = typeof(Packet).Assembly.GetTypes().Where(type => type.IsEnum && !type.IsNested).ToLookup(type => type.Name);
        // An enumeration listed under OneByte that writes four bytes yields a line ending in "must
        // travel as 1 byte(s), not 4".
        var wrong =
            from list in new[] { (Names: OneByte, Width: 1), (Names: FourBytes, Width: 4), (Names: "RevengeMemoryState", Width: 2) }
            from name in list.Names.Split((char[])[' ', '\n'], StringSplitOptions.RemoveEmptyEntries)
            from type in declared[name]
            where WidthOf(type) != list.Width
            select $"{name} must travel as {list.Width} byte(s), not {WidthOf(type)}";

        Assert.Empty(wrong);
    }

    /// <summary>
    /// The type is known only at run time, so the generic method has to be closed over it by
    /// reflection. Without both binding flags GetMethod would not find a private static method; the
    /// nulls stand for no instance and no arguments.
    /// </summary>
    private static int WidthOf(Type type) =>
        (int)typeof(EnumerationWidthTests).GetMethod(nameof(WrittenBytes), BindingFlags.NonPublic | BindingFlags.Static)!
            .MakeGenericMethod(type).Invoke(null, null)!;

    private static int WrittenBytes<T>() where T : unmanaged, Enum
    {
        // Eight bytes hold even an enumeration based on long. Writing starts at 0, so the offset
        // afterwards is the width.
        var writer = new SerializerWriter(new byte[8]);
        // The default will do even where no member is zero, since only the width is of interest.
        var value = default(T);
        PackHelper.Serialize(writer, ref value);
        return writer.GetOffset();
    }
}
