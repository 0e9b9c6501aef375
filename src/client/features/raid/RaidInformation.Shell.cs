public partial class GenocideDungeonIndicatorInformation()
    : IndicatorInformation(IndicatorTarget.GeoncideDungeon, E_CONTENT_TYPE.GENOCIDE_DUNGEON);
