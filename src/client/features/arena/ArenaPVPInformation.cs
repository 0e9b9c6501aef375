/// <summary>The arena's season, and the player's record, rank and rewards in it.</summary>
public partial class ArenaPVPInformation
{
    public SourceValue<ArenaPVPSeason> SeasonInfo { get; } = new(new());
}
