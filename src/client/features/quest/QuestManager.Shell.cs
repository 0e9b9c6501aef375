/*
 * Keeps the player's quest state in one shared instance: the active and accepted groups and steps
 * in dictionaries, the quest being followed and the auto repeat mode. Other code reads this state
 * directly and learns of accepted, cancelled and completed steps through the delegates, which are
 * null until somebody subscribes. Queries for lists give an empty list rather than null, while
 * those for a single group, step or view may give null, which the caller must check.
 */
using Engine;

public partial class QuestManager : SingletonBehaviour<QuestManager>
{
    public string GetQuestTitleText(int groupIndex, bool truncate, bool withCode) => "";

    public bool IsAcceptedQuestGroup(int groupIndex) => false;

    public bool IsAcceptedAwakenQuestGroup => false;

    public enum AutoRepeatState
    {
        /// <summary>
        /// Being zero, this is the default, so a new manager starts without auto repeat.
        /// </summary>
        none = 0,
        normalDungeon = 1,
        eliteDungeon = 2,
        infiltration = 3,
        dailyQuest = 4,
    }

    public enum QuestLockType
    {
        SceneLoad = 2,
        BattleState = 8,
    }

    /// <summary>
    /// Subscribe with +=, since a plain assignment would drop the other listeners; it is null while
    /// nobody listens.
    /// </summary>
    public Action<QuestProcess>? OnEventQuestComplete;

    /// <summary>
    /// All listeners get the same arguments object, so a WaitTutorial set by one is seen by the
    /// later ones and by the caller.
    /// </summary>
    public Action<QuestProcess, QuestCompletedEventArgs>? OnEventQuestCompleted;

    public SourceValue<int> CompletedMainQuestGroupIndex { get; } = new();

    /// <summary>
    /// Other classes can only end the repeating, through the two cancel methods; the setter is
    /// private.
    /// </summary>
    public AutoRepeatState AutoRepeat { get; private set; }
    public QuestGroup? CurInfiltrationQuest { get; private set; }

    public QuestGroup? UserTargetQuest { get; private set; }

    public int LastUserTargetQuestGroupIndex { get; set; }

    public int _Time { get; set; }
    public QuestGroup? CurRepeatableQuest { get; private set; }

    /// <summary>
    /// One index is enough because main groups are done in ascending order: with 12 as the last one
    /// done, groups 3 and 12 count as completed and 13 does not.
    /// </summary>
    public bool IsCompletedMainQuestGroup(int group) => CompletedMainQuestGroupIndex.Value >= group;

    public bool IsCompletedQuest(int quest) => false;

    public void ClearOnLockEvent() { }

    public bool IsCompletedQuestGroup(int group) => false;

    public void CancelAutoRepeat() => AutoRepeat = AutoRepeatState.none;

    /// <summary>
    /// Ends the repeating only if it is in the given state, and tells whether it matched. During
    /// eliteDungeon, a call with normalDungeon returns false and changes nothing, so one feature
    /// can't stop the repeating of another.
    /// </summary>
    public bool CancelIfAutoRepeat(AutoRepeatState state)
    {
        if (AutoRepeat != state)
            return false;

        AutoRepeat = AutoRepeatState.none;
        return true;
    }

    /// <summary>
    /// LastUserTargetQuestGroupIndex is left as it is, so the group followed last is still known
    /// afterwards.
    /// </summary>
    public void ClearUserTargetQuest() => UserTargetQuest = null;

    public void SetUserTargetQuestByLastGroupIndex() { }

    public void UpdateTargetZoneList() { }

    public void Pause(QuestLockType type) { }

    public void CancelQuest(QuestGroup group) { }

    public Action<QuestProcess>? OnEventQuestAccept { get; set; }
    public Action<QuestProcess>? OnEventQuestCancel { get; set; }
    public QuestGroup? CurTargetQuest { get; set; }
    public Dictionary<int, QuestGroup> ActiveQuestGroupDic { get; } = [];
    /// <summary>
    /// QuestIndicatorInformation looks through these groups when a quest is accepted or cancelled,
    /// so the dictionary must be up to date before those delegates are called.
    /// </summary>
    public Dictionary<int, QuestGroup> AcceptedQuestGroupDic { get; } = [];
    public Dictionary<int, QuestProcess> AcceptedQuestProcessDic { get; } = [];
    public List<QuestProcess> AcceptedNPCTargetQuestProcessList { get; } = [];

