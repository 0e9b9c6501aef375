using Engine;

// The areas of the battle's map in which the player stands: some have a radar, in some he fights in a squad.
public sealed partial class GuildWarManager
{
    private readonly AreaSquad m_squad = new(E_SQUAD_TYPE.GUILDWAR_SUQAD);
    private Area? m_CurrentGuildWarRadarArea;

    /// <summary>Null outside of all that have a radar.</summary>
    public XAction<Area?> OnPlayerIsInGuildWarRadarArea { get; } = new();

    /// <param name="playerEnteringAreas">In which the player stands.</param>
    public void UpdatePlayerArea(List<Area>? playerEnteringAreas)
    {
        if (CurrentGuildWarRuleData is not { } rule || CurrentGuildWarType == GuildWarType.NONE)
            return;

        var radar = playerEnteringAreas?.Find(area => rule.RadarAreaIndices.Any(number => MapObjectManager.ToMapObjectID(number) == area.AreaData.ID));
        if (radar != m_CurrentGuildWarRadarArea)
            OnPlayerIsInGuildWarRadarArea.DoEach(m_CurrentGuildWarRadarArea = radar);
        m_squad.Update(rule.SquadAreaIndices, playerEnteringAreas);
    }

    private void ClearAreas()
    {
        m_squad.Clear();
        m_CurrentGuildWarRadarArea = null;
    }
}
