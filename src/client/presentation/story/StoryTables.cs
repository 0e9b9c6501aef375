/// <summary>What the rows of chapters and episodes share.</summary>
public interface IStoryRow
{
    /// <summary>The root classes that see it; none for nobody.</summary>
    int[] CharacterIndices { get; }
    /// <summary>
    /// The key by which StoryLimitConditionData fetches the conditions when a record is made.
    /// </summary>
    int LimitConditionIndex { get; }
}

public static class StoryRows
{
    /// <summary>
    /// Rows list root classes, so the character's index is turned into its root before the
    /// comparison.
    /// </summary>
    public static bool IsUsableCharacter(this IStoryRow row, int characterIndex) =>
        row.CharacterIndices.Contains(CharacterDataTable.instance.GetRootCharacterIndex(characterIndex));

    /// <summary>Orders a chapter's episodes as each names its next. Those that the chain does not reach come first.</summary>
    public static void SortByChain<T>(List<T> episodes, Func<T, StoryEpisodeData> rowOf)
    {
        // The list is filled from the back, starting with the episode whose next is 0. Take 11, 12
        // and 13, chained in that order and stored as [12, 13, 11]. Place 2 gets 13, giving [12,
        // 11, 13]; place 1 then looks for the one that names 13 and gets 12, giving [11, 12, 13].
        var next = 0;
        for (var place = episodes.Count - 1; place >= 0; place--)
        {
            // Searches from place down to the front, so episodes already placed are not moved
            // again, and even a chain that runs in a circle comes to an end. If nothing is found,
            // next stays the same and the remaining passes find nothing either.
            var found = episodes.FindLastIndex(place, episode => rowOf(episode).NextEpisodeIndex == next);
            if (found < 0)
                continue;

            // Has to be read before the swap, after which found points at another episode.
            next = rowOf(episodes[found]).EpisodeIndex;
            (episodes[place], episodes[found]) = (episodes[found], episodes[place]);
        }
    }
}

[Table("TBL_STORY_CHAPTER")]
public sealed class StoryChapterData : IStoryRow
{
    [CSVFieldInfo("chapter_index", IsPrimaryKey = true)] public int ChapterIndex { get; set; }
    [CSVFieldInfo("char_index", Separator = '/')] public int[] CharacterIndices { get; set; } = [];
    [CSVFieldInfo("chapter_title", Localize = true, SpecialDataType = SpecialDataTypes.STRING_MULTI_LINE)] public string ChapterTitle { get; set; } = "";

    /// <summary>The package for completing all its episodes.</summary>
    [CSVFieldInfo("ref_package_index")] public int RewardIndex { get; set; }
    [CSVFieldInfo("ref_limit_condition_id")] public int LimitConditionIndex { get; set; }
    /// <summary>
    /// Categories come from this number alone. Their name is taken from the chapter with the lowest
    /// number, so a differing CategoryName in a later chapter is not shown.
    /// </summary>
    [CSVFieldInfo("chapter_category")] public int CategoryIndex { get; set; }
    [CSVFieldInfo("chapter_category_name", Localize = true)] public string CategoryName { get; set; } = "";
}

[Table("TBL_STORY_EPISODE")]
public sealed class StoryEpisodeData : IStoryRow
{
    [CSVFieldInfo("episode_index", IsPrimaryKey = true)] public int EpisodeIndex { get; set; }
    [CSVFieldInfo("char_index", Separator = '/')] public int[] CharacterIndices { get; set; } = [];
    /// <summary>
    /// The episode appears in the book only if this chapter is usable by the character as well.
    /// </summary>
    [CSVFieldInfo("ref_chapter_index", FKPath = typeof(StoryChapterData))] public int ChapterIndex { get; set; }
    [CSVFieldInfo("episode_title", Localize = true, SpecialDataType = SpecialDataTypes.STRING_MULTI_LINE)] public string EpisodeTitle { get; set; } = "";
    [CSVFieldInfo("episode_desc", Localize = true, SpecialDataType = SpecialDataTypes.STRING_MULTI_LINE)] public string EpisodeDescription { get; set; } = "";
    [CSVFieldInfo("ref_package_index")] public int RewardIndex { get; set; }

    /// <summary>0 for the last of its chapter.</summary>
    [CSVFieldInfo("next_episode_index")] public int NextEpisodeIndex { get; set; }
    [CSVFieldInfo("ref_limit_condition_id")] public int LimitConditionIndex { get; set; }
    /// <summary>
    /// The dialogue to play. ReplayStoryEpisode checks that it exists before opening the talk
    /// screen.
    /// </summary>
    [CSVFieldInfo("ref_event_say_index")] public int EventSayIndex { get; set; }
    [CSVFieldInfo("force_open_coin")] public int ForceOpenGold { get; set; }
    /// <summary>
    /// Goes before gold when both are set: 30 here with 500 gold costs 30 CharacterCash, 0 here
    /// costs the 500 gold, and 0 in both means that it cannot be bought.
    /// </summary>
    [CSVFieldInfo("force_open_ruby")] public int ForceOpenRuby { get; set; }

    /// <summary>What reading it before its conditions are met costs; null when that cannot be bought.</summary>
    public (CurrencyType Currency, int Amount)? ForceOpenPrice =>
        ForceOpenRuby >= 1 ? (CurrencyType.CharacterCash, ForceOpenRuby) : ForceOpenGold >= 1 ? (CurrencyType.Gold, ForceOpenGold) : null;
}

public sealed class StoryChapterDataTable : Singleton<StoryChapterDataTable>, ITable
{
    /// <summary>
    /// Empty until LoadPool replaces it as a whole, so before that lookups find nothing.
    /// </summary>
    private Dictionary<int, StoryChapterData> m_Items = [];

    public IEnumerable<StoryChapterData> StoryChapterDatas => m_Items.Values;

    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    public StoryChapterData? GetStoryChapterData(int storyChapterIndex) => m_Items.GetValueOrDefault(storyChapterIndex);
}

public sealed class StoryEpisodeDataTable : Singleton<StoryEpisodeDataTable>, ITable
{
    private Dictionary<int, StoryEpisodeData> m_Items = [];

    public IEnumerable<StoryEpisodeData> StoryEpisodeDatas => m_Items.Values;

    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    /// <summary>
    /// Null for an unknown number. StoryManager relies on this to tell the 0 of a chapter reward
    /// from an episode.
    /// </summary>
    public StoryEpisodeData? GetStoryEpisodeData(int storyEpisodeIndex) => m_Items.GetValueOrDefault(storyEpisodeIndex);
}
