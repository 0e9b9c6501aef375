/// <summary>A genocide dungeon to play.</summary>
public partial class GenocideDungeonIndicatorInformation()
    : IndicatorInformation(IndicatorTarget.GeoncideDungeon, E_CONTENT_TYPE.GENOCIDE_DUNGEON);
