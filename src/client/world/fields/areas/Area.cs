using System.Numerics;
using Engine;

/// <summary>An area of the loaded map, with the realm and state that the server gave it last.</summary>
public sealed class Area : BObject
{
    private (Vector3 Low, Vector3 High)? m_extent;

    [Optional] public WarpPortalEventObject? m_startWarpPortal;
    [Optional] public WarpPortalEventObject? m_endWarpPortal;
    [Optional] public Color m_Color = Color.White;

    /// <summary>Where travellers to the area arrive.</summary>
    public WarpPortalEventObject? WarpPortal => m_startWarpPortal.Exists() ? m_startWarpPortal : m_endWarpPortal;

    public AreaData AreaData { get; private set; } = new();
    public List<Zone> ZoneList { get; } = [];

    /// <summary>On the picture of the field map.</summary>
    public Vector2 MiniMapPos { get; private set; }
    public E_REALM Realm { get; private set; }
    public AreaStateTypes State { get; private set; }
    public AreaTypes Type => AreaData.Type;
    public bool IsConquest => Type is AreaTypes.A_Conquest or AreaTypes.B_Conquest;

    public XAction<Area> OnRealmChanaged { get; } = new();
    public XAction<Area> OnStateChanged { get; } = new();

    private static E_REALM SceneRealm => SceneManager.instance.CurrentScene?.CanEnterRealm ?? E_REALM.NONE;

    /// <summary>Outside all areas, the realm that may enter the scene.</summary>
    public static E_REALM GetRealm(Area? area) => area.Exists() ? area.Realm : SceneRealm;

    /// <summary>Outside all areas, a scene of one realm is its sanctuary.</summary>
    public static AreaStateTypes GetAreaState(Area? area) =>
        area.Exists() ? area.State : SceneRealm == E_REALM.NONE ? AreaStateTypes.Battle : AreaStateTypes.Sanctuary;

    public void Init(AreaData areaData)
    {
        (AreaData, Realm, State) = (areaData, areaData.Realm, areaData.State);
        MiniMapPos = SceneManager.instance.GetMinimapPosition(areaData.Position, UI_FieldMap_Popup.MAP_IMAGE_SIZE);
    }

    /// <summary>The corners of the box around its triggers; null without any. Below the area are its zones too.</summary>
    public (Vector3 Low, Vector3 High)? GetExtent() => m_extent ??= FindExtent();

    /// <summary>Seen from above.</summary>
    public bool Includes(Vector3 place) =>
        GetExtent() is var (low, high) && place.X >= low.X && place.X <= high.X && place.Z >= low.Z && place.Z <= high.Z;

    /// <summary>The place nearest to another that is well within it.</summary>
    public Vector3 GetNearest(Vector3 place) =>
        GetExtent() is var (low, high) ? Vector3.Clamp(place, low + Vector3.One, high - Vector3.One) with { Y = place.Y } : Owner.Position;

    private (Vector3 Low, Vector3 High)? FindExtent()
    {
        var group = Owner.FindPath(AreaData.ColliderGroupName);
        var triggers = group.Exists() ? group.GetAllBelow<Collider>() : [];
        return triggers.Length == 0 ? null : (
            triggers.Select(static trigger => trigger.Bounds.Center - trigger.Bounds.Extents).Aggregate(Vector3.Min),
            triggers.Select(static trigger => trigger.Bounds.Center + trigger.Bounds.Extents).Aggregate(Vector3.Max));
    }

    public void AttachZone(Zone zone)
    {
        ZoneList.Add(zone);
        zone.OwnerArea = this;
    }

    public void CheckClearMonster()
    {
        if (ZoneList.TrueForAll(static zone => zone.IsClearOfMonsters))
            m_eventHandler?.ClearMonster();
    }

    public void OnRecvAreaState(SC_AreaStates.AreaState state)
    {
        var before = (Realm, State);
        (Realm, State) = (state.realm, (AreaStateTypes)state.state);
        if (Realm != before.Realm)
            OnRealmChanaged.DoEach(this);
        if (State != before.State)
            OnStateChanged.DoEach(this);
    }
}
