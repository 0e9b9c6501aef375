/*
 * Binds one widget to each base that the server reports, and keeps the area ids in the order of
 * the widgets, with maps from area id to widget and to head count. OnInitializeGauge fills these,
 * and the other methods find the bases only through them. After that each notice sets points and
 * bases in OnUpdateGauge, while OnUpdate works out from the living characters who is gaining each
 * base. A click on a widget goes to the conflict process, which runs the chase and calls back
 * through the indicator methods; m_CurrentChaseGauge remembers the marked widget.
 */
using System.Globalization;
using Engine;
using static E_CONFLICT_EVENT_STATE;

/// <summary>Up to five bases: who holds each, and who is about to.</summary>
[PlainTemplate(false)]
public class UI_Conflict_Gauge_BaseConquest : UI_Conflict_Gauge
{
    private const float DEFAULT_BASE_CONQUEST_DURATION = 5;
    /// <summary>
    /// Only the sign of the sum matters: three Tarsk and two Hollin in a base give -3 + 2 = -1, so
    /// it leans to Tarsk.
    /// </summary>
    private const int TarskCounts = -1, HollinCounts = 1;

    /// <summary>What the realms have reached of the points that win, when it is told.</summary>
    private static readonly float[] Thresholds = [0.05f, 0.5f, 0.9f];

    /// <summary>
    /// Index i goes with Thresholds[i] here and in OtherNews, so the three arrays must keep the
    /// same length and order.
    /// </summary>
    private static readonly TextEnum[] OwnNews =
        [TextEnum.UI_Conflict_Gauge_BaseConquest_7000242, TextEnum.UI_Conflict_Gauge_BaseConquest_7000243, TextEnum.UI_Conflict_Gauge_BaseConquest_7000244];

    private static readonly TextEnum[] OtherNews =
        [TextEnum.UI_Conflict_Gauge_BaseConquest_7000245, TextEnum.UI_Conflict_Gauge_BaseConquest_7000246, TextEnum.UI_Conflict_Gauge_BaseConquest_7000247];

    private readonly Dictionary<int, UI_Conflict_GaugeBase_BaseConquest> m_BaseGaugeMapWithAreaId = [];
    private readonly Dictionary<int, int> m_BaseConquestCounterWithAreaId = [];
    private readonly List<int> m_BaseAreaIdList = [];
    /// <summary>
    /// Negative infinity means that no notice has come yet. ShowPoints then only records the ratio,
    /// so who joins at 60 percent is not told of thresholds passed before.
    /// </summary>
    private float m_LastTarskPointRatio = float.NegativeInfinity, m_LastHollinPointRatio = float.NegativeInfinity;
    private UI_Conflict_GaugeBase_BaseConquest? m_CurrentChaseGauge;

    [Optional] public SceneObject? m_BaseGaugeGroup;
    public UI_Conflict_GaugeBase_BaseConquest[] m_BaseGauges = [];

    public virtual bool HolyWarGauge => false;
    public virtual int MaxBaseGaugeCount => 5;

    /// <summary>In the order of the widgets.</summary>
    public IEnumerable<int> BaseAreaIdIterator => m_BaseAreaIdList;
    public IReadOnlyList<UI_Conflict_GaugeBase_BaseConquest> BaseGauges => m_BaseGauges;

    public override void OnUpdate(bool hasToEmphasis)
    {
        base.OnUpdate(hasToEmphasis);
        if (ConflictManager.instance.CurrentConflictStateType == IN_PROGRESS && SceneManager.instance.CurrentScene is not null)
            CheckBaseAreasConquestRealm();
    }

    public void OnChaseClick(UI_Conflict_GaugeBase_BaseConquest chaseGauge)
    {
        // The old mark goes before m_CurrentChaseGauge changes, since MarkChase knows only the
        // widget in that field.
        MarkChase(false);
        if (SceneManager.instance.IsLockStartBattlePlayTypeData())
            return;

        // A second click on the chased base ends the chase, and so does a click on a widget whose
        // area does not exist.
        if (chaseGauge == m_CurrentChaseGauge || !chaseGauge.BaseArea.Exists())
        {
            m_CurrentChaseGauge = null;
            StopAutoConflictChase();
            return;
        }

        m_CurrentChaseGauge = m_ConflictProcess.StartAutoConflictChase(chaseGauge.BaseArea) ? chaseGauge : null;
        if (m_CurrentChaseGauge.Exists())
            OnStartChase();
        MarkChase(true);
    }

