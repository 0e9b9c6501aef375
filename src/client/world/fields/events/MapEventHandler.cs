using static MapEventData;

/// <summary>The map events that wait for the conditions of one agent: an area, a zone, a monster, a portal.</summary>
public sealed class MapEventHandler
{
    private readonly Dictionary<ConditionType, List<MapEventData>> m_eventDic = [];

    public void Add(ConditionType type, MapEventData data)
    {
        if (GetMapEventDataList(type) is var events && !events.Contains(data))
            events.Add(data);
    }

    public void Clear() => m_eventDic.Clear();

    public List<MapEventData> GetMapEventDataList(ConditionType type) => m_eventDic.AddIfNotContained(type);

    /// <summary>Where the server owns the scene's progress, an event that runs once is only reported; it runs when the server confirms it.</summary>
    /// <param name="dataList">Null for all events of the condition.</param>
    public void RunEventDelegate(ConditionType type, List<MapEventData>? dataList = null)
    {
        if (!m_eventDic.TryGetValue(type, out var registered))
            return;

        // An action may raise conditions of this very agent.
        using var scope = new ListPoolScope<MapEventData>(out var due);
        due.AddRange(dataList ?? registered);
        foreach (var data in due)
        {
            if (!data.Repeat)
                registered.Remove(data);
            if (data.Repeat || !MapEventManager.instance.UseServerEvent)
                MapEventManager.instance.Raise(data);
            else
                MapEventManager.instance.Report(data);
        }
    }

    public void ClearMonster() => RunEventDelegate(ConditionType.ClearMonster);

    public void MonsterDead() => RunEventDelegate(ConditionType.Dead);

    public void EnterArea() => RunEventDelegate(ConditionType.EnterArea);

    public void ExitArea() => RunEventDelegate(ConditionType.ExitArea);

    public void EnterZone() => RunEventDelegate(ConditionType.EnterZone);

    public void Active() => RunEventDelegate(ConditionType.Active);

    public void Deactive() => RunEventDelegate(ConditionType.Deactive);

    public void EnterPortal(int level) => RunEventDelegate(ConditionType.EnterPortal);

    public void UnderCount(int count) => RunThose(ConditionType.UnderCount, data => data.ConditionField >= count);

    public void CompleteQuest(int questIndex) => RunThose(ConditionType.QuestComplete, data => data.ConditionField == questIndex);

    private void RunThose(ConditionType type, Predicate<MapEventData> isMet) => RunEventDelegate(type, GetMapEventDataList(type).FindAll(isMet));
}
