using System.Numerics;
using Brask.UI.BattleRadar;
using Engine;

// Where the player is: his radar, his squad, the ways that he is led, and the calls that he makes and hears.
public sealed partial class SiegeManager
{
    private readonly AutoChase m_chase = new();
    private readonly AreaSquad m_squad = new(E_SQUAD_TYPE.SIEGEWAR_SUQAD);

    /// <summary>By the map object that a wave brings.</summary>
    private readonly Dictionary<long, RemainTime> m_WaveStartRemainTimes = [];

    /// <summary>Null until the map has been looked at.</summary>
    private List<(Area Area, SiegeRadarData Data)>? m_SiegeRadarAreas;
    private List<Area>? m_PlayerEnteringAreas;
    private Area? m_Court;

    public Area? CurrentSiegeRadarArea { get; private set; }

    public XAction<Area?> OnPlayerIsInSiegeRadarArea { get; } = new();

    /// <summary>With the map object, and the time until it comes.</summary>
    public XAction<long, RemainTime> OnWaveStartRemainTime { get; } = new();

    public bool UseAutoChase => m_chase.IsOn;

    /// <summary>The area of the throne, within the walls.</summary>
    public Area? Court => m_Court.Exists() ? m_Court : m_Court = FindCourt();

    /// <summary>Where automatic play waits for the enemies of a guild that holds the castle.</summary>
    public Vector3? Post => MySiegePlayPartyType == SiegePlayParty.DEFENSE ? Throne?.Position : null;

    public float RecallCooltime => CurrentSiegeRuleData?.RecallCooltime ?? 0;

    /// <summary>Null for those who cannot call their guild.</summary>
    public RemainTime? RecallCoolRemainTime { get; private set; }

    private static UI_SiegeGauge? Gauge => PacketFlow.TryGetScreen<UI_SiegeGauge>(out var gauge) ? gauge : null;

    /// <param name="areas">Those that the player stands in; null for none.</param>
    public void UpdatePlayerAreas(List<Area>? areas)
    {
        m_PlayerEnteringAreas = areas;
        CheckPlayerIsInSiegeRadarArea();
        m_squad.Update(CurrentSiegeMapRuleData?.SquadAreaIndices, areas);
    }

    public SiegeRadarData? GetSiegeRadarData(Area? area) => RadarAreas().Find(radar => radar.Area == area).Data;

    public void SetWaveStartingAlarm(uint waveID, uint remainSec)
    {
        if (ZoneManager.instance.ZoneWaveDataFile.Get(MapObjectManager.ToMapObjectID((int)waveID)) is not { } wave)
            return;
        foreach (var index in wave.RespawnObjs)
        {
            m_WaveStartRemainTimes[index] = (float)remainSec;
            OnWaveStartRemainTime.DoEach(index, m_WaveStartRemainTimes[index]);
        }
    }

    public RemainTime GetWaveStartRemainTime(long mapObjectIndex) => m_WaveStartRemainTimes.GetValueOrDefault(mapObjectIndex);

    public void SetRecallCooltime(float remainTime)
    {
        RecallCoolRemainTime = remainTime;
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            buttons.UIActionSlotPad.ShowGuildRecallButton();
    }

    public void OnRecv_SC_RequestHelpToComeHereBroadCast(SC_RequestHelpToComeHereBroadCast call)
    {
        if (call.requestCharNo != UserDataStorage.AccountInfo.Value.SelectedCharacterNumber)
        {
            UIManager.instance.GetOrNew<UI_SiegeRecallPopupHolder>().ShowRecallPopup(
                CharacterManager.instance.GetCharacterObject(call.requestCharNo), NetworkManager.SecondsUntil(call.requestExpireServerTime));
        }
    }

    /// <returns>False when the player cannot be led now.</returns>
    public bool StartAutoSiegeChase(MapObjectData? target)
    {
        m_chase.End();
        if (CurrentSiegeState != FIELD_STATE.SIEGE_WAR_PLAYING || target is null || !AutoChase.MayBegin())
            return false;

        if (Gauge is var gauge && gauge.Exists())
            gauge.StartAutoSiegeChaseIndicator(target);
        m_chase.Begin(target);
        return true;
    }

