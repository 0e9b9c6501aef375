/*
 * Collects the markers of one kind for a battle radar to draw. In a round PrepareFiltering empties
 * the list, FilterObject adds the actors it takes through Add, and the drawing side calls
 * PrepareRendering and reads MarkerInfos. Entries keep their world position, so when the map moves
 * Reposition can work out the radar positions without filtering again. IsDirty tells the drawing
 * side that there is something new to draw.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Brask.UI.BattleRadar;

public record struct MarkerInfo(Vector3 WorldPosition, Vector2 RadarPosition, Sprite? RadarIcon, Color ColorIcon);

/// <summary>Decides which actors get a marker of its kind on a battle radar, and with which icon.</summary>
public abstract class MarkerFilter
{
    private readonly List<MarkerInfo> m_FilteredMarkerInfos = [];
    private Func<Vector3, Vector2> m_WorldPositionToRadarPositionMethod = DefaultPositionConverter;

    /// <summary>Also the priority: a lower type is offered an actor first.</summary>
    public enum MarkerTypes
    {
        Squad = 0,
        Friend = 1,
        Enemy = 2,
        GuildWarFriend = 3,
        GuildWarEnemy = 4,
        SiegeFriend = 5,
        SiegeEnemy1 = 6,
        SiegeEnemy2 = 7,
        Monster = 8,
        ControllableObject = 9,
        InteractableObject = 10,
        AirRoute = 11,
    }

    /// <summary>Which actors a filter is offered. A static one gets none.</summary>
    public enum FilterTypes
    {
        None = 0,
        Static = 1,
        NetPlayer = 2,
        Monster = 3,
        ControllableObject = 4,
    }

    public abstract MarkerTypes MarkerType { get; }
    public abstract FilterTypes FilterType { get; }
    public bool IsDirty { get; private set; }
    /// <summary>
    /// A view into the list itself, not a copy: do not hold it while entries are added or cleared.
    /// </summary>
    public ReadOnlySpan<MarkerInfo> MarkerInfos => CollectionsMarshal.AsSpan(m_FilteredMarkerInfos);
    public int MarkerCount => m_FilteredMarkerInfos.Count;

    /// <summary>
    /// A new marker type needs an arm here, or it yields null.
    /// </summary>
    public static MarkerFilter? CreateMarkerFilter(MarkerTypes markerType) => markerType switch
    {
        MarkerTypes.Squad => new SquadMarkerFilter(),
        MarkerTypes.Friend => new FriendMarkerFilter(),
        MarkerTypes.Enemy => new EnemyMarkerFilter(),
        MarkerTypes.GuildWarFriend => new GuildWarFriendMarkerFilter(),
        MarkerTypes.GuildWarEnemy => new GuildWarEnemyMarkerFilter(),
        MarkerTypes.SiegeFriend => new SiegeFriendMarkerFilter(),
        MarkerTypes.SiegeEnemy1 => new SiegeEnemy1MarkerFilter(),
        MarkerTypes.SiegeEnemy2 => new SiegeEnemy2MarkerFilter(),
        MarkerTypes.Monster => new MonsterMarkerFilter(),
        MarkerTypes.ControllableObject => new ControllableObjectMarkerFilter(),
        MarkerTypes.InteractableObject => new InteractableObjectMarkerFilter(),
        MarkerTypes.AirRoute => new AirRouteMarkerFilter(),
        _ => null,
    };

    /// <summary>
    /// Drops the height: (3, 10, 7) becomes (3, 7).
    /// </summary>
    public static Vector2 DefaultPositionConverter(Vector3 worldPosition) => new(worldPosition.X, worldPosition.Z);

    public virtual void Init(Func<Vector3, Vector2>? worldPositionToRadarPositionMethod) =>
        SetPositionConverter(worldPositionToRadarPositionMethod);

    public virtual void SetPositionConverter(Func<Vector3, Vector2>? worldPositionToRadarPositionMethod)
    {
        m_WorldPositionToRadarPositionMethod = worldPositionToRadarPositionMethod ?? DefaultPositionConverter;
        // Entries collected under the old converter would otherwise keep their old places.
        Reposition();
    }

    public virtual void Reposition()
    {
        // The ref into the list's span changes the entries in place; the list's own enumerator
        // hands out copies.
        foreach (ref var info in CollectionsMarshal.AsSpan(m_FilteredMarkerInfos))
            info.RadarPosition = m_WorldPositionToRadarPositionMethod(info.WorldPosition);
        IsDirty = true;
    }

    /// <summary>True when it has taken the object; no other filter is asked then.</summary>
    public abstract bool FilterObject(CharacterObject player, BObject checkObject);

    public virtual void PrepareFiltering()
    {
        // A static filter keeps its list, since no actors will be offered to fill it again.
        if (FilterType is FilterTypes.None or FilterTypes.Static)
            return;

        m_FilteredMarkerInfos.Clear();
        // Dirty even if nothing is added afterwards, so that the markers of actors who have gone
        // disappear.
        IsDirty = true;
    }

    public void PrepareRendering() => IsDirty = false;

    /// <summary>
    /// Lowers the flag, so the emptied list is not announced; a caller that wants it drawn must
    /// raise the flag, as Reposition does.
    /// </summary>
    public void Clear()
    {
        m_FilteredMarkerInfos.Clear();
        IsDirty = false;
    }

    /// <summary>Missing for a name that there is not.</summary>
    protected static Sprite? FindSprite(string name) =>
        GameResourceManager.instance.ContainSpriteName(name) ? GameResourceManager.instance.GetSpriteFromPool(name) : null;

    /// <summary>In a siege, the colour of those who hold the camp that the object belongs to; otherwise white.</summary>
    protected static Color CampColor(int objectID, uint? fieldMobIDInServer = null)
    {
        if (!SceneManager.instance.IsSiegeWarScene())
            return Color.White;

        var siege = SiegeManager.instance;
        // The server's number comes first. INVALID, whether for want of a number or of a camp,
        // leads on to the object's own number, and if that fails too the colour is white.
        var party = fieldMobIDInServer is { } id ? siege.GetCampSiegePlayPartyByFieldMobIDInServer(id) : SiegePlayParty.INVALID;
        if (party == SiegePlayParty.INVALID)
            party = siege.GetCampSiegePlayPartyByObejctID(objectID);
        return party == SiegePlayParty.INVALID ? Color.White : siege.GetColorBySiegePlayParty(party);
    }

    protected MarkerInfo CreateMarkerInfo(Vector3 worldPosition) =>
        new(worldPosition, m_WorldPositionToRadarPositionMethod(worldPosition), null, Color.White);

    /// <summary>
    /// Does not raise IsDirty; PrepareFiltering, Init or Reposition does that.
    /// </summary>
    protected void Add(Vector3 worldPosition, Sprite? icon, Color? color = null) =>
        m_FilteredMarkerInfos.Add(CreateMarkerInfo(worldPosition) with { RadarIcon = icon, ColorIcon = color ?? Color.White });
}
