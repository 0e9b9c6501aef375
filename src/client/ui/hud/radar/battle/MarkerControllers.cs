/*
 * Places the filters' icons, the player's arrow, the move target's flag and the contested areas on
 * a battle radar. The base asks IsDirty in each frame and calls UpdateMarkers when it is true.
 * Filter icons and areas take pooled markers through PrepareMarkers, as many as there are things
 * to show; the arrow and the flag move m_MarkerPrefab itself.
 */
using System.Numerics;
using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>Draws what the radar's filters have collected.</summary>
public sealed class MarkerFilterController : MarkerController
{
    /// <summary>In the order of drawing.</summary>
    public MarkerFilter.MarkerTypes[] m_MarkerTypes = [];
    public float m_IconScale = 1;

    public MarkerFilter.MarkerTypes[] MarkerTypes => m_MarkerTypes;

    /// <summary>
    /// One dirty filter causes all to be redrawn, as they share one list of markers. A filter that
    /// the radar does not have counts as clean.
    /// </summary>
    public override bool IsDirty
    {
        get
        {
            foreach (var type in m_MarkerTypes)
            {
                if (m_BattleRadar.GetMarkerFilter(type) is { IsDirty: true })
                    return true;
            }
            return false;
        }
    }

    public override void UpdateMarkers()
    {
        var total = 0;
        foreach (var type in m_MarkerTypes)
            total += m_BattleRadar.GetMarkerFilter(type)?.MarkerCount ?? 0;

        // The markers are dealt out in a row, hence the count beforehand: with 3 enemies and 2
        // monsters, listed in that order, the enemies take 0 to 2 and the monsters 3 and 4.
        var (markers, next) = (PrepareMarkers(total), 0);
        foreach (var type in m_MarkerTypes)
        {
            if (m_BattleRadar.GetMarkerFilter(type) is not { } filter)
                continue;

            // Takes the dirty flag down; left up, it would cause a redraw in each frame.
            filter.PrepareRendering();
            foreach (var info in filter.MarkerInfos)
            {
                var marker = markers[next++];
                SetMarkerTransform(marker, info.RadarPosition, useRotation: true);
                marker.SetSprite(info.RadarIcon ?? Sprite.Empty, info.ColorIcon);
            }
        }
    }

    // Static filters do not get dirty by themselves, and the markers were put away when it was disabled.
    protected override void WhenEnabled() => UpdateMarkers();

    protected override UI_Marker SpawnMarker()
    {
        var marker = base.SpawnMarker();
        // Set at each spawn, so a new scale reaches pooled markers too when they are next taken.
        marker.Owner.LocalScale = new(m_IconScale, m_IconScale, 1);
        return marker;
    }
}

/// <summary>The player's arrow.</summary>
public sealed class MyMarkerController : MarkerNormalController
{
    private CharacterObject? m_Player;

    /// <summary>
    /// The arrow has to follow the player's moves and turns, so m_IsDirty is not consulted.
    /// </summary>
    public override bool IsDirty => true;

    public override void UpdateMarkers()
    {
        m_MarkerPrefab.Owner.Active = m_Player.Exists();
        if (!m_Player.Exists())
            return;

        var subject = MapMarkers.SubjectOf(m_Player);
        m_MarkerPrefab.rectTransform.Place = m_BattleRadar.GetRadarPosition(subject.Position);
        // Adds the map's turn to the heading: a map turned by 30 and a subject facing 90 give 120.
        m_MarkerPrefab.Owner.Rotation = MapMarkers.Clockwise(Angles.Of(m_BattleRadar.MarkerRotation).Z + subject.WorldAngles.Y);
    }

    protected override void WhenEnabled() =>
        m_Player = CharacterManager.instance is var characters && characters.Exists() ? characters.Player : null;
}

/// <summary>The flag on the place that the player was sent to.</summary>
public sealed class ForceMoveMarkerController : MarkerNormalController
{
    public Vector3? ForceMoveTargetWorldPosition { get; private set; }

    public void SetForceMoveTargetWorldPosition(Vector3 position) => (ForceMoveTargetWorldPosition, m_IsDirty) = (position, true);

    public void ResetForceMoveTargetWorldPosition() => (ForceMoveTargetWorldPosition, m_IsDirty) = (null, true);

    public override void UpdateMarkers()
    {
        if (ForceMoveTargetWorldPosition is { } target)
            SetMarkerTransform(m_MarkerPrefab, target, useRotation: true);
        m_MarkerPrefab.Owner.Active = ForceMoveTargetWorldPosition.HasValue;
        m_IsDirty = false;
    }
}

/// <summary>The areas that the realms fight for.</summary>
public class ConflictAreaMarkerController : MarkerNormalController
{
    public override void UpdateMarkers()
    {
        var conflict = ConflictManager.instance.CurrentConflictType;
        // && binds tighter than ||: a death match always stops here, the lack of a conflict only
        // in a genocide dungeon. Existing markers then stay as they are.
        if (conflict == E_FIELD_CONFLICT.DEATH_MATCH || conflict == E_FIELD_CONFLICT.NONE && SceneManager.instance.IsGenocideDungeonScene())
            return;

        var areaType = ConflictManager.ConflictTypeToAreaType(conflict);
        var areas = AreaManager.instance.AreaList.FindAll(area => area.Type == areaType && ConflictManager.instance.IsFoughtFor(area.AreaData.ID));
        foreach (var (marker, area) in PrepareMarkers(areas.Count).Zip(areas))
        {
            SetMarkerTransform(marker, area.Owner.Position, useRotation: true);
            marker.Owner.MoveFirst();
        }
        m_IsDirty = false;
    }
}
