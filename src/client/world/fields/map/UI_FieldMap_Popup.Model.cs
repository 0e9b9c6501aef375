/*
 * Collects NPCs, portals, air routes and monsters from the game's managers and turns them into
 * markers for the map and the list. Init loads what is gathered once and subscribes to zone, spawn
 * and death events; Clear ends the subscriptions and destroys the route dots. In between, events
 * keep the rows of living unique monsters up to date, and UpdateModel makes new markers from the
 * current state. The marker passes and the list read the resulting collections, so UpdateModel has
 * to run before them to show a change.
 */
using System.Globalization;
using Engine;

// What is on the map, sorted into the groups that the tabs show. It follows the field only while the map is shown.
public sealed partial class UI_FieldMap_Popup
{
    /// <summary>
    /// The invariant culture keeps the order of the lists the same whatever language the machine is
    /// set to.
    /// </summary>
    private static int CompareNames(string a, string b) => CultureInfo.InvariantCulture.CompareInfo.Compare(a, b);

    /// <summary>
    /// An empty name gives null, which lets the icon of the marker's type take over where there is
    /// one.
    /// </summary>
    private static Sprite? IconNamed(string name) => name.Length > 0 ? GameResourceManager.instance.GetSpriteFromPool(name) : null;

    public sealed class ModelController(UI_FieldMap_Popup parent)
    {
        public UserCollection User { get; } = new(parent);
        public EtcCollection Etc { get; } = new();
        public MonsterCollection Monster { get; } = new(parent);

        public void Init()
        {
            User.Init();
            Etc.Init();
            Monster.Init();
        }

        public void Clear()
        {
            User.Clear();
            Etc.Clear();
            Monster.Clear();
        }
    }

    /// <summary>The NPCs of the player's side, the portals and the air routes.</summary>
    public sealed class EtcCollection
    {
        public List<MapObjectMarker> NPCMarkers { get; } = [];
        public List<MapObjectMarker> PortalMarkers { get; } = [];
        /// <summary>
        /// The position in this list is the key in AirRoutePoints. Init replaces the list, so dots
        /// made from an earlier one must be cleared first.
        /// </summary>
        public List<WayPointEdge> AirRouteEdges { get; private set; } = [];

        /// <summary>The dots of each edge, by its index.</summary>
        public Dictionary<int, List<Image>> AirRoutePoints { get; } = [];

        /// <summary>
        /// NPCs are gathered here and not in UpdateModel, so one that appears later is not listed
        /// until the next Init.
        /// </summary>
        public void Init()
        {
            OnCreateNPC();
            AirRouteEdges = WayPointManager.instance.GetAirRouteEdgeList();
        }

        public void Clear()
        {
            // The dots are destroyed while the dictionary still holds them; after the Clear below
            // nothing here could reach them.
            foreach (var dot in AirRoutePoints.Values.SelectMany(static dots => dots))
                dot.Owner.Destroy();
            AirRoutePoints.Clear();
        }

        public void UpdateModel()
        {
            PortalMarkers.Clear();
            foreach (var portal in MapObjectManager.instance.PortalEventObjects.Values)
            {
                // A portal without a data row is left out, since the row supplies its name and its
                // identity for MarksSameAs.
                if (portal.Exists() && portal.Owner.Active && portal.RefMapObjectData is { } row)
                {
                    PortalMarkers.Add(new MapObjectMarker_InstanceStatic(MarkerTypes.PortalDungeonOn, row, portal.Owner)
                    {
                        Name = row.ObjectName,
                    });
                }
            }
            PortalMarkers.Sort(static (a, b) => CompareNames(a.Name, b.Name));
        }

