/// <summary>The duel in the daily guide.</summary>
public sealed class ArenaPvpGuide : DailyGuideContentInfo
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.ARENA_PVP;

    /// <summary>When ranked matches begin; empty between the seasons.</summary>
    public string MatchOpenTimeString { get; private set; } = "";

    /// <summary>
    /// An empty time stands for no season, so the button then shows the exit text; with a time such
    /// as "18:00" it shows the disabled one.
    /// </summary>
    public override string ClosedButtonString =>
        (MatchOpenTimeString == "" ? TextEnum.DAILYGUIDECONTENTINFODETAIL_EXIT : TextEnum.DAILYGUIDECONTENTINFODETAIL_DISABLE).Text();

    protected override IndicatorTarget? m_CheckIndicatorTarget => IndicatorTarget.Arena;
    protected override E_TICKET_TYPE? m_TicketType => E_TICKET_TYPE.ARENA_PVP;
    protected override ShopItemKey? m_ResetItemKey => ShopItemKey.BuyTicketArenaPVP;

    private static ArenaPVPInformation Arena => UserDataStorage.ArenaPvpInfo;

    public override void OnPlayerLogin(CharacterObjectData character)
    {
        base.OnPlayerLogin(character);
        // OnPlayerLogout removes this same method, so the two calls must stay a pair, or a later
        // login would register it beside the old one.
        Arena.SeasonInfo.AddListenerDelegate(OnSeasonChanged, getValue: true);
    }

    public override void OnPlayerLogout(CharacterObjectData character)
    {
        base.OnPlayerLogout(character);
        Arena.SeasonInfo.RemoveListenerDelegate(OnSeasonChanged);
    }

    public override void GotoMenu() => ColosseumManager.instance.ArenaPvpModeController.GotoArenaPvpMenu();

    protected override void OnTicketChanged(TicketInfos.TicketInfo ticket)
    {
        base.OnTicketChanged(ticket);
        // The number of tickets decides m_CanPlay too, so a change of tickets needs the same full
        // check as a change of season.
        CheckArenaPvp();
    }

    private void OnSeasonChanged(ArenaPVPSeason season, ParameterType parameter) => CheckArenaPvp();

    private void CheckArenaPvp()
    {
        var season = Arena.Season;
        CalculateResetCount();
        // On the 24-hour clock: an opening at six in the evening gives "18:00".
        MatchOpenTimeString = season.SeasonData is null ? "" : $"{season.RankedMatchOpenServerDate:HH:mm}";
        // Needs both open hours and the fee. The popup is off because this runs on data changes,
        // not on a click.
        m_CanPlay = !season.IsRankedMatchLocked && season.CheckEnoughTicketOrCoin(ArenaPlayType.RANKED_MATCH, showBuyPopupIfNotEnough: false);
        // Comes last, when the time and m_CanPlay hold their new values.
        NeedToUpdate();
    }
}
