/// <summary>The conditions that keep a chapter or an episode locked. One that was met stays met.</summary>
public abstract class StoryLimitConditionData
{
    /// <summary>
    /// The conditions not yet met. Checks only take entries out, so one that was met and later
    /// fails again does not lock anything.
    /// </summary>
    private readonly List<LimitConditionData> m_RemainLimitConditionDatas = [];

    protected StoryLimitConditionData(IStoryRow row) => SetLimitConditionDatas(LimitConditionDataTable.instance.GetLimitConditions(row.LimitConditionIndex));

    public XAction<StoryLimitConditionData> OnLimitConditionChanged { get; } = new();
    public IReadOnlyList<LimitConditionData> LimitConditionDatas { get; private set; } = [];
    public bool IsLimited => m_RemainLimitConditionDatas.Count > 0;

    /// <summary>
    /// The sequence is copied first and the remaining list is filled from the copy, so both hold
    /// the same conditions and IsCompletedLimitCondition can compare them.
    /// </summary>
    public void SetLimitConditionDatas(IEnumerable<LimitConditionData> limitConditionDatas)
    {
        LimitConditionDatas = [.. limitConditionDatas];
        m_RemainLimitConditionDatas.AddRange(LimitConditionDatas);
    }

    /// <summary>Drops the conditions that are met, without telling anybody.</summary>
    public bool InitializeLimitConditions()
    {
        DropMet(E_LIMIT_CONDITION_TYPE.NONE);
        return IsLimited;
    }

    /// <param name="checkType"><see cref="E_LIMIT_CONDITION_TYPE.NONE"/> for all types.</param>
    /// <returns>Whether it is still limited.</returns>
    public bool CheckLimitConditions(E_LIMIT_CONDITION_TYPE checkType)
    {
        // Listeners hear of every drop, not just the last. With a LEVEL and a CLEAR_MAIN_QUEST
        // condition, reaching the level raises the event and still returns true; finishing the
        // quest raises it again and returns false.
        if (DropMet(checkType))
            CallOnLimitConditionChanged();
        return IsLimited;
    }

    /// <summary>
    /// Tests for absence, so a condition that never belonged to this record counts as completed as
    /// well.
    /// </summary>
    public bool IsCompletedLimitCondition(LimitConditionData limitConditionData) => !m_RemainLimitConditionDatas.Contains(limitConditionData);

    public void ClearRemainLimitConditions()
    {
        if (!IsLimited)
            return;

        m_RemainLimitConditionDatas.Clear();
        // Raised directly and not through CallOnLimitConditionChanged, whose episode override
        // would start another CheckState while SetState is still at work.
        OnLimitConditionChanged.DoEach(this);
    }

    protected virtual void CallOnLimitConditionChanged() => OnLimitConditionChanged.DoEach(this);

    /// <summary>
    /// The type only chooses which conditions are asked; each one judges itself through its own
    /// IsLimited.
    /// </summary>
    private bool DropMet(E_LIMIT_CONDITION_TYPE type) =>
        m_RemainLimitConditionDatas.RemoveAll(condition => (type == E_LIMIT_CONDITION_TYPE.NONE || condition.Type == type) && !condition.IsLimited) > 0;
}

/// <summary>
/// A heading in the story book, with no table row of its own: it exists because chapters carry its
/// number. It has no name until SortStoryChapterPlayDatas has run.
/// </summary>
public sealed class StoryCategoryPlayData(int index)
{
    private readonly List<StoryChapterPlayData> m_StoryChapterPlayDatas = [];

    public int Index { get; } = index;
    public string Name { get; private set; } = "";
    public IReadOnlyList<StoryChapterPlayData> StoryChapterPlayDatas => m_StoryChapterPlayDatas;
    public int TotalChapterCount => m_StoryChapterPlayDatas.Count;

    public void AddStoryChapterPlayData(StoryChapterPlayData chapter)
    {
        if (!m_StoryChapterPlayDatas.Contains(chapter))
            m_StoryChapterPlayDatas.Add(chapter);
    }

    /// <summary>Also takes its name from the first chapter.</summary>
    public void SortStoryChapterPlayDatas()
    {
        // Sorted before the name is taken, so the chapter with the lowest number gives it.
        m_StoryChapterPlayDatas.Sort(static (left, right) => left.Index.CompareTo(right.Index));
        if (m_StoryChapterPlayDatas is [var first, ..])
            Name = first.StoryChapterData.CategoryName;
    }
}

