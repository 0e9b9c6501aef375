/*
 * Keeps the story records of one character and finds out when chapters and episodes unlock. The
 * server's story list arrives through SetServerStoryInfos, which builds the records from the
 * tables when the character has changed and then applies the reported progress. Login judges the
 * conditions once without raising the opened events, and covers the records that exist by then.
 * After that, changes of level, main quest or achievements run CheckLimitConditions, which raises
 * those events for the red dots.
 */
using Engine;

/// <summary>The story book of the selected character. This part keeps its records and judges their conditions.</summary>
public sealed partial class StoryManager : Singleton<StoryManager>
{
    /// <summary>
    /// Shares its chapter objects with the dictionary below, so both are cleared and filled
    /// together in BuildRecords.
    /// </summary>
    private readonly List<StoryCategoryPlayData> m_StoryCategoryDatas = [];
    private readonly OrderedDictionary<int, StoryChapterPlayData> m_StoryChapterPlayDatas = [];
    /// <summary>
    /// The character that the records belong to. Setting it to 0 makes the next story list build
    /// them again.
    /// </summary>
    private long m_CharacterNumber;

    // With the numbers of the category, the chapter and the episode.
    public XAction<int, int> OnChapterOpened { get; } = new();
    public XAction<int, int> OnChapterRewardReceived { get; } = new();
    public XAction<int, int, int> OnEpisodeOpened { get; } = new();
    public XAction<int, int, int> OnEpisodeReaded { get; } = new();
    public XAction<int, int, int> OnEpisodeRewardReceived { get; } = new();

    public IReadOnlyList<StoryCategoryPlayData> StoryCategoryPlayDatas => m_StoryCategoryDatas;

    public void Initialize()
    {
        PlayerLoginLogoutManager.instance.OnPlayerLogin += OnPlayerLogin;
        PlayerLoginLogoutManager.instance.OnPlayerLogout += OnPlayerLogout;
    }

    public void Clear()
    {
        var logins = PlayerLoginLogoutManager.instance;
        logins.OnPlayerLogin -= OnPlayerLogin;
        logins.OnPlayerLogout -= OnPlayerLogout;
        // The logout event is no longer heard at this point, so a player who is still logged in is
        // let go by hand. Otherwise the level, quest and achievement handlers would stay attached.
        if (logins.LoginPlayerCharacterObjectData is { } player)
            OnPlayerLogout(player);

        // The next session may be on another server, or in another language.
        m_CharacterNumber = 0;
    }

    /// <summary>
    /// Null for a chapter that this character's class does not see.
    /// </summary>
    public StoryChapterPlayData? GetStoryChapterPlayData(int storyChapterIndex) => m_StoryChapterPlayDatas.GetValueOrDefault(storyChapterIndex);

    public StoryCategoryPlayData? GetStoryCategoryPlayData(int storyCategoryIndex) => m_StoryCategoryDatas.Find(category => category.Index == storyCategoryIndex);

    /// <summary>For the same character the records stay, and only the reported chapters change.</summary>
    public void SetServerStoryInfos(CharacterObjectData player, StoryInfo[] storyInfos)
    {
        // Keeping the objects also keeps the conditions already met and the listeners that screens
        // have added to them.
        if (m_CharacterNumber != player.CharacterNumber)
            BuildRecords(player);
        // Reported chapters that are not in the book are skipped.
        foreach (var info in storyInfos)
            GetStoryChapterPlayData(info.chapterIndex)?.SetServerStoryInfo(info);
    }

    /// <summary>
    /// The order matters: episodes can only join chapters that exist, and sorting comes last
    /// because it gives each episode its parent and place, which CheckState needs.
    /// </summary>
    private void BuildRecords(CharacterObjectData player)
    {
        m_CharacterNumber = player.CharacterNumber;
        m_StoryCategoryDatas.Clear();
        m_StoryChapterPlayDatas.Clear();
        // The inner assignment stores the new record under its number and hands the same object to
        // the category.
        foreach (var row in StoryChapterDataTable.instance.StoryChapterDatas.Where(row => row.IsUsableCharacter(player.ID)))
            GetStoryCategoryData(row.CategoryIndex).AddStoryChapterPlayData(m_StoryChapterPlayDatas[row.ChapterIndex] = new(row));
        // An episode is left out when its chapter is not usable by this character, even if its own
        // row is.
        foreach (var row in StoryEpisodeDataTable.instance.StoryEpisodeDatas.Where(row => row.IsUsableCharacter(player.ID)))
            GetStoryChapterPlayData(row.ChapterIndex)?.AddStoryEpisodePlayData(new(row));

        m_StoryCategoryDatas.Sort(static (left, right) => left.Index.CompareTo(right.Index));
        m_StoryCategoryDatas.ForEach(static category => category.SortStoryChapterPlayDatas());
        foreach (var chapter in m_StoryChapterPlayDatas.Values)
            chapter.SortStoryEpisodePlayDatas();
    }

