/// <summary>Floors, mode and waves of the eternal sanctum.</summary>
public partial class EternalSanctumInformation
{
    public bool is_party_mode { get; set; }
    public bool give_up { get; set; }
}

/// <summary>Floors of the eternal sanctum to play.</summary>
public partial class EternalSanctumIndicatorInformation()
    : TimeCheckIndicatorInformation(IndicatorTarget.EternalSanctum, E_CONTENT_TYPE.TOWER_SINGLE);

/// <summary>Entries left to the party raids.</summary>
public partial class DungeonPartyRaidIndicatorInformation()
    : DungeonIndicatorInformation(IndicatorTarget.DungeonPartyRaid, E_CONTENT_TYPE.PARTY_RAID_DUNGEON, E_TICKET_TYPE.RAID);

/// <summary>A dimension raid to play.</summary>
public partial class DimensionRaidIndicatorInformation()
    : IndicatorInformation(IndicatorTarget.DimensionRaid, E_CONTENT_TYPE.DIMENSIONRAID);

/// <summary>A genocide dungeon to play.</summary>
public partial class GenocideDungeonIndicatorInformation()
    : IndicatorInformation(IndicatorTarget.GeoncideDungeon, E_CONTENT_TYPE.GENOCIDE_DUNGEON);
