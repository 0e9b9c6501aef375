/*
 * Joins two sources into one dot. The bingo part is worked out anew on each check from the running
 * seasons, while the ranking part is a stored list that OnRankRewardNotify replaces and
 * RemoveReward shortens. Login hooks up the listeners, and their changes lead to
 * CheckIndicatorState, which refreshes the bingo part and then sets the dot.
 * OnNeedToCheckHasReward tells others which part to ask for through HasAnyReward.
 */
using Engine;

/// <summary>The red dot of the seasons: a bingo reward or the reward of a season's ranking waits.</summary>
public sealed class SeasonEventIndicatorInformation() : IndicatorInformation(IndicatorTarget.SeasonEvent, E_CONTENT_TYPE.SEASON_EVENT)
{
    public enum CheckType
    {
        All = 0,
        Content = 1,
        Rank = 2,
        Max = 3,
    }

    /// <summary>
    /// From season to whether its bingo reward waits; a season with nothing to take is kept as
    /// false.
    /// </summary>
    private readonly Dictionary<int, bool> m_HasSeasonEventGameRewardDictionary = [];
    private readonly List<E_RANK_INDEX> m_HasRewardRankIndexList = [];

    public XAction<CheckType> OnNeedToCheckHasReward { get; } = new();

    private static SeasonEventManager Seasons => SeasonEventManager.instance;

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        if (AchieveManager.instance is var achieves && achieves.Exists())
            WhileLoggedIn.Listen(achieves, OnAchieveUpdated);
        WhileLoggedIn.Add(Seasons.OnBingoNoUpdate, _ => CheckIndicatorState());
        WhileLoggedIn.Add(Seasons.OnChangeeSeasonEventState, OnChangedSeasonEventState);
        WhileLoggedIn.Add(Seasons.OnRemoveSeasonEventState, _ => CheckIndicatorState());
        // Changes from before the listeners were added were not heard, so the state is read once
        // here.
        CheckIndicatorState();
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogout(characterObjectData);
        m_HasSeasonEventGameRewardDictionary.Clear();
    }

    public void OnChangedSeasonEventState(SeasonEventServerData season)
    {
        // Seasons with another game can be skipped, since UpdateHasRewardData gives them false
        // anyway.
        if (SeasonEventDataTable.instance.GetDataFromPool(season.m_EventIndex) is { EventGameType: SeasonEventType.BINGO })
            CheckIndicatorState();
    }

    /// <summary>All rankings whose reward waits; those of seasons count here.</summary>
    public void OnRankRewardNotify(E_RANK_INDEX[] rankIndices)
    {
        m_HasRewardRankIndexList.Clear();
        // Both ends of the range count. A ranking outside it, or without a table row, is left out
        // and cannot light this dot.
        m_HasRewardRankIndexList.AddRange(rankIndices.Where(static index =>
            index is >= E_RANK_INDEX.EVENT_RANK_NONE and <= E_RANK_INDEX.EVENT_RANK_MAX && RankDataTable.instance.Get(index) is not null));
        OnNeedToCheckHasReward.DoEach(CheckType.Rank);
        CheckIndicatorState();
    }

    public void RemoveReward(E_RANK_INDEX rankIndex)
    {
        // A ranking that is not in the list is no error; listeners are told all the same.
        m_HasRewardRankIndexList.Remove(rankIndex);
        OnNeedToCheckHasReward.DoEach(CheckType.Rank);
        CheckIndicatorState();
    }

    public void CheckIndicatorState()
    {
        // A lock turns the dot off whatever waits, and the bingo data is not refreshed meanwhile.
        if (UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.SEASON_EVENT, 0, 0))
        {
            SetIndicatorState(IndicatorState.No);
            return;
        }

        // Must come first: HasAnyReward reads only what is stored.
        UpdateHasRewardData();
        SetIndicatorState(HasAnyReward(CheckType.All) ? IndicatorState.Attention : IndicatorState.No);
    }

    public void UpdateHasRewardData()
    {
        m_HasSeasonEventGameRewardDictionary.Clear();
        // Asked once for all seasons. If it is false, no board is searched in the loop.
        var hasReward = IndicatorManager.AchieveIndicatorInformation.HasReward(AchieveTurnType.Bingo);
        foreach (var season in Seasons.ProgressSeasonEventDic.Keys)
        {
            if (SeasonEventDataTable.instance.GetDataFromPool(season) is { } row)
                m_HasSeasonEventGameRewardDictionary[season] = hasReward && row.EventGameType == SeasonEventType.BINGO && Seasons.HasRewardBingo(season);
        }
        OnNeedToCheckHasReward.DoEach(CheckType.Content);
    }

    /// <summary>
    /// With only a ranking reward waiting, All and Rank give true and Content gives false. Max
    /// matches neither part and gives false.
    /// </summary>
    public bool HasAnyReward(CheckType checkType) =>
        (checkType is CheckType.All or CheckType.Content && m_HasSeasonEventGameRewardDictionary.ContainsValue(true))
        || (checkType is CheckType.All or CheckType.Rank && m_HasRewardRankIndexList.Count > 0);

    private void OnAchieveUpdated(AchieveData? achieve) => CheckIndicatorState();
}
