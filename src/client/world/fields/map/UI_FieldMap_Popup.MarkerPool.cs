/*
 * Puts images on the map and takes them off again without destroying them. A pass calls
 * ClearUsingMarkerPool for its marker types, which hides their images and queues them, and then
 * Draw for what it wants to show. Draw takes an image from the queue of that type, or copies the
 * prefab when the queue is empty, then places and scales it. An image is in one of the two pools
 * at a time, and stays with the type it was made for.
 */
using System.Numerics;
using Engine;

public sealed partial class UI_FieldMap_Popup
{
    /// <summary>Draws the markers on the map: one pass for each kind, which returns its images to the pool and takes what it needs.</summary>
    [Record]
    public sealed partial class MarkerController
    {
        private readonly Dictionary<MarkerTypes, List<Image>> m_MarkerUsingPool = [];
        private readonly Dictionary<MarkerTypes, Queue<Image>> m_MarkerReservePool = [];

        public UI_FieldMap_Popup m_Parent = null!;
        public SceneObject m_MarkerPool = null!;

        /// <summary>The lower its index, the further in front a layer lies.</summary>
        public SceneObject[] m_MarkerPoolLayers = [];

        public SceneObject MarkerPool => m_MarkerPool;

        /// <summary>The images of a type that are seen now.</summary>
        public List<Image> GetUsingMarkers(MarkerTypes type) =>
            m_MarkerUsingPool.TryGetValue(type, out var images) ? images : m_MarkerUsingPool[type] = [];

        private Queue<Image> GetReserveMarkers(MarkerTypes type) =>
            m_MarkerReservePool.TryGetValue(type, out var images) ? images : m_MarkerReservePool[type] = [];

        /// <summary>
        /// Picks the parent that settles what a marker covers. The highest index used is 15, so
        /// m_MarkerPoolLayers needs at least 16 entries. Closed air routes lie one layer behind
        /// open ones: 13 behind 12, and 15 behind 14.
        /// </summary>
        private SceneObject GetMarkerPoolLayer(MarkerTypes type, bool isDieOrDisable) => type switch
        {
            >= MarkerTypes.QuestMain and <= MarkerTypes.QuestInGameEvent => m_MarkerPoolLayers[2],
            MarkerTypes.FieldBossMonster or MarkerTypes.BattleFieldToad or MarkerTypes.BattleFieldGoldChest => m_MarkerPoolLayers[4],
            MarkerTypes.NetworkPlayerFriendParty => m_MarkerPoolLayers[5],
            MarkerTypes.NetworkPlayerFriendNoParty => m_MarkerPoolLayers[6],
            MarkerTypes.NetworkPlayerEnemyRevenge => m_MarkerPoolLayers[7],
            MarkerTypes.NetworkPlayerEnemyNoRevenge => m_MarkerPoolLayers[8],
            MarkerTypes.Camp => m_MarkerPoolLayers[9],
            MarkerTypes.EliteBossMonster or MarkerTypes.NPC or MarkerTypes.UniqueMonster => m_MarkerPoolLayers[10],
            MarkerTypes.PortalDungeonOn => m_MarkerPoolLayers[11],
            MarkerTypes.AirRoute => m_MarkerPoolLayers[isDieOrDisable ? 13 : 12],
            MarkerTypes.AirRouteEnd => m_MarkerPoolLayers[isDieOrDisable ? 15 : 14],
            _ => m_MarkerPool,
        };

        private Image GetMarkerFromReservePool(MarkerTypes type, bool isDieOrDisable, Sprite? icon)
        {
            var layer = GetMarkerPoolLayer(type, isDieOrDisable);
            var image = GetReserveMarkers(type).TryDequeue(out var idle) ? idle : MapMarkers.Copy(m_Parent.m_MarkerPrefab, layer);
            // Set on each take, since a reused image still has the sprite of its last use.
            image.Sprite = icon ?? m_Parent.m_Icons.GetIcon(type, isDieOrDisable) ?? Sprite.Empty;
            image.Owner.Active = true;
            // A reused image may come from the other layer of its type, as when an air route has
            // opened since.
            image.Owner.SetParent(layer);
            GetUsingMarkers(type).Add(image);
            m_Parent.m_MarkerPlayer.Owner.MoveLast();
            return image;
        }

        private void ClearUsingMarkerPool(params ReadOnlySpan<MarkerTypes> types)
        {
            foreach (var type in types)
            {
                var images = GetUsingMarkers(type);
                foreach (var image in images)
                {
                    image.Owner.Active = false;
                    GetReserveMarkers(type).Enqueue(image);
                }
                // Without this the images would be in both pools, and the next pass could hand out
                // one that still counts as seen.
                images.Clear();
            }
        }

        private Image Draw(MarkerTypes type, Vector3 worldPosition, bool isDieOrDisable = false, Sprite? icon = null, float scale = 1)
        {
            var image = GetMarkerFromReservePool(type, isDieOrDisable, icon);
            image.Box.Place = ToMap(worldPosition);
            // Set even when it is 1, because a reused image keeps its last scale. Colour is not
            // reset, so a pass that tints must set it on each draw.
            image.Owner.LocalScale = new(scale);
            return image;
        }

        /// <summary>Shows these markers of a type while their tab is selected, and none otherwise.</summary>
        private void DrawOnTab(TabObjectTypes tab, MarkerTypes type, List<MapObjectMarker> markers)
        {
            // Comes before the tab check, or the markers of a tab just left would stay on the map.
            ClearUsingMarkerPool(type);
            if (m_Parent.ObjectTab != tab)
                return;

            foreach (var marker in markers)
                Draw(type, marker.Position, icon: marker.Icon);
        }
    }
}
