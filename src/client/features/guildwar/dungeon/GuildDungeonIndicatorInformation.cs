/*
 * Keeps the red dot of the guild's dungeon up to date and puts the dungeon into the daily guide.
 * At login the indicator subscribes to the events that can change its answer, and they lead to one
 * check that works the state out anew from shared user data, so it doesn't matter which event
 * fired. The guide entry points to the same indicator target and has its menu page reserved and
 * then requested.
 */
using Engine;

/// <summary>The red dot of the guild's dungeon: a reward waits, or a ticket is left.</summary>
public sealed class GuildDungeonIndicatorInformation() : IndicatorInformation(IndicatorTarget.GuildDungeon, E_CONTENT_TYPE.GUILD_DUNGEON)
{
    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Add(QuestManager.instance.OnEventQuestComplete, _ => CheckIndicatorState());
        WhileLoggedIn.Listen(characterObjectData.LevelChanged, (_, _) => CheckIndicatorState());
        WhileLoggedIn.Add(IndicatorManager.RankIndicatorInformation.OnNeedToCheckHasReward, CheckIndicatorState);
        WhileLoggedIn.Add(PacketFlow_GuildDungeon.RxGuildDungeonInfo, CheckIndicatorState);
        WhileLoggedIn.Add(PacketFlow_GuildDungeon.RxRewardReceived, CheckIndicatorState);
        WhileLoggedIn.Add(PacketFlow_GuildDungeon.RxGuildDungeonFloorClearedChanged, CheckIndicatorState);
        WhileLoggedIn.Listen(UserDataStorage.GuildInfo, (_, _) => CheckIndicatorState());
        WhileLoggedIn.Bind(DungeonAccess.Tickets, E_TICKET_TYPE.GUILD_DUNGEON, _ => CheckIndicatorState());
    }

    private void CheckIndicatorState()
    {
        var info = UserDataStorage.GuildDungeonInfo;
        // Guild membership and the joining limit come first: without both, no reward or ticket
        // counts. After that one reason is enough: with 3 floors cleared and 2 rewarded the dot
        // shows even with no tickets left.
        var isWaiting = UserDataStorage.GuildInfo.Value.IsJoinedGuild() && !UI_GuildDungeon.IsLimitedByJoinTime
            && (IndicatorManager.RankIndicatorInformation.HasReward(E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK)
                || info.FloorRewarded < info.FloorCleared || DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.GUILD_DUNGEON) > 0);
        SetIndicatorState(isWaiting ? IndicatorState.Attention : IndicatorState.No);
    }
}

/// <summary>The guild's dungeon in the daily guide. It is closed to players without a guild.</summary>
public sealed class GuildDungeonGuide : DailyGuideContentInfo
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.GUILD_DUNGEON;
    /// <summary>
    /// Only the lack of a guild gets its own text; other reasons for being closed keep that of the
    /// base.
    /// </summary>
    public override string ClosedButtonString => m_IsClosed ? TextEnum.Guild_JoinTitle.Text() : base.ClosedButtonString;

    protected override IndicatorTarget? m_CheckIndicatorTarget => IndicatorTarget.GuildDungeon;

    protected override E_TICKET_TYPE? m_TicketType => E_TICKET_TYPE.GUILD_DUNGEON;

    protected override ShopItemKey? m_ResetItemKey => ShopItemKey.BuyTicketGuildDungeon;
    protected override bool m_IsClosed => !UserDataStorage.GuildInfo.Value.IsJoinedGuild();

    public override void GotoMenu()
    {
        // Reserved before the request goes out, so that the reservation stands by the time a reply
        // is handled.
        IndunManager.instance.Reserve_IndunInfo_OpenGuildDungeonUIPage();
        PacketFlow_Indun.CS_IndunInfo(0);
    }
}
