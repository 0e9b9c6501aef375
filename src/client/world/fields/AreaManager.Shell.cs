public partial class AreaManager
{
    public AreaEntrance AreaEntrance { get; } = new();

    public Area? GetArea(int id) => null;

    /// <summary>
    /// A new list on each call, so what a caller adds to it is not kept.
    /// </summary>
    public List<Area> GetAreaList() => [];

    public void AttachZoneToArea(ZoneData zoneData, int areaID) { }

    public List<Zone> ZonePathList { get; } = [];

    public void StartRecommandPath() { }

    public bool CheckNextPath() => false;

    public void MoveNextPath() { }

    /// <summary>
    /// The default start of the loaded map, whatever the area id.
    /// </summary>
    public MapObjectData? GetAreaStartPosition(int areaId) => MapObjectManager.instance.DefaultStartPos;

    public bool IsCamp(Area? area, E_REALM realm) => false;
}
