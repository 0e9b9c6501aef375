/*
 * Holds the rows that say what awakening into a class requires and gives, and the rows that time a
 * transformation, each behind a singleton table looked up by key. The lookups find nothing until
 * LoadPool has run. CharacterAwakenData also judges its own row against the selected character:
 * GetAwakenJobState compares class, tree, level and place in the line-up, and comes to the quests
 * last. The quest methods build on SortAwakenQuestGroupList, which orders the row's groups on
 * first use and keeps the result.
 */
using Engine;

/// <summary>What a class is to the selected character.</summary>
public enum AwakenJobState
{
    /// <summary>The character has been of this class.</summary>
    None = 0,
    /// <summary>
    /// The last result of GetAwakenJobState, reached only when class, tree, level, line-up and
    /// quests have all passed.
    /// </summary>
    CanAwakening = 1,
    CurrentJob = 2,
    CantAwakenNowLimmitLevel = 3,
    CantAwakenNowLimmitQuest = 4,
    /// <summary>
    /// The class is not found under the current one in the class tree, so no level or quest can
    /// open it.
    /// </summary>
    CantAwakenAnotherTree = 5,
    /// <summary>
    /// GetAwakenJobState adds the character's place in the line-up to this value, so the three
    /// members must stay consecutive and in this order.
    /// </summary>
    NeedPreAwakening1 = 6,
    NeedPreAwakening2 = 7,
    NeedPreAwakening3 = 8,
}

/// <summary>What it takes to awaken into a class, and what that gives.</summary>
[Table(SystemDefine.TableFileNames.CharacterAwaken)]
public sealed class CharacterAwakenData
{
    /// <summary>
    /// Null until the first read of SortAwakenQuestGroupList; a later change to AwakenQuestGroups
    /// is not picked up.
    /// </summary>
    private List<int>? m_SortAwakenQuestGroupList;
    /// <summary>
    /// Stays null while there is no player, so that GetRewardItems tries again on the next call.
    /// </summary>
    private List<RewardItem>? m_RewardItems;

    [CSVFieldInfo("CharacterIndex", IsPrimaryKey = true, FKPath = typeof(CharacterDataRecord))] public int CharacterIndex { get; set; }
    [CSVFieldInfo("AwakenLevel")] public int AwakenLevel { get; set; }

    /// <summary>Says what is required, on the button that cannot be pressed yet.</summary>
    [CSVFieldInfo("Description", Localize = true)] public string Description { get; set; } = "";

    /// <summary>Sibling branches list the same groups: the boards read the first branch only.</summary>
    [CSVFieldInfo("AwakenQuestGroups")] public int[] AwakenQuestGroups { get; set; } = [];
    [CSVFieldInfo("ShowContentPopupIndex")] public int[] ShowContentPopupIndex { get; set; } = [];
    [CSVFieldInfo("RewardType")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("RewardRefIndex")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("RewardAmount")] public int RewardAmount { get; set; }
    [CSVFieldInfo("RefMoviesceneIndex")] public int RefMoviesceneIndex { get; set; }
    [CSVFieldInfo("RefAddStatusTextEnumIndex", FKPath = typeof(TextRawData))] public int RefAddStatusTextEnumIndex { get; set; }

    /// <summary>
    /// Looked up on each read, so it follows the text table rather than a stored copy.
    /// </summary>
    public string AddStatusText => TextDataTable.instance.GetText(RefAddStatusTextEnumIndex);

    /// <summary>The known groups, each after its prerequisite.</summary>
    public List<int> SortAwakenQuestGroupList
    {
        // Hands out the cached list itself, so a caller that changes it changes the order for
        // later readers too.
        get
        {
            if (m_SortAwakenQuestGroupList is { } sorted)
                return sorted;

            // The field is set before the loop and shares the list with the local, so the groups
            // added below land in the cache.
            sorted = m_SortAwakenQuestGroupList = [];
            foreach (var group in AwakenQuestGroups)
                GetSortAwakenQuestGroupList(group, sorted);
            return sorted;
        }
    }

    /// <summary>The character's awakening into this class lies behind it.</summary>
    public bool IsReached => GetAwakenJobState() is AwakenJobState.None or AwakenJobState.CurrentJob;

    /// <summary>
    /// Adds to the caller's own list and leaves the cache alone. A group already in the list keeps
    /// its place.
    /// </summary>
    public void GetSortAwakenQuestGroupList(int questGroupIndex, List<int> sortList) => AddAfterPrerequisite(questGroupIndex, sortList, depth: 0);

    /// <summary>For the class of the player who asks first; null before there is one.</summary>
    public List<RewardItem>? GetRewardItems() => m_RewardItems ??= CharacterManager.instance.Player is var player && player.Exists()
        ? RewardItem.CreateRewardItems(new RewardInformation(RewardType, RewardRefIndex, RewardAmount), player.CharacterData.CharacterTableIndex, getDetailList: true, sorting: true)
        : null;

    /// <summary>
    /// FindAll builds a new list at each call, with the groups still in prerequisite order and the
    /// quest state read afresh.
    /// </summary>
    public List<int> GetNotCompletedAwakenQuestGroupIndexList() => SortAwakenQuestGroupList.FindAll(static group => !QuestManager.instance.IsCompletedQuestGroup(group));

    /// <summary>The next group that can be accepted; 0 for none.</summary>
    public int GetNotCompletedAwakenQuestGroupIndex() => GetNotCompletedAwakenQuestGroupIndexList()
        .Find(static group => QuestManager.instance.IsAcceptableQuestGroupData(QuestGroupDataTable.instance.Get(group)!));

