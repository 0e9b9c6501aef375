namespace Server;

/// <summary>The castle war as it stands. Its rounds are the rows of the time table.</summary>
internal sealed class CastleWar
{
    /// <summary>The one under way; 0 until somebody first asks for the castles.</summary>
    public int Round { get; set; }

    /// <summary>What is left of the bids are the round's attackers.</summary>
    public bool IsBiddingOver { get; set; }
    public List<Castle> Castles { get; } = [];
    public List<CastleBid> Bids { get; } = [];
    public List<CastleFame> Fame { get; } = [];
}

/// <summary>Guilds are told by their numbers; 0 for none.</summary>
internal sealed class Castle
{
    public int Index { get; set; }
    public long Holder { get; set; }

    /// <summary>Who lost it in the last siege.</summary>
    public long Former { get; set; }

    /// <summary>How many sieges in a row the holder has withstood.</summary>
    public int Streak { get; set; }

    /// <summary>The last round whose siege is decided.</summary>
    public int SettledRound { get; set; }

    /// <summary>By character, those who fight in its siege. They are paid when it is settled, also after a lost connection or server.</summary>
    public Dictionary<long, CastleFighter> Fighters { get; } = [];

    /// <summary>Collected since then.</summary>
    public long TaxGold { get; set; }
    public long TaxCash { get; set; }
}

/// <param name="StaysUntil"><inheritdoc cref="Prize.StaysUntil"/></param>
internal sealed record CastleFighter(long Guild, DateTime StaysUntil);

internal sealed class CastleBid
{
    public long Guild { get; set; }
    public int Castle { get; set; }
    public long Gold { get; set; }
    public int Time { get; set; }
}

/// <summary>What a guild did for a castle in a season.</summary>
internal sealed class CastleFame
{
    public int Season { get; set; }
    public int Castle { get; set; }
    public long Guild { get; set; }
    public int Kills { get; set; }
    public int Defences { get; set; }
    public int Sieges { get; set; }
    public int Bids { get; set; }
}

/// <summary>What a guild has for its sieges. All but the money goes when it neither holds nor attacks a castle any more.</summary>
internal sealed class GuildSiege
{
    /// <summary>They make up its siege level.</summary>
    public long Points { get; set; }

    /// <summary>Taxes that the master has not settled.</summary>
    public long TaxGold { get; set; }
    public long TaxCash { get; set; }

    /// <summary>The experience of each reinforcement.</summary>
    public Dictionary<int, long> Reinforcements { get; } = [];

    /// <summary>What its members have paid for them.</summary>
    public List<SiegeGift> Gifts { get; } = [];

    /// <summary>The round that last brought it a castle, or let it keep one, and when that was decided.</summary>
    public int HonorRound { get; set; }
    public int HonorCastle { get; set; }
    public int HonorTime { get; set; }
}

internal sealed class SiegeGift
{
    public long Character { get; set; }
    public long Gold { get; set; }
    public long Cash { get; set; }
}

/// <summary>A character's side of the sieges.</summary>
internal sealed class SiegeFighter
{
    /// <summary>The skill that it has chosen for them; 0 for none.</summary>
    public int Skill { get; set; }

    /// <summary>How many it has fought in.</summary>
    public int Sieges { get; set; }

    /// <summary>The last round whose honour reward it has claimed.</summary>
    public int HonorRound { get; set; }
}
