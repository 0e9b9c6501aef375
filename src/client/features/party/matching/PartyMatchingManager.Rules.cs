/*
 * Decides from rule tables, content locks and a user's whereabouts whether he can be invited, and
 * gives the party size, ticket and label that go with a content. GetUserInviteState asks in a
 * fixed order and returns the first obstacle: the content's own conditions, the level, then the
 * map. Map 0 normally bars a user, but guild matches let it pass once the earlier checks are met.
 * The methods keep no state of their own and read the tables and user data afresh, so a result
 * holds only for the moment of the call.
 */
using InviteState = PartyUser.UserInviteState;
using SceneType = SceneData.SceneType;

// Who can come along into a content, how many it takes, and which ticket it costs.
public sealed partial class PartyMatchingManager
{
    /// <summary>
    /// The party size assumed when a content has no row in the party rules.
    /// </summary>
    private const int UsersWithoutRule = 100;

    private static E_REALM Realm => FieldBossOpen.GetUserRealm();
    private static IndunRuleDataTable DungeonRules => IndunRuleDataTable.instance;

    /// <summary>
    /// Counts as 0 while no realm is selected.
    /// </summary>
    public static int CountOwnTickets(E_TICKET_TYPE type) => UserDataStorage.AccountInfo.Value.SelectedRealm?.TicketInfos.GetCount(type) ?? 0;

    /// <summary>Whether the content takes the user, and whether he is free for it where he is.</summary>
    public static InviteState GetUserInviteState(PartyMatchTypes kind, int mapIndex, int subType, PartyUser user) =>
        GetUserInviteStateByContents(kind, mapIndex, subType, user) is var state and not InviteState.CanInvite ? state
        : DungeonRules.GetItemFromPool(mapIndex)?.IsAvailableOnLevel(user.CharacterLevel) == false ? InviteState.LevelLimit
        // The server's characters are on no map until they come along.
        : IsGuildMatch(kind) && user.MapIndex == 0 ? InviteState.CanInvite
        : GetMatchUserInviteStateByMapIndex(user.MapIndex);

    /// <summary>
    /// Looks only at the content's conditions, not at the user's map, except for the dimension
    /// raid, which demands its lobby. Kinds without an arm, such as ArenaPvp, set no condition. For
    /// a battlefield subType is an upper level bound that is itself excluded: with 50, level 49
    /// goes on to the lock check and level 50 gets LevelLimit. For an infiltration the user must be
    /// past the required quest group: if 12 is required, progress 12 is still limited and 13
    /// passes. A missing infiltration row adds no quest condition.
    /// </summary>
    public static InviteState GetUserInviteStateByContents(PartyMatchTypes kind, int mapIndex, int subType, PartyUser user) => kind switch
    {
        PartyMatchTypes.Indun or PartyMatchTypes.DungeonPartyRaid => LimitIf(IsDungeonLocked(mapIndex, user)),
        PartyMatchTypes.GuildDungeon => LimitIf(IsDungeonLocked(mapIndex, user) || IsNewInGuild(user, TimeSpan.FromDays(Config("GuildDungeonLimitTime")))),
        PartyMatchTypes.Infiltration => LimitIf(IsLocked(E_CONTENT_TYPE.INFILTRATION, user) || InfiltrationDataTable.instance.Get(mapIndex) is { } row &&
            (uint)(Realm == E_REALM.TARSK ? row.TarskRequireQuestGroupIndex : row.HollinRequireQuestGroupIndex) >= user.ProgressQuestGroupIndex),
        PartyMatchTypes.ArenaColosseum => GetColosseumState(user),
        PartyMatchTypes.EternalSanctum_Guild => LimitIf(
            IsLocked(E_CONTENT_TYPE.TOWER_SINGLE, user) || IsNewInGuild(user, TimeSpan.FromHours(Config("TowerGuildEntryLimitTime")))),
        PartyMatchTypes.BattleField => user.CharacterLevel >= subType ? InviteState.LevelLimit : LimitIf(IsLocked(E_CONTENT_TYPE.BATTLE_FIELD, user)),
        PartyMatchTypes.SiegeSkirmish => LimitIf(IsLocked(E_CONTENT_TYPE.SIEGE_SKIRMISH, user)),
        PartyMatchTypes.GenocideDungeon => LimitIf(IsLocked(E_CONTENT_TYPE.GENOCIDE_DUNGEON, user)),
        PartyMatchTypes.HolyWar => LimitIf(IsLocked(E_CONTENT_TYPE.HOLY_WAR, user)),
        PartyMatchTypes.DimensionRaid => GetDimensionRaidState(mapIndex, user),
        _ => InviteState.CanInvite,
    };

