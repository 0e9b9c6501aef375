using Engine;

/// <summary>The eight missions of a list that are due, under the name of their group.</summary>
public sealed class UI_MissionSlotList : BComponent
{
    public const int SLOT_COUNT = 8;

    private List<MissionData> m_missionList = [];

    public UI_MissionSlot[] m_missionSlots = [];
    public Label m_uiGroupName;

    public void DefaultView(MissionType category)
    {
        Choose(category);
        foreach (var slot in m_missionSlots)
            slot.DefaultView();
    }

    public void UpdateView(MissionType category, int eventIndex)
    {
        Choose(category);
        var start = category < MissionType.Event
            ? FindCurrentMissionIndexByDefault()
            : FindCurrentMissionIndexByEvent(UserDataStorage.InGameEventInfo.Value.GetMission(eventIndex), eventIndex);
        foreach (var (position, slot) in m_missionSlots.Index())
        {
            if (m_missionList.ElementAtOrDefault(start + position) is { } mission)
                slot.UpdateView(mission);
            else
                slot.DefaultView();
        }
        m_uiGroupName.Text = m_missionList.ElementAtOrDefault(start) is { Record: var first } ? NameGroup(first) : "";

        // Last, since it leaves the tab of an event that is over.
        MissionManager.instance.UpdateState();
    }

    /// <summary>The group after the last finished one, or that one when none follows.</summary>
    public int FindCurrentMissionIndexByDefault() => AfterLastFinishedGroup() is var start && start > 0 && start == m_missionList.Count ? start - SLOT_COUNT : start;

    /// <param name="eventMissionIndex">The event's first mission.</param>
    public int FindCurrentMissionIndexByEvent(int eventMissionIndex, int eventIndex)
    {
        var start = 0;
        foreach (var (position, mission) in m_missionList.Index().Where(entry => entry.Item.index >= eventMissionIndex))
        {
            var endsEvent = UserDataStorage.InGameEventInfo.Value.IsMissionLastIndex(mission.index, eventIndex);
            if (mission.index == eventMissionIndex)
                start = position;
            if (FinishesGroup(position))
            {
                if (position == m_missionList.Count - 1 || (endsEvent && mission.Record.PrevMissionIndex != 0))
                    return position + 1 - SLOT_COUNT;
                start = position + 1;
            }
            if (endsEvent)
                break;
        }
        return start;
    }

    /// <summary>Asks to complete every mission of the current main group at once.</summary>
    public void ApplyCompleteMission()
    {
        Choose(MissionType.Main);
        foreach (var slot in m_missionSlots.Take(m_missionList.Count - AfterLastFinishedGroup()))
            slot.OnClick_CompleteNow();
        UpdateView(MissionType.Main, 0);
    }

    /// <summary>With the level from which its missions count, as long as that is ahead.</summary>
    private static string NameGroup(MissionDataRecord first) =>
        CharacterManager.instance.GetSelectedCharacterObjectData() is { } character && character.Level < first.LevelLimit
            ? $"{first.Title} ({TextEnum.QuestManager_100776.Text(first.LevelLimit)})"
            : first.Title;

    private void Choose(MissionType category) => m_missionList = MissionManager.instance.MissionListByType[Math.Min((int)category, (int)MissionType.Event)];

    private bool FinishesGroup(int position) => (position + 1) % SLOT_COUNT == 0 && m_missionList[position].IsCompleted;

    private int AfterLastFinishedGroup() => Enumerable.Range(0, m_missionList.Count).LastOrDefault(FinishesGroup, -1) + 1;
}
