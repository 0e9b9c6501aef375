using Engine;

public sealed class QuestCompletedEventArgs : EventArgs
{
    /// <summary>Set by a listener that has started a tutorial; the quest events go on when it is over.</summary>
    public bool WaitTutorial { get; set; }
}

/// <summary>
/// The character's quests as the server reports them. At most two of the accepted groups are active: the tracker shows them,
/// and only they play talks and can be followed.
/// </summary>
public sealed partial class QuestManager : SingletonBehaviour<QuestManager>
{
    public const int ACTIVE_QUEST_COUNT_MAX = 2;

    /// <summary>The index of a main step is its group's with two more digits.</summary>
    public const int StepsPerMainGroup = 100;

    private readonly List<QuestGroup> m_acceptedScrollQuestGroups = [];
    private readonly HashSet<int> m_completedSubQuestGroupIndexSet = [];
    private readonly MapEventHandler m_mapEventHandler = new();
    private readonly Dictionary<StatusData.StatusTypes, float> m_StatusViewData = [];

    public Dictionary<int, QuestGroup> AcceptedQuestGroupDic { get; } = [];
    public Dictionary<int, QuestProcess> AcceptedQuestProcessDic { get; } = [];
    public Dictionary<int, QuestGroup> ActiveQuestGroupDic { get; } = [];
    public Dictionary<int, QuestProcess> ActiveQuestProcessDic { get; } = [];
    public List<QuestProcess> AcceptedHarvestQuestProcessList { get; } = [];
    public List<QuestProcess> AcceptedNPCTargetQuestProcessList { get; } = [];

    /// <summary>The group that is active beside the main quest.</summary>
    public QuestGroup? SelectedActiveQuestGroup { get; private set; }

    public QuestGroup? CurMainQuest { get; private set; }
    public QuestGroup? CurSubQuest { get; private set; }
    public QuestGroup? CurRepeatableQuest { get; private set; }
    public QuestGroup? CurDailyQuest { get; private set; }
    public QuestGroup? CurDungeonQuest { get; private set; }
    public QuestGroup? CurInfiltrationQuest { get; private set; }
    public QuestGroup? CurAwakenQuest { get; private set; }
    public QuestGroup? CurDimensionRaidQuest { get; private set; }

    /// <summary>Main groups rise in story order: all up to this one are complete.</summary>
    public SourceValue<int> CompletedMainQuestGroupIndex { get; } = new();

    /// <summary>A main group has ended, and the next has not begun yet.</summary>
    public bool WaitMainQuestAccept { get; private set; }

    public XAction OnActiveQuestChanged { get; } = new();
    public XAction OnCurMainQuestChanged { get; } = new();
    public XAction OnCurSubQuestChanged { get; } = new();
    public XAction OnCurRepeatableQuestChanged { get; } = new();
    public XAction OnCurDailyQuestChanged { get; } = new();
    public XAction OnCurDungeonQuestChanged { get; } = new();
    public XAction OnCurInfiltrationChanged { get; } = new();
    public XAction OnCurAwakenQuestChanged { get; } = new();
    public XAction<QuestProcess> OnEventQuestAccept { get; } = new();
    public XAction<QuestProcess> OnEventQuestProgress { get; } = new();

    /// <summary>The server has completed a step.</summary>
    public XAction<QuestProcess> OnEventQuestComplete { get; } = new();
    public XAction<QuestProcess> OnEventQuestCancel { get; } = new();

    /// <summary>The player has seen all that goes with a step's completion.</summary>
    public XAction<QuestProcess?, QuestCompletedEventArgs> OnEventQuestCompleted { get; } = new();

    private static SceneManager Scenes => SceneManager.instance;
    private static int CurrentMap => Scenes.CurrentScene?.SceneID ?? 0;
    private static CharacterObject? Player => CharacterManager.instance.Player;
    private static PlayerController? Controller => PlayerController.TryGetCurrent(out var controller) ? controller : null;
    private static CharacterObjectData? Character => CharacterManager.instance.GetSelectedCharacterObjectData();

    public MapEventHandler GetEventHandler() => m_mapEventHandler;

    /// <summary>The tables must have the step.</summary>
    public QuestGroup AddQuest(int questIndex)
    {
        if (GetAcceptedQuestGroupByQuestProcessIndex(questIndex) is not { } group)
        {
            group = new QuestGroup(questIndex);
            AcceptedQuestGroupDic.Add(group.QuestGroupIndex, group);
        }

        var step = group.GetQuestProcess(questIndex)!;
        if (AcceptedQuestProcessDic.TryAdd(questIndex, step))
            TargetListOf(step)?.Add(step);
        Hold(group, isHeld: true);
        return group;
    }

    /// <summary>The group goes with its last step, or with any when it is cancelled.</summary>
    public void RemoveQuest(int questIndex, bool byCancel)
    {
        if (AcceptedQuestProcessDic.Remove(questIndex, out var step))
            TargetListOf(step)?.Remove(step);
        if (GetAcceptedQuestGroupByQuestProcessIndex(questIndex) is { } group && (byCancel || group.IsLastQuestProcess(questIndex)))
            RemoveGroup(group);
        UpdateActiveQuest();
    }

