/*
 * Keeps the radar's markers up to date by offering the living actors to a set of filters at a
 * fixed interval. StartUpdateMarkerInfos builds the filters once from the types that the
 * controllers ask for, then starts a routine that repeats the parameterless UpdateMarkerInfos.
 * Between those passes UpdateRadarPosition only places the known markers again, when the map's
 * centre or angle changes.
 */
using System.Collections;
using Engine;

namespace Brask.UI.BattleRadar;

// Sorts the actors into the filters, which the marker controllers then draw.
public abstract partial class UI_BattleRadar
{
    /// <summary>Ascending by type, which is the order in which they are asked.</summary>
    private List<MarkerFilter> m_MarkerFilters = [];
    private Routine? filtering;

    public MyMarkerController m_MyMarkerController;
    [Optional] public ForceMoveMarkerController? m_ForceMoveMarkerController;
    [Optional] public CommandPingMarkerController? m_CommandPingMarkerController;
    public MarkerFilterController[] m_MarkerFilterControllers = [];

    protected virtual float MarkerUpdateInterval => 0.1f;

    /// <summary>
    /// Null as well before PrepareMarkerFilters has run, since the list is still empty then.
    /// </summary>
    public MarkerFilter? GetMarkerFilter(MarkerFilter.MarkerTypes markerType)
    {
        foreach (var filter in m_MarkerFilters)
        {
            if (filter.MarkerType == markerType)
                return filter;
        }
        return null;
    }

    protected void PrepareMarkerFilters()
    {
        // Lets a derived radar prepare the filters earlier; the later call from
        // StartUpdateMarkerInfos then keeps them.
        if (m_MarkerFilters.Count > 0)
            return;

        var types = m_MarkerFilterControllers.SelectMany(static controller => controller.MarkerTypes).Distinct().Order();
        // Several controllers may name the same type, yet it gets one filter. Types for which no
        // filter is created drop out in OfType.
        m_MarkerFilters = [.. types.Select(MarkerFilter.CreateMarkerFilter).OfType<MarkerFilter>()];
        foreach (var filter in m_MarkerFilters)
            filter.Init(WorldToRadarPosition);
    }

    protected virtual void StartUpdateMarkerInfos()
    {
        PrepareMarkerFilters();
        // Without this, a second start would leave two routines filtering side by side.
        StopRoutine(filtering);
        filtering = StartRoutine(UpdateMarkerInfos(MarkerUpdateInterval));
    }

    protected virtual IEnumerator UpdateMarkerInfos(float updateInterval)
    {
        var wait = Wait.Seconds(updateInterval);
        while (true)
        {
            UpdateMarkerInfos();
            yield return wait;
        }
    }

    protected virtual void UpdateMarkerInfos()
    {
        // Comes before the check for the player, so that the filters begin a new pass even when
        // there is nobody to compare with.
        foreach (var filter in m_MarkerFilters)
            filter.PrepareFiltering();

        var player = CharacterManager.instance.Player;
        if (!player.Exists())
            return;

        foreach (var actor in ActorManager.instance.Actors)
        {
            if (actor.Exists() && actor != player)
                OfferToFilters(player, actor);
        }
    }

    protected virtual void StopUpdateMarkers() => StopRoutines();

    /// <summary>Called when the map has been moved or turned.</summary>
    protected virtual void UpdateRadarPosition()
    {
        if (m_ForceMoveMarkerController.Exists())
            m_ForceMoveMarkerController.UpdateMarkers();
        if (m_CommandPingMarkerController.Exists())
            m_CommandPingMarkerController.UpdateMarkers();
        foreach (var filter in m_MarkerFilters)
            filter.Reposition();
    }

    private void OfferToFilters(CharacterObject player, LivingObject actor)
    {
        var type = actor switch
        {
            CharacterObject => MarkerFilter.FilterTypes.NetPlayer,
            MonsterObject => MarkerFilter.FilterTypes.Monster,
            ControllableObject => MarkerFilter.FilterTypes.ControllableObject,
            _ => MarkerFilter.FilterTypes.None,
        };
        foreach (var filter in m_MarkerFilters)
        {
            // The first filter that accepts an actor keeps it, so an actor that fits two filters
            // goes to the one with the lower marker type.
            if (filter.FilterType == type && filter.FilterObject(player, actor))
                return;
        }
    }
}
