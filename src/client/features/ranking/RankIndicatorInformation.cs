/// <summary>The rankings whose settled reward waits to be claimed. Other contents ask for their own among them.</summary>
public sealed class RankIndicatorInformation() : IndicatorInformation(IndicatorTarget.Rank, E_CONTENT_TYPE.RANKING)
{
    private readonly List<E_RANK_INDEX> m_HasRewardRankIndexList = [];

    /// <summary>The list has changed.</summary>
    public XAction OnNeedToCheckHasReward { get; } = new();

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        CheckIndicator();
    }

    public void OnRankRewardNotify(E_RANK_INDEX[] rankIndices)
    {
        m_HasRewardRankIndexList.Clear();
        m_HasRewardRankIndexList.AddRange(rankIndices.Where(static index => RankDataTable.instance.Get(index) is not null));
        AnnounceChange();
    }

    public bool HasReward(E_RANK_INDEX rankIndex) => m_HasRewardRankIndexList.Contains(rankIndex);

    /// <param name="checkShowRankBoard">Only those that the ranking page has a tab for.</param>
    public bool HasReward(RankDataBase.Types rankType, bool checkShowRankBoard) => RewardsOf(rankType, checkShowRankBoard).Any();

    /// <inheritdoc cref="HasReward(RankDataBase.Types, bool)"/>
    public int HasRewardCount(RankDataBase.Types rankType, bool checkShowRankBoard) => RewardsOf(rankType, checkShowRankBoard).Count();

    /// <inheritdoc cref="HasReward(RankDataBase.Types, bool)"/>
    public List<E_RANK_INDEX> HasRewardList(RankDataBase.Types rankType, bool checkShowRankBoard) => [.. RewardsOf(rankType, checkShowRankBoard)];

    public void RemoveReward(E_RANK_INDEX rankIndex)
    {
        m_HasRewardRankIndexList.Remove(rankIndex);
        AnnounceChange();
    }

    public void ClearRewards()
    {
        m_HasRewardRankIndexList.Clear();
        AnnounceChange();
    }

    /// <summary>The rewards of seasons are claimed in their own window, which has its own red dot.</summary>
    public void CheckIndicator() => SetIndicatorState(
        m_HasRewardRankIndexList.Exists(static index => index < E_RANK_INDEX.EVENT_RANK_NONE && RankDataTable.instance.Get(index) is { ShowRankBoard: > 0 })
            ? IndicatorState.Attention : IndicatorState.No);

    private void AnnounceChange()
    {
        OnNeedToCheckHasReward.DoEach();
        CheckIndicator();
    }

    /// <summary>Those of guilds and events never count here.</summary>
    private IEnumerable<E_RANK_INDEX> RewardsOf(RankDataBase.Types rankType, bool checkShowRankBoard) =>
        from row in RankDataTable.instance.Get(rankType)
        where row.RankIndex <= E_RANK_INDEX.WEEKLY_GENOCIDE_MAX_SCORE && HasReward(row.RankIndex) && (!checkShowRankBoard || row.ShowRankBoard > 0)
        select row.RankIndex;
}
