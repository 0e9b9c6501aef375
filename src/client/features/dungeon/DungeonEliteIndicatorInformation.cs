/// <summary>Entries left to the elite dungeons.</summary>
public partial class DungeonEliteIndicatorInformation()
    : DungeonIndicatorInformation(IndicatorTarget.DungeonElite, E_CONTENT_TYPE.ELITE_DUNGEON, E_TICKET_TYPE.ELITE_DUNGEON);