    public Sprite? GetQuestTitleIcon(QUEST_TYPE questType) => null;

    public void UpdateAcceptableNpcList() { }

    public void OnEnterZone(int zoneID) { }

    public void ForceToUpdateTargetZoneInDungeon() { }

    public QuestGroup? CurMainQuest => null;

    public QuestProcess? CurTargetQuestProcess { get; set; }

    public UI_QuestPartyList? UIQuestPartyList => null;

    public Zone? GetTargetZone() => null;

    public bool IsNeedQuestGuide(int sceneId) => false;

    public bool IsQuestTargetProcess(QUEST_TARGET target) => false;

    public void Resume(QuestLockType type) { }

    public void SetUserTargetQuest(QuestGroup questGroup, bool flag) { }

    public void UpdateQuestSystemIndicator(bool show) { }

    public int AutoRepeatQuestGroupIndex => 0;
    public void SetAutoRepeatQuest(int groupIndex) { }

    public bool ContainQuestCompleteEvent() => false;

    public void SetReserveLevelUpEffect(int newLevel, List<string> rewardTexts) { }

    public enum QuestDifficultyLevel
    {
        Easy = 0,
        Normal = 1,
        Hard = 2,
    }

    public QuestDifficultyLevel GetQuestDifficultyLevel(float attack, float defence, QuestGroupData group) => QuestDifficultyLevel.Normal;

    public bool IsAutoBattleForQuestTarget => false;

    public bool IsPlayerInQuestTargetZones => false;

    public void LoadUIForBattleScene() { }

    /// <summary>
    /// Created once with the manager, so everyone who calls GetEventHandler shares the same
    /// handler.
    /// </summary>
    private readonly MapEventHandler m_mapEventHandler = new();

    public MapEventHandler GetEventHandler() => m_mapEventHandler;

    public QuestProcess? GetTalkQuestProcessByNPC(NPCObject npc) => null;

    /// <summary>
    /// Shows the sub quest guide whichever NPC or step is given, and returns false; talkStep may be
    /// null.
    /// </summary>
    public bool TalkToNpcObject(NPCObject npc, QuestProcess? talkStep)
    {
        ContentLimitManager.instance.ShowContentGuide(E_CONTENT_TYPE.SUB_QUEST, true);
        return false;
    }

    public QuestGroup? CurDungeonQuest => null;

    public NPCObject? GetNearestAcceptableNpc(bool flag) => null;

    public bool IsPause => false;

    public bool IsWaitQuestEvent => false;

    public bool WaitMainQuestAccept => false;

    public bool WaitAnswerLobby => false;

    public object? CurQuestEvent => null;

    public bool ContainQuestEvent() => false;

    public bool HasTargetZone() => false;

    public void NextTargetZone() { }

    public void ProgressQuest(QuestProcess questProcess, QUEST_TARGET targetType) { }

    public void AskMoveToPvPArena() { }

    public Dictionary<int, QuestProcess> ActiveQuestProcessDic { get; } = [];

    public List<QuestGroup> GetActiveQuestGroupListByMapIndex(int mapIndex) => [];

    public Action? OnUserTargetQuestChanged { get; set; }
    public List<QuestProcess> AcceptedHarvestQuestProcessList { get; } = [];

    /// <summary>
    /// Hard gives a reddish colour and Easy a greenish one; Normal, like any other value, falls
    /// through to white.
    /// </summary>
    public Color GetDifficultyTextColor(QuestDifficultyLevel level) =>
        level == QuestDifficultyLevel.Hard ? new(0.94f, 0.45f, 0.37f) : level == QuestDifficultyLevel.Easy ? new(0.5f, 0.82f, 0.54f) : Color.White;

    public void UpdateQuestTicket() { }

    public bool IsCompletedMainQuest(int questIndex) => false;

    public void SetRejectQuest(QuestProcess process) { }

    /// <summary>
    /// May give null whatever is asked for with create, so check the result.
    /// </summary>
    public UI_Quest_RewardView? GetUIQuestAccept(bool create) => null;
}