/// <summary>How far the character has come in a chapter. An episode is complete when it was read and its reward taken.</summary>
public sealed class StoryChapterPlayData(StoryChapterData row) : StoryLimitConditionData(row)
{
    /// <summary>
    /// Matches no episode, so PlaceOf answers -1 and the value adds nothing to the counts.
    /// </summary>
    public const int NoEpisode = -1;

    /// <summary>
    /// In reading order once sorted. The counts below are measured from its front, so changing the
    /// order later would give episodes the wrong state.
    /// </summary>
    private readonly List<StoryEpisodePlayData> m_StoryEpisodePlayDatas = [];

    public XAction<StoryChapterPlayData> OnCompletedEpisodeCountChanged { get; } = new();
    public XAction<StoryChapterPlayData> OnChapterRewardReceived { get; } = new();

    public StoryChapterData StoryChapterData { get; } = row;
    public int Index => StoryChapterData.ChapterIndex;
    public int CategoryIndex => StoryChapterData.CategoryIndex;
    public IReadOnlyList<StoryEpisodePlayData> StoryEpisodePlayDatas => m_StoryEpisodePlayDatas;
    public int TotalEpisodeCount => m_StoryEpisodePlayDatas.Count;
    /// <summary>
    /// Also the place of the next episode to read. It equals CompletedEpisodeCount, or is one more
    /// while a reward waits.
    /// </summary>
    public int ReadEpisodeCount { get; private set; }
    public int CompletedEpisodeCount { get; private set; }
    public bool IsAlreadyReceivedChapterReward { get; private set; }

    public bool CanReceiveChapterReward => CompletedEpisodeCount == TotalEpisodeCount && !IsAlreadyReceivedChapterReward;
    public bool CanReceiveEpisodeReward => ReadEpisodeCount > CompletedEpisodeCount;

    public void AddStoryEpisodePlayData(StoryEpisodePlayData episode) => m_StoryEpisodePlayDatas.Add(episode);

    public void SortStoryEpisodePlayDatas()
    {
        // The places are handed out after sorting, as they are positions in the chain and not
        // episode numbers.
        StoryRows.SortByChain(m_StoryEpisodePlayDatas, static episode => episode.StoryEpisodeData);
        foreach (var (place, episode) in m_StoryEpisodePlayDatas.Index())
            episode.SetParentStoryChapterPlayData(this, place);
    }

    /// <summary>
    /// Null when the place lies outside the list, such as the one after the last episode.
    /// </summary>
    public StoryEpisodePlayData? GetStoryEpisodePlayDataWithOrderIndex(int index) => m_StoryEpisodePlayDatas.ElementAtOrDefault(index);

    /// <summary>
    /// Null both for an unknown episode and for the last one.
    /// </summary>
    public StoryEpisodePlayData? GetNextStoryEpisodePlayDataWithStoryEpisodeIndex(int storyEpisodeIndex) =>
        PlaceOf(storyEpisodeIndex) is >= 0 and var place ? GetStoryEpisodePlayDataWithOrderIndex(place + 1) : null;

    public void SetServerStoryInfo(StoryInfo storyInfo)
    {
        // Set before the counts, whose event makes the list draw the chapter again with this flag.
        IsAlreadyReceivedChapterReward = storyInfo.isAlreadyRecvChapterReward;
        CheckEpisodesState(storyInfo.lastCompleteEpisodeIndex, storyInfo.lastRecvRewardEpisodeIndex, forceUpdate: true);
    }

    /// <summary>
    /// The counts are worked out from this one episode, so it has to be the furthest read; an
    /// earlier one would lower them. Reading place 2 gives 2 complete and 3 read.
    /// </summary>
    public void EpisodeRead(int episodeIndex) => CheckEpisodesState(episodeIndex, NoEpisode, forceUpdate: false);

    /// <summary>
    /// The reward of place 2 gives 3 complete and 3 read, since a rewarded episode must have been
    /// read.
    /// </summary>
    public void EpisodeRewardReceived(int episodeIndex) => CheckEpisodesState(NoEpisode, episodeIndex, forceUpdate: false);

    public void ChapterRewardReceived()
    {
        IsAlreadyReceivedChapterReward = true;
        OnChapterRewardReceived.DoEach(this);
    }

