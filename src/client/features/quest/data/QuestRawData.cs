/*
 * Holds one quest step as its CSV row gives it, and turns slash-separated text into usable values
 * on demand. Areas, Zones and Targets parse their text on first read and keep the result, while
 * Events gathers the numbered event slots and splits their parameters anew at each enumeration.
 * Both ways go through Split, so they treat blanks and empty pieces alike.
 */
using Brask.DataTypes;

/// <summary>The source of one step of a quest group. Lists and event parameters are separated by slashes.</summary>
[Table("TBL_QUEST", CSVOnly = true)]
public sealed class QuestRawData
{
    [CSVFieldInfo("quest_index", IsPrimaryKey = true)] public int QuestIndex { get; set; }
    [CSVFieldInfo("quest_group_index", FKPath = typeof(QuestGroupData))] public int RefQuestGroupIndex { get; set; }
    [CSVFieldInfo("quest_desc", Localize = true)] public string QuestDesc { get; set; } = "";
    [CSVFieldInfo("ref_map_index", FKPath = typeof(SceneData))] public int RefMapIndex { get; set; }
    [CSVFieldInfo("ref_area_index")] public string RefAreaIndexString { get; set; } = "";
    [CSVFieldInfo("ref_zone_index")] public string RefZoneIndexString { get; set; } = "";
    [CSVFieldInfo("target_type")] public QUEST_TARGET TargetType { get; set; }
    [CSVFieldInfo("target_ref_index")] public string RefTargetIndexString { get; set; } = "";
    [CSVFieldInfo("target_count")] public int TargetCount { get; set; }
    [CSVFieldInfo("accept_event_scene_index", FKPath = typeof(EventSayData))] public int AcceptEventTalkIndex { get; set; }
    [CSVFieldInfo("ask_event_scene_index", FKPath = typeof(EventSayData))] public int AskEventTalkIndex { get; set; }
    [CSVFieldInfo("complete_event_scene_index", FKPath = typeof(EventSayData))] public int CompleteEventTalkIndex { get; set; }
    [CSVFieldInfo("event_trigger_1")] public QuestEventTrigger EventTrigger1 { get; set; }
    [CSVFieldInfo("event_trigger_ref_1")] public int EventTriggerRef1 { get; set; }
    [CSVFieldInfo("event_type_1")] public QuestProgressEventType EventType1 { get; set; }
    [CSVFieldInfo("event_param_1", Localize = true)] public string EventParam1 { get; set; } = "";
    [CSVFieldInfo("event_trigger_2")] public QuestEventTrigger EventTrigger2 { get; set; }
    [CSVFieldInfo("event_trigger_ref_2")] public int EventTriggerRef2 { get; set; }
    [CSVFieldInfo("event_type_2")] public QuestProgressEventType EventType2 { get; set; }
    [CSVFieldInfo("event_param_2", Localize = true)] public string EventParam2 { get; set; } = "";
    [CSVFieldInfo("event_trigger_3")] public QuestEventTrigger EventTrigger3 { get; set; }
    [CSVFieldInfo("event_trigger_ref_3")] public int EventTriggerRef3 { get; set; }
    [CSVFieldInfo("event_type_3")] public QuestProgressEventType EventType3 { get; set; }
    [CSVFieldInfo("event_param_3", Localize = true)] public string EventParam3 { get; set; } = "";

    /// <summary>
    /// The list is kept after the first read, so a later change of RefAreaIndexString is not seen,
    /// and callers share one list object that they must not alter. A text that fails to parse
    /// leaves nothing kept, so the next read throws again.
    /// </summary>
    public List<int> Areas => field ??= ParseIndexes(RefAreaIndexString);
    public List<int> Zones => field ??= ParseIndexes(RefZoneIndexString);
    public List<int> Targets => field ??= ParseIndexes(RefTargetIndexString);

    /// <summary>Throws for a piece that is no number.</summary>
    public static List<int> ParseIndexes(string text) => [.. Split(text).Select(piece => int.Parse(piece, System.Globalization.CultureInfo.InvariantCulture))];

    /// <summary>The reference of <see cref="QuestEventTrigger.EnterZone"/> is the zone's key.</summary>
    public IEnumerable<(int Reference, QuestProgressEventType Type, List<string> Parameters)> Events(QuestEventTrigger trigger)
    {
        // The slots are tested one by one, not as alternatives, so a step can yield up to three
        // events for one trigger, in slot order. As an iterator it compares nothing until the
        // caller enumerates.
        if (EventTrigger1 == trigger)
            yield return (EventTriggerRef1, EventType1, [.. Split(EventParam1)]);
        if (EventTrigger2 == trigger)
            yield return (EventTriggerRef2, EventType2, [.. Split(EventParam2)]);
        if (EventTrigger3 == trigger)
            yield return (EventTriggerRef3, EventType3, [.. Split(EventParam3)]);
    }

    /// <summary>
    /// Pieces are trimmed before the empty ones go, so " 12 / /15/" gives "12" and "15". A blank
    /// piece thus moves the later ones forward, and a parameter's position counts just the filled
    /// pieces.
    /// </summary>
    private static string[] Split(string text) => text.Split('/', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
}
