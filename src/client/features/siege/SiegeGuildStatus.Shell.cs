public partial struct SiegeGuildStatus
{
    public long guildNo;
    public long commanderCharNo;
    public int siegePointAccum;
    public int resurrectTicket;

    public long commanderCharNo;
}