    /// <summary>What keeps a user who is on that map from a match.</summary>
    public static InviteState GetMatchUserInviteStateByMapIndex(int mapIndex) => mapIndex == 0 ? InviteState.CanNotInvite : SceneDataTable.instance.Get(mapIndex)?.Type switch
    {
        SceneType.Dungeon => DungeonRules.GetItemFromPool(mapIndex) switch
        {
            { IsEvent: true } => InviteState.PlayPartyEventDungeon,
            { IndunType: IndunTypes.Single } => InviteState.PlayDungeon,
            { IndunType: IndunTypes.Party } => InviteState.PlayPartyDungeon,
            { IndunType: IndunTypes.HolyWar } => InviteState.PlayHolyDungeon,
            _ => InviteState.CanInvite,
        },
        SceneType.ArenaColosseum => InviteState.PlayArenaColosseum,
        SceneType.DungeonPartyRaid => InviteState.PlayPartyRaidDungeon,
        SceneType.GuildWar => InviteState.PlayGuildWar,
        SceneType.SpecialDungeon => InviteState.PlaySpecialDungeon,
        SceneType.EternalSanctum => InviteState.PlayEternalSanctum,
        SceneType.EternalSanctum_Guild => InviteState.PlayEternalSanctum_Guild,
        SceneType.ArenaPvp => InviteState.PlayArenaPvp,
        SceneType.GuildDungeon => InviteState.PlayGuildDungeon,
        _ => InviteState.CanInvite,
    };

    /// <summary>What keeps him from a party: contents for one player do not.</summary>
    public static InviteState GetPartyUserInviteStateByMapIndex(int mapIndex) => GetMatchUserInviteStateByMapIndex(mapIndex) switch
    {
        InviteState.PlayDungeon or InviteState.PlaySpecialDungeon or InviteState.PlayEternalSanctum => InviteState.CanInvite,
        var state => state,
    };

    /// <summary>
    /// States without a label, CanInvite among them, give an empty text.
    /// </summary>
    public static string GetUserInviteStateString(InviteState state) => GetLabel(state) is { } key ? key.Text() : "";

    /// <summary>
    /// The fallback differs by kind. An infiltration without a row takes 0 users, while the other
    /// kinds that reach the party rules fall back to UsersWithoutRule.
    /// </summary>
    public static int GetMatchUserMaxCount(PartyMatchTypes kind, int mapIndex) => kind switch
    {
        PartyMatchTypes.None or PartyMatchTypes.ArenaPvp => 0,
        PartyMatchTypes.Infiltration => InfiltrationDataTable.instance.Get(mapIndex)?.StartUserNum ?? 0,
        _ => PartyRuleDataTable.instance.Get(mapIndex)?.StartUserNum ?? UsersWithoutRule,
    };

    /// <summary>
    /// The two raid kinds show a range if they have a rule: a minimum of 4 and a size of 8 are both
    /// put into the text, while a minimum of 0 leaves a plain 8. Without a rule they use the
    /// general text like the other kinds, with the size from GetMatchUserMaxCount.
    /// </summary>
    public static string GetMatchUserCountText(PartyMatchTypes kind, int mapIndex) =>
        kind is PartyMatchTypes.DimensionRaid or PartyMatchTypes.DungeonPartyRaid && PartyRuleDataTable.instance.Get(mapIndex) is { } rule
            ? rule.MinUserNum < 1 ? $"{rule.StartUserNum}" : TextEnum.UI_RAID_CORRECTION_15.Text(rule.MinUserNum, rule.StartUserNum)
            : TextEnum.Party_Start_User_Num_Invite.Text(GetMatchUserMaxCount(kind, mapIndex));

