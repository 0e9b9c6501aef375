namespace Server;

/// <summary>Where on a map characters start, arrive and stand up again, by its tables.</summary>
internal sealed class MapPlaces(Tables tables, SceneData map)
{
    /// <summary>What is called the camp on a map without one.</summary>
    private const int FirstArea = 1;

    private readonly List<MapObjectData> starts =
        [.. tables.Rows<MapObjectData>(map).Where(row => row.MapObjectType == MapObjectData.DataType.StartPos).OrderBy(row => row.ID)];

    public bool HasStart => starts.Count > 0;

    public int CampAreaOf(E_REALM realm) => FindCamp(realm)?.ID ?? FirstArea;

    /// <summary>Infiltrators have a hideout in its place.</summary>
    public Pos3D CampOf(E_REALM realm) => StartOf(FindCamp(realm)) ?? Hideout ?? starts[0].Position.ToPos3D();

    private Pos3D? Hideout => tables.Rows<MapObjectData>(map).FirstOrDefault(static row => row.MapObjectType == MapObjectData.DataType.InfiltrationPos)?.Position.ToPos3D();

    /// <summary>In front of the portal that leads back to the other map; null without one.</summary>
    public Pos3D? ArrivalFrom(int otherMap, E_REALM realm) =>
        tables.Rows<MapEventData>(map).FirstOrDefault(link => link.IsPortalLink && link.ActionField == otherMap && (link.Realm < 1 || link.Realm == (int)realm)) is { } back
            ? starts.Find(start => start.ObjectID == back.AgentID)?.Position.ToPos3D()
            : null;

    public Pos3D RevivePointNear(Pos3D position, E_REALM realm) =>
        tables.Rows<AreaData>(map).Where(area => IsOpenTo(area, realm)).Select(StartOf).OfType<Pos3D>().Append(CampOf(realm)).MinBy(point => point.DistanceTo(position));

    private static bool IsOpenTo(AreaData area, E_REALM realm) => area.Realm == realm || area.Realm is E_REALM.NONE or E_REALM.NEUTRAL or E_REALM.SAFETY;

    private AreaData? FindCamp(E_REALM realm) =>
        tables.Rows<AreaData>(map).Where(area => area.Type == AreaTypes.Camp && IsOpenTo(area, realm)).MaxBy(area => area.Realm == realm);

    private Pos3D? StartOf(AreaData? area) => starts.Find(start => start.ID == area?.StartPositionID)?.Position.ToPos3D();
}
