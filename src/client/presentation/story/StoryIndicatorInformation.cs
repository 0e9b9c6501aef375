/// <summary>
/// The red dots of the story book. A chapter is new when it or one of its episodes has opened in this session, and needs
/// attention while something can be taken or read for free. A category shows the dots of its chapters.
/// </summary>
public sealed class StoryIndicatorInformation() : IndicatorInformation(IndicatorTarget.Story, E_CONTENT_TYPE.STORY)
{
    /// <summary>
    /// Holds chapter numbers. Login empties it, an opened chapter or episode adds to it, and
    /// RemoveChapterNewIndicator takes out the chapter that the player turns to.
    /// </summary>
    private readonly HashSet<int> m_StoryChapterNewIndicators = [];
    /// <summary>
    /// Holds chapter numbers too, but PrepareIndicatorInfos works the whole set out again from the
    /// records, so a number added elsewhere would be lost at the next change.
    /// </summary>
    private readonly HashSet<int> m_StoryChapterAttentionIndicators = [];

    public XAction OnNeedToCheckNewIndicator { get; } = new();
    public XAction OnNeedToCheckAttentionIndicator { get; } = new();

    private static StoryManager Book => StoryManager.instance;

    /// <summary>
    /// Each handler added here has its removal in OnPlayerLogout; a new one needs both. The sets
    /// are filled before CheckIndicatorState, which reads them.
    /// </summary>
    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        Book.OnChapterOpened.Add(OnChapterOpened);
        Book.OnEpisodeOpened.Add(OnEpisodeOpened);
        Book.OnEpisodeReaded.Add(OnEpisodeProgress);
        Book.OnEpisodeRewardReceived.Add(OnEpisodeProgress);
        Book.OnChapterRewardReceived.Add(OnChapterProgress);
        m_StoryChapterNewIndicators.Clear();
        PrepareIndicatorInfos();
        CheckIndicatorState();
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogout(characterObjectData);
        Book.OnChapterOpened.Remove(OnChapterOpened);
        Book.OnEpisodeOpened.Remove(OnEpisodeOpened);
        Book.OnEpisodeReaded.Remove(OnEpisodeProgress);
        Book.OnEpisodeRewardReceived.Remove(OnEpisodeProgress);
        Book.OnChapterRewardReceived.Remove(OnChapterProgress);
    }

    public IndicatorState GetStoryChapterIndicatorState(int index) =>
        StateOf(m_StoryChapterNewIndicators.Contains(index), m_StoryChapterAttentionIndicators.Contains(index));

    /// <summary>
    /// Joins the flags of its chapters, so one new chapter and another with a waiting reward give
    /// New and Attention together. An unknown category gives No.
    /// </summary>
    public IndicatorState GetStoryCategoryIndicatorState(int index) => (Book.GetStoryCategoryPlayData(index)?.StoryChapterPlayDatas ?? [])
        .Aggregate(IndicatorState.No, (state, chapter) => state | GetStoryChapterIndicatorState(chapter.Index));

    public void RemoveChapterNewIndicator(StoryChapterPlayData storyChapterPlayData)
    {
        // Announced only when the number was really there, so reading on in the same chapter
        // causes no needless redraw.
        if (m_StoryChapterNewIndicators.Remove(storyChapterPlayData.Index))
            Announce(OnNeedToCheckNewIndicator);
    }

    private static IndicatorState StateOf(bool isNew, bool needsAttention) =>
        (isNew ? IndicatorState.New : IndicatorState.No) | (needsAttention ? IndicatorState.Attention : IndicatorState.No);

    /// <summary>
    /// A chapter reward counts even while the chapter is limited; the rest counts only when it is
    /// open. ReadEpisodeCount is also the place of the next episode: with 3 read, place 3 holds the
    /// fourth. After the last episode the lookup gives null and the pattern fails.
    /// </summary>
    private static bool NeedsAttention(StoryChapterPlayData chapter) => chapter.CanReceiveChapterReward || !chapter.IsLimited
        && (chapter.CanReceiveEpisodeReward || chapter.GetStoryEpisodePlayDataWithOrderIndex(chapter.ReadEpisodeCount) is { IsLimited: false });

    private void OnEpisodeOpened(int category, int chapter, int episode) => OnChapterOpened(category, chapter);

    private void OnChapterOpened(int category, int chapter)
    {
        m_StoryChapterNewIndicators.Add(chapter);

        // It still waits to be read when the player has only looked at it.
        PrepareIndicatorInfos();
        Announce(OnNeedToCheckNewIndicator);
    }

    private void OnEpisodeProgress(int category, int chapter, int episode) => OnChapterProgress(category, chapter);

    /// <summary>
    /// Progress makes no chapter new, so the attention set alone is worked out again.
    /// </summary>
    private void OnChapterProgress(int category, int chapter)
    {
        PrepareIndicatorInfos();
        Announce(OnNeedToCheckAttentionIndicator);
    }

    private void PrepareIndicatorInfos()
    {
        var chapters = Book.StoryCategoryPlayDatas.SelectMany(static category => category.StoryChapterPlayDatas);
        // UnionWith only adds, so the old numbers have to go first. The query is lazy and runs
        // inside UnionWith.
        m_StoryChapterAttentionIndicators.Clear();
        m_StoryChapterAttentionIndicators.UnionWith(chapters.Where(NeedsAttention).Select(static chapter => chapter.Index));
    }

    private void Announce(XAction change)
    {
        // The state of the whole book is set first, so that listeners of the change find it up to
        // date.
        CheckIndicatorState();
        change.DoEach();
    }

    private void CheckIndicatorState() => SetIndicatorState(StateOf(m_StoryChapterNewIndicators.Count > 0, m_StoryChapterAttentionIndicators.Count > 0));
}
