/// <summary>The colosseum's season, and the player's record, rank and rewards in it.</summary>
public partial class ArenaColosseumInformation
{
    public SourceValue<ArenaColosseumSeason> SeasonInfo { get; } = new(new());
}
