using static E_SIEGE_OPEN_CONTENTS_TYPE;

// What the character has not looked at yet. Each matter has a mark of its own, which takes the schedule's number once it is seen.
public sealed partial class CastleWarInformation
{
    /// <summary>The player's guild fights for a castle in this round.</summary>
    public bool TakesPart => m_IsDefenceGuild || m_IsAttackGuild;

    /// <summary>Its siege is open to the player. It may be decided long before the others.</summary>
    public bool MayEnterSiege => ContentsType == SIEGE_WAR && TakesPart && MayEnter(GetMatchingInfo().joinableState);

    /// <summary>Neither during the siege nor between its end and the next round.</summary>
    public bool MayPrepare => TakesPart && ContentsType is not (SIEGE_WAR or NONE);

    /// <param name="set">It is seen now.</param>
    public bool IsIndicatorBidNew(bool set) => ContentsType == BID && IsNew(set, Seen.CastleWarBidNew, ScheduleIndex, static value => Seen.CastleWarBidNew = value);

    /// <inheritdoc cref="IsIndicatorBidNew"/>
    public bool IsIndicatorAttackGuild(bool set) =>
        ContentsType == SIEGE_WAR_WAIT && m_IsAttackGuild && IsNew(set, Seen.CastleWarAttackGuildNew, ScheduleIndex, static value => Seen.CastleWarAttackGuildNew = value);

    /// <inheritdoc cref="IsIndicatorBidNew"/>
    public bool IsIndicatorSiegeWarNew(bool set) =>
        MayEnterSiege && IsNew(set, Seen.CastleWarSiegeWarNew, ScheduleIndex, static value => Seen.CastleWarSiegeWarNew = value);

    /// <inheritdoc cref="IsIndicatorBidNew"/>
    public bool IsNewGuildCastle(bool set) => m_IsDefenceGuild
        && IsNew(set, Seen.CastleWarMyCastle, ScheduleIndex + MyGuildCastleIndex * 1000000, static value => Seen.CastleWarMyCastle = value, tellsScreens: true);

    /// <inheritdoc cref="IsIndicatorBidNew"/>
    public bool IsIndicatorAdmin(bool set) =>
        MayPrepare && IsNew(set, Seen.CastleWarAdmin, ScheduleIndex, static value => Seen.CastleWarAdmin = value, tellsScreens: true);

    private static bool IsNew(bool set, int mark, int value, Action<int> store, bool tellsScreens = false)
    {
        if (mark == value || !set)
            return mark != value;

        store(value);
        if (tellsScreens)
            UserDataStorage.CastleWarInfo.NotifyValueChange(ParameterType.None);
        IndicatorManager.CastleWarIndicatorInformation.UpdateIndicator();
        return false;
    }
}
