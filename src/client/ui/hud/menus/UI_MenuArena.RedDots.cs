// The red dots that follow from several sources: those of the guild war, the sieges and the tabs.
public sealed partial class UI_MenuArena
{
    private static bool IsInGuild => UserDataStorage.GuildInfo.Value.IsJoinedGuild();

    private static IndicatorInformation? InfoOf(IndicatorTarget target) => IndicatorManager.GetIndicatorInformation<IndicatorInformation>(target);

    /// <summary>
    /// HasNew has to come first: it is false when the target has no information, so the
    /// null-forgiving read behind it only meets a real object. A target without a ContentLimitType
    /// counts as unlocked.
    /// </summary>
    private static bool HasAttention(IndicatorTarget target) =>
        HasNew(target) && !(InfoOf(target)!.ContentLimitType is { } content && IsContentLock(content));

    /// <summary>Asks for attention, whether the content is locked or not.</summary>
    private static bool HasNew(IndicatorTarget target) => InfoOf(target)?.IndicatorState.HasFlag(IndicatorState.Attention) == true;

    private static bool AnyHasAttention(params IndicatorTarget[] targets) => Array.Exists(targets, HasAttention);

    /// <summary>
    /// The first rule that matches wins: lock, then no guild, then attention, then a battle that
    /// can be joined. Of guildState only the Lock flag counts; its other flags have no effect here.
    /// A player without a guild gets No even while the season asks for attention.
    /// </summary>
    private static IndicatorState GuildWarState(IndicatorState guildState)
    {
        if (guildState.HasFlag(IndicatorState.Lock) || IsContentLock(E_CONTENT_TYPE.GUILD_WAR))
            return IndicatorState.Lock;
        if (!IsInGuild)
            return IndicatorState.No;
        if (GuildIndicatorInformation.IsAttention_Season() || GuildIndicatorInformation.IsAttention_Rank())
            return IndicatorState.Attention;
        return UserDataStorage.GuildWarInfo.Value.CanBattleJoin() ? IndicatorState.New : IndicatorState.No;
    }

    private void FollowDerivedRedDots()
    {
        WhileShown.Bind(IndicatorTarget.Guild, state => ButtonOf(MenuTypes.GuildWar).SetIndicatorState(GuildWarState(state)));
        WhileShown.Bind(IndicatorTarget.CastleWar, OnCastleWarStateChanged);
        // IsSupport feeds the skirmish button but is no part of the bound state, so this second
        // source is followed too.
        WhileShown.Add(CastleWarIndicatorInformation.OnUpdateIndicator, OnCastleWarIndicatorStateChanged);
    }

    /// <summary>
    /// The event brings no state along, so the current one is fetched from the manager.
    /// </summary>
    private void OnCastleWarIndicatorStateChanged() => OnCastleWarStateChanged(IndicatorManager.GetIndicatorState(IndicatorTarget.CastleWar));

    private void OnCastleWarStateChanged(IndicatorState state)
    {
        ButtonOf(MenuTypes.SiegeWar).SetIndicatorState(state);
        // The skirmish button takes nothing from the state passed in: its own lock comes first,
        // then IsSupport.
        ButtonOf(MenuTypes.SiegeSkirmish).SetIndicatorState(
            IsContentLock(E_CONTENT_TYPE.SIEGE_SKIRMISH) ? IndicatorState.Lock
            : InfoOf(IndicatorTarget.CastleWar) is CastleWarIndicatorInformation { IsSupport: true } ? IndicatorState.Attention
            : IndicatorState.No);

        var isNew = state.HasFlag(IndicatorState.New);
        m_MenuArenaTab.SetTabButtonTagNew((int)TabTypes.Battle, isNew);
        // A state with both New and Attention reaches the tab as new only; the attention tag is
        // written once New is gone.
        if (!isNew)
            m_MenuArenaTab.SetTabButtonTagAttention((int)TabTypes.Battle, state.HasFlag(IndicatorState.Attention));
    }

    /// <summary>
    /// Reads the states as they are at this moment and binds nothing for the first three tabs.
    /// </summary>
    private void UpdateTabTags()
    {
        m_MenuArenaTab.SetTabButtonTagAttention((int)TabTypes.Adventure, AnyHasAttention(
            IndicatorTarget.Dungeon, IndicatorTarget.DungeonElite, IndicatorTarget.DungeonDaily,
            IndicatorTarget.EternalSanctum, IndicatorTarget.DungeonPartyRaid, IndicatorTarget.DimensionRaid));
        m_MenuArenaTab.SetTabButtonTagAttention((int)TabTypes.War, AnyHasAttention(
            IndicatorTarget.Infiltration, IndicatorTarget.Colosseum, IndicatorTarget.Arena, IndicatorTarget.Conflict,
            IndicatorTarget.Battlefield, IndicatorTarget.HolyWar, IndicatorTarget.GeoncideDungeon));
        // The guild dot counts in two ways: if its own content is open, or, whatever that lock
        // says, if the guild war is open.
        m_MenuArenaTab.SetTabButtonTagAttention((int)TabTypes.Guild, IsInGuild && !IsContentLock(E_CONTENT_TYPE.GUILD)
            && (AnyHasAttention(IndicatorTarget.Guild, IndicatorTarget.GuildDungeon) || (!IsContentLock(E_CONTENT_TYPE.GUILD_WAR) && HasNew(IndicatorTarget.Guild))));
        OnCastleWarIndicatorStateChanged();
    }
}
