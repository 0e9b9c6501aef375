/*
 * Redraws the map's markers, one UpdateMarker method for each kind. Most passes return their types
 * to the pool, read the model or a game manager, and draw again through Draw, so they can be
 * repeated at will. Infiltration alarms and air route dots bypass the pool: their images are made
 * here and destroyed, the alarms by the next alarm pass and the dots by EtcCollection.Clear. The
 * air route passes need the edges that EtcCollection.Init loads, and the dots must exist before
 * UpdateMarker_AirRouteColor can tint them.
 */
using System.Numerics;
using Engine;

public sealed partial class UI_FieldMap_Popup
{
    // The passes.
    public sealed partial class MarkerController
    {
        /// <summary>
        /// Measured in the unit of Clock.Delta, which IsThrottled adds up.
        /// </summary>
        public const float UPDATE_DELAY = 0.5f;

        /// <summary>In a battlefield with more players than this, their markers are redrawn less often.</summary>
        public const int MIN_UPDATE_PLAYER = 50;

        private const string AirDotTemplate = "UI/Prefab/UI_RouteMapMovedPositionAir";
        private const float QuestScale = 0.3f;

        /// <summary>
        /// Kept apart from the pools because these are copies of another prefab,
        /// m_MarkerEnemyAppear, and are destroyed instead of reused.
        /// </summary>
        private readonly List<Image> m_EnemyAppearMarkerList = [];
        /// <summary>
        /// Starts full, so the first throttled call redraws at once.
        /// </summary>
        private float m_update_tick = UPDATE_DELAY;

        /// <summary>The outline of the land that is fought for.</summary>
        public Box m_MarkerConflictArea = null!;

        private ModelController Model => m_Parent.m_Model;

        /// <summary>
        /// Moves the one fixed marker of the player, which is not pooled. Without an actor it stays
        /// where it was.
        /// </summary>
        public void UpdateMarker_Player()
        {
            if (PlayerSide.Actor is var player && !player.Exists())
                return;

            m_Parent.m_MarkerPlayer.Box.Place = ToMap(player.Owner.Position);
            m_Parent.m_MarkerPlayer.Owner.LocalScale = new(Scene.IsBattleFieldScene() ? 0.5f : 1);
        }

        public void UpdateMarker_NetworkPlayer(bool forceUpdate)
        {
            var isShown = m_Parent.ObjectTab == TabObjectTypes.User;
            // IsThrottled comes last because it advances the tick: a forced call or one on another
            // tab leaves the tick alone. A hidden tab is not throttled either, so its markers
            // vanish at once.
            if (isShown && !forceUpdate && IsThrottled())
                return;

            // A type that the loop below may draw belongs in this list. If it were missing, its
            // old images would stay and pile up with each redraw.
            ClearUsingMarkerPool(
                MarkerTypes.NetworkPlayerFriendParty, MarkerTypes.NetworkPlayerFriendNoParty, MarkerTypes.NetworkPlayerEnemyRevenge,
                MarkerTypes.NetworkPlayerEnemyNoRevenge, MarkerTypes.BattleFieldToad, MarkerTypes.BattleFieldGoldChest);
            if (!isShown)
                return;

            var scale = Scene.IsBattleFieldScene() ? 1 / 3f : 1 / 2f;
            foreach (var user in Model.User.MapViewDataSource)
                Draw(user.Type, user.Position, LivingObject.IsNullOrDie(user.LivingObject), user.Icon, scale);
        }

        /// <summary>
        /// Drawn on whichever tab is selected, unlike the elites. The marker holds the instance
        /// seen at the last model update, so IsValid drops a boss that has gone since.
        /// </summary>
        public void UpdateMarker_FieldBossMonster()
        {
            ClearUsingMarkerPool(MarkerTypes.FieldBossMonster);
            if (Model.Monster.MapViewDataSource_FieldBoss is { IsValid: true } boss)
                Draw(MarkerTypes.FieldBossMonster, boss.Position);
        }

        /// <summary>
        /// Elites and bosses that are not spawned are drawn too, at the place in their data row.
        /// </summary>
        public void UpdateMarker_EliteBossMonster() =>
            DrawOnTab(TabObjectTypes.Monster, MarkerTypes.EliteBossMonster, Model.Monster.MapViewDataSource_EliteBoss);

        public void UpdateMarker_UniqueMonster() =>
            DrawOnTab(TabObjectTypes.Monster, MarkerTypes.UniqueMonster, Model.Monster.MapViewDataSource_UniqueMonster);

