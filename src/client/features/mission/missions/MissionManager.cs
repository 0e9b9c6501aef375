/// <summary>How far the selected character is with one mission.</summary>
public sealed class MissionData(MissionDataRecord row)
{
    public MissionDataRecord Record => row;
    public int index => row.Index;
    public long currentValue { get; private set; }
    /// <summary>
    /// Starts as Locked. Build and the methods that take the server's news move it on; SetValue
    /// sets it only to Progressing or Done.
    /// </summary>
    public MissionState state { get; set; } = MissionState.Locked;

    public bool IsLocked => state == MissionState.Locked;
    public bool IsProgressing => state == MissionState.Progressing;
    public bool IsDone => state == MissionState.Done;
    public bool IsCompleted => state == MissionState.Completed;

    /// <summary>One that was paid for has no count of its own.</summary>
    public long ShownValue => IsCompleted ? row.GoalCount : currentValue;

    public bool CheckCondition(out string text) => MissionManager.instance.GetConditionText(row, out text);

    /// <summary>
    /// With a goal of 10, a value of 9 is Progressing and 10 is Done. It would take a completed
    /// mission back to Done or Progressing, so completion has to be set after it.
    /// </summary>
    public void SetValue(long value) => (currentValue, state) = (value, value >= row.GoalCount ? MissionState.Done : MissionState.Progressing);
}

/// <summary>The selected character's missions. The client never counts: every change comes from the server.</summary>
public sealed partial class MissionManager : Singleton<MissionManager>
{
    /// <summary>
    /// What the server has told, kept apart from the MissionData built from it. It may hold
    /// missions that are not for this player, and it outlives each Build until Clear.
    /// </summary>
    private readonly HashSet<int> rawData_Completed = [];
    private readonly Dictionary<int, long> rawData_Progress = [];
    /// <summary>
    /// Holds the same objects as MissionListByType; Build and ClearLists always change the two
    /// together.
    /// </summary>
    private readonly Dictionary<int, MissionData> allMissionDataDic = [];
    /// <summary>
    /// Listeners get this very array, and the next UpdateState overwrites it. One that needs the
    /// old values has to copy them.
    /// </summary>
    private readonly bool[] hasActive = new bool[(int)MissionType.Max];
    private readonly EventCoroutine.Processor m_missionEventProcessor = new();

    /// <summary>Brings, for each list of the board, whether it has any mission.</summary>
    public XAction<bool[]> OnMissionStateUpdatedEvent { get; } = new();
    public XAction OnMissionUpdatedEvent { get; } = new();

    /// <summary>A page of the special missions is finished.</summary>
    public XAction OnNewReturnMissionUpdateEvent { get; } = new();
    public XAction OnNewReturnMissionAutoPopupEvent { get; } = new();

    /// <summary>By <see cref="MissionType"/>, each in the order of the table.</summary>
    public List<MissionData>[] MissionListByType { get; } = [[], [], [], [], []];

    private static SpecialMissionGroupDataTable Special => SpecialMissionGroupDataTable.instance;

    /// <summary>
    /// Null also for a mission that is in the table but not meant for this realm or character.
    /// </summary>
    public MissionData? GetMissionData(int index) => allMissionDataDic.GetValueOrDefault(index);

    public bool IsCompleted(int index) => rawData_Completed.Contains(index);

    /// <summary>
    /// Empties everything without telling listeners. Events that still wait are not dropped here;
    /// that is what ForgetEvents does.
    /// </summary>
    public void Clear()
    {
        rawData_Completed.Clear();
        rawData_Progress.Clear();
        ClearLists();
    }

    /// <summary>The talks and rewards that still wait were for the character before.</summary>
    public void ForgetEvents() => m_missionEventProcessor.Clear();

    /// <summary>Goes by the table, so that no range can be too wide.</summary>
    public void AddRawData_Completed(int begin, int end) =>
        rawData_Completed.UnionWith(MissionDataTable.instance.GetList().Select(static row => row.Index).Where(index => index >= begin && index <= end));

    public void AddRawData_Completed(int index) => rawData_Completed.Add(index);

    public void AddRawData_Progress(int index, long value) => rawData_Progress[index] = value;

    /// <summary>
    /// Makes the missions anew from the table and the raw data, so the raw data has to be added
    /// first. A MissionData fetched earlier is no longer updated afterwards and must be fetched
    /// again.
    /// </summary>
    public void Build()
    {
        ClearLists();
        foreach (var row in MissionDataTable.instance.GetList().Where(IsForPlayer))
        {
            var mission = allMissionDataDic[row.Index] = new(row);
            // An active event outranks the row's own type, so such a mission is listed under Event
            // only.
            MissionListByType[(int)(row.IsEventActive >= 1 ? MissionType.Event : row.MissionType)].Add(mission);
            if (rawData_Progress.TryGetValue(row.Index, out var value))
                mission.SetValue(value);
            // Has to follow SetValue, which would otherwise put Done or Progressing over the
            // completion.
            if (IsCompleted(row.Index))
                mission.state = MissionState.Completed;
        }

        // Pages and open screens hold the missions that were just replaced.
        Special.SpecialMissionGroupDataLoad();
        // Comes last, so that listeners find both the lists and the pages of special missions
        // rebuilt.
        AnnounceChange();
    }

