public partial class ArenaColosseumInformation
{
    /// <summary>
    /// Constant, so no rank or season message changes what is read.
    /// </summary>
    public int LeagueIndex => 0;
}
