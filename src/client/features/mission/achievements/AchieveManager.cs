/*
 * Holds the achievements of the selected character and applies the server's reports to them.
 * PacketFlow_Achieve passes reports in: single changes go through SetProgressing, SetDone and
 * SetCompleted, which update both the shown data and ServerRawData and then raise events.
 * ServerRawData outlives each build, so the lists can be made again from it when the turn,
 * character or level changes. Turn numbers must be stored before a build, as they decide which
 * rows apply.
 */
using Engine;

/// <summary>The selected character's achievements. The client never counts: every change comes from the server.</summary>
public sealed partial class AchieveManager : SingletonBehaviour<AchieveManager>
{
    /// <summary>
    /// Sizes the arrays kept per type and bounds IsKept. AchieveListByType is written out as five
    /// lists instead, so a new turn type needs a change there too.
    /// </summary>
    private const int TurnTypes = (int)AchieveTurnType.Max;

    /// <summary>
    /// An array indexed by turn type, despite its name. It starts at 0, so until InitTurn runs only
    /// rows with a sequence of 0 or less can be chosen.
    /// </summary>
    private readonly int[] recivedTurnSequenceDic = new int[TurnTypes];
    private readonly Dictionary<int, List<AchieveData>> m_FieldAchieveDataDic = [];

    /// <summary>An achievement has changed; null when all were built anew.</summary>
    public event Action<AchieveData?>? OnAchieveUpdatedEvent;
    /// <summary>
    /// Raised both when a goal is done and when its reward is taken, after OnAchieveUpdatedEvent in
    /// either case.
    /// </summary>
    public event Action<AchieveData?>? OnAchieveDoneEvent;
    public event Action<AchieveTurnType>? OnExpireTimeUpdatedEvent;

    /// <summary>By <see cref="AchieveTurnType"/>. That of events holds every event row, whatever its turn.</summary>
    public List<IAchieveData>[] AchieveListByType { get; } = [[], [], [], [], []];
    /// <summary>
    /// Holds each row chosen by the last build, even those that level or domain keeps out of the
    /// tabs.
    /// </summary>
    public Dictionary<int, AchieveData> AllAchieveDataDic { get; } = [];

    /// <summary>By the screen that shows them.</summary>
    public Dictionary<E_SHOW_UI_TYPE, List<AchieveData>> MileageDatas { get; } = [];
    public RawData ServerRawData { get; } = new();

    /// <summary>When the running turn of each type ends, by the server's clock.</summary>
    public DateTime[] ExpireDateTime { get; } = new DateTime[TurnTypes];

    /// <summary>A turn has begun whose tab was not looked at yet.</summary>
    public bool[] hasNew { get; } = new bool[TurnTypes];

    /// <summary>
    /// An empty domain list means the row is shown on every domain.
    /// </summary>
    public static bool IsDisplayDomain(AchieveData data) =>
        data.ActiveDomainIdList.Count == 0 || data.ActiveDomainIdList.Contains(UserDataStorage.AccountInfo.Value.DomainId);

    /// <summary>Waiting rewards come first, and taken ones last.</summary>
    public static void Sort(List<IAchieveData> list) => list.Sort(static (a, b) => OrderOf(a.Data).CompareTo(OrderOf(b.Data)));

    public void Sort(AchieveTurnType type) => Sort(AchieveListByType[(int)type]);

    public AchieveData? GetAchieveData(int index) => AllAchieveDataDic.GetValueOrDefault(index);

    public bool IsCompletedAchieve(int index) => GetAchieveData(index) is { IsReached: true };

    public List<AchieveData>? GetFieldAchieve(int mapIndex) => m_FieldAchieveDataDic.GetValueOrDefault(mapIndex);

    /// <summary>
    /// A map without goals gives null, which compares as false. Goals with a display order of 0 or
    /// less do not count.
    /// </summary>
    public bool HasFieldReward(int mapIndex) => GetFieldAchieve(mapIndex)?.Exists(static goal => goal.IsReadyComplete && goal.record.ShowUIOrder > 0) == true;

    /// <summary>A reward of the over-level book waits for this item.</summary>
    public bool IsOverLevelBookItem(int itemIndex)
    {
        if (!MileageDatas.TryGetValue(E_SHOW_UI_TYPE.EQUIP_ITEM_GROWLV, out var goals))
            return false;

        foreach (var goal in goals)
        {
            // ItemData stays unset when the row names no item, so that is checked before its index
            // is read.
            if (goal.IsReadyComplete && goal.ItemData.IsNotNull && goal.ItemData.Index == itemIndex && SuitsPlayer(goal.ItemData))
                return true;
        }
        return false;
    }

    public void TurnTypeChecked(AchieveTurnType type) => hasNew[(int)type] = false;

    public void SendAchieveComplete(int index) => PacketFlow_Achieve.Send_CS_AchieveComplete(index);

    public void SetProgressing(ProgressAchieve progress)
    {
        // A report for a row outside the current build is dropped, and is not kept in
        // ServerRawData either.
        if (GetAchieveData(progress.achieveIndex) is not { } data)
            return;

        (data.CurrentCount, data.ResetCount) = (progress.achieveProgressValue, progress.achieveResetCount);
        // Must run before AddProgress: a restart forgets the stored reports of the whole chain,
        // and this new one has to survive.
        CheckResetCount(data);
        ServerRawData.AddProgress(progress);
        OnAchieveUpdatedEvent.RaiseEach(data);
    }

