public partial class DimensionRaidIndicatorInformation()
    : IndicatorInformation(IndicatorTarget.DimensionRaid, E_CONTENT_TYPE.DIMENSIONRAID);

public partial class GenocideDungeonIndicatorInformation()
    : IndicatorInformation(IndicatorTarget.GeoncideDungeon, E_CONTENT_TYPE.GENOCIDE_DUNGEON);
