public partial struct SiegeGuildStatus
{
    /// <summary>
    /// 0 in a default status, which SiegeManager.MyGuildStatus returns.
    /// </summary>
    public long guildNo;
    public int siegePointAccum;
    public int resurrectTicket;

    public long commanderCharNo;
}
