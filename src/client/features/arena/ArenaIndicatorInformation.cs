/// <summary>The duel's red dot: a match can be played, or a season's reward waits.</summary>
public sealed class ArenaIndicatorInformation() : TicketIndicatorInformation(IndicatorTarget.Arena, E_CONTENT_TYPE.ARENA_PVP, E_TICKET_TYPE.ARENA_PVP)
{
    private bool m_HasReward, m_HasLeagueRankReward;

    private static ArenaPVPInformation Arena => UserDataStorage.ArenaPvpInfo;

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        Arena.SeasonInfo.AddListenerDelegate(OnSeasonChanged, getValue: false);
        CheckIndicatorState();
    }

    /// <summary>The server tells of the next character's reward before that one is in the world.</summary>
    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogout(characterObjectData);
        Arena.SeasonInfo.RemoveListenerDelegate(OnSeasonChanged);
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

    private void OnSeasonChanged(ArenaPVPSeason season, ParameterType parameter) => CheckIndicatorState();

    private void CheckIndicatorState()
    {
        var season = Arena.Season;
        var canPlay = !season.IsRankedMatchLocked && season.CheckEnoughTicketOrCoin(ArenaPlayType.RANKED_MATCH, showBuyPopupIfNotEnough: false);
        SetIndicatorState(canPlay || m_HasReward || m_HasLeagueRankReward ? IndicatorState.Attention : IndicatorState.No);
    }
}
