/// <summary>Entries left to the event dungeons.</summary>
public partial class EventDungeonIndicatorInformation() : IndicatorInformation(IndicatorTarget.EventDungeon, E_CONTENT_TYPE.EVENT_DUNGEON);
