/*
 * Finds the monsters, vehicles, interactable objects and air routes for the radar. The monster and
 * vehicle filters judge the actors offered to FilterObject one at a time. The static ones fill
 * their lists themselves: interactable objects anew at each PrepareFiltering, air routes in Init.
 */
using System.Numerics;
using Engine;

namespace Brask.UI.BattleRadar;

public sealed class MonsterMarkerFilter : MarkerFilter
{
    /// <summary>
    /// Null if there is no such sprite; a monster without an icon of its own then has none.
    /// </summary>
    private readonly Sprite? m_DefaultIconSprite = FindSprite("Icon_UserPlace_Monster");

    public override MarkerTypes MarkerType => MarkerTypes.Monster;
    public override FilterTypes FilterType => FilterTypes.Monster;

    public override bool FilterObject(CharacterObject player, BObject checkObject)
    {
        if (checkObject is not MonsterObject monster || monster.MobType == E_MOB_TYPE.MAP_NPC || monster.IsDie())
            return false;

        var iconName = monster.MonsterData.Record.IconName;
        // The whole pattern is tested before &&: a monster with no real icon name is left out in a
        // genocide dungeon, and elsewhere goes on to the lookup below with its default icon.
        if (iconName is "" or "-" && SceneManager.instance.IsGenocideDungeonScene())
            return false;

        Add(monster.Owner.Position, FindSprite(iconName) ?? m_DefaultIconSprite,
            CampColor(monster.MapObjectInfoData?.ObjectID ?? 0, monster.m_fieldMobIDInServer));
        return true;
    }
}

public sealed class ControllableObjectMarkerFilter : MarkerFilter
{
    public override MarkerTypes MarkerType => MarkerTypes.ControllableObject;
    public override FilterTypes FilterType => FilterTypes.ControllableObject;

    public override bool FilterObject(CharacterObject player, BObject checkObject)
    {
        if (checkObject is not ControllableObject { LivingData: ControllableObjectData data } vehicle || vehicle.IsDie()
            || vehicle.IsPlayer())
        {
            return false;
        }

        // There is no default icon here: with an unknown name the entry is added with a null
        // sprite.
        Add(vehicle.Owner.Position, FindSprite(data.Record.IconName));
        return true;
    }
}

/// <summary>Marks what does not move, and is offered no actors.</summary>
public abstract class StaticMarkerFilter : MarkerFilter
{
    public override FilterTypes FilterType => FilterTypes.Static;

    public override bool FilterObject(CharacterObject player, BObject checkObject) => false;
}

public sealed class InteractableObjectMarkerFilter : StaticMarkerFilter
{
    public override MarkerTypes MarkerType => MarkerTypes.InteractableObject;

    /// <summary>Their colours change once the server tells who defends the castle.</summary>
    public override void PrepareFiltering()
    {
        Clear();
        foreach (var item in InteractableObjectManager.instance.InteractableObjects)
            Add(item.Owner.Position, FindSprite(item.InteractableObjectData.IconName), CampColor(item.MapObjectData.ObjectID));
        // Clear has lowered IsDirty and Add leaves it alone, so this is what gets the new list
        // drawn.
        Reposition();
    }
}

public sealed class AirRouteMarkerFilter : StaticMarkerFilter
{
    private readonly Sprite? m_StartSprite = FindSprite("Icon_RouteMap_Wing_Start");
    private readonly Sprite? m_RouteSprite = FindSprite("Icon_RouteMap_Wing_End");

    public override MarkerTypes MarkerType => MarkerTypes.AirRoute;

    public override void Init(Func<Vector3, Vector2>? worldPositionToRadarPositionMethod)
    {
        // First, because Add uses the converter set here; it also raises IsDirty for the dots that
        // follow.
        base.Init(worldPositionToRadarPositionMethod);
        foreach (var edge in WayPointManager.instance.GetAirRouteEdgeList())
        {
            var (from, to) = (edge.Node1.Owner.Position, edge.Node2.Owner.Position);
            var dots = UI_FieldMap_Popup.CountRouteDots(from, to);
            // Fills the stretch between the ends: a count of 4 gives points at 1/4, 2/4 and 3/4,
            // and the cast keeps i / dots from being cut to 0. A count of 1 or less gives none.
            for (var i = 1; i < dots; i++)
                Add(Vector3.Lerp(from, to, (float)i / dots) with { Y = 0 }, m_RouteSprite);
            Add(from, m_RouteSprite);
            Add(from, m_StartSprite);
        }
    }
}