    /// <summary>Automatic play has nobody left to fight. It looks further than a gate that has fallen or is not needed, leads besiegers to the throne, and leaves it to them to take it.</summary>
    public void GoOnToThrone()
    {
        if (m_chase.Reached is var target && target.Exists() && (target.IsDie() || IsNeedless(target)))
            StopAutoSiegeChase();
        else if (CurrentSiegeState == FIELD_STATE.SIEGE_WAR_PLAYING && MySiegePlayPartyType != SiegePlayParty.DEFENSE && !UseAutoChase)
            StartAutoSiegeChase(Throne);
    }

    /// <summary>Automatic play defends the throne, and leaves it to the player to go out for the standards.</summary>
    public bool IsOutsideGuard(Vector3 place) => MySiegePlayPartyType == SiegePlayParty.DEFENSE && Court is var court && court.Exists() && !court.Includes(place);

    /// <summary>
    /// One open gate is enough. Automatic play would strike at the others, and at what stands outside the walls, until the siege is over. The player may send it
    /// to a turret or standard there.
    /// </summary>
    public bool IsNeedless(LivingObject target)
    {
        if (CurrentSiegeMapRuleData is not { } rule || MySiegePlayPartyType == SiegePlayParty.DEFENSE || target is not MonsterObject)
            return false;

        var (isNeedless, isOpen) = (target != m_chase.Reached && Court is var court && court.Exists() && !court.Includes(target.Owner.Position), false);
        foreach (var index in rule.DefenseStatusBoardIndex)
        {
            var gate = MonsterManager.instance.GetMonsterByFieldObjectID((uint)index);
            isNeedless |= gate == target;
            isOpen |= gate.Exists() && gate.IsDie();
        }
        return isNeedless && isOpen;
    }

    public void StopAutoSiegeChase()
    {
        if (Gauge is var gauge && gauge.Exists())
            gauge.StopAutoSiegeChaseIndicator();
        m_chase.End();
    }

    /// <summary>The player is held. The chase goes on when he is free.</summary>
    public void StopSiegeChase() => m_chase.Pause();

    private Area? FindCourt() => Throne is { } throne ? AreaManager.instance.AreaList.Find(area => area.Includes(throne.Position)) : null;

    private static Area? FindArea(int number) => AreaManager.instance.GetArea(MapObjectManager.ToMapObjectID(number));

    private List<(Area Area, SiegeRadarData Data)> RadarAreas()
    {
        if (m_SiegeRadarAreas is not null || CurrentSiegeMapRuleData is not { } rule)
            return m_SiegeRadarAreas ?? [];

        m_SiegeRadarAreas = [];
        foreach (var row in SiegeRadarDataTable.instance.Get(rule.RadarDataIndex) ?? [])
        {
            foreach (var number in row.AreaIndices)
            {
                if (FindArea(number) is var area && area.Exists() && !m_SiegeRadarAreas.Exists(radar => radar.Area == area))
                    m_SiegeRadarAreas.Add((area, row));
            }
        }
        return m_SiegeRadarAreas;
    }

    private void CheckPlayerIsInSiegeRadarArea()
    {
        var area = RadarAreas().Find(radar => m_PlayerEnteringAreas?.Contains(radar.Area) == true).Area;
        if (area == CurrentSiegeRadarArea && m_SiegeRadarAreas is { Count: > 0 })
            return;
        OnPlayerIsInSiegeRadarArea.DoEach(CurrentSiegeRadarArea = area);
    }

    private void ClearAreas()
    {
        m_squad.Clear();
        (m_SiegeRadarAreas, m_PlayerEnteringAreas, CurrentSiegeRadarArea, m_Court) = (null, null, null, null);
        m_WaveStartRemainTimes.Clear();
    }
}
