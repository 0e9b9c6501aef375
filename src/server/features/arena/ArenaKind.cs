/*
 * Lets Arena and ArenaMatch serve more than one arena without asking which it is. They take the
 * codes from here, call a factory for a message and fill in the fields of its shared type. A
 * factory has to make a new message on each call, as the callers write into it.
 */
namespace Server;

/// <summary>What is one arena's own: its ticket, its names, and its messages, which have the same fields in both.</summary>
internal sealed record ArenaKind
{
    public required E_CONTENT_TYPE Content { get; init; }
    /// <summary>
    /// Also goes into the luck of the residents, so that they rank differently in each arena.
    /// </summary>
    public required E_TICKET_TYPE Ticket { get; init; }
    public required E_REWARD_WHY Why { get; init; }
    /// <summary>
    /// The answer when there is no season, no rule for the map, or the hours are over.
    /// </summary>
    public required E_RESULT Closed { get; init; }
    public required CONTENTS_ACTION Played { get; init; }
    /// <summary>
    /// Raised after Played, and only for a win; a forfeit raises neither.
    /// </summary>
    public required CONTENTS_ACTION Won { get; init; }

    /// <summary>The key of the score that everybody begins with.</summary>
    public required string BaseScore { get; init; }

    public required Func<SC_ArenaPreEnterLobby> PreEnterLobby { get; init; }
    public required Func<SC_ArenaSeasonRank> Rank { get; init; }
    public required Func<SC_ArenaSeasonRecord> Record { get; init; }
    public required Func<SC_ArenaSeasonReward> Rewards { get; init; }
    public required Func<SC_ArenaRangeRanker> Ranking { get; init; }
    public required Func<SC_ArenaSeasonRewardReceive> RewardReceive { get; init; }
    public required Func<SC_ArenaSeasonRewardStatus> RewardStatus { get; init; }
    public required Func<SC_ArenaSeasonExpired> SeasonExpired { get; init; }
    public required Func<SC_ArenaOpenStatus> OpenStatus { get; init; }
    public required Func<SC_ArenaLeagueIndexUpdateInHost> LeagueChanged { get; init; }
    public required Func<SC_ArenaJoin> JoinMatch { get; init; }
    public required Func<SC_ArenaJoin> JoinNoMatch { get; init; }
    /// <summary>
    /// Sent as it is, with no field filled in, so the general type will do.
    /// </summary>
    public required Func<BNLib.Packet> RequestReady { get; init; }
    public required Func<SC_ArenaScoreBoard> ScoreBoard { get; init; }
    public required Func<SC_ArenaRoundScore> RoundScore { get; init; }
    public required Func<SC_ArenaPlayerReady> PlayerReady { get; init; }
    public required Func<SC_ArenaMatchResult> MatchResult { get; init; }
    public required Func<SC_ArenaMatchReward> MatchReward { get; init; }
}