    public void ClearAllQuestInfo()
    {
        ClearActiveQuestInfo();
        ClearRecommendQuest();
        AcceptedQuestGroupDic.Clear();
        AcceptedQuestProcessDic.Clear();
        AcceptedHarvestQuestProcessList.Clear();
        AcceptedNPCTargetQuestProcessList.Clear();
        CompletedMainQuestGroupIndex.Value = 0;
        m_completedSubQuestGroupIndexSet.Clear();
        SetCurMainQuest(null);
        SetCurSubQuest(null);
        SetCurRepeatableQuest(null);
        SetCurDailyQuest(null);
        SetCurDungeonQuest(null);
        SetCurInfiltrationQuest(null);
        SetCurAwakenQuest(null);
        ClearAcceptedScrollQeuestGroups();
        ClearAutoRepeatQuest();

        // No next group is on its way: the quests may be those of a character who has finished the story.
        WaitMainQuestAccept = false;
    }

    public void UpdateActiveQuest()
    {
        ClearActiveQuestInfo();
        if ((CurInfiltrationQuest ?? ExclusiveDungeonQuest()) is { } only)
        {
            AddActiveQuest(only);
        }
        else
        {
            if (!IsAcceptedQuestGroup(SelectedActiveQuestGroup) && !SelectActiveQuest(AcceptedQuestGroupDic.GetValueOrDefault(Local.FollowedQuest)))
                SelectedActiveQuestGroup = ChooseSecondQuest();
            AddActiveQuest(CurMainQuest);
            AddActiveQuest(SelectedActiveQuestGroup);
        }

        UpdateRecommendQuest();
        OnActiveQuestChanged.DoEach();
        if (Tracker.Exists())
            Tracker.UpdateDisplayQuest();
        if (!IsActiveQuestGroup(UserTargetQuest))
            ClearUserTargetQuest();
    }

    /// <summary>False for a group that cannot stand beside the main quest.</summary>
    public bool SelectActiveQuest(QuestGroup? group)
    {
        if (group?.QuestType is null or QUEST_TYPE.NONE or QUEST_TYPE.MAIN or QUEST_TYPE.DUNGEON or QUEST_TYPE.INFILTRATION)
            return false;

        SelectedActiveQuestGroup = group;
        return true;
    }

    public void AddActiveQuest(QuestGroup? group)
    {
        if (group?.GetCurQuestProcess() is not { } step)
            return;

        ActiveQuestGroupDic[group.QuestGroupIndex] = group;
        ActiveQuestProcessDic[step.QuestIndex] = step;
    }

    public void ClearActiveQuestInfo()
    {
        ActiveQuestGroupDic.Clear();
        ActiveQuestProcessDic.Clear();
    }

    public void SetCurMainQuest(QuestGroup? group)
    {
        WaitMainQuestAccept = group is null && CurMainQuest is { QuestGroupData.NextQuestGroupIndex: not 0 };
        CurMainQuest = group;
        OnCurMainQuestChanged.DoEach();
        UpdateTargetZoneList();
    }

    public void SetCurSubQuest(QuestGroup? group)
    {
        CurSubQuest = group;
        OnCurSubQuestChanged.DoEach();
    }

    public void SetCurRepeatableQuest(QuestGroup? group)
    {
        CurRepeatableQuest = group;
        OnCurRepeatableQuestChanged.DoEach();
    }

    public void SetCurDailyQuest(QuestGroup? group)
    {
        CurDailyQuest = group;
        OnCurDailyQuestChanged.DoEach();
    }

    public void SetCurDungeonQuest(QuestGroup? group)
    {
        CurDungeonQuest = group;
        OnCurDungeonQuestChanged.DoEach();
    }

    public void SetCurInfiltrationQuest(QuestGroup? group)
    {
        // The quest at home waits until he is back, whatever he does over there.
        if (group is not null && CurInfiltrationQuest is null)
        {
            if (LastUserTargetQuestGroupIndex is not 0 and var followed && followed != group.QuestGroupIndex)
                Local.FollowedQuest = followed;
            LastUserTargetQuestGroupIndex = 0;
        }
        else if (group is null && CurInfiltrationQuest is not null)
            TakeUpQuestAtHome();

        // It is set again with each step. That may begin in a fight, which goes on as it is fought.
        var isBeginning = group is not null && group != CurInfiltrationQuest;
        CurInfiltrationQuest = group;
        OnCurInfiltrationChanged.DoEach();
        if (isBeginning)
            Scenes.StartBattleContent(BattleContentType.InfiltrationQuest);
    }

    public void SetCurAwakenQuest(QuestGroup? group)
    {
        CurAwakenQuest = group;
        OnCurAwakenQuestChanged.DoEach();
    }