    public void SetDone(DoneAchieve done)
    {
        if (GetAchieveData(done.achieveIndex) is not { } data)
            return;

        // Goals tied to a map raise no alarm here, nor do those of other display types.
        if (data.record is { RefMapIndex: 0, ShowUIType: E_SHOW_UI_TYPE.ACHIEVE })
            FireAchieveAlarm(done.achieveIndex);
        else if (data.record is { RefMapIndex: 0, ShowUIType: E_SHOW_UI_TYPE.QUEST_TYPE_DAILY or E_SHOW_UI_TYPE.QUEST_TYPE_REPEATABLE })
            FireQuestMileageAlarm(done.achieveIndex);
        ServerRawData.AddDone(done);
        data.Reach(AchieveState.Done);
        AnnounceReached(data);
    }

    public void SetCompleted(int index)
    {
        if (GetAchieveData(index) is not { } data)
            return;

        ServerRawData.Completed.Add(index);
        data.Reach(AchieveState.Completed);
        // The chain is refreshed only after the index is in Completed and the step has its new
        // state.
        data.group?.Update(ServerRawData.Completed);
        AnnounceReached(data);
    }

    public void InitTurn(AchieveTurnType type, int seq, long remainSec)
    {
        if (!IsKept(type))
            return;

        // Does not rebuild; the number takes effect at the next Build.
        recivedTurnSequenceDic[(int)type] = seq;
        UpdateExpireTime(type, remainSec);
    }

    /// <summary>The next turn begins, whatever number the server gives it.</summary>
    public void UpdateTurn(AchieveTurnType type, long remainSec)
    {
        if (!IsKept(type))
            return;

        // Going from 4 to 5 makes rows of sequence 5 eligible; if the table has none, the latest
        // earlier sequence stays in use.
        recivedTurnSequenceDic[(int)type]++;
        hasNew[(int)type] = true;
        // Reports of the past turn must go before the rebuild, or rows that carry over would keep
        // their old counts.
        foreach (var row in AchieveDataTable.instance.GetAll().Where(row => row.TurnType == type))
            ServerRawData.Forget(row.Index);
        UpdateExpireTime(type, remainSec);
        CoroutineBuild();
    }

    private static bool IsKept(AchieveTurnType type) => type is >= 0 and < AchieveTurnType.Max;

    /// <summary>
    /// Compared from left to right, smaller first. Negated fields run from high to low, so display
    /// order 5 precedes 3; the index settles the remaining ties.
    /// </summary>
    private static (int, int, AchieveState, float, int) OrderOf(AchieveData data) =>
        (data.IsReadyComplete ? 0 : data.State == AchieveState.Completed ? 2 : 1, -data.record.ShowUIOrder, data.State, -data.Progress, -data.record.Index);

    public static bool SuitsPlayer(ItemDataBlock.Handle item) => item.refUsingCharacterClassIndex == 0
        || UtilCode.IsContainCharIndexInLineUp(CharacterManager.instance.SelectedCharacterIndex.Value, item.refUsingCharacterClassIndex);

    private void UpdateExpireTime(AchieveTurnType type, long remainSec)
    {
        // This type never ends, so its entry keeps the default date and no event is raised.
        if (type == AchieveTurnType.Forever)
            return;

        // A negative remainder becomes 0, and the upper bound keeps AddSeconds within the range of
        // DateTime.
        ExpireDateTime[(int)type] = NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true).AddSeconds(Math.Clamp(remainSec, 0, int.MaxValue));
        OnExpireTimeUpdatedEvent.RaiseEach(type);
    }

    private void AnnounceReached(AchieveData data)
    {
        OnAchieveUpdatedEvent.RaiseEach(data);
        OnAchieveDoneEvent.RaiseEach(data);
    }

    /// <summary>A chain that may be repeated starts again when its first step is reported at 0.</summary>
    private void CheckResetCount(AchieveData data)
    {
        // A limit of -1 passes as repeatable; only 0 rules a restart out.
        if (data.record.MaxResetCount == 0 || data.group is not { } chain || chain.list[0] != data || data.CurrentCount != 0)
            return;

        // A first step reported at count 0 with reset count 2 puts every step at count 0, reset
        // count 2 and no state.
        foreach (var step in chain.list)
        {
            ServerRawData.Forget(step.record.Index);
            (step.CurrentCount, step.ResetCount, step.State) = (0, data.ResetCount, AchieveState.None);
        }
        chain.Update(ServerRawData.Completed);
    }

    /// <summary>What the server has reported, from which the lists are built.</summary>
    public sealed class RawData
    {
        public Dictionary<int, ProgressAchieve> Progress { get; } = [];
        /// <summary>
        /// An index may also remain in Progress, since AddDone does not remove it there.
        /// </summary>
        public Dictionary<int, DoneAchieve> Done { get; } = [];
        public HashSet<int> Completed { get; } = [];

        public void AddProgress(ProgressAchieve progress) => Progress[progress.achieveIndex] = progress;

        public void AddDone(DoneAchieve done) => Done[done.achieveIndex] = done;

        /// <summary>Goes by the table, so that no range can be too wide.</summary>
        public void AddCompleted(int begin, int end) =>
            Completed.UnionWith(AchieveDataTable.instance.GetAll().Select(static row => row.Index).Where(index => index >= begin && index <= end));

        public void Forget(int index)
        {
            Progress.Remove(index);
            Done.Remove(index);
            Completed.Remove(index);
        }

        public void Clear()
        {
            Progress.Clear();
            Done.Clear();
            Completed.Clear();
        }
    }
}