    public void UpdateState()
    {
        // Goes up to and including Event; elements above it stay false.
        for (var type = 0; type <= (int)MissionType.Event; type++)
            hasActive[type] = MissionListByType[type].Count > 0;
        CallMissionStateUpdated();
    }

    /// <summary>
    /// Starts a mission on the client first, then tells the server and queues the opening talk. An
    /// index without a row in the table does nothing.
    /// </summary>
    public void OnMissionActive(int index)
    {
        if (MissionDataTable.instance.GetItemFromPool(index) is not { } row)
            return;

        // The mission can be missing from the player's lists. The raw progress is still noted
        // below, so a later Build that includes it starts it at 0.
        GetMissionData(index)?.state = MissionState.Progressing;
        AddRawData_Progress(index, 0);
        AnnounceChange();
        PacketFlow_Mission.Send_CS_MissionActive(index);
        // A row without a talk can be queued as well: the event ends at once when its index is 0
        // or unknown.
        m_missionEventProcessor.Push(new MissionEvent_MissionEventSay(row.StartEventSay));
    }

    /// <summary>
    /// Stores the value twice, in the raw data for the next Build and in the mission for the
    /// screens. A mission outside the player's lists changes neither.
    /// </summary>
    public void SetProgressing(int index, long value)
    {
        if (GetMissionData(index) is not { } mission)
            return;

        AddRawData_Progress(index, value);
        mission.SetValue(value);
        Announce(mission);
    }

    /// <summary>
    /// Changes the state only. The reward popup and the closing talk come from OnMissionComplete.
    /// </summary>
    public void SetCompleted(int index)
    {
        if (GetMissionData(index) is not { } mission)
            return;

        AddRawData_Completed(index);
        mission.state = MissionState.Completed;
        Announce(mission);
    }

    public void SetShownMission(MissionData mission) => SetShownMission(mission.index);

    /// <summary>
    /// Keeps no choice of a mission: a known index makes the listeners redraw, and any other does
    /// nothing.
    /// </summary>
    public void SetShownMission(int index)
    {
        if (allMissionDataDic.ContainsKey(index))
            AnnounceChange();
    }

    /// <summary>
    /// Queues what is shown for a finished mission and leaves its state alone. The events play in
    /// the order they are pushed, so the reward comes before the closing talk.
    /// </summary>
    public void OnMissionComplete(int index)
    {
        if (MissionDataTable.instance.GetItemFromPool(index) is not { } row)
            return;

        // Missions of the special pages skip the usual reward popup and talk.
        if (!Special.CanNewReturnMission(index))
        {
            m_missionEventProcessor.Push(new MissionEvent_MissionReward(index));
            m_missionEventProcessor.Push(new MissionEvent_MissionEventSay(row.CompleteEventSay));
        }
        // Only the mission that finishes the current page brings the page popup, which is also
        // told whether this was the last page.
        if (Special.CanSpecialMissionFromIndex() && Special.CanCurrentPageLastMissionComplete(index))
            m_missionEventProcessor.Push(new MissionEvent_NewReturnLastMission(Special.CanLastPage()));
    }

    public void CallMissionStateUpdated() => OnMissionStateUpdatedEvent.DoEach(hasActive);

    /// <summary>
    /// Turns to the page that is now current. The pages are loaded first, because the indicator and
    /// the listeners read them. MissionEvent_NewReturnLastMission calls this once its popup has
    /// closed.
    /// </summary>
    public void CallNewReturnMissionUpdateEvent()
    {
        Special.SpecialMissionGroupDataLoad();
        OnNewReturnMissionUpdateEvent.DoEach();
        IndicatorManager.NewReturnMissionIndicatorInformation.CheckIndicatorState();
        OnMissionUpdatedEvent.DoEach();
    }

    public void RequestForceQuitNewReturnMissionPopupCall() => OnNewReturnMissionAutoPopupEvent.DoEach();

    /// <summary>
    /// A realm of NONE and a characterindex of 0 each let everyone in; otherwise both the realm and
    /// the character have to fit.
    /// </summary>
    private static bool IsForPlayer(MissionDataRecord row) =>
        (row.Realm == E_REALM.NONE || row.Realm == MissionViews.Realm)
        && (row.characterindex == 0 || UtilCode.IsContainCharIndexInLineUp(CharacterManager.instance.SelectedCharacterIndex.Value, row.characterindex));

    /// <summary>
    /// Empties the lists instead of replacing them, so whoever holds one of them sees the missions
    /// of the next Build.
    /// </summary>
    private void ClearLists()
    {
        allMissionDataDic.Clear();
        foreach (var list in MissionListByType)
            list.Clear();
    }

    /// <summary>
    /// For changes that may touch the lists as a whole: screens are told first, then the indicators
    /// through the state event.
    /// </summary>
    private void AnnounceChange()
    {
        OnMissionUpdatedEvent.DoEach();
        UpdateState();
    }

    /// <summary>
    /// For a change to one mission. A special one updates only its own indicator; for others
    /// UpdateState makes the mission indicator search its lists again.
    /// </summary>
    private void Announce(MissionData mission)
    {
        OnMissionUpdatedEvent.DoEach();
        if (Special.CanNewReturnMission(mission.index))
            IndicatorManager.NewReturnMissionIndicatorInformation.UpdateIndicatorNewReturnMission(mission);
        else
            UpdateState();
    }
}