    public void AddAcceptedScrollQuestGroup(QuestGroup group)
    {
        if (!m_acceptedScrollQuestGroups.Contains(group))
            m_acceptedScrollQuestGroups.Add(group);
        if (group.QuestType == QUEST_TYPE.REPEATABLE_FORCE_COMPLETE_SCROLL)
            CurDimensionRaidQuest = group;
    }

    public void RemoveAcceptedScrollQuestGroup(QuestGroup group)
    {
        m_acceptedScrollQuestGroups.Remove(group);
        if (group.QuestType == QUEST_TYPE.REPEATABLE_FORCE_COMPLETE_SCROLL)
            CurDimensionRaidQuest = null;
    }

    public void ClearAcceptedScrollQeuestGroups()
    {
        m_acceptedScrollQuestGroups.Clear();
        CurDimensionRaidQuest = null;
    }

    public void SetCompletedQuestGroup(int groupIndex)
    {
        if (groupIndex == 0 || QuestGroupDataTable.instance.Get(groupIndex) is not { IsDoneOnce: true } row)
            return;

        m_completedSubQuestGroupIndexSet.Add(groupIndex);
        if (row.QuestType != QUEST_TYPE.MAIN)
            return;

        CompletedMainQuestGroupIndex.Value = groupIndex;
        SpecialPackageManager.instance.IndicatorUpdateQuest();
    }

    public void SetStatusViewData(StatusData.StatusTypes type, float value) => m_StatusViewData[type] = value;

    /// <summary>A reward bonus as it was when the last step was completed; −1 when it is not known.</summary>
    public float GetStatusViewData(StatusData.StatusTypes type) => m_StatusViewData.GetValueOrDefault(type, -1);

    public void ClearStatusViewData() => m_StatusViewData.Clear();

    private List<QuestProcess>? TargetListOf(QuestProcess step) => step.TargetType switch
    {
        QUEST_TARGET.NPC_QUEST_ANSWER => AcceptedNPCTargetQuestProcessList,
        QUEST_TARGET.GET_HARVEST => AcceptedHarvestQuestProcessList,
        _ => null,
    };

    private void RemoveGroup(QuestGroup group)
    {
        AcceptedQuestGroupDic.Remove(group.QuestGroupIndex);
        if (LastUserTargetQuestGroupIndex == group.QuestGroupIndex)
            LastUserTargetQuestGroupIndex = 0;
        if (UserTargetQuest == group)
            ClearUserTargetQuest();
        Hold(group, isHeld: false);
    }

    /// <summary>Puts a group into the holder of its type, or empties that.</summary>
    private void Hold(QuestGroup group, bool isHeld)
    {
        var held = isHeld ? group : null;
        switch (group.QuestType)
        {
            case QUEST_TYPE.MAIN: SetCurMainQuest(held); break;
            case QUEST_TYPE.SUB or QUEST_TYPE.SUB_EVENT: SetCurSubQuest(held); break;
            case QUEST_TYPE.REPEATABLE or QUEST_TYPE.REPEATABLE_EVENT: SetCurRepeatableQuest(held); break;
            case QUEST_TYPE.DUNGEON: SetCurDungeonQuest(held); break;
            case QUEST_TYPE.INFILTRATION: SetCurInfiltrationQuest(held); break;
            case QUEST_TYPE.DAILY or QUEST_TYPE.DAILY_EVENT: SetCurDailyQuest(held); break;
            case QUEST_TYPE.AWAKEN: SetCurAwakenQuest(held); break;
            case QUEST_TYPE.REPEATABLE_SCROLL or QUEST_TYPE.REPEATABLE_FORCE_COMPLETE_SCROLL when isHeld: AddAcceptedScrollQuestGroup(group); break;
            case QUEST_TYPE.REPEATABLE_SCROLL or QUEST_TYPE.REPEATABLE_FORCE_COMPLETE_SCROLL: RemoveAcceptedScrollQuestGroup(group); break;
        }
    }

    /// <summary>A dungeon's own quest stands alone, unless another quest has sent the player into that dungeon.</summary>
    private QuestGroup? ExclusiveDungeonQuest() =>
        CurDungeonQuest is { } quest && IndunRuleDataTable.instance.GetItemFromPool(quest.QuestGroupData.RefMapIndex) is { } rule
        && !rule.IsAvailableOnQuests(SceneDataTable.SelectedRealm, [.. AcceptedQuestProcessDic.Keys]) ? CurDungeonQuest : null;

    private QuestGroup? ChooseSecondQuest()
    {
        var scroll = FindMostActiveScrollQuestGroup();
        foreach (var group in (ReadOnlySpan<QuestGroup?>)[scroll, CurDailyQuest, CurSubQuest, CurRepeatableQuest])
        {
            if (group is not null && group.IsReadyToHandIn())
                return group;
        }
        return CurAwakenQuest ?? scroll ?? CurDailyQuest ?? CurSubQuest ?? CurRepeatableQuest;
    }
}
