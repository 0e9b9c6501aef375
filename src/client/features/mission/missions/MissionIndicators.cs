/// <summary>Missions whose reward waits, and lists with something new.</summary>
public sealed class MissionIndicatorInformation() : IndicatorInformation(IndicatorTarget.Mission, E_CONTENT_TYPE.MISSION)
{
    /// <summary>
    /// Board tabs below this are mission types; from here on, tab minus this number is the slot of
    /// a mission event.
    /// </summary>
    private const int FirstEventTab = (int)MissionType.Event;

    /// <summary>
    /// The element for Event covers all events together, while m_HasRewardByTypeEvent splits it by
    /// slot.
    /// </summary>
    private readonly bool[] m_HasRewardByType = new bool[(int)MissionType.Max];
    private readonly bool[] m_HasNewByType = new bool[(int)MissionType.Max];
    private readonly bool[] m_HasRewardByTypeEvent = new bool[SystemDefine.MAX_EVENTMISSION];

    public XAction<MissionType, bool> OnHasRewardByTypeChanged { get; } = new();

    /// <param name="tab">Of the board: from 2 on, one for each mission event.</param>
    public bool HasReward(int tab) => tab < FirstEventTab ? m_HasRewardByType[tab] : m_HasRewardByTypeEvent.ElementAtOrDefault(tab - FirstEventTab);

    /// <summary>
    /// A tab outside the array has nothing new. RemoveHasNewByType relies on this check before it
    /// writes.
    /// </summary>
    public bool HasNew(int tab) => m_HasNewByType.ElementAtOrDefault(tab);

    public void RemoveHasNewByType(int tab)
    {
        if (HasNew(tab))
            m_HasNewByType[tab] = false;
        CheckIndicatorState();
    }

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        // MissionManager raises this after its lists have changed, so Refresh reads the new
        // states.
        WhileLoggedIn.Add(MissionManager.instance.OnMissionStateUpdatedEvent, _ => Refresh());
        WhileLoggedIn.Add(PacketFlow_Awaken.On_SC_ChracterAwaken, OnCharacterAwaken);
        // The flags belong to the character before. Clearing them raises no event; Refresh then
        // announces the types that have a reward, as they differ from false.
        System.Array.Clear(m_HasRewardByType);
        System.Array.Clear(m_HasNewByType);
        System.Array.Clear(m_HasRewardByTypeEvent);
        Refresh();
    }

    public override void OnContentLimitUpdated(ContentLimitInformation contentLimitInformation)
    {
        base.OnContentLimitUpdated(contentLimitInformation);
        Refresh();
    }

    /// <summary>
    /// New and Attention can both be set at once. The flags of single events are not looked at,
    /// since the Event element of m_HasRewardByType already stands for them.
    /// </summary>
    public void CheckIndicatorState() => SetIndicatorState(
        (m_HasNewByType.Contains(true) ? IndicatorState.New : IndicatorState.No) | (m_HasRewardByType.Contains(true) ? IndicatorState.Attention : IndicatorState.No));

    private void OnCharacterAwaken(int characterIndex)
    {
        // Stays set until RemoveHasNewByType is called for this tab or the next login clears it.
        m_HasNewByType[(int)MissionType.Awaken] = true;
        CheckIndicatorState();
    }

    private void Refresh()
    {
        // While the content is locked the mission lists are not searched, and the state is set
        // from the flags as they stand.
        if (!IsContentLimited)
            PrepareHasRewardByType();
        CheckIndicatorState();
    }

    private void PrepareHasRewardByType()
    {
        // Includes Event but nothing above it, so higher elements of m_HasRewardByType stay false.
        for (var type = 0; type <= FirstEventTab; type++)
        {
            var hasReward = MissionManager.instance.MissionListByType[type].Exists(static mission => mission.IsDone);
            // Listeners hear only of a type whose flag really turns, however often Refresh runs.
            if (hasReward == m_HasRewardByType[type])
                continue;

            m_HasRewardByType[type] = hasReward;
            OnHasRewardByTypeChanged.DoEach((MissionType)type, hasReward);
        }
        // Comes after the loop, because each slot first asks for the Event flag that the loop has
        // just set.
        PrepareHasRewardByTypeEvent();
    }

    private void PrepareHasRewardByTypeEvent()
    {
        for (var slot = 0; slot < m_HasRewardByTypeEvent.Length; slot++)
        {
            // Goes from slot to event index to the event's rows, whose Index is looked up as a
            // mission. With no reward on any event the tables are not searched, and a mission that
            // is not in the player's lists counts as not done.
            m_HasRewardByTypeEvent[slot] = m_HasRewardByType[FirstEventTab]
                && EventInfoDataTable.instance.GetListData(UserDataStorage.InGameEventInfo.Value.GetIndex(E_EVENT_TYPE.MISSION, slot)) is { } rows
                && rows.Exists(static row => MissionManager.instance.GetMissionData(row.Index) is { IsDone: true });
        }
    }
}

/// <summary>A reward waits on the current page of the special missions.</summary>
public sealed class NewReturnMissionIndicatorInformation() : IndicatorInformation(IndicatorTarget.NewReturnMission, E_CONTENT_TYPE.NONE)
{
    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        CheckIndicatorState();
    }

    public void UpdateIndicatorNewReturnMission(MissionData mission)
    {
        // The mission only decides whether to look. The state itself is worked out from the whole
        // current page.
        if (SpecialMissionGroupDataTable.instance.CanNewReturnMission(mission.index))
            CheckIndicatorState();
    }

    public void UpdateIndicatorState(IndicatorState state) => SetIndicatorState(state);

    /// <summary>
    /// Without a current page the comparison with true fails, and the dot goes out.
    /// </summary>
    public void CheckIndicatorState() => UpdateIndicatorState(
        SpecialMissionGroupDataTable.instance.GetCurrentPageMissions()?.Exists(static mission => mission.IsDone) == true ? IndicatorState.Attention : IndicatorState.No);
}
