using Engine;

/// <summary>Joins the player to those of his side who fight in the same area of a battle's ground.</summary>
public sealed class AreaSquad(E_SQUAD_TYPE type)
{
    private List<Area>? m_areas;
    private Area? m_current;

    /// <param name="numbers">Of the areas that have a squad, the more important first.</param>
    /// <param name="entered">The areas that the player stands in.</param>
    public void Update(int[]? numbers, List<Area>? entered)
    {
        m_areas ??= numbers is null ? null : [.. numbers.Select(static number => AreaManager.instance.GetArea(MapObjectManager.ToMapObjectID(number))).OfType<Area>()];
        var area = entered is null ? null : m_areas?.Find(entered.Contains);
        if (area == m_current)
            return;

        if (m_current.Exists())
            PacketFlow_Party.CS_LocalPartyExit(type, m_current.AreaData.ID);
        m_current = area;
        if (!area.Exists())
            return;

        // The server forgets the squad of a player who loses the connection.
        Enter();
        DisconnectHandler.instance.OnReconnect -= Enter;
        DisconnectHandler.instance.OnReconnect += Enter;
    }

    public void Clear() => (m_areas, m_current) = (null, null);

    private void Enter()
    {
        if (m_current.Exists())
            PacketFlow_Party.CS_LocalPartyEnter(type, m_current.AreaData.ID);
    }
}
