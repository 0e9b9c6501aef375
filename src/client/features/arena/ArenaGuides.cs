/// <summary>An arena in the daily guide.</summary>
public abstract class ArenaGuide<TSeason>(E_CONTENT_TYPE content, IndicatorTarget target, E_TICKET_TYPE ticket, ShopItemKey offer) : DailyGuideContentInfo where TSeason : ArenaSeason
{
    public override E_CONTENT_TYPE ContentType => content;

    /// <summary>When ranked matches begin; empty between the seasons.</summary>
    public string MatchOpenTimeString { get; private set; } = "";

    /// <summary>
    /// With MatchOpenTimeString empty the button takes the EXIT text, with a time in it the DISABLE
    /// text. CheckArena alone fills the string, so the EXIT text stands until its first run.
    /// </summary>
    public override string ClosedButtonString =>
        (MatchOpenTimeString == "" ? TextEnum.DAILYGUIDECONTENTINFODETAIL_EXIT : TextEnum.DAILYGUIDECONTENTINFODETAIL_DISABLE).Text();

    protected override IndicatorTarget? m_CheckIndicatorTarget => target;
    protected override E_TICKET_TYPE? m_TicketType => ticket;
    protected override ShopItemKey? m_ResetItemKey => offer;

    protected abstract SourceValue<TSeason> SeasonInfo { get; }

    public override void OnPlayerLogin(CharacterObjectData character)
    {
        base.OnPlayerLogin(character);
        // Coins can pay for a match as tickets do, so a change of the coin count has to run the
        // check again.
        WhileLoggedIn.Listen(AccountInformation.CurrencyUpdateFlag.ArenaCoin, CheckArena);
        // NotifySeason and the timer of ArenaIndicator both raise this value, so the guide also
        // follows when only the clock has moved on.
        WhileLoggedIn.Bind(SeasonInfo, (_, _) => CheckArena());
    }

    /// <summary>The red dot also tells of rewards.</summary>
    protected override void OnIndicatorStateChanged(IndicatorState state)
    {
        base.OnIndicatorStateChanged(state);
        CheckArena();
    }

    protected override void OnTicketChanged(TicketInfos.TicketInfo ticketInfo)
    {
        base.OnTicketChanged(ticketInfo);
        CheckArena();
    }

    /// <summary>
    /// Works everything out anew from the current season, so the login listeners, the red dot and
    /// the tickets can call it in whatever order they fire.
    /// </summary>
    private void CheckArena()
    {
        var season = SeasonInfo.Value;
        CalculateResetCount();
        MatchOpenTimeString = season.SeasonData is null ? "" : season.RankedMatchOpenServerDate.ToHMString();
        // The lock is tested first, so tickets and coins are looked at only while ranked matches
        // are open. The popup stays off because this runs on notifications, not on a tap.
        m_CanPlay = !season.IsRankedMatchLocked && season.CheckEnoughTicketOrCoin(ArenaPlayType.RANKED_MATCH, showBuyPopupIfNotEnough: false);
        // Comes last, when the time and m_CanPlay are already set.
        NeedToUpdate();
    }
}

public sealed class ArenaPvpGuide() : ArenaGuide<ArenaPVPSeason>(E_CONTENT_TYPE.ARENA_PVP, IndicatorTarget.Arena, E_TICKET_TYPE.ARENA_PVP, ShopItemKey.BuyTicketArenaPVP)
{
    protected override SourceValue<ArenaPVPSeason> SeasonInfo => UserDataStorage.ArenaPvpInfo.SeasonInfo;

    public override void GotoMenu() => ColosseumManager.instance.ArenaPvpModeController.GotoArenaPvpMenu();
}

public sealed class ColosseumGuide()
    : ArenaGuide<ArenaColosseumSeason>(E_CONTENT_TYPE.ARENA_COLOSSEUM, IndicatorTarget.Colosseum, E_TICKET_TYPE.ARENA_COLOSSEUM, ShopItemKey.BuyTicketArenaColosseum)
{
    /// <summary>
    /// Follows m_CanPlay, so it is as fresh as the last CheckArena.
    /// </summary>
    public ArenaPlayType ShowMatchType => m_CanPlay ? ArenaPlayType.RANKED_MATCH : ArenaPlayType.NONE;

    public string RankedMatchOpenTimeString => MatchOpenTimeString;

    /// <summary>
    /// Closed also for want of tickets and coins, not only while the season is locked.
    /// </summary>
    protected override bool m_IsClosed => ShowMatchType != ArenaPlayType.RANKED_MATCH;
    protected override SourceValue<ArenaColosseumSeason> SeasonInfo => UserDataStorage.ArenaColosseumInfo.SeasonInfo;

    public override void GotoMenu() => ColosseumManager.instance.ArenaColosseumModeController.GotoArenaColosseumMenu();
}