        public void UpdateMarker_Etc()
        {
            DrawOnTab(TabObjectTypes.Etc, MarkerTypes.NPC, Model.Etc.NPCMarkers);
            DrawOnTab(TabObjectTypes.Etc, MarkerTypes.PortalDungeonOn, Model.Etc.PortalMarkers);
        }

        /// <summary>Only the quests of events are marked here.</summary>
        public void UpdateMarker_Quest()
        {
            ClearUsingMarkerPool(MarkerTypes.QuestInGameEvent);
            if (!m_Parent.m_MapObject_Player.Exists() || Scene.CurrentScene is not { } scene)
                return;

            // A group gives at most one marker, for its current step. Groups without a step, or
            // whose target is not found, are skipped.
            foreach (var group in QuestManager.instance.GetActiveQuestGroupListByMapIndex(scene.SceneID))
            {
                if (group.QuestGroupData.QuestType is QUEST_TYPE.SUB_EVENT or QUEST_TYPE.REPEATABLE_EVENT or QUEST_TYPE.DAILY_EVENT
                    && group.GetCurQuestProcess() is { } step
                    && MapMarkers.FindQuestTarget(step, m_Parent.m_MapObject_Player) is var target
                    && target.Exists())
                {
                    Draw(MarkerTypes.QuestInGameEvent, target.Position, scale: QuestScale);
                }
            }
        }

        public void UpdateMarker_Camp()
        {
            ClearUsingMarkerPool(MarkerTypes.Camp);
            var (areas, player) = (AreaManager.instance, m_Parent.m_MapObject_Player);
            // Takes the first area that is a camp of the player's realm, so there is at most one
            // marker. Find yields null when none fits, which Exists turns away.
            if (player.Exists() && areas.AreaList.Find(area => areas.IsCamp(area, player.Realm)) is var camp && camp.Exists())
                Draw(MarkerTypes.Camp, camp.Owner.Position);
        }

        /// <summary>
        /// Three things follow the conflict's state here: the outline of the area, the labels of
        /// the conquest areas, and the markers on those being fought for.
        /// </summary>
        public void UpdateMarker_Conflict()
        {
            ClearUsingMarkerPool(MarkerTypes.ConflictConquestArea, MarkerTypes.ConflictConquestBase);
            var (conflict, state) = (ConflictManager.instance.CurrentConflictType, ConflictManager.instance.CurrentConflictStateType);
            if (state is E_CONFLICT_EVENT_STATE.PRE_EVENT or E_CONFLICT_EVENT_STATE.IN_PROGRESS)
                OutlineConflictArea(ConflictManager.instance.CurrentConflictArea);
            else
                m_MarkerConflictArea.ShowIf(false);

            // In state NONE the conflict type is not consulted, and the objective is
            // AreaTypes.None.
            var objective = state == E_CONFLICT_EVENT_STATE.NONE ? AreaTypes.None : ConflictManager.ConflictTypeToAreaType(conflict);
            foreach (var (area, label) in m_Parent.m_AreaPointDic)
            {
                if (!area.IsConquest)
                    continue;

                var isObjective = area.Type == objective && ConflictManager.instance.IsFoughtFor(area.AreaData.ID);
                // Set before the conflict type is tested, so a label can show for a conflict that
                // has no marker type. Labels of areas that are no conquest areas were skipped
                // above and stay untouched.
                label.SetActiveObject(isObjective);
                if (!isObjective || conflict is not (E_FIELD_CONFLICT.AREA_CONQUEST or E_FIELD_CONFLICT.BASE_CONQUEST))
                    continue;

                var type = conflict == E_FIELD_CONFLICT.AREA_CONQUEST ? MarkerTypes.ConflictConquestArea : MarkerTypes.ConflictConquestBase;
                // The colour is set both ways because a pooled image keeps its last one: a marker
                // greyed before the event would otherwise stay grey once it is in progress.
                Draw(type, area.Owner.Position).Color = state == E_CONFLICT_EVENT_STATE.PRE_EVENT ? new(0.5f, 0.5f, 0.5f) : Color.White;
            }
        }

