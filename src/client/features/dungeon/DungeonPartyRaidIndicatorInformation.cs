/// <summary>Entries left to the party raids.</summary>
public partial class DungeonPartyRaidIndicatorInformation()
    : DungeonIndicatorInformation(IndicatorTarget.DungeonPartyRaid, E_CONTENT_TYPE.PARTY_RAID_DUNGEON, E_TICKET_TYPE.RAID);
