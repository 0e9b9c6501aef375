/*
 * Redraws the holy war map from scratch at each update: a group's markers go back to its queue,
 * and Place takes them out again for the monsters and areas found now. Totems come from
 * MonsterManager; lodgements, their backgrounds and the camps come from AreaManager. The groups
 * have pools of their own, apart from the base's, so disabling does not empty them;
 * DespawnUsedMarkersHolyWar does.
 */
using System.Numerics;
using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>The map of a holy war: totems, the lodgements with their holders' colours behind them, and the camps.</summary>
public sealed class HolyWarMarkerController : ConflictAreaMarkerController
{
    private readonly MarkerPoolHolyWarData m_PoolsConquestBG = new();
    private readonly MarkerPoolHolyWarData m_PoolsCamp = new();
    private readonly MarkerPoolHolyWarData m_PoolsHolyWarTotem = new();
    private readonly MarkerPoolHolyWarData m_PoolsHolyWarLodgement = new();

    public Sprite? m_Halidom;
    public Sprite? m_RootCamp;
    public UI_Marker m_HolyWarMarkerCamp;
    public UI_Marker m_HolyWarMarkerTotem;
    public UI_Marker m_HolyWarMarkerLodgement;
    public UI_Marker m_HolyWarMarkerConquestNormal;
    /// <summary>
    /// Backgrounds are copied from the normal template alone; the Tarsk and Hollin markers just
    /// lend their look.
    /// </summary>
    public UI_Marker m_HolyWarMarkerConquestTarsk;
    public UI_Marker m_HolyWarMarkerConquestHollin;

    private static bool IsDeathMatch => ConflictManager.instance.CurrentConflictType == E_FIELD_CONFLICT.DEATH_MATCH;

    public override void UpdateMarkers()
    {
        // m_IsDirty stays as it was, so a pending redraw happens in the first frame after the
        // conflict type changes.
        if (IsDeathMatch)
            return;

        SetHolyWarMarkers();
        UpdateAreaMarker();
        m_IsDirty = false;
    }

    public void SetHolyWarMarkers()
    {
        DisableHolyWarMarkers(m_PoolsHolyWarTotem);
        foreach (var monster in MonsterManager.instance.MonstersByFieldObjectID.Values)
        {
            // Passes over monsters whose icon name is null, empty or has a dash in it, such as
            // "-".
            if (MapMarkers.IsPresent(monster) && monster.MonsterData.Record.IconName is { Length: > 0 } icon && !icon.Contains('-'))
                Place(m_HolyWarMarkerTotem, m_PoolsHolyWarTotem, monster.Owner.Position)
                    .SetSprite(GameResourceManager.instance.GetSpriteFromPool(icon), Color.White);
        }
    }

    public void UpdateAreaMarker()
    {
        if (IsDeathMatch)
            return;

        // All are emptied before the loop, since SetConquestBG counts the backgrounds placed so
        // far.
        DisableHolyWarMarkers(m_PoolsHolyWarLodgement);
        DisableHolyWarMarkers(m_PoolsConquestBG);
        DisableHolyWarMarkers(m_PoolsCamp);
        var objective = ConflictManager.ConflictTypeToAreaType(ConflictManager.instance.CurrentConflictType);
        foreach (var area in AreaManager.instance.AreaList)
        {
            if (area.Type == objective)
            {
                Place(m_HolyWarMarkerLodgement, m_PoolsHolyWarLodgement, area.Owner.Position).SetSprite(m_Halidom, area.m_Color);
                // Comes after the lodgement, because Place puts later markers beneath earlier
                // ones.
                SetConquestBG(area.Owner.Position);
            }
            else if (area.Type == AreaTypes.StartPos)
            {
                SetStartPositionCamp(area);
            }
        }
    }

    public void DespawnUsedMarkersHolyWar()
    {
        foreach (var pool in new[] { m_PoolsConquestBG, m_PoolsCamp, m_PoolsHolyWarTotem, m_PoolsHolyWarLodgement })
            DisableHolyWarMarkers(pool);
    }

    private static void DisableHolyWarMarkers(MarkerPoolHolyWarData datas) => Despawn(datas.m_ListData, datas.m_QueueData);

    /// <summary>The objectives and the gauges stand in the same order.</summary>
    private void SetConquestBG(Vector3 areaPosition)
    {
        // The backgrounds already placed give the index: with two in the list, the third objective
        // takes BaseGauges[2]. If there are just two gauges, it gets no background.
        var index = m_PoolsConquestBG.m_ListData.Count;
        if (!PacketFlow.TryGetScreen<UI_Conflict_Gauge_HolyWar>(out var gauge) || index >= gauge.BaseGauges.Count)
            return;

        var marker = Place(m_HolyWarMarkerConquestNormal, m_PoolsConquestBG, areaPosition);
        // A copy from the pool may still show another holder, so the neutral look is set as well.
        marker.SetSprite(gauge.BaseGauges[index].GetHolyWarConquestStat() switch
        {
            E_REALM.TARSK => m_HolyWarMarkerConquestTarsk,
            E_REALM.HOLLIN => m_HolyWarMarkerConquestHollin,
            _ => m_HolyWarMarkerConquestNormal,
        });
    }

    private void SetStartPositionCamp(Area area) =>
        Place(m_HolyWarMarkerCamp, m_PoolsCamp, area.Owner.Position).SetSprite(m_RootCamp, UtilCode.GetRealmColor(area.AreaData.Realm));

    /// <summary>Each lies beneath those placed before it.</summary>
    private UI_Marker Place(UI_Marker template, MarkerPoolHolyWarData pool, Vector3 worldPosition)
    {
        var marker = Spawn(template, pool.m_QueueData, template.Owner.Parent!);
        SetMarkerTransform(marker, worldPosition, useRotation: true);
        marker.Owner.MoveFirst();
        // Without this the marker would stay on the map, as Despawn puts away what the list holds.
        pool.m_ListData.Add(marker);
        return marker;
    }

    private sealed class MarkerPoolHolyWarData
    {
        /// <summary>
        /// A marker is in the list while shown and in the queue while idle.
        /// </summary>
        public readonly List<UI_Marker> m_ListData = [];
        public readonly Queue<UI_Marker> m_QueueData = [];
    }
}
