namespace Server;

/// <summary>A character's part in the fights between players.</summary>
internal sealed class Grudges : DayCounts
{
    /// <summary>When the killer killed, or was remembered.</summary>
    public sealed record Killer(long Number, int Time);

    /// <summary>By the player's own choice.</summary>
    public bool IsAtWar { get; set; }

    /// <summary>The oldest first.</summary>
    public List<Killer> Recent { get; } = [];
    public List<Killer> Remembered { get; } = [];

    /// <summary>Whom the character pursues; 0 for nobody.</summary>
    public long Target { get; set; }

    /// <summary>How often he has paid today to reach somebody.</summary>
    public int Journeys { get; set; }

    /// <summary>How often he has killed whom today.</summary>
    public Dictionary<long, int> Kills { get; } = [];

    public bool Knows(long killer) => Recent.Exists(known => known.Number == killer) || Remembered.Exists(known => known.Number == killer);
}
