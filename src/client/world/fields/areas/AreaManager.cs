/*
 * Turns the rows of a map's area table into Area objects, joins each to its trigger and gate, and
 * answers which area a character or place belongs to. CreateAreaGroup has to come before
 * LoadAreas, and ClearAreas before the next load, because LoadAreas adds to lists that it does not
 * empty. A trigger linked here gets its Area and from then on reports to AreaEntrance. Automatic
 * play walks m_RecommendPath: StartRecommandPath picks the first area, MoveNextPath the following
 * one, and both refill ZonePathList through SetPathArea.
 */
using System.Numerics;
using Engine;

/// <summary>The areas of the loaded map, and the path through them that automatic play follows.</summary>
public sealed class AreaManager : SingletonBehaviour<AreaManager>
{
    public const string AREA_PORTAL_GROUP_NAME = "PortalGroup";
    public const string AREA_COLLIDERS_GROUP_NAME = "AreaColliders";
    private const string TemplatePath = "GameObject/Prefab/Area";

    private readonly CSVDataFile<AreaData> m_areaDataFile = new();
    /// <summary>
    /// Keyed by the portal object's name, which LinkWarpPortal matches with ColliderGroupName.
    /// </summary>
    private readonly Dictionary<string, WarpPortalEventObject> m_warpPortalDic = [];
    private readonly List<Area> m_RecommendPath = [];
    private SceneObject? m_areas;
    /// <summary>
    /// Null until StartRecommandPath or MoveNextPath has chosen an area; NextOnPath takes null as
    /// "before the first".
    /// </summary>
    private Area? m_curPathArea;

    /// <summary>In table order.</summary>
    public List<Area> AreaList { get; } = [];

    /// <summary>The zones of the current area of the path.</summary>
    public List<Zone> ZonePathList { get; } = [];

    /// <summary>
    /// Null until WhenCreated has added the component.
    /// </summary>
    public AreaNaming AreaNaming { get; private set; } = null!;
    public AreaEntrance AreaEntrance { get; } = new();

    /// <summary>
    /// LoadAreas hangs the copies of the area template below this object, so it must exist first.
    /// </summary>
    public SceneObject CreateAreaGroup() => m_areas = new("Areas");

    public void LoadAreas(SceneData scene)
    {
        Load(m_areaDataFile, scene);
        // Portals are gathered before the rows are walked, since AddArea looks up each area's gate
        // as it goes.
        FindWarpPortals();
        var colliders = Loaded.Object(AREA_COLLIDERS_GROUP_NAME);
        foreach (var row in m_areaDataFile.Values)
            AddArea(row, colliders);

        foreach (var portal in m_warpPortalDic.Values)
            portal.SetActiveEffect(!portal.m_isAreaEndPortal);
        // Bound after the areas are linked, because UpdateAreaWarpPortal finds the end portals
        // through AreaList. ClearAreas and WhenDestroyed undo it.
        SourceValueManager<int>.Bind(UpdateAreaWarpPortal, QuestManager.instance.CompletedMainQuestGroupIndex, getValue: true);
        m_curPathArea = null;
        // List.Sort is not stable, so areas with the same PathOrder may come in either order.
        m_RecommendPath.Sort(static (one, other) => one.AreaData.PathOrder.CompareTo(other.AreaData.PathOrder));
    }

    /// <summary>The areas' objects go with their scene.</summary>
    public void ClearAreas()
    {
        m_areaDataFile.Clear();
        m_warpPortalDic.Clear();
        AreaList.Clear();
        m_RecommendPath.Clear();
        ZonePathList.Clear();
        m_curPathArea = null;
        AreaEntrance.Clear();
        SourceValueManager<int>.Unbind(UpdateAreaWarpPortal);
    }

    /// <summary>Where the player's realm has its first camp on any map; 0 when it has none.</summary>
    public int LoadCampStartPositionID(SceneData scene)
    {
        // A table of its own, so asking about another map leaves the rows of the loaded one alone.
        var rows = new CSVDataFile<AreaData>();
        Load(rows, scene);
        return rows.Values.FirstOrDefault(static row => row.Type == AreaTypes.Camp && row.Realm == SceneDataTable.SelectedRealm)?.StartPositionID ?? 0;
    }

    public Area? GetArea(int id)
    {
        foreach (var area in AreaList)
        {
            if (area.AreaData.ID == id)
                return area;
        }
        return null;
    }

    public List<Area> GetAreaList() => AreaList;

    /// <summary>
    /// Goes by the Type and Realm of the Area object, not by those of its table row; a missing area
    /// is no camp.
    /// </summary>
    public bool IsCamp(Area? area, E_REALM realm) => area.Exists() && area.Type == AreaTypes.Camp && area.Realm == realm;

    /// <summary>
    /// The contested ground that a character stands on, or another area, or -1. Players' clients report their areas; residents have
    /// nobody who does, so their place tells it.
    /// </summary>
    public int GetConquestAreaID(CharacterObject character)
    {
        if (character.OwnerCharacterNumber == 0)
            return character.AreaID;

        // Where contested areas overlap, the first in table order wins. Areas that are not
        // contested are passed over, so someone who stands in one of those alone gets -1.
        foreach (var area in AreaList)
        {
            if (area.IsConquest && area.Includes(character.Owner.Position))
                return area.AreaData.ID;
        }
        return -1;
    }

    /// <summary>
    /// A StartPositionID of 0 ends in null without a lookup, as do an unknown area and a missing
    /// scene.
    /// </summary>
    public MapObjectData? GetAreaStartPosition(int id) => GetArea(id) is var area && area.Exists() && area.AreaData.StartPositionID is > 0 and var start
        ? SceneManager.instance.CurrentScene?.GetMapObjectDataDic().GetValueOrDefault(start)
        : null;

