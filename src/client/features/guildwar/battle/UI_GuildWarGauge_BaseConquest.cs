/*
 * Builds the row of base gauges for a battle from the server's play info and keeps a map from area
 * id to gauge, through which the later updates find their widget. OnInitializeGauge fills that
 * map, so it has to run before a stat or a head count can reach a gauge. After that two sources
 * drive the gauges: OnUpdateGauge hands on the server's stats, and OnUpdate counts the living
 * characters at each base while the match is in play. The chase mark is a state of its own,
 * changed by clicks and by the two indicator methods.
 */
using System.Globalization;
using Engine;

/// <summary>Up to three bases: who holds each, and who is about to. The own guild's end of the field comes first.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildWarGauge_BaseConquest : UI_GuildWarGauge
{
    private readonly Dictionary<int, UI_GuildWarGauge_BaseConquest_BaseGauge> m_BaseGaugeMapWithAreaId = [];

    /// <summary>By area, how many more of the own guild stand there than of the other; missing when nobody does.</summary>
    private readonly Dictionary<int, int> m_BaseConquestCounterWithAreaId = [];
    /// <summary>
    /// Filled together with the map, so a base whose area does not exist is in neither of them.
    /// </summary>
    private readonly List<int> m_BaseAreaIdList = [];
    /// <summary>
    /// Null while no base is chased. The mark has to be taken off before this changes, or the old
    /// widget would keep it.
    /// </summary>
    private UI_GuildWarGauge_BaseConquest_BaseGauge? m_CurrentChaseGauge;

    public SceneObject m_BaseGaugeGroup;
    /// <summary>
    /// The first one is the pattern for further copies, so there must be at least one as soon as a
    /// battle has bases.
    /// </summary>
    public UI_GuildWarGauge_BaseConquest_BaseGauge[] m_BaseGauges = [];

    public static int MaxBaseGaugeCount => 3;

    /// <summary>In the order of the widgets.</summary>
    public IEnumerable<int> BaseAreaIdIterator => m_BaseAreaIdList;
    public IReadOnlyList<UI_GuildWarGauge_BaseConquest_BaseGauge> BaseGuages => m_BaseGauges;

    public override void OnAwake()
    {
        base.OnAwake();
        m_BaseGaugeGroup.Active = false;
    }

    public override void OnUpdate(bool hasToEmphasis)
    {
        base.OnUpdate(hasToEmphasis);
        // Outside of play nobody is counted, and each gauge keeps the side that it was last given.
        if (War.CurrentGuildWarStateType == GuildWarMatchupState.MATCH_IN_PLAY && SceneManager.instance.CurrentScene is not null)
            CountHeads();
    }

    public void OnChaseClick(UI_GuildWarGauge_BaseConquest_BaseGauge chaseGauge)
    {
        MarkChase(false);
        if (SceneManager.instance.IsLockStartBattlePlayTypeData())
            return;

        // A second click on the chased base ends the chase, and so does a click on a base whose
        // area does not exist.
        if (chaseGauge == m_CurrentChaseGauge || !chaseGauge.BaseArea.Exists())
        {
            m_CurrentChaseGauge = null;
            m_GuildWarProcess.StopAutoGuildWarChase();
            return;
        }
        // When the chase cannot start, the field becomes null and the MarkChase below does
        // nothing.
        m_CurrentChaseGauge = m_GuildWarProcess.StartAutoGuildWarChase(chaseGauge.BaseArea) ? chaseGauge : null;
        MarkChase(true);
    }

    public override void StartAutoGuildWarChaseIndicator(Area? chaseTargetArea)
    {
        MarkChase(false);
        // An area that is not one of the bases gives null, so a chase to another place marks no
        // gauge.
        m_CurrentChaseGauge = chaseTargetArea.Exists() ? m_BaseGaugeMapWithAreaId.GetValueOrDefault(chaseTargetArea.AreaData.ID) : null;
        MarkChase(true);
    }

    public override void StopAutoGuildWarChaseIndicator()
    {
        MarkChase(false);
        m_CurrentChaseGauge = null;
    }

    protected override bool OnInitializeGauge(SC_GuildWarMatchupPlayInfo packet)
    {
        m_BaseGaugeMapWithAreaId.Clear();
        m_BaseAreaIdList.Clear();
        // The cut comes before the sorting: of five stats the first three in the packet are kept,
        // whatever their places in the row.
        var count = Math.Min(packet.conquestStats.Length, MaxBaseGaugeCount);
        if (count == 0)
            return false;

        var rule = War.CurrentGuildWarRuleData;
        // A base without an area has SortIndex 0. For the guild that is not the first, the order
        // 1, 2, 3 is turned into 3, 2, 1.
        var bases = packet.conquestStats.Take(count).Select(static stat => AreaData.Of(AreaIdOf(stat))).OrderBy(static data => data.SortIndex).ToList();
        if (!War.IsFirstGuild)
            bases.Reverse();
        // The array only grows. Widgets left over from a battle with more bases are switched off
        // in the loop below.
        while (m_BaseGauges.Length < count)
            m_BaseGauges = [.. m_BaseGauges, m_BaseGauges[0].Owner.Copy(m_BaseGauges[0].Owner.Parent).Get<UI_GuildWarGauge_BaseConquest_BaseGauge>()!];
        for (var i = 0; i < m_BaseGauges.Length; i++)
        {
            var gauge = m_BaseGauges[i];
            // This has to come before SetAreaData, which switches the widget off again if its area
            // does not exist.
            gauge.Owner.Active = i < count;
            if (i >= count)
                continue;

            gauge.SetAreaData(bases[i]);
            // Argument 0 is the time for a full ring and argument 4 the time alone that the second
            // rule asks for. Without rule data they are 0 and 1.
            gauge.SetConquestDuration(rule?.GetArg(0) ?? 0);
            gauge.SetTimeNeedForAutoConquest(rule?.GetArg(4) ?? 1);
            gauge.SetInteractable(AutoBattleDataTable.instance.IsTraceEnabled());
            // Taken off first because this method can run again on the same widgets. With two
            // handlers one click would start the chase and at once end it, as the second call
            // would find the gauge already chased.
            gauge.OnChaseButtonClick.Remove(OnChaseClick);
            gauge.OnChaseButtonClick.Add(OnChaseClick);
            if (bases[i].Area is var area && area.Exists())
            {
                m_BaseGaugeMapWithAreaId[area.AreaData.ID] = gauge;
                m_BaseAreaIdList.Add(area.AreaData.ID);
            }
        }
        m_BaseGaugeGroup.Active = true;
        return true;
    }

    protected override void OnUpdateGauge(SC_GuildWarMatchupPlayInfo packet)
    {
        base.OnUpdateGauge(packet);
        foreach (var stat in packet.conquestStats)
        {
            // Stats of areas without a gauge, such as those beyond the third, are passed over.
            if (m_BaseGaugeMapWithAreaId.TryGetValue(AreaIdOf(stat), out var gauge))
                gauge.SetBaseConquestStat(stat);
        }
    }

    /// <summary>
    /// The remainder is the area's id, so whatever multiple of the base number has been added, the
    /// same area gives the same key.
    /// </summary>
    private static int AreaIdOf(GuildWarConquestStat stat) => (int)(stat.areaIndex % SceneManager.SERVER_SCENEID_BASE_NUMBER);

    /// <summary>The bars move by those whom the client sees, until the server sets them right.</summary>
    private void CountHeads()
    {
        m_BaseConquestCounterWithAreaId.Clear();
        var own = UserDataStorage.GuildInfo.Value.Guild.guildNo;
        foreach (var character in CharacterManager.instance.CharacterList)
        {
            // The "is var id" part always matches and just names the result; it is the map that
            // leaves out characters who stand elsewhere.
            if (character.Exists() && !character.IsDie() && AreaManager.instance.GetConquestAreaID(character) is var id && m_BaseGaugeMapWithAreaId.ContainsKey(id))
                m_BaseConquestCounterWithAreaId[id] = m_BaseConquestCounterWithAreaId.GetValueOrDefault(id) + (character.GuildNumber == own ? 1 : -1);
        }
        foreach (var (area, gauge) in m_BaseGaugeMapWithAreaId)
        {
            // Three of the own guild against one give 2 and so Ally. Two against two give 0, which
            // is Neutral and holds the ring still, while a missing entry is None and lets the ring
            // go back.
            gauge.SetCurrentConquestSide(!m_BaseConquestCounterWithAreaId.TryGetValue(area, out var balance) ? GuildWarProcess.ConquestSide.None
                : balance > 0 ? GuildWarProcess.ConquestSide.Ally
                : balance < 0 ? GuildWarProcess.ConquestSide.Enemy
                : GuildWarProcess.ConquestSide.Neutral);
        }
    }

    private void MarkChase(bool isOn)
    {
        if (m_CurrentChaseGauge.Exists())
            m_CurrentChaseGauge.SetChaseEffect(isOn);
    }

    /// <summary>
    /// A base, as the argument of its area has it: "1//FF8400/101" is its place in the row, another name for it than the area's, its
    /// colour, and the object on the map that shows who holds it.
    /// </summary>
    public sealed class AreaData
    {
        public Area? Area { get; private init; }
        public int SortIndex { get; private init; }
        public string Alias { get; private init; } = "";
        public Color Color { get; private init; } = Color.White;

        /// <summary>0 for none.</summary>
        public uint MapEffectIndex { get; private init; }

        /// <summary>
        /// An unknown id gives an empty object and not null, so callers have to test Area.
        /// </summary>
        public static AreaData Of(int areaId)
        {
            if (AreaManager.instance.GetArea(areaId) is var area && !area.Exists())
                return new();

            // "1//FF8400/101" gives four parts, the second of them empty, so the area's own name
            // is the alias. Parts missing at the end fall back as well: to the area's name, to
            // white and to 0.
            var arguments = area.AreaData.CustomArg.Split('/');
            return new()
            {
                Area = area,
                SortIndex = arguments[0].ToInt32(),
                Alias = arguments.ElementAtOrDefault(1) is { Length: > 0 } alias ? alias : area.AreaData.AreaName,
                Color = arguments.Length > 2 && uint.TryParse(arguments[2], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var rgb) ? Color.FromRgb(rgb) : Color.White,
                MapEffectIndex = arguments.Length > 3 ? (uint)arguments[3].ToInt32() : 0,
            };
        }
    }
}
