/*
 * Follows the player across the areas of the skirmish's ground. UpdatePlayerAreas takes the areas
 * that he stands in, finds the one that has radar data, and passes the same list to the squad with
 * the rule's squad areas. The map from area to radar row is built on first need from
 * SelectRuleData and kept until ClearAreas, which must run before another rule's areas can be
 * read.
 */
using Brask.UI.BattleRadar;
using Engine;

// Where on the ground the player is: it decides what his radar and his gauge show, and who is in his squad.
public sealed partial class SiegeSkirmishManager
{
    private readonly AreaSquad m_squad = new(E_SQUAD_TYPE.SIEGE_SKIRMISH_SQUAD);

    /// <summary>Null until the ground has been looked at.</summary>
    private Dictionary<Area, SiegeSkirmishRadarData>? m_SiegeSkirmishRadarDatas;

    public Area? CurrentSiegeSkirmishRadarArea { get; private set; }

    public XAction<Area?> OnPlayerIsInSiegeSkirmishRadarArea { get; } = new();

    /// <param name="playerEnteringAreas">Those that the player stands in; null for none.</param>
    public void UpdatePlayerAreas(List<Area>? playerEnteringAreas)
    {
        CheckPlayerIsInSiegeSkirmishRadarArea(playerEnteringAreas);
        m_squad.Update(SelectRuleData?.SquadAreaIndices, playerEnteringAreas);
    }

    public SiegeSkirmishRadarData? GetSiegeSkirmishRadarData(Area? area) => area.Exists() ? RadarAreas().GetValueOrDefault(area) : null;

    private Dictionary<Area, SiegeSkirmishRadarData> RadarAreas()
    {
        // Without a rule the empty map is not kept, so a later call tries again.
        if (m_SiegeSkirmishRadarDatas is not null || SelectRuleData is not { } rule)
            return m_SiegeSkirmishRadarDatas ?? [];

        m_SiegeSkirmishRadarDatas = [];
        foreach (var row in SiegeSkirmishRadarData.GetSiegeSkirmishRadarData(rule.RadarDataIndex))
        {
            foreach (var number in row.AreaIndices)
            {
                // Areas that are not found are left out until the map is built anew. If two rows
                // name the same area, the later row wins.
                if (AreaManager.instance.GetArea(MapObjectManager.ToMapObjectID(number)) is var area && area.Exists())
                    m_SiegeSkirmishRadarDatas[area] = row;
            }
        }
        return m_SiegeSkirmishRadarDatas;
    }

    private void CheckPlayerIsInSiegeSkirmishRadarArea(List<Area>? entered)
    {
        // The first match in the list's order counts; null when there is no list or no match.
        var area = entered?.Find(RadarAreas().ContainsKey);
        // The radar and the listeners are told only of a change, including the change to null.
        if (area == CurrentSiegeSkirmishRadarArea)
            return;
        CurrentSiegeSkirmishRadarArea = area;
        if (Screens.GetLoadedUI<UI_SiegeSkirmish_Radar>() is var radar && radar.Exists())
            radar.SetActiveObject(radar.SetArea(area));
        OnPlayerIsInSiegeSkirmishRadarArea.DoEach(area);
    }

    private void ClearAreas()
    {
        m_squad.Clear();
        (m_SiegeSkirmishRadarDatas, CurrentSiegeSkirmishRadarArea) = (null, null);
    }
}