    /// <summary>
    /// The order of the arms decides. An event dungeon costs the event ticket even if its type is
    /// HolyWar, and a dungeon without a rule costs none. A party raid without rule data misses its
    /// guard and ends at NONE.
    /// </summary>
    public static E_TICKET_TYPE GetTicketType(PartyMatchTypes kind, int mapIndex) => kind switch
    {
        PartyMatchTypes.Indun => DungeonRules.GetItemFromPool(mapIndex) switch
        {
            null => E_TICKET_TYPE.NONE,
            { IsEvent: true } => E_TICKET_TYPE.EVENT_ELITE_DUNGEON,
            { IndunType: IndunTypes.HolyWar } => E_TICKET_TYPE.HOLY_DUNGEON,
            _ => E_TICKET_TYPE.ELITE_DUNGEON,
        },
        PartyMatchTypes.DungeonPartyRaid when DungeonRules.GetPartyRaidDataPair(mapIndex) is { RuleData: { } raid } => raid.IsEvent ? E_TICKET_TYPE.EVENT_RAID : E_TICKET_TYPE.RAID,
        PartyMatchTypes.Infiltration => E_TICKET_TYPE.INFILTRATION,
        PartyMatchTypes.ArenaColosseum => E_TICKET_TYPE.ARENA_COLOSSEUM,
        PartyMatchTypes.EternalSanctum_Guild => E_TICKET_TYPE.TOWER_GUILD,
        PartyMatchTypes.BattleField => E_TICKET_TYPE.BATTLE_FIELD_PRIORITY,
        PartyMatchTypes.GuildDungeon => E_TICKET_TYPE.GUILD_DUNGEON,
        PartyMatchTypes.SiegeSkirmish => E_TICKET_TYPE.SIEGE_SKIRMISH,
        PartyMatchTypes.GenocideDungeon => E_TICKET_TYPE.GENOCIDE_DUNGEON,
        _ => E_TICKET_TYPE.NONE,
    };

    /// <summary>
    /// Asks for 0 as the fallback, which turns a waiting time in IsNewInGuild or the absolute
    /// margin in GetColosseumState into nothing.
    /// </summary>
    private static int Config(string key) => CommonConfigDataTable.instance.FindIntValue(key, 0);

    private static InviteState LimitIf(bool isLimited) => isLimited ? InviteState.LimitContent : InviteState.CanInvite;

    private static bool IsLocked(E_CONTENT_TYPE content, PartyUser user) =>
        UserDataStorage.ContentLimitInfo.Value.IsContentLock(content, user.CharacterLevel, user.ProgressQuestGroupIndex);

    /// <summary>
    /// A map without a dungeon rule counts as open, because there is nothing to compare the
    /// progress with.
    /// </summary>
    private static bool IsDungeonLocked(int mapIndex, PartyUser user) =>
        DungeonRules.GetItemFromPool(mapIndex) is { } rule && !rule.IsAvailableOnProgressQuestGroup(Realm, user.ProgressQuestGroupIndex);

    /// <summary>
    /// Searches the player's own guild list, so someone who is not in it does not count as new. The
    /// time is the server's, not that of the device. With a probation of 24 hours, a member who
    /// joined at 10:00 is new until 10:00 the next day, and at that moment no longer.
    /// </summary>
    private static bool IsNewInGuild(PartyUser user, TimeSpan probation) =>
        UserDataStorage.GuildInfo.Value.MemberList.Find(member => member.charNo == user.CharacterNumber) is { } found &&
        UtilCode.EpochToDateTime(found.joinEpochTime) + probation > NetworkManager.ServerNow;

    private static InviteState GetColosseumState(PartyUser user)
    {
        var own = UserDataStorage.ArenaColosseumInfo.RankScore;
        var share = CommonConfigDataTable.instance.FindFloatValue("ArenaColosseumMatchingThirdRankPercent", 0) / 100;
        // The larger of a fixed margin and a share of the player's own score applies, the share
        // rounded down. With a score of 1000, 25 percent and a fixed 100, the margin is 250, so
        // scores from 750 to 1250 pass, both ends included.
        var margin = Math.Max(Config("ArenaColosseumMatchingThirdRankAbsolute"), (int)(share * own));
        // A user without a league is reported as too low, whatever his score.
        if (user.ColosseumLeagueIndex == 0 || user.ColosseumRankScore < own - margin)
            return InviteState.RankScoreUnder;
        // The content lock is looked at last, so a score out of range is reported before a lock.
        return user.ColosseumRankScore > own + margin ? InviteState.RankScoreOver : LimitIf(IsLocked(E_CONTENT_TYPE.ARENA_COLOSSEUM, user));
    }