    public override void StartAutoConflictChaseIndicator(Area? chaseTargetArea)
    {
        MarkChase(false);
        if (chaseTargetArea.Exists() && m_BaseGaugeMapWithAreaId.TryGetValue(chaseTargetArea.AreaData.ID, out var gauge))
            m_CurrentChaseGauge = gauge;
        MarkChase(true);
    }

    public override void StopAutoConflictChaseIndicator()
    {
        MarkChase(false);
        m_CurrentChaseGauge = null;
    }

    public void StopAutoConflictChase() => m_ConflictProcess.StopAutoConflictChase();

    protected virtual void OnStartChase() { }

    protected override bool OnInitializeGauge(SC_ConflictFieldNoti packet)
    {
        m_BaseGaugeMapWithAreaId.Clear();
        m_BaseConquestCounterWithAreaId.Clear();
        m_BaseAreaIdList.Clear();
        // Without widgets there is nothing to bind, yet the answer is true; false is kept for a
        // notice that names no bases.
        if (m_BaseGauges.Length == 0)
        {
            m_BaseGaugeGroup.ShowIf(false);
            return true;
        }

        var count = Math.Min(packet.baseConquestStats.Length, MaxBaseGaugeCount);
        if (count == 0)
            return false;

        var duration = m_ConflictData?.GetArg(0) ?? DEFAULT_BASE_CONQUEST_DURATION;
        // Take comes before the sorting, so a surplus is cut in the packet's order. OrderBy is
        // stable: bases with equal indices keep that order too.
        var bases = packet.baseConquestStats.Take(count).Select(AreaSortData.Of).OrderBy(static data => data.SortIndex).ToList();
        // The first widget is the pattern for the missing ones: with 2 widgets and 5 bases it is
        // copied three times. The copies stay in m_BaseGauges, and a later round with fewer bases
        // only switches the surplus off.
        while (m_BaseGauges.Length < count)
            m_BaseGauges = [.. m_BaseGauges, m_BaseGauges[0].Owner.Copy(m_BaseGauges[0].Owner.Parent).Get<UI_Conflict_GaugeBase_BaseConquest>()!];
        for (var i = 0; i < m_BaseGauges.Length; i++)
        {
            m_BaseGauges[i].Owner.Active = i < count;
            if (i < count)
                SetBase(m_BaseGauges[i], bases[i], duration);
        }
        m_BaseGaugeGroup.ShowIf(true);
        UpdateHolyWarRadar();
        return true;
    }

    protected override void OnUpdateGauge(SC_ConflictFieldNoti packet)
    {
        if (!HolyWarGauge && m_ConflictData is { } row)
        {
            ShowPoints(m_RealmGauges[0], E_REALM.TARSK, packet.pointOfTarsk, packet.winRealm, row.MaxPoint, ref m_LastTarskPointRatio);
            ShowPoints(m_RealmGauges[1], E_REALM.HOLLIN, packet.pointOfHollin, packet.winRealm, row.MaxPoint, ref m_LastHollinPointRatio);
        }
        foreach (var stat in packet.baseConquestStats)
        {
            if (m_BaseGaugeMapWithAreaId.TryGetValue(stat.GetAreaId(), out var gauge))
                gauge.SetBaseConquestStat(stat);
        }
        UpdateHolyWarRadar();
    }

    private static void UpdateHolyWarRadar()
    {
        if (PacketFlow.TryGetScreen<Brask.UI.BattleRadar.UI_ConflictRadar_HolyWar>(out var radar) && radar.Owner.Active)
            radar.UpdateAreaMarker();
    }