    /// <summary>
    /// Makes the category at its first chapter. It is appended unsorted, and BuildRecords sorts the
    /// list afterwards.
    /// </summary>
    private StoryCategoryPlayData GetStoryCategoryData(int storyCategoryIndex)
    {
        if (GetStoryCategoryPlayData(storyCategoryIndex) is not { } category)
            m_StoryCategoryDatas.Add(category = new(storyCategoryIndex));
        return category;
    }

    private void OnPlayerLogin(CharacterObjectData player)
    {
        player.LevelChanged.AddListenerDelegate(OnLevelChanged, getValue: false);
        QuestManager.instance.OnCurMainQuestChanged.Add(OnMainQuestChanged);
        AchieveManager.instance.OnAchieveDoneEvent += OnAchieveDone;
        InitializeLimitConditions();
    }

    private void OnPlayerLogout(CharacterObjectData player)
    {
        // Undoes OnPlayerLogin step by step. The quest and achievement managers are asked whether
        // they exist before they are touched.
        player.LevelChanged.RemoveListenerDelegate(OnLevelChanged);
        if (QuestManager.instance.Exists())
            QuestManager.instance.OnCurMainQuestChanged.Remove(OnMainQuestChanged);
        if (AchieveManager.instance.Exists())
            AchieveManager.instance.OnAchieveDoneEvent -= OnAchieveDone;
    }

    private void OnLevelChanged(int level, ParameterType param1) => CheckLimitConditions(E_LIMIT_CONDITION_TYPE.LEVEL);

    private void OnMainQuestChanged() => CheckLimitConditions(E_LIMIT_CONDITION_TYPE.CLEAR_MAIN_QUEST);

    /// <summary>
    /// Which achievement was done does not matter, as every remaining condition of this type is
    /// asked again.
    /// </summary>
    private void OnAchieveDone(AchieveData? achieveData) => CheckLimitConditions(E_LIMIT_CONDITION_TYPE.CLEAR_ACHIEVE);

    private void InitializeLimitConditions()
    {
        foreach (var chapter in m_StoryChapterPlayDatas.Values)
        {
            chapter.InitializeLimitConditions();
            foreach (var episode in chapter.StoryEpisodePlayDatas)
            {
                episode.InitializeLimitConditions();
                // Forced, because a new record starts as Locked and may have had no report from
                // the server. The first episode of such a chapter becomes CanRead or CanForceOpen
                // here.
                episode.CheckState(forceUpdate: true);
            }
        }
    }

    private void CheckLimitConditions(E_LIMIT_CONDITION_TYPE checkType)
    {
        foreach (var chapter in m_StoryChapterPlayDatas.Values)
        {
            // Read before the check, which may drop the last condition. The two values together
            // tell a chapter that opens now from one that was open before.
            var wasLimited = chapter.IsLimited;
            // True means still limited, and then its episodes are left alone too.
            if (chapter.CheckLimitConditions(checkType))
                continue;

            if (wasLimited)
            {
                OnChapterOpened.Do(chapter.CategoryIndex, chapter.Index);
                // Its episodes were not judged while it was locked.
                checkType = E_LIMIT_CONDITION_TYPE.NONE;
            }
            foreach (var episode in chapter.StoryEpisodePlayDatas)
            {
                // Open episodes are passed over, so an episode is announced once, when its last
                // condition goes.
                if (episode.IsLimited && !episode.CheckLimitConditions(checkType))
                    OnEpisodeOpened.Do(chapter.CategoryIndex, chapter.Index, episode.Index);
            }
        }
    }
}
