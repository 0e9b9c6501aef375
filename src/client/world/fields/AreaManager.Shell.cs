public partial class AreaManager
{
    public AreaEntrance AreaEntrance { get; } = new();

    public Area? GetArea(int id) => null;

    public List<Area> GetAreaList() => [];

    public void AttachZoneToArea(ZoneData zoneData, int areaID) { }
}
