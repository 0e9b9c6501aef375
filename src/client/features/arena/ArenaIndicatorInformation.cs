public sealed class ArenaIndicatorInformation() : ArenaIndicator<ArenaPVPSeason>(IndicatorTarget.Arena, E_CONTENT_TYPE.ARENA_PVP, E_TICKET_TYPE.ARENA_PVP)
{
    protected override SourceValue<ArenaPVPSeason> SeasonInfo => UserDataStorage.ArenaPvpInfo.SeasonInfo;
}

public sealed class ColosseumIndicatorInformation()
    : ArenaIndicator<ArenaColosseumSeason>(IndicatorTarget.Colosseum, E_CONTENT_TYPE.ARENA_COLOSSEUM, E_TICKET_TYPE.ARENA_COLOSSEUM)
{
    protected override SourceValue<ArenaColosseumSeason> SeasonInfo => UserDataStorage.ArenaColosseumInfo.SeasonInfo;
}

/// <summary>An arena's red dot: a match can be played, or a season's reward waits.</summary>
public abstract class ArenaIndicator<TSeason>(IndicatorTarget target, E_CONTENT_TYPE content, E_TICKET_TYPE ticket)
    : TicketIndicatorInformation(target, content, ticket) where TSeason : ArenaSeason
{
    private bool m_HasReward, m_HasLeagueRankReward;

    protected abstract SourceValue<TSeason> SeasonInfo { get; }

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Listen(AccountInformation.CurrencyUpdateFlag.ArenaCoin, CheckIndicatorState);
        WhileLoggedIn.Bind(SeasonInfo, (_, _) => CheckIndicatorState());
    }

    /// <summary>The server tells of the next character's reward before that one is in the world.</summary>
    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogout(characterObjectData);
        CancelDelayCall();
        (m_HasReward, m_HasLeagueRankReward) = (false, false);
    }

    /// <summary>The server says whether a reward waits.</summary>
    public void OnRankRewardNotify(bool hasReward)
    {
        m_HasReward = hasReward;
        CheckIndicatorState();
    }

    /// <summary>The lobby has seen the rewards themselves.</summary>
    public void SetHasLeagueRankReward(bool hasReward)
    {
        (m_HasLeagueRankReward, m_HasReward) = (hasReward, false);
        CheckIndicatorState();
    }

    protected override void OnTicketCountChanged() => CheckIndicatorState();

    private void CheckIndicatorState()
    {
        var season = SeasonInfo.Value;
        var canPlay = !season.IsRankedMatchLocked && season.CheckEnoughTicketOrCoin(ArenaPlayType.RANKED_MATCH, showBuyPopupIfNotEnough: false);
        SetIndicatorState(canPlay || m_HasReward || m_HasLeagueRankReward ? IndicatorState.Attention : IndicatorState.No);

        // Nothing else tells that the matches begin, neither this dot nor the guide and the lobbies.
        if (season.RankedMatchOpenServerDate - NetworkManager.ServerNow is { Ticks: > 0 } wait)
            DelayedCall((float)wait.TotalSeconds + 1, () => SeasonInfo.NotifyValueChange(ParameterType.None));
    }
}
