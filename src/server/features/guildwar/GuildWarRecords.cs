using System.Text.Json.Serialization;

namespace Server;

/// <summary>A guild's standing in the ranking of some seasons.</summary>
internal sealed class GuildWarStanding
{
    public int Rating { get; set; }
    public int Wins { get; set; }
    public int WinsByDefault { get; set; }
    public int Draws { get; set; }
    public int Defeats { get; set; }

    [JsonIgnore] public int AllWins => Wins + WinsByDefault;
    [JsonIgnore] public bool HasFought => AllWins + Draws + Defeats > 0;

    public void Count(GuildWarMatchupResult result, int ratingChange)
    {
        Rating += ratingChange;
        Wins += result == GuildWarMatchupResult.WIN ? 1 : 0;
        WinsByDefault += result == GuildWarMatchupResult.WIN_BY_DEFAULT ? 1 : 0;
        Draws += result == GuildWarMatchupResult.DRAW ? 1 : 0;
        Defeats += result == GuildWarMatchupResult.DEFEATED ? 1 : 0;
    }
}

/// <summary>A guild's wars.</summary>
internal sealed class GuildWarLog
{
    /// <summary>For which it has applied last.</summary>
    public GuildWarReqInfo Request { get; set; }

    /// <summary>What that has cost, until the battle is fought.</summary>
    public int Paid { get; set; }

    /// <summary>The battle that it is paired for, or has fought last; 0 for none.</summary>
    public long Match { get; set; }

    /// <summary>By season bundle, what its battles have changed.</summary>
    public Dictionary<int, GuildWarStanding> Standings { get; } = [];

    /// <summary>Its battles of this season and the last one.</summary>
    public List<GuildWarMatchupData> Matchups { get; } = [];
}

/// <summary>A character's wars, and the last rewards that he has taken.</summary>
internal sealed class GuildWarCareer
{
    private const int Remembered = 5;

    public int Wins { get; set; }
    public int Draws { get; set; }
    public int Defeats { get; set; }

    [JsonIgnore] public int Battles => Wins + Draws + Defeats;

    /// <summary>The newest first.</summary>
    public List<GuildWarMatchupResult> Last { get; } = [];
    public int Bundle { get; set; }
    public int Season { get; set; }
    public (int Season, byte Round) Round { get; set; }

    public void Count(GuildWarMatchupResult result)
    {
        Wins += result is GuildWarMatchupResult.WIN or GuildWarMatchupResult.WIN_BY_DEFAULT ? 1 : 0;
        Draws += result == GuildWarMatchupResult.DRAW ? 1 : 0;
        Defeats += result == GuildWarMatchupResult.DEFEATED ? 1 : 0;
        Last.Insert(0, result);
        Last.RemoveRange(Math.Min(Last.Count, Remembered), Math.Max(0, Last.Count - Remembered));
    }

    public GuildWarPersonalRecord Describe(Character character) => new()
    {
        charNo = character.Number,
        win = Wins,
        draw = Draws,
        lose = Defeats,
        last_result = Last.Aggregate(0, static (digits, result) => digits * 10 + (int)result),
    };

    public GuildWarRewardRecvInfo[] DescribeRewards() => [new() { seasonBundle = Bundle }, new() { season = Season }, new() { season = Round.Season, round = Round.Round }];
}

/// <summary>What a character has done in a battle.</summary>
internal sealed class GuildWarFighter
{
    public long Character { get; set; }

    /// <inheritdoc cref="Prize.StaysUntil"/>
    public DateTime StaysUntil { get; set; }
    public int Kills { get; set; }
    public int Assists { get; set; }
    public int Deaths { get; set; }

    /// <summary>Blows at an enemy whom a comrade was fighting already.</summary>
    public int Supports { get; set; }
    public long Damage { get; set; }
    public long Healed { get; set; }
}

/// <summary>One of the two guilds of a battle.</summary>
internal sealed class GuildWarSide
{
    public long Guild { get; set; }
    public int Score { get; set; }

    /// <summary>Everybody who has been there.</summary>
    public List<GuildWarFighter> Fighters { get; } = [];

    // As it was before the battle, and what that has changed.
    public GuildWarStanding Before { get; set; } = new();
    public int Rank { get; set; }
    public int RatingAfter { get; set; }
    public GuildWarMatchupResult Result { get; set; }

    public GuildWarFighter FighterOf(Character character)
    {
        if (Fighters.Find(fighter => fighter.Character == character.Number) is { } known)
            return known;
        var fighter = new GuildWarFighter { Character = character.Number };
        Fighters.Add(fighter);
        return fighter;
    }
}

internal sealed class GuildWarBase
{
    public int Area { get; set; }

    /// <summary>The guild that holds it; 0 for none.</summary>
    public long Owner { get; set; }

    /// <summary>Thousandths of a second, above 0 for the first guild.</summary>
    public int Progress { get; set; }

    /// <summary>Under the second rule: who is there without an enemy, and since how many thousandths of a second.</summary>
    public long Alone { get; set; }
    public int AloneFor { get; set; }
}

/// <summary>A battle between two guilds. All of it is stored, so it goes on after a restart of the server.</summary>
internal sealed class GuildWarMatch
{
    public long Key { get; set; }
    public int Season { get; set; }
    public byte Round { get; set; }
    public byte Inning { get; set; }
    public int Rule { get; set; }
    public DateTime Begin { get; set; }
    public GuildWarMatchupState State { get; set; }
    public GuildWarJoinableState Joinable { get; set; }
    public GuildWarSide[] Sides { get; set; } = [];
    public List<GuildWarBase> Bases { get; } = [];

    /// <summary>The characters who have come, or were in a field when they were called.</summary>
    public HashSet<long> Asked { get; } = [];

    /// <summary>Seconds that were fought.</summary>
    public int Played { get; set; }
    public int ChangeTime { get; set; }

    public GuildWarSide SideOf(long guild) => Sides[Sides[0].Guild == guild ? 0 : 1];

    public GuildWarSide OpponentOf(long guild) => Sides[Sides[0].Guild == guild ? 1 : 0];
}

/// <summary>The battles that are ahead or go on.</summary>
internal sealed class GuildWarMatches : IDated
{
    public long LastKey { get; set; }
    public List<GuildWarMatch> Running { get; } = [];

    /// <summary>Guilds are paired only minutes before they fight.</summary>
    public void KeepTo(ServerClock clock) => Running.RemoveAll(match => match.Begin > clock.Now.AddHours(1));
}

/// <summary>The battles of this season and the last one.</summary>
internal sealed class GuildWarArchive
{
    public List<GuildWarMatch> Matches { get; } = [];
}