    private static InviteState GetDimensionRaidState(int ruleIndex, PartyUser user)
    {
        // The order decides which reason is shown: a locked content comes before the wrong place,
        // and that before a missing stage.
        if (IsLocked(E_CONTENT_TYPE.DIMENSIONRAID, user))
            return InviteState.LimitContent;
        if (user.MapIndex != DimensionRaidManager.instance.DimensionRaidLobbyMapIndex)
            return InviteState.MustBeDimensionRaidLobby;

        // Group and stage are folded into one key so that progress can be compared in a single
        // step. This relies on MakeKey giving a later stage the larger key.
        var cleared = DimensionRaidManager.ClearInfo.MakeKey(user.DimensionRaidCompletedStageGroupNo, user.DimensionRaidCompletedStageNo);
        // Having cleared exactly the required stage is enough, since only a larger requirement
        // bars the user. Without a rule there is no requirement.
        return DimensionRaidRuleDataTable.instance.Get(ruleIndex) is { } rule && DimensionRaidManager.ClearInfo.MakeKey(rule.RequireStageGroupIndex, rule.RequireStageIndex) > cleared
            ? InviteState.NeedClearPreDimensionRaid
            : InviteState.CanInvite;
    }

    /// <summary>
    /// Null means that a state has no text. A new state that should be explained to the player
    /// needs an arm here, or GetUserInviteStateString shows nothing for it.
    /// </summary>
    private static TextEnum? GetLabel(InviteState state) => state switch
    {
        InviteState.LimitContent => TextEnum.Party_Button_Invite_Unable_08,
        InviteState.PlayArenaColosseum => TextEnum.Party_Button_Invite_Unable_05,
        InviteState.PlayArenaPvp => TextEnum.Party_Button_Invite_Unable_04,
        InviteState.PlayDungeon => TextEnum.Party_Button_Invite_Unable_01,
        InviteState.PlayPartyDungeon => TextEnum.Party_Button_Invite_Unable_02,
        InviteState.PlayPartyEventDungeon => TextEnum.Party_Button_Invite_Unable_17,
        InviteState.PlayHolyDungeon => TextEnum.Party_Button_Invite_Unable_18,
        InviteState.PlayPartyRaidDungeon => TextEnum.Party_Button_Invite_Unable_10,
        InviteState.PlaySpecialDungeon => TextEnum.Party_Button_Invite_Unable_03,
        InviteState.PlayGuildWar => TextEnum.Party_Button_Invite_Unable_11,
        InviteState.PlayEternalSanctum or InviteState.PlayEternalSanctum_Guild => TextEnum.Party_Button_Invite_Unable_14,
        InviteState.BattlePointUnder => TextEnum.COLOSEUM_MACTH_MSG_1,
        InviteState.BattlePointOver => TextEnum.COLOSEUM_MACTH_MSG_2,
        InviteState.RankScoreUnder => TextEnum.COLOSEUM_MACTH_MSG_3,
        InviteState.RankScoreOver => TextEnum.COLOSEUM_MACTH_MSG_4,
        InviteState.ClassLimit => TextEnum.COLOSEUM_MACTH_MSG_5,
        InviteState.TicketLimmit => TextEnum.Party_Button_Invite_Unable_12,
        InviteState.CompletedChallenge => TextEnum.Party_Button_Invite_Unable_16,
        InviteState.NotConnect => TextEnum.Party_Button_Invite_Unable_13,
        InviteState.LevelLimit => TextEnum.BATTLEFIELD_MSG_112,
        InviteState.CanNotInvite => TextEnum.Party_Button_Invite_Unable_09,
        InviteState.HasParty => TextEnum.Party_UI_TEXT_NowParty,
        InviteState.InvitingParty => TextEnum.Party_UI_TEXT_RequestParty,
        InviteState.MustBeDimensionRaidLobby => TextEnum.UI_DIMENSIONRAID_INVITE_01,
        InviteState.NeedClearPreDimensionRaid => TextEnum.UI_DIMENSIONRAID_INVITE_02,
        _ => null,
    };
}
