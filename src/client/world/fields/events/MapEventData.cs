/// <summary>A rule of a map: when the agent meets the condition, the action is done to the target.</summary>
[Table(usePostfixName: true, SystemDefine.MAP_EVENT_FILENAME_POSTFIX, SystemDefine.MAP_DATA_TABLE_SUBPATH)]
public sealed partial class MapEventData
{
    public delegate void MapEventDelegate(MapEventData mapEventData);

    [CSVFieldInfo("ID", IsPrimaryKey = true)] public int ID { get; set; }
    [CSVFieldInfo("Name")] public string Name { get; set; } = "";
    [CSVFieldInfo("AgentType")] public ObjectType AgentType { get; set; }
    [CSVFieldInfo("AgentID")] public int AgentID { get; set; }
    [CSVFieldInfo("Condition")] public ConditionType Condition { get; set; }

    /// <summary>The count of <see cref="ConditionType.UnderCount"/>, the quest of <see cref="ConditionType.QuestComplete"/>.</summary>
    [CSVFieldInfo("ConditionField")] public int ConditionField { get; set; }

    /// <summary>Above 0 the event runs only when the server names it.</summary>
    [CSVFieldInfo("ConditionDetail")] public int ConditionDetail { get; set; }
    [CSVFieldInfo("TargetType")] public ObjectType TargetType { get; set; }
    [CSVFieldInfo("TargetID")] public int TargetID { get; set; }
    [CSVFieldInfo("EventAction")] public ActionType EventAction { get; set; }

    /// <summary>The scene to go to, the map object to show, the speech to give or the content to open.</summary>
    [CSVFieldInfo("ActionField")] public int ActionField { get; set; }
    [CSVFieldInfo("Repeat")] public bool Repeat { get; set; }

    /// <summary>The realm that sees the portal; 0 for both.</summary>
    [CSVFieldInfo("Realm")] public int Realm { get; set; }

    public MapEventDelegate? m_mapEventDelegate;

    /// <summary>The agent is a portal to the scene <see cref="ActionField"/>.</summary>
    public bool IsPortalLink => Condition == ConditionType.EnterPortal && EventAction == ActionType.GoToScene;

    public static MapEventData ToClientData(in SC_MapEvent.MapEventData data) => new()
    {
        ID = data.eventID,
        Name = data.eventName,
        AgentType = (ObjectType)data.agentType,
        AgentID = data.agentID,
        Condition = (ConditionType)data.condition,
        ConditionField = data.conditionField,
        ConditionDetail = data.conditionDetail,
        TargetType = (ObjectType)data.targetType,
        TargetID = data.targetID,
        EventAction = (ActionType)data.eventAction,
        ActionField = data.actionField,
        Repeat = data.repeat,
    };
}