    /// <summary>All episodes before a read one count as complete.</summary>
    public void CheckEpisodesState(int lastReadEpisodeIndex, int lastRewardReceivedEpisodeIndex, bool forceUpdate)
    {
        // A place is one less than a count. Last read at place 3 and last rewarded at 2 give 3
        // complete and 4 read, so one reward waits. Both at place 2 give 3 and 3. With neither
        // found, both places are -1 and the counts are 0.
        var (before, read, rewarded) = (CompletedEpisodeCount, PlaceOf(lastReadEpisodeIndex), PlaceOf(lastRewardReceivedEpisodeIndex));
        (CompletedEpisodeCount, ReadEpisodeCount) = (Math.Max(rewarded + 1, read), Math.Max(rewarded, read) + 1);
        // The states are derived from the counts, so these have to be in place first.
        m_StoryEpisodePlayDatas.ForEach(episode => episode.CheckState(forceUpdate));
        // Reading the next episode leaves the completed count as it was, so this event stays
        // silent then and only the episode's own OnStateChanged tells of it.
        if (forceUpdate || CompletedEpisodeCount != before)
            OnCompletedEpisodeCountChanged.DoEach(this);
    }

    /// <summary>
    /// Gives -1 for an episode that is not in this chapter, which includes the server's 0.
    /// </summary>
    private int PlaceOf(int episodeIndex) => m_StoryEpisodePlayDatas.FindIndex(episode => episode.Index == episodeIndex);
}

public sealed class StoryEpisodePlayData(StoryEpisodeData row) : StoryLimitConditionData(row)
{
    /// <summary>
    /// The order of the values is part of the logic: SetState compares them to tell forward from
    /// backward, and treats CanRead and above as unlocked.
    /// </summary>
    public enum EpisodeState
    {
        /// <summary>It is not the next to read.</summary>
        Locked = 0,

        /// <summary>It is the next, but conditions remain.</summary>
        CanForceOpen = 1,
        CanRead = 2,
        CanReceiveReward = 3,
        CanReplay = 4,
    }

    public XAction<StoryEpisodePlayData> OnStateChanged { get; } = new();

    public StoryEpisodeData StoryEpisodeData { get; } = row;
    public int Index => StoryEpisodeData.EpisodeIndex;
    public EpisodeState State { get; private set; }
    /// <summary>
    /// Null until the chapter has sorted its episodes, so CheckState must not run earlier.
    /// </summary>
    public StoryChapterPlayData ParentStoryChapterPlayData { get; private set; } = null!;
    public int IndexInChapter { get; private set; }

    public void SetParentStoryChapterPlayData(StoryChapterPlayData chapter, int indexInChapter) =>
        (ParentStoryChapterPlayData, IndexInChapter) = (chapter, indexInChapter);

    public void CheckState(bool forceUpdate)
    {
        var chapter = ParentStoryChapterPlayData;
        // With 2 complete and 3 read, places 0 and 1 can be replayed, place 2 has a reward waiting
        // and place 3 is Locked. Once that reward is taken both counts are 3, and place 3 becomes
        // CanForceOpen or CanRead, depending on its own conditions.
        var state = IndexInChapter < chapter.CompletedEpisodeCount ? EpisodeState.CanReplay
            : IndexInChapter < chapter.ReadEpisodeCount ? EpisodeState.CanReceiveReward
            : IndexInChapter > chapter.CompletedEpisodeCount ? EpisodeState.Locked
            : IsLimited ? EpisodeState.CanForceOpen
            : EpisodeState.CanRead;
        SetState(state, forceUpdate);
    }

    /// <param name="forceUpdate">Without it the state only moves forward.</param>
    public void SetState(EpisodeState state, bool forceUpdate)
    {
        // An equal state is turned away too, so listeners are not told twice.
        if (!forceUpdate && state <= State)
            return;

        State = state;
        // An episode that was paid for may still have unmet conditions. Progress outweighs them,
        // so they are dropped and IsLimited agrees with the state.
        if (state >= EpisodeState.CanRead)
            ClearRemainLimitConditions();
        OnStateChanged.DoEach(this);
    }

    protected override void CallOnLimitConditionChanged()
    {
        base.CallOnLimitConditionChanged();
        // When the last condition has gone, this moves the next episode from CanForceOpen to
        // CanRead. While others remain, the state comes out the same and nothing happens.
        CheckState(forceUpdate: false);
    }
}
