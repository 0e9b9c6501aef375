using System.Numerics;
using Engine;

namespace Brask.UI.BattleRadar;

// The part of the map that is seen, and the way between world and radar.
public abstract partial class UI_BattleRadar
{
    private const float GroundRayHeight = 200;

    private Vector2 m_MinimapImageSize;
    private Vector2 m_PositionScale = Vector2.One;
    private Vector3 m_MinimapCenterPosition;

    /// <summary>Its box is also the frame. It hangs on the radar's centre by its upper right corner.</summary>
    public Image m_ImageMap;

    /// <summary>Lies on the radar's centre, and turns the map and the markers.</summary>
    [Optional] public Box? m_RotationAnchor;

    /// <summary>Keeps a marker upright on the turned map.</summary>
    public Quaternion MarkerRotation { get; private set; } = Quaternion.Identity;

    /// <summary>How many metres the frame spans, along x and z.</summary>
    protected Vector2 View => FrameSize / m_PositionScale;

    private Vector2 FrameSize => m_ImageMap.Box.Size;
    private Rect Frame => Rect.Between(-FrameSize / 2, FrameSize / 2);

    public static bool LineSegmentsIntersection(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4, out Vector2 intersection)
    {
        intersection = Vector2.Zero;
        var d = Cross(p2 - p1, p4 - p3);
        if (d == 0)
            return false;

        var (u, v) = (Cross(p3 - p1, p4 - p3) / d, Cross(p3 - p1, p2 - p1) / d);
        if (u is < 0 or > 1 || v is < 0 or > 1)
            return false;

        intersection = p1 + u * (p2 - p1);
        return true;

        static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    }

    /// <summary>Shows a part of the whole map's picture; <see cref="SetMinimapCenterPosition"/> says which.</summary>
    /// <param name="viewRadius">How many metres the frame shall span, along x and z.</param>
    public void SetMinimap(Sprite? minimapSprite, Vector2 viewRadius)
    {
        SetNonScaledMinimap(minimapSprite, viewRadius);
        var imageScale = SceneManager.instance.GetMinimapImageScale(View / 2);
        m_ImageMap.Owner.LocalScale = new(imageScale, 1);
        m_MinimapImageSize = FrameSize * imageScale;
    }

    /// <summary>For a picture that shows just the wanted part. The longer side of the part decides the scale.</summary>
    public void SetNonScaledMinimap(Sprite? minimapSprite, Vector2 viewRadius)
    {
        m_ImageMap.Sprite = minimapSprite;
        m_PositionScale = new(viewRadius.X >= viewRadius.Y ? FrameSize.X / viewRadius.X : FrameSize.Y / viewRadius.Y);
    }

    /// <summary>Near the edge of the map the frame stays on its picture.</summary>
    public void SetMinimapCenterPosition(Vector3 centerPosition)
    {
        centerPosition = SceneManager.instance.KeepWithinMap(centerPosition, View);
        m_ImageMap.Box.Place = SceneManager.instance.GetMinimapImageOffset(centerPosition, m_MinimapImageSize);
        SetNonScaledMinimapCenterPosition(centerPosition);
    }

    public void SetNonScaledMinimapCenterPosition(Vector3 centerPosition)
    {
        m_MinimapCenterPosition = centerPosition;
        UpdateRadarPosition();
    }

    /// <summary>Shows an area of the map with a margin around it. The map's picture must hold just that.</summary>
    /// <returns>False when the map has no such area.</returns>
    protected bool ShowArea(int index)
    {
        const float Margin = 10;
        var area = AreaManager.instance.GetArea(index);
        Collider[] triggers = area.Exists() ? area.Owner.GetAllBelow<Collider>() : [];
        if (triggers.Length == 0)
        {
            Log.Warning($"The radar's map has no area {index} with a trigger.");
            return false;
        }

        var low = triggers.Select(static trigger => trigger.Bounds.Center - trigger.Bounds.Extents).Aggregate(Vector3.Min);
        var high = triggers.Select(static trigger => trigger.Bounds.Center + trigger.Bounds.Extents).Aggregate(Vector3.Max);
        SetNonScaledMinimap(DungeonLooks.SpriteOf(SceneManager.instance.CurrentScene?.MapImageName), new(high.X - low.X + 2 * Margin, high.Z - low.Z + 2 * Margin));
        SetNonScaledMinimapCenterPosition((low + high) / 2);
        return true;
    }

    /// <param name="angle">In degrees, anticlockwise.</param>
    public void SetMinimapRotationAngle(float angle)
    {
        if (!m_RotationAnchor.Exists())
            return;

        m_RotationAnchor.Owner.LocalRotation = MapMarkers.Clockwise(-angle);
        MarkerRotation = MapMarkers.Clockwise(angle);
        UpdateRadarPosition();
    }

    public virtual Vector2 GetRadarPosition(Vector3 worldPosition) => WorldToRadarPosition(worldPosition);

    public Vector2 WorldToRadarPosition(Vector3 worldPosition) =>
        MarkerFilter.DefaultPositionConverter(worldPosition - m_MinimapCenterPosition) * m_PositionScale;

    /// <summary>The ground under a point of the radar.</summary>
    public Vector3 RadarToWorldPosition(Vector2 radarPosition)
    {
        var offset = radarPosition / m_PositionScale;
        return SceneManager.GetPositionOnMap(m_MinimapCenterPosition + new Vector3(offset.X, 0, offset.Y), GroundRayHeight);
    }

    public bool IsVisibleInRadar(Vector2 radarPosition) => Frame.Contains(radarPosition);

    /// <summary>Where the line from the centre to a point leaves the frame; missing for a point inside.</summary>
    public Vector2? GetRadarOutlineIntersection(Vector2 radarPosition)
    {
        var frame = Frame;
        ReadOnlySpan<Vector2> corners = [frame.Min, new(frame.X, frame.Top), frame.Max, new(frame.Right, frame.Y), frame.Min];
        for (var i = 1; i < corners.Length; i++)
        {
            if (LineSegmentsIntersection(Vector2.Zero, radarPosition, corners[i - 1], corners[i], out var point))
                return point;
        }
        return null;
    }
}