        private void OnCreateNPC()
        {
            NPCMarkers.Clear();
            // Without a player the realm is NONE, and the relation table decides which NPCs count
            // as friends.
            var realm = CharacterManager.instance.Player is var player && player.Exists() ? player.Realm : E_REALM.NONE;
            foreach (var npc in NPCManager.instance.NPCObjectDic.Values)
            {
                if (npc.Exists() && npc.Owner.Active && RealmDataTable.instance.GetRelation(realm, npc.Realm) == RealmRelations.Friend)
                {
                    NPCMarkers.Add(new MapObjectMarker_InstanceStatic(MarkerTypes.NPC, npc.m_mapObjectData, npc.Owner)
                    {
                        Name = npc.Name,
                        Icon = IconNamed(npc.m_npcData.MinimapIcon),
                    });
                }
            }
            NPCMarkers.Sort(static (a, b) => CompareNames(a.Name, b.Name));
        }
    }

    /// <summary>The unique monsters that live, the field boss, and the bosses and elites of the zones.</summary>
    public sealed class MonsterCollection(UI_FieldMap_Popup parent)
    {
        private readonly Subscriptions subscriptions = new();

        /// <summary>The map objects that a zone spawns without a quest.</summary>
        private readonly HashSet<int> m_AllowRespawnObjectIndices = [];
        /// <summary>
        /// The IDs of the rows that can spawn a unique monster, whether one lives or not.
        /// m_UniqueMonster holds the rows of those alive.
        /// </summary>
        private readonly HashSet<int> m_ZoneUniqueMonster = [];
        /// <summary>
        /// Rows of elites and bosses, spawned or not, sorted by name.
        /// </summary>
        private readonly List<MapObjectData> m_EliteBossMonsters = [];
        private readonly List<MapObjectData> m_UniqueMonster = [];

        public List<MapObjectMarker> ListViewDataSource { get; } = [];
        public MapObjectMarker? MapViewDataSource_FieldBoss { get; private set; }
        public List<MapObjectMarker> MapViewDataSource_EliteBoss { get; } = [];
        public List<MapObjectMarker> MapViewDataSource_UniqueMonster { get; } = [];

        /// <summary>
        /// The order matters. OnZoneUpdated fills m_ZoneUniqueMonster, and OnMonsterSpawned ignores
        /// monsters whose row is not in it, so replaying the monsters first would find none. The
        /// replay catches those that spawned before the subscription.
        /// </summary>
        public void Init()
        {
            var monsters = MonsterManager.instance;
            subscriptions.Add(ZoneManager.instance.OnZoneUpdatedEvent, OnZoneUpdated);
            subscriptions.Add(monsters.OnMonsterSpawned, OnMonsterSpawned);
            subscriptions.Add(monsters.OnMonsterDied, OnMonsterDied);
            OnZoneUpdated();
            // Emptied because deaths between Clear and this Init were not heard.
            m_UniqueMonster.Clear();
            foreach (var monster in monsters.MonstersByFieldObjectID.Values)
                OnMonsterSpawned(monster);
        }

        /// <summary>
        /// Ends the event handling but leaves the collected rows and markers in place.
        /// </summary>
        public void Clear() => subscriptions.Clear();

        public void UpdateModel()
        {
            // Null when there is no boss, when it is dead or when it has no data row, so a field
            // boss marker always stands for one that lived at this update.
            MapViewDataSource_FieldBoss = FieldManager.instance.FieldBoss is var boss && !LivingObject.IsNullOrDie(boss)
                && boss.MapObjectInfoData is { } bossRow
                ? new MapObjectMarker_InstanceStatic(MarkerTypes.FieldBossMonster, bossRow, boss.Owner)
                : null;

            MapViewDataSource_UniqueMonster.Clear();
            foreach (var row in m_UniqueMonster)
            {
                MapViewDataSource_UniqueMonster.Add(new MapObjectMarker_InstanceStatic(MarkerTypes.UniqueMonster, row, row.MapObject)
                {
                    Icon = IconNamed(RecordOf(row).IconName),
                });
            }

            MapViewDataSource_EliteBoss.Clear();
            foreach (var row in m_EliteBossMonsters)
                MapViewDataSource_EliteBoss.Add(new MapObjectMarker_InstanceDynamic(MarkerTypes.EliteBossMonster, row));
            UpdateViewDataSource();
        }