        /// <summary>
        /// Rebuilds the alarm markers from nothing. When no alarm rings, the old ones are still
        /// destroyed first.
        /// </summary>
        public void UpdateMarker_InfiltrationAlarm()
        {
            m_EnemyAppearMarkerList.ForEach(static marker => marker.Owner.Destroy());
            m_EnemyAppearMarkerList.Clear();
            if (!FieldManager.instance.IsRingingInfiltrationAlarm())
                return;

            foreach (var index in FieldManager.instance.InfiltrationAlarmZoneSet)
            {
                if (ZoneManager.instance.GetZone(index) is var zone && zone.Exists())
                {
                    m_EnemyAppearMarkerList.Add(MapMarkers.Copy(m_Parent.m_MarkerEnemyAppear, m_MarkerPool));
                    m_EnemyAppearMarkerList[^1].Box.Place = ToMap(zone.Owner.Position);
                }
            }
            // These copies do not pass through GetMarkerFromReservePool, which otherwise moves the
            // player's marker last.
            m_Parent.m_MarkerPlayer.Owner.MoveLast();
        }

        /// <summary>
        /// Makes new dots for each edge and replaces the list under its index without destroying
        /// the old dots. Call EtcCollection.Clear before running it again.
        /// </summary>
        public void UpdateMarker_AirRoutePoints()
        {
            foreach (var (index, edge) in Model.Etc.AirRouteEdges.Index())
            {
                var (from, to) = (edge.Node1.Owner.Position, edge.Node2.Owner.Position);
                var count = CountRouteDots(from, to);
                var dots = Model.Etc.AirRoutePoints[index] = [];
                for (var i = 0; i < count; i++)
                {
                    dots.Add(Make<Image>(AirDotTemplate, m_Parent.m_AirMovedPoints));
                    // The cast keeps the division from being cut to 0. With a count of 4 the dots
                    // lie at 0, 0.25, 0.5 and 0.75 of the way, so the first is on the start and
                    // none is on the end.
                    dots[i].Box.Place = ToMap(Vector3.Lerp(from, to, (float)i / count));
                }
            }
        }

        public void UpdateMarker_AirRoute()
        {
            ClearUsingMarkerPool(MarkerTypes.AirRoute, MarkerTypes.AirRouteEnd);
            foreach (var edge in Model.Etc.AirRouteEdges)
            {
                // The flag means closed, hence the negation: it selects the inactive icon and the
                // layer further back.
                Draw(MarkerTypes.AirRoute, edge.Node1.Owner.Position, !IsOpen(edge));
                Draw(MarkerTypes.AirRouteEnd, edge.Node2.Owner.Position, !IsOpen(edge));
            }
        }

        public void UpdateMarker_AirRouteColor()
        {
            foreach (var (index, dots) in Model.Etc.AirRoutePoints)
            {
                // The key is a position in AirRouteEdges, so the dots must have been made from the
                // list that is there now.
                var color = IsOpen(Model.Etc.AirRouteEdges[index])
                    ? m_Parent.m_AirMovedPointColorActive
                    : m_Parent.m_AirMovedPointColorDeactive;
                foreach (var dot in dots)
                    dot.Color = color;
            }
        }

        /// <summary>
        /// Takes a position already in map coordinates, so it does not go through ToMap as the
        /// other passes do.
        /// </summary>
        public void UpdateMarker_Flag(bool active, Vector2 mapPosition)
        {
            m_Parent.m_MarkerFlag.ShowIf(active);
            m_Parent.m_MarkerFlag.Box.Place = mapPosition;
        }

        private static bool IsOpen(WayPointEdge edge) => WayPointManager.instance.ActiveAirRouteVolumeIndices.Contains(edge.VolumeIndex);

        private bool IsThrottled()
        {
            // Exactly 50 players are still drawn on each call; 51 are throttled.
            if (!Scene.IsBattleFieldScene() || Model.User.MapViewDataSource.Count <= MIN_UPDATE_PLAYER)
                return false;
            // Counts time between calls. With a delta of 0.125 three calls are turned away at
            // 0.125, 0.25 and 0.375, and the fourth reaches 0.5 and redraws.
            if ((m_update_tick += Clock.Delta) < UPDATE_DELAY)
                return true;

            m_update_tick = 0;
            return false;
        }

        private void OutlineConflictArea(Area? area)
        {
            if (!area.Exists() || area.GetExtent() is not var (low, high))
                return;

            // Place is the middle of the outline. Map corners (10, 20) and (50, 40) give a size of
            // (40, 20) and a place of (30, 30).
            var (min, max) = (ToMap(low), ToMap(high));
            (m_MarkerConflictArea.Size, m_MarkerConflictArea.Place) = (max - min, (min + max) / 2);
            m_MarkerConflictArea.ShowIf(true);
        }
    }
}
