using System.Numerics;
using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>One icon on a battle radar.</summary>
public class UI_Marker : BComponent
{
    [Optional] public Image? m_Image;

    public void SetSprite(Sprite? sprite, Color color)
    {
        if (m_Image.Exists())
            (m_Image.Sprite, m_Image.Color) = (sprite, color);
    }

    /// <summary>Takes the look of another marker.</summary>
    public void SetSprite(UI_Marker? marker)
    {
        if (marker.Exists() && marker.m_Image.Exists())
            SetSprite(marker.m_Image.Sprite, marker.m_Image.Color);
    }
}

/// <summary>Draws one kind of marker on a battle radar, with pooled copies of a template, whenever it is dirty.</summary>
public abstract class MarkerController : Component
{
    private readonly Queue<UI_Marker> m_MarkerPool = [];
    private readonly List<UI_Marker> m_UsingMarkers = [];

    public UI_BattleRadar m_BattleRadar;

    /// <summary>For a controller with a single marker, that marker itself.</summary>
    public UI_Marker m_MarkerPrefab;

    public UI_Marker MarkerPrefab => m_MarkerPrefab;
    public abstract bool IsDirty { get; }

    public abstract void UpdateMarkers();

    protected static UI_Marker Spawn(UI_Marker template, Queue<UI_Marker> pool, SceneObject parent)
    {
        var marker = pool.TryDequeue(out var idle) ? idle : MapMarkers.Copy(template, parent);
        marker.Owner.Active = true;
        return marker;
    }

    protected static void Despawn(List<UI_Marker> markers, Queue<UI_Marker> pool)
    {
        foreach (var marker in markers)
        {
            marker.Owner.Active = false;
            pool.Enqueue(marker);
        }
        markers.Clear();
    }

    protected override void EachFrame()
    {
        if (IsDirty)
            UpdateMarkers();
    }

    protected override void WhenDisabled() => DespawnAllUsedMarkers();

    protected virtual UI_Marker SpawnMarker() => Spawn(m_MarkerPrefab, m_MarkerPool, Owner);

    protected void DespawnMarker(UI_Marker marker)
    {
        marker.Owner.Active = false;
        m_MarkerPool.Enqueue(marker);
    }

    protected void DespawnMarkers(List<UI_Marker> markerList) => Despawn(markerList, m_MarkerPool);

    protected void DespawnAllUsedMarkers() => DespawnMarkers(m_UsingMarkers);

    /// <summary>Exactly so many markers in use. Those that stay keep their places in the list.</summary>
    protected List<UI_Marker> PrepareMarkers(int count)
    {
        while (m_UsingMarkers.Count > count)
        {
            DespawnMarker(m_UsingMarkers[^1]);
            m_UsingMarkers.RemoveAt(m_UsingMarkers.Count - 1);
        }
        while (m_UsingMarkers.Count < count)
            m_UsingMarkers.Add(SpawnMarker());
        return m_UsingMarkers;
    }

    /// <param name="useRotation">Keeps it upright on a turned map.</param>
    protected void SetMarkerTransform(UI_Marker marker, Vector2 localPosition, bool useRotation)
    {
        marker.rectTransform.Place = localPosition;
        marker.Owner.LocalRotation = useRotation ? m_BattleRadar.MarkerRotation : Quaternion.Identity;
    }
}

/// <summary>Draws markers at positions in the world.</summary>
public abstract class MarkerNormalController : MarkerController
{
    public bool m_IsDirty;

    public override bool IsDirty => m_IsDirty;

    protected virtual void SetMarkerTransform(UI_Marker marker, Vector3 worldPosition, bool useRotation) =>
        SetMarkerTransform(marker, m_BattleRadar.GetRadarPosition(worldPosition), useRotation);
}
