/*
 * Supplies markers with images and takes back those no longer needed. WarmPool fills the queues at
 * the start, and ApplyMarker is then called for each type on each update. ReserveMarker first
 * matches the number of images to the number of markers, after which marker i is written to image
 * i. Each type has its own queue, because CreateMarker fixes an image's parent and scale by type.
 */
using System.Numerics;
using Engine;

namespace Brask.UI;

// The images of the markers. They are made once and then only shown and hidden.
public sealed partial class UI_Radar
{
    private const int WarmCrowdMarkers = 10;

    /// <summary>
    /// The images on show, for each type; after ReserveMarker each list is as long as the list of
    /// markers.
    /// </summary>
    private readonly List<Image>[] m_CurrentUsingMarkers = ForEachType<List<Image>>();
    private readonly Queue<Image>[] m_MarkerPool = ForEachType<Queue<Image>>();

    public Image m_MarkerPrefab;
    public SceneObject m_MarkerPool_NetworkPlayer;
    public SceneObject m_MarkerPool_Monster;
    public SceneObject m_MarkerPool_Quest;
    public SceneObject m_MarkerPool_FieldBoss;
    public SceneObject m_MarkerPool_Patrol;
    public float m_MarkerScale_NetworkPlayer = 1;
    public float m_MarkerScale_Monster = 1;
    public float m_MarkerScale_UniqueMonster = 1;
    public float m_MarkerScale_Quest = 1;
    public float m_MarkerScale_FieldBoss = 1;
    public float m_MarkerScale_Patrol = 1;

    private void WarmPool()
    {
        for (var type = MarkerType.Monster; type < MarkerType.Max; type++)
        {
            // The four types before QuestMain appear in crowds and get 10 images each, the other
            // 13 get one each: 40 + 13 = 53 in all. More are made when they run out.
            for (var count = type < MarkerType.QuestMain ? WarmCrowdMarkers : 1; count > 0; count--)
                ReturnMarker(type, CreateMarker(type));
        }
    }

    private void ApplyMarker(List<Marker> markers, MarkerType markerType)
    {
        var images = m_CurrentUsingMarkers[(int)markerType];
        // Has to come before the loop, which indexes images by the number of markers.
        ReserveMarker(markerType, images, markers.Count);
        for (var i = 0; i < markers.Count; i++)
        {
            // Image i may have stood for another object a moment ago, so place, rotation and
            // sprite are all set anew.
            var (marker, image) = (markers[i], images[i]);
            image.Box.Place = marker.Position;
            // Turns the icon against the anchor's rotation, so that it stays upright on a turned
            // map.
            image.Owner.LocalRotation = m_MarkerRotation;
            if (marker.IconName.Length == 0)
                image.Sprite = m_MarkerConfig[(int)markerType].Sprite;
            else if (image.Sprite?.Name != marker.IconName)
                image.Sprite = GameResourceManager.instance.GetSpriteFromPool(marker.IconName);
            // The patrol routes are the last types, so one comparison covers all five. The colour
            // is read on each update and so follows a change by itself.
            if (markerType >= MarkerType.PatrolRoute1)
                image.Color = UserDataStorage.PatrolPathInformation.CurrentPatrolImageColor;
        }
    }

    private void ReserveMarker(MarkerType markerType, List<Image> images, int count)
    {
        while (images.Count < count)
            images.Add(GetMarker(markerType));
        // Takes images from the end, so that the first ones keep their index. With 5 images for 3
        // markers, those at 4 and then 3 go back.
        while (images.Count > count)
        {
            ReturnMarker(markerType, images[^1]);
            images.RemoveAt(images.Count - 1);
        }
    }

    private Image GetMarker(MarkerType markerType)
    {
        var image = m_MarkerPool[(int)markerType].TryDequeue(out var idle) ? idle : CreateMarker(markerType);
        image.Owner.Active = true;
        image.Owner.MoveLast();
        return image;
    }

    private void ReturnMarker(MarkerType markerType, Image image)
    {
        // Clears the patrol colour, so that an idle image carries no tint over to its next use.
        image.Color = Color.White;
        image.Owner.Active = false;
        m_MarkerPool[(int)markerType].Enqueue(image);
    }

    private Image CreateMarker(MarkerType markerType)
    {
        // The arms are tried from the top. Monster is caught first, so the first range means 1 to
        // 3 and the second 4 to 9. Unique monsters share the group of the monsters but have a
        // scale of their own.
        var (group, scale) = markerType switch
        {
            MarkerType.Monster => (m_MarkerPool_Monster, m_MarkerScale_Monster),
            <= MarkerType.NetworkPlayer_Party => (m_MarkerPool_NetworkPlayer, m_MarkerScale_NetworkPlayer),
            <= MarkerType.QuestAwaken => (m_MarkerPool_Quest, m_MarkerScale_Quest),
            MarkerType.FieldBoss => (m_MarkerPool_FieldBoss, m_MarkerScale_FieldBoss),
            MarkerType.UniqueMonster => (m_MarkerPool_Monster, m_MarkerScale_UniqueMonster),
            _ => (m_MarkerPool_Patrol, m_MarkerScale_Patrol),
        };
        var image = MapMarkers.Copy(m_MarkerPrefab, group);
        // Keeps a marker from catching the click that is meant for the radar's button.
        image.TakesHits = false;
        image.Owner.LocalScale = new Vector3(scale);
        return image;
    }
}
