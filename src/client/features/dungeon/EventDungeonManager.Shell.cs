public partial class EventDungeonManager : Singleton<EventDungeonManager>
{
    public int SelectedEventGroupIndex { get; set; }

    /// <summary>
    /// The result may be null, so check it before reading the event group.
    /// </summary>
    public EventDungeonRuleData? GetEventDungeonRuleData(int mapIndex) => null;
}
