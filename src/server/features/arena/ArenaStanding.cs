namespace Server;

/// <summary>A character's season in an arena, and what the past ones still owe it.</summary>
internal abstract class ArenaStanding
{
    /// <summary>The row of the season that the rest belongs to; 0 before the first match.</summary>
    public int Season { get; set; }

    /// <summary>Relative to the base score, as in the league table.</summary>
    public int Score { get; set; }

    public int Wins { get; set; }
    public int Losses { get; set; }
    public int Draws { get; set; }

    /// <summary>Wins in a row.</summary>
    public int Streak { get; set; }

    /// <summary>What leaving a match has cost, and when, in seconds since 1970. The next result tells it.</summary>
    public int Penalty { get; set; }
    public int PenaltyTime { get; set; }

    /// <summary>What he fell from by leaving a match, until he hears of it; 0 for nothing.</summary>
    public int LostLeague { get; set; }

    public int Played => Wins + Losses + Draws;

    /// <summary>The season before. After a computer's sleep, somebody may ask for the new one before the old one is settled.</summary>
    public SeasonScore? Last { get; set; }

    public List<SeasonReward> Rewards { get; } = [];

    /// <summary>Null for a season without a match.</summary>
    public SeasonScore? ScoreIn(int season) => LastScore(season) is { } score && score.Season == season ? score : null;

    /// <summary>Of that season, or of the one before it in which he has last fought.</summary>
    public SeasonScore? LastScore(int season) => Season <= season && Played > 0 ? new(Season, Score, Wins) : Last?.Season <= season ? Last : null;
}

internal sealed record SeasonScore(int Season, int Score, int Wins);

internal sealed class DuelRecord : ArenaStanding;

internal sealed class ColosseumRecord : ArenaStanding;

/// <summary>A season's reward.</summary>
/// <param name="Row">Of the reward table.</param>
internal sealed record SeasonReward(long Serial, int Season, E_ARENA_LEAGUE League, int Rank, int RankedCount, int Row)
{
    public bool IsReceived { get; set; }
}