    /// <summary>A zone whose area is unknown stays where it is.</summary>
    public void AttachZoneToArea(ZoneData zoneData, int areaID)
    {
        // Written before the checks, so the zone's data keeps the number even when no such area is
        // loaded.
        zoneData.AreaID = areaID;
        var (area, zone) = (GetArea(areaID), zoneData.Zone);
        if (!area.Exists() || !zone.Exists())
            return;

        zone.Owner.SetParent(area.Owner, keepWorldPlace: true);
        area.AttachZone(zone);
    }

    /// <summary>Of those around the place the first of the table, where the whole map stands last; outside all, the nearest.</summary>
    public Area? GetNearestAreaIgnore_RespawnsAndConquest(Vector3 position) => AreaList
        .Where(static area => area.Type != AreaTypes.Respawn && !area.IsConquest)
        .MinBy(area => area.Includes(position) ? 0 : Vector3.DistanceSquared(area.Owner.Position, position));

    public void UpdateAreaWarpPortal(int questIndex, ParameterType param)
    {
        foreach (var area in AreaList)
        {
            // With a MainQuestID of 3, a quest index of 2 leaves the portal's effect off, and 3 or
            // more turns it on.
            if (area.m_endWarpPortal.Exists())
                area.m_endWarpPortal.SetActiveEffect(questIndex >= area.AreaData.MainQuestID);
        }
    }

    public void StartRecommandPath()
    {
        if (m_RecommendPath.Count == 0)
            return;

        SetPathArea(m_RecommendPath[0]);
        // The list handed over is the manager's own instance, which SetPathArea later clears and
        // refills in place.
        if (ZonePathList.Count > 0 && PlayerController.TryGetCurrent(out var controller))
            controller.SetPathList(ZonePathList);
    }

    public Area? GetCurPathArea() => m_curPathArea;

    public bool CheckNextPath() => NextOnPath().Exists();

    public void MoveNextPath()
    {
        // On the last area there is no next one, so the current area and its zones stay as they
        // are.
        if (NextOnPath() is var next && next.Exists())
            SetPathArea(next);
    }

    protected override void WhenCreated() => AreaNaming = Owner.Add<AreaNaming>();

    protected override void WhenStarted() => AreaEntrance.ListenForReconnect();

    protected override void WhenDestroyed()
    {
        AreaEntrance.Dispose();
        SourceValueManager<int>.Unbind(UpdateAreaWarpPortal);
    }

    private static void Load(CSVDataFile<AreaData> rows, SceneData scene) =>
        rows.Load(SystemDefine.MAP_DATA_TABLE_SUBPATH, scene.MapObjectFile + SystemDefine.MAP_AREA_FILENAME_POSTFIX);

    private void FindWarpPortals()
    {
        if (Loaded.Object(AREA_PORTAL_GROUP_NAME) is var group && !group.Exists())
            return;

        foreach (var child in group.Children)
        {
            // If two children share a name, the later one replaces the earlier.
            if (child.Get<WarpPortalEventObject>() is var portal && portal.Exists())
                m_warpPortalDic[child.Name] = portal;
        }
    }

    /// <summary>A gate of the map belongs to the area whose trigger has its name.</summary>
    private void LinkWarpPortal(Area area)
    {
        // One name yields one portal, so an area gets either an end or a start portal here, not
        // both.
        var portal = m_warpPortalDic.GetValueOrDefault(area.AreaData.ColliderGroupName);
        if (!portal.Exists())
            return;

        if (portal.m_isAreaEndPortal)
            area.m_endWarpPortal = portal;
        else
            area.m_startWarpPortal = portal;
    }

    private void AddArea(AreaData row, SceneObject? colliders)
    {
        var template = GameResourceManager.instance.Load<SceneObject>(TemplatePath);
        // Without the template no area can be built, so the whole load stops here.
        if (!template.Exists())
            throw new FileNotFoundException($"{TemplatePath} is missing.");

        var area = template.Copy(m_areas).Get<Area>()!;
        // The row gets the same map position as the object, and gets it before Init receives the
        // row.
        area.Owner.Position = row.Position = SceneManager.GetPositionOnMap(row.Position, MapObjectManager.GroundRayHeight);
        area.Init(row);
        LinkWarpPortal(area);
        row.m_areaObject = area.Owner;
        AreaList.Add(area);
        // Areas with a PathOrder of 0 are still in AreaList, but automatic play does not visit
        // them.
        if (row.PathOrder > 0)
            m_RecommendPath.Add(area);

        if (colliders.Exists() && row.ColliderGroupName != "" && colliders.FindPath(row.ColliderGroupName) is var trigger && trigger.Exists())
        {
            trigger.SetParent(area.Owner, keepWorldPlace: true);
            // AreaCollider ignores whoever touches it as long as m_Area is unset, so this link is
            // what makes the area report.
            if (trigger.Get<AreaCollider>() is var reporter && reporter.Exists())
                reporter.m_Area = area;
        }
    }

    /// <summary>
    /// IndexOf gives -1 for null or an area off the path, so the next is then the first one. On a
    /// path of three, the last has index 2, and asking for 3 yields null.
    /// </summary>
    private Area? NextOnPath() => m_RecommendPath.ElementAtOrDefault(m_RecommendPath.IndexOf(m_curPathArea!) + 1);

    private void SetPathArea(Area area)
    {
        m_curPathArea = area;
        ZonePathList.Clear();
        // A copy: zones that join the area's ZoneList later are missing here until SetPathArea
        // runs again.
        ZonePathList.AddRange(area.ZoneList);
    }
}