        /// <summary>
        /// Callers may read the record unchecked because OnMapObjectDataLoaded admits only rows
        /// whose record is not null.
        /// </summary>
        private static MonsterDataRecordBlock.Handle RecordOf(MapObjectData row) => MonsterDataTable.instance.GetItemFromPool(row.ObjectID);

        /// <summary>
        /// Puts the list in its order: living unique monsters, the field boss, then elites and
        /// bosses by name.
        /// </summary>
        private void UpdateViewDataSource()
        {
            ListViewDataSource.Clear();
            ListViewDataSource.AddRange(MapViewDataSource_UniqueMonster);
            if (MapViewDataSource_FieldBoss is { } fieldBoss)
                ListViewDataSource.Add(fieldBoss);
            ListViewDataSource.AddRange(MapViewDataSource_EliteBoss);

            // The selected marker may stem from an earlier update, so it is looked up with
            // MarksSameAs. The tab is tested first, since a selected player or NPC would not be
            // found in this list and would be deselected wrongly.
            var selection = parent.m_SelectedObjectInfo;
            if (selection.SelectedTabIndex == TabObjectTypes.Monster
                && !ListViewDataSource.Exists(marker => marker.MarksSameAs(selection.SelectedObject)))
            {
                selection.Clear();
            }
        }

        private void OnZoneUpdated()
        {
            // TakeWhile stops at a zone's first quest wave. Of the waves normal, quest, normal,
            // the objects of the first are taken and those of the third are not.
            foreach (var zone in ZoneManager.instance.ZoneList)
                m_AllowRespawnObjectIndices.UnionWith(zone.Waves.TakeWhile(static wave => wave.TriggerType != WaveTriggerType.Quest)
                    .SelectMany(static wave => wave.RespawnObjs));
            // Sorts the rows by the IDs just added, so it has to come after them.
            OnMapObjectDataLoaded();
        }

        private void OnMapObjectDataLoaded()
        {
            m_ZoneUniqueMonster.Clear();
            m_EliteBossMonsters.Clear();
            foreach (var row in MapObjectManager.instance.MapObjectDataFile.Values)
            {
                if (row.MapObjectType != MapObjectData.DataType.Monster || !m_AllowRespawnObjectIndices.Contains(row.ID)
                    || RecordOf(row) is not { IsNotNull: true } record)
                {
                    continue;
                }

                // Uniqueness is tested first, so a unique monster is not listed among the elites
                // as well. Of the rest, elites count everywhere, but bosses count only outside
                // battlefields.
                if (MonsterManager.instance.IsUniqueObject(record))
                    m_ZoneUniqueMonster.Add(row.ID);
                else if (record.Type == E_MOB_TYPE.USER_APPEARANCE_ELITE || record.Type == E_MOB_TYPE.BOSS && !Scene.IsBattleFieldScene())
                    m_EliteBossMonsters.Add(row);
            }
            m_EliteBossMonsters.Sort(static (a, b) => CompareNames(RecordOf(a).Name, RecordOf(b).Name));
        }

        /// <summary>
        /// Returns the monster's row if it is one of the zone's unique monsters, and null
        /// otherwise, so both handlers ignore other monsters.
        /// </summary>
        private MapObjectData? UniqueRowOf(MonsterObject monster) =>
            monster.Exists() && monster.MapObjectInfoData is { } row && m_ZoneUniqueMonster.Contains(row.ID) ? row : null;

        private void OnMonsterSpawned(MonsterObject monster)
        {
            // Contains keeps a row from being listed twice when a monster is reported again.
            if (UniqueRowOf(monster) is { } row && !monster.IsDie() && monster.IsLive && !m_UniqueMonster.Contains(row))
                m_UniqueMonster.Add(row);
        }

        private void OnMonsterDied(MonsterObject monster)
        {
            // Remove is false for a row that was not listed, so the selection is dropped only when
            // a listed monster dies. The marker itself goes with the next UpdateModel.
            if (UniqueRowOf(monster) is { } row && m_UniqueMonster.Remove(row)
                && parent.m_SelectedObjectInfo.SelectedObject?.MapObjectData == row)
            {
                parent.m_SelectedObjectInfo.Clear();
            }
        }
    }
}
