/*
 * Decides which air routes of the loaded map are open and keeps the graph in line with that.
 * CheckAndDisableAirRoutes does the work: it closes every route when no wing is worn or the player
 * is transforming, and otherwise opens them all and closes those whose limits are not met. The
 * listeners for equipment, wing level and quests run it again when something it depends on has
 * changed. It needs the air routes to be loaded first.
 */
using Engine;

// An air route is in the graph only while the player may fly it: with wings of its level, and after its quest.
public sealed partial class WayPointManager
{
    /// <summary>The wings that the routes were last set for.</summary>
    private int lastWingSn = -1, lastWingLevel = -1;

    /// <summary>The start volumes of the routes that are open.</summary>
    public HashSet<int> ActiveAirRouteVolumeIndices { get; } = [];

    private static CharacterObjectData? SelectedCharacter => CharacterManager.instance.GetSelectedCharacterObjectData();
    private static InvenItemClient? Wing => SelectedCharacter?.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WING);
    private static bool IsTransforming =>
        CharacterManager.instance.Player is var player && player.Exists() && UtilCode.IsAwakenTransformationIncludeWaitingSkill(player.AwakenTransformState);
    /// <summary>
    /// Null outside a battle scene, which turns the listeners below into no-ops there.
    /// </summary>
    private static SceneData? BattleScene => SceneManager.instance.IsBattleScene() ? SceneManager.instance.CurrentScene : null;

    /// <summary>Asks the scene, so it may be called before the graph is loaded.</summary>
    public bool HasAirRouteInScene() => InGroup<WayPointEdge>(SystemDefine.WAYPOINT_EDGE_GROUP).Any(static edge => edge.m_isAirRouteEdge);

    public bool IsNodeOfAirRouteEdge(WayPointNode wayPointNode) => IsNodeOfAirRouteEdge(wayPointNode, out _);

    public bool IsNodeOfAirRouteEdge(WayPointNode wayPointNode, out WayPointEdge? airRouteEdge)
    {
        // Either end counts, and closed routes are searched as well. With several matches the
        // first loaded wins.
        airRouteEdge = m_airRouteEdges.Find(edge => edge.Node1 == wayPointNode || edge.Node2 == wayPointNode);
        return airRouteEdge.Exists();
    }

    /// <summary>
    /// A route without a start volume has index -1 and drops out, so it cannot be found by volume
    /// nor be counted as active.
    /// </summary>
    public List<WayPointEdge> GetAirRouteEdgeList() => m_airRouteEdges.FindAll(static edge => edge.VolumeIndex >= 0);

    public WayPointEdge? FindDirectedWayPointEdgeFromNode(int volumeIndex) => GetAirRouteEdgeList().Find(edge => edge.VolumeIndex == volumeIndex);

    /// <summary>Null when the map has no air route.</summary>
    public List<FlightInfoData>? GetFlightInfoListInMap(int MapIndex)
    {
        // Closed routes are listed too. Both nodes can be read without a check, because LoadEdge
        // keeps only edges whose two nodes exist.
        List<FlightInfoData> flights =
        [
            .. from edge in m_airRouteEdges
               where edge.StartVolume.Exists()
               let start = edge.Node1.Owner.Position
               let end = edge.Node2.Owner.Position
               select new FlightInfoData(MapIndex, edge.VolumeIndex, start.X, start.Y, start.Z, end.X, end.Y, end.Z),
        ];
        return flights.Count > 0 ? flights : null;
    }

    public void EnableWayPointEdgeAndNode(int volumeIndex) => SetUsable(FindDirectedWayPointEdgeFromNode(volumeIndex), true);

    public void DisableWayPointEdgeAndNode(int volumeIndex) => SetUsable(FindDirectedWayPointEdgeFromNode(volumeIndex), false);

    public void SetAllDirectedWayPointEdgeEnable() => m_airRouteEdges.ForEach(edge => SetUsable(edge, true));

    public void SetAllDirectedWayPointEdgeDisable() => m_airRouteEdges.ForEach(edge => SetUsable(edge, false));

    public void CheckAndDisableAirRoutes(int mapIndex)
    {
        (lastWingSn, lastWingLevel) = (Wing?.serial ?? 0, Wing?.level ?? -1);
        // The wing was noted above, before the early return below, so the listeners also compare
        // against the state without a wing: serial 0, level -1.
        ActiveAirRouteVolumeIndices.Clear();
        if (Wing is not { } wing || IsTransforming)
        {
            SetAllDirectedWayPointEdgeDisable();
            return;
        }

        // Opening everything first lets routes closed by an earlier call come back, and leaves a
        // route without a limit row open.
        SetAllDirectedWayPointEdgeEnable();
        foreach (var limit in WingDataTable.instance.GetWingLimitDatas(mapIndex))
        {
            var quest = limit.GetQuestLimit(SceneDataTable.SelectedRealm);
            // Quest 0 means that no quest is needed. With a limit of 5, a wing of level 4 closes
            // the route; level 5 keeps it open if the quest is 0 or completed.
            if (wing.level < limit.limit_wing_lv || quest != 0 && !QuestManager.instance.IsCompletedQuest(quest))
                DisableWayPointEdgeAndNode(limit.volume_index);
        }
        ActiveAirRouteVolumeIndices.UnionWith(GetAirRouteEdgeList().Where(static edge => edge.UsableEdge).Select(static edge => edge.VolumeIndex));
    }

    private void SetUsable(WayPointEdge? edge, bool usable)
    {
        if (!edge.Exists())
            return;

        // Edge, start volume and graph change together. The cost added below was stored by
        // CalculateCost when the edge was loaded.
        edge.UsableEdge = usable;
        if (edge.StartVolume is var volume && volume.Exists())
            volume.Usable = usable;
        if (usable)
            WayPointGraph.AddDirectedEdge(edge.Node1, edge.Node2, edge.Cost);
        else
            WayPointGraph.RemoveEdge(edge.Node1, edge.Node2);
    }

    private void OnChangedEquip(CharacterObjectDataListImpl characters, ParameterType parameter)
    {
        // No wing counts as serial 0 on both sides, so taking off the wing is noticed, while
        // changes to other equipment are passed over.
        if ((Wing?.serial ?? 0) != lastWingSn)
            CheckCurrentScene();
    }

    private void OnWingLevelUp(long mainItemSerial)
    {
        if (Wing is { } wing && wing.serial == mainItemSerial && wing.level != lastWingLevel)
            CheckCurrentScene();
    }

    private void OnQuestCompleted(QuestProcess questProcess)
    {
        // Only a quest that some limit of this scene names for the selected realm can open a
        // route, so others cost no new check.
        if (BattleScene is { } scene &&
            WingDataTable.instance.GetWingLimitDatas(scene.SceneID).Exists(limit => limit.GetQuestLimit(SceneDataTable.SelectedRealm) == questProcess.QuestIndex))
        {
            CheckAndDisableAirRoutes(scene.SceneID);
        }
    }

    private void CheckCurrentScene()
    {
        if (BattleScene is { } scene)
            CheckAndDisableAirRoutes(scene.SceneID);
    }
}

/// <summary>Where one air route of a map begins and ends.</summary>
public readonly record struct FlightInfoData(
    int MapIndex, int StartVolumeIndex, float StartPositionX, float StartPositionY, float StartPositionZ, float EndPositionX, float EndPositionY, float EndPositionZ);