    private static void ShowPoints(UI_BattlePointGauge gauge, E_REALM realm, int points, E_REALM winner, int max, ref float lastRatio)
    {
        var ratio = (float)points / max;
        gauge.SetGaugeValue(points, max);
        // 100 is kept for the winner: 995 of 1000 shows 99, and so does 1000 of 1000 until the
        // server names this realm as winner.
        gauge.SetGaugeText(ShortTexts.Of($"{(points >= max && winner == realm ? 100 : Math.Clamp((int)(ratio * 100), 0, 99))}"));
        if (lastRatio >= 0 && CharacterManager.instance.Player is var player && player.Exists())
        {
            for (var i = 0; i < Thresholds.Length; i++)
            {
                // A threshold counts as crossed when the last ratio was below it and the new one
                // is not: from 0.48 to 0.51 skips 0.05, reached earlier, and tells index 1. The
                // break allows one message for a realm in each notice.
                if (lastRatio >= Thresholds[i] || ratio < Thresholds[i])
                    continue;
                UI_SystemMessage.Show((player.Realm == realm ? OwnNews : OtherNews)[i], useQueue: true);
                break;
            }
        }
        // Recorded even without a player, so a crossing that he missed is not told later.
        lastRatio = ratio;
    }

    private void SetBase(UI_Conflict_GaugeBase_BaseConquest gauge, AreaSortData data, float duration)
    {
        if (gauge.m_BaseIcon.Exists() && data.Area.Exists())
            data.Area.m_Color = gauge.m_BaseIcon.Color;
        gauge.SetArea(data.Area, data.Alias);
        gauge.SetConquestDuration(duration);
        // Removed first, so that a widget bound again on a later initialization does not answer
        // one click twice.
        gauge.OnChaseButtonClick.Remove(OnChaseClick);
        gauge.OnChaseButtonClick.Add(OnChaseClick);
        m_BaseGaugeMapWithAreaId[data.AreaId] = gauge;
        m_BaseConquestCounterWithAreaId[data.AreaId] = 0;
        m_BaseAreaIdList.Add(data.AreaId);
    }

    /// <summary>The bars move by those whom the client sees, until the server sets them right.</summary>
    private void CheckBaseAreasConquestRealm()
    {
        foreach (var id in m_BaseAreaIdList)
            m_BaseConquestCounterWithAreaId[id] = 0;
        foreach (var character in CharacterManager.instance.CharacterList)
        {
            // The dead and those outside the listed bases are left out, and a base with nobody in
            // it stays at 0, which is NEUTRAL. Any realm but Tarsk counts for Hollin.
            if (character.Exists() && !character.IsDie() && AreaManager.instance.GetConquestAreaID(character) is var id && m_BaseConquestCounterWithAreaId.TryGetValue(id, out var balance))
                m_BaseConquestCounterWithAreaId[id] = balance + (character.Realm == E_REALM.TARSK ? TarskCounts : HollinCounts);
        }
        foreach (var id in m_BaseAreaIdList)
        {
            m_BaseGaugeMapWithAreaId[id].SetCurrentConquestRealm(m_BaseConquestCounterWithAreaId[id] switch
            {
                < 0 => E_REALM.TARSK,
                > 0 => E_REALM.HOLLIN,
                _ => E_REALM.NEUTRAL,
            });
        }
    }

    private void MarkChase(bool isOn)
    {
        if (m_CurrentChaseGauge.Exists())
            m_CurrentChaseGauge.SetChaseEffect(isOn);
    }

    /// <summary>A base and its place in the row of widgets, which the area's argument names, as in "1/West"; without a name it has that of the area.</summary>
    private readonly record struct AreaSortData(int AreaId, Area? Area, int SortIndex, string Alias)
    {
        public static AreaSortData Of(BaseConquestStat stat)
        {
            var area = AreaManager.instance.GetArea(stat.GetAreaId());
            // "2/West" gives index 2 and West; "2" gives index 2 and the area's own name; "West"
            // gives index 0 and again the area's name, as the alias is read only after a slash. A
            // missing area gives 0 and an empty name.
            var arguments = area.Exists() ? area.AreaData.CustomArg.Split('/') : [];
            return new(
                stat.GetAreaId(), area,
                arguments.Length > 0 && int.TryParse(arguments[0], CultureInfo.InvariantCulture, out var index) ? index : 0,
                arguments.Length > 1 && arguments[1] != "" ? arguments[1] : area.Exists() ? area.AreaData.AreaName : "");
        }
    }
}

/// <summary>One base for all.</summary>
[PlainTemplate(false)]
public sealed class UI_Conflict_Gauge_BaseConquest2 : UI_Conflict_Gauge_BaseConquest
{
    public override int MaxBaseGaugeCount => 1;
}
