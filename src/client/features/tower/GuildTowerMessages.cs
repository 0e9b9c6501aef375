public sealed partial class CS_GuildTowerPick() : Packet(CSID.CS_GuildTowerPick)
{
    public TowerFloor towerFloor;
}

public sealed partial class SC_GuildTowerPick() : Packet(CSID.SC_GuildTowerPick)
{
    public E_RESULT result;
    /// <summary>
    /// Read only after a SUCCESSED result, and then stored as the guild's floor.
    /// </summary>
    public TowerFloor towerFloor;
}