    /// <summary>
    /// True as well for a class with no known groups, as nothing is then left to complete.
    /// </summary>
    public bool IsAllCompletedAwakenQuestGroup() => GetNotCompletedAwakenQuestGroupIndexList().Count == 0;

    /// <summary>
    /// The checks run from the most basic obstacle to the last one, and the first that applies is
    /// returned. A character who lacks both level and quests is therefore told about the level.
    /// With no selected character the class counts as 0.
    /// </summary>
    public AwakenJobState GetAwakenJobState()
    {
        var character = CharacterManager.instance.GetSelectedCharacterObjectData();
        var (classes, current) = (CharacterDataTable.instance, character?.CharacterTableIndex ?? 0);
        if (current == CharacterIndex)
            return AwakenJobState.CurrentJob;
        // The class stands in the line-up of the current one, so the character has already passed
        // through it.
        if (UtilCode.IsContainCharIndexInLineUp(current, CharacterIndex))
            return AwakenJobState.None;
        // Skipped when the current class has no tree node; the later checks then decide.
        if (classes.GetCharacterDataTree(current) is { } node && node.FindLeap(CharacterIndex, withChildren: true) is null)
            return AwakenJobState.CantAwakenAnotherTree;
        // With no character the comparison with null is false, so this check is passed over.
        if (character?.Level < AwakenLevel)
            return AwakenJobState.CantAwakenNowLimmitLevel;

        // Only the class right before the last in the line-up may awaken into it. With a line-up
        // of base, A, B, C and C as the target, the base class has position 0 and 1 is not 3,
        // which gives NeedPreAwakening1. A has position 1, which gives NeedPreAwakening2. B has
        // position 2, and 3 equals 3, so the quests decide.
        var lineUp = classes.GetCharacterIndexLineUp(CharacterIndex).ToList();
        // IndexOf gives -1 for a class outside the line-up; Max makes it count as the base class.
        var position = Math.Max(lineUp.IndexOf(current), 0);
        if (lineUp.Count > 0 && position + 1 != lineUp.Count - 1)
            return AwakenJobState.NeedPreAwakening1 + position;
        return IsAllCompletedAwakenQuestGroup() ? AwakenJobState.CanAwakening : AwakenJobState.CantAwakenNowLimmitQuest;
    }

    /// <summary>
    /// Goes depth first: the prerequisite is added on the way down, the group itself on the way
    /// back.
    /// </summary>
    private void AddAfterPrerequisite(int index, List<int> sorted, int depth)
    {
        // Groups unknown to the table are dropped here, which is why
        // GetNotCompletedAwakenQuestGroupIndex can rely on finding each listed group.
        if (sorted.Contains(index) || QuestGroupDataTable.instance.Get(index) is not { } group)
            return;

        // A chain without a loop cannot be deeper than the number of groups, so a greater depth
        // means a loop. If A and B require each other, the depths 0 to 3 visit A, B, A, B; at 3,
        // more than 2, the error is logged and the recursion stops. Prerequisites outside this
        // class's groups are not followed.
        if (depth > AwakenQuestGroups.Length)
            Debug.LogError($"The awakening quests of class {CharacterIndex} require each other.");
        else if (AwakenQuestGroups.Contains(group.ConditionQuestGroup))
            AddAfterPrerequisite(group.ConditionQuestGroup, sorted, depth + 1);
        // Asked again because in a loop the recursion may have added this group already. In the
        // example above the list ends as B, A, without repeats.
        if (!sorted.Contains(index))
            sorted.Add(index);
    }
}

/// <summary>
/// Keeps the rows twice, as a list and by CharacterIndex; LoadPool replaces both together.
/// </summary>
public sealed class CharacterAwakenDataTable : Singleton<CharacterAwakenDataTable>, ITable
{
    private List<CharacterAwakenData> m_CharacterAwakenDataList = [];
    private Dictionary<int, CharacterAwakenData> m_CharacterAwakenDataDic = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_CharacterAwakenDataList, out m_CharacterAwakenDataDic);

    /// <summary>
    /// Null for a class without a row, so callers have to allow for classes that cannot be awakened
    /// into.
    /// </summary>
    public CharacterAwakenData? GetItemFromPool(int characterIndex) => m_CharacterAwakenDataDic.GetValueOrDefault(characterIndex);
}

/// <summary>The phases of a transformation at one level of its skill, in milliseconds.</summary>
[Table(SystemDefine.TableFileNames.AwakenTransformation)]
public sealed class AwakenTransformationData
{
    /// <summary>
    /// The key is a skill level rather than a skill, so each level of a transformation can have its
    /// own times.
    /// </summary>
    [CSVFieldInfo("SkillLevelIndex", IsPrimaryKey = true, FKPath = typeof(SkillLevelData))] public int SkillLevelIndex { get; set; }

    /// <summary>How long the change takes.</summary>
    [CSVFieldInfo("DelayTime")] public int DelayTime { get; set; }
    [CSVFieldInfo("TransformTime")] public int TransformTime { get; set; }
    [CSVFieldInfo("WarningTime")] public int WarningTime { get; set; }

    /// <summary>How long the gauge stays empty afterwards.</summary>
    [CSVFieldInfo("BurningTime")] public int BurningTime { get; set; }
}

public sealed class AwakenTransformationDataTable : Singleton<AwakenTransformationDataTable>, ITable
{
    private List<AwakenTransformationData> m_AwakenTransformDataList = [];
    private Dictionary<int, AwakenTransformationData> m_AwakenTransformDataDic = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_AwakenTransformDataList, out m_AwakenTransformDataDic);

    /// <summary>
    /// Null for a skill level that has no transformation row.
    /// </summary>
    public AwakenTransformationData? GetItemFromPool(int skillLevelIndex) => m_AwakenTransformDataDic.GetValueOrDefault(skillLevelIndex);
}
