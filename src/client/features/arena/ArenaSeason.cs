/*
 * Holds which season an arena is in and when its ranked matches are open, and decides whether the
 * player can pay for a match. The two Set methods take over the number and the hours; everything
 * else is looked up from them at each read. The season's row names a group of rules, the play type
 * picks the rule, and its fee is compared with the player's tickets or coins. The derived classes
 * supply the tables, and the colosseum adds the coins.
 */
using BNetwork;

/// <summary>The running season of an arena, the hours of its ranked matches, and what a match costs.</summary>
public abstract class ArenaSeason(E_TICKET_TYPE ticket, ShopItemKey ticketOffer)
{
    /// <summary>
    /// The key of SeasonData. Where no row has this number, there is no rule either, and the check
    /// of the fee fails.
    /// </summary>
    public int SeasonNumber { get; private set; }

    /// <summary>Null between the seasons.</summary>
    public abstract ArenaSeasonData? SeasonData { get; }

    /// <summary>
    /// Both dates are DateTime's lowest value until they are set, so ranked matches count as locked
    /// up to then.
    /// </summary>
    public DateTime RankedMatchOpenServerDate { get; private set; }
    public DateTime RankedMatchCloseServerDate { get; private set; }

    public E_TICKET_TYPE TicketType => ticket;
    /// <summary>
    /// Null without a selected realm. A comparison with null is false, so such a player can't pay.
    /// </summary>
    public int? TicketCount => UserDataStorage.AccountInfo.Value.SelectedRealm?.TicketInfos.GetCount(ticket);
    public int? TicketMaxCount => UserDataStorage.AccountInfo.Value.SelectedRealm?.TicketInfos.GetMaxCount(ticket);

    /// <summary>Null where nobody pays with them.</summary>
    public virtual int? ArenaCoinCount => null;

    /// <summary>Open from the first to the last second.</summary>
    public bool IsRankedMatchLocked => NetworkManager.ServerNow is var now && (now < RankedMatchOpenServerDate || now > RankedMatchCloseServerDate);

    /// <summary>
    /// Sets number and hours together, so they belong to the same season.
    /// </summary>
    public void SetRankedMatchOpenInfo(int seasonNum, int openServerTime, int closeServerTime) =>
        (SeasonNumber, RankedMatchOpenServerDate, RankedMatchCloseServerDate) =
            (seasonNum, UtilCode.EpochToDateTime(openServerTime), UtilCode.EpochToDateTime(closeServerTime));

    /// <summary>The hours of normal matches are not shown.</summary>
    public void SetMatchOpenInfo(int seasonNum, ArenaPlayType playType, int openServerTime, int closeServerTime)
    {
        // For other play types only the number changes and the ranked hours stay as they are.
        if (playType == ArenaPlayType.RANKED_MATCH)
            SetRankedMatchOpenInfo(seasonNum, openServerTime, closeServerTime);
        else
            SeasonNumber = seasonNum;
    }

    public abstract ArenaRuleData? GetRule(ArenaPlayType playType);

    /// <summary>Whether the player can pay for a match. A rule without a fee admits nobody.</summary>
    public bool CheckEnoughTicketOrCoin(ArenaRuleData? rule) => rule?.FeeType switch
    {
        ArenaFeeType.TICKET => TicketCount >= rule.FeeAmount,
        ArenaFeeType.ARENA_COIN => ArenaCoinCount >= rule.FeeAmount,
        _ => false,
    };

    /// <param name="showBuyPopupIfNotEnough">Offers what is missing.</param>
    public bool CheckEnoughTicketOrCoin(ArenaPlayType playType, bool showBuyPopupIfNotEnough)
    {
        var rule = GetRule(playType);
        // A null rule may be passed: it ends in the default case and gives false.
        if (CheckEnoughTicketOrCoin(rule))
            return true;

        // Without a rule it isn't known what is lacking, so nothing is offered.
        if (showBuyPopupIfNotEnough && rule is not null)
            OfferFee(rule.FeeType);
        return false;
    }

    /// <summary>
    /// Knows tickets only; an arena with another fee overrides this and calls the base.
    /// </summary>
    protected virtual void OfferFee(ArenaFeeType type)
    {
        if (type == ArenaFeeType.TICKET)
            ShopManager.instance.ShowBuyPopup(ticketOffer, false);
    }
}

public sealed class ArenaPVPSeason() : ArenaSeason(E_TICKET_TYPE.ARENA_PVP, ShopItemKey.BuyTicketArenaPVP)
{
    public override ArenaSeasonData? SeasonData => ArenaPVPSeasonDataTableAdapter.instance.Get(SeasonNumber);

    /// <summary>
    /// Goes in two steps, from the season to its group of rules and from there to the rule for the
    /// play type. Null if either has no row.
    /// </summary>
    public override ArenaRuleData? GetRule(ArenaPlayType playType) =>
        SeasonData is { } season ? ArenaPVPRuleDataTableAdapter.instance.GetData(season.RuleGroupID, playType) : null;
}

public sealed class ArenaColosseumSeason() : ArenaSeason(E_TICKET_TYPE.ARENA_COLOSSEUM, ShopItemKey.BuyTicketArenaColosseum)
{
    public override ArenaSeasonData? SeasonData => ArenaColosseumSeasonDataTableAdapter.instance.Get(SeasonNumber);

    /// <summary>
    /// The cast keeps null, so without a selected character the coins are unknown rather than 0.
    /// </summary>
    public override int? ArenaCoinCount => (int?)CharacterManager.instance.GetSelectedCharacterObjectData()?.ArenaCoin;

    public override ArenaRuleData? GetRule(ArenaPlayType playType) =>
        SeasonData is { } season ? ArenaColosseumRuleDataTableAdapter.instance.GetData(season.RuleGroupID, playType) : null;

    protected override void OfferFee(ArenaFeeType type)
    {
        base.OfferFee(type);
        // Coins only get a notice, not a shop offer. The two tests exclude each other, so at most
        // one window opens.
        if (type == ArenaFeeType.ARENA_COIN)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.ArenaPVPInformation_7002062);
    }
}
