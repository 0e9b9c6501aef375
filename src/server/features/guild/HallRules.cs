namespace Server;

/// <summary>
/// The hall of one guild. Its members are friends there, but for those in an arena; a boss that the master has called fights them all.
/// </summary>
internal sealed class HallRules(Guild guild, MapPlaces places) : HostRules
{
    private readonly HashSet<long> fighters = [];

    public Guild Guild => guild;
    public Pos3D Start => places.CampOf(E_REALM.NONE);

    /// <summary>By character number.</summary>
    public Dictionary<long, int> Kills { get; } = [];

    public HallRaid? Raid { get; set; }

    /// <summary>What the hall is in the middle of, and until when.</summary>
    public (FIELD_STATE State, DateTime End) Phase { get; set; } = (FIELD_STATE.GUILD_HALL_IDLE, default);

    public override bool Respawns => false;
    public override bool MonstersRecover => false;

    /// <summary>Whoever is alone with the boss may lose his connection.</summary>
    public override TimeSpan Afterlife => TimeSpan.FromMinutes(1);

    public override void Open(MapHost host) { }

    /// <summary>All have left the boss.</summary>
    public override void OnClosed()
    {
        if (Raid is not null)
            Raid.Boss.Host.World.Get<HallRaids>().End(Raid, E_GUILD_HALL_RAID_RESULT.FAILED_TIME_OUT);
    }

    public override Pos3D CampOf(PlayerActor actor) => Start;

    public override bool AreEnemies(Actor one, Actor other) => one is Monster != other is Monster
        || (one.Controller is { } first && other.Controller is { } second && first != second && IsFighter(first) && IsFighter(second));

    /// <summary>The guild's number stands for peace.</summary>
    public override long SideOf(Actor actor) => actor.Controller is { } player && IsFighter(player) ? player.Character.Number : guild.Number;

    public bool IsFighter(PlayerActor player) => fighters.Contains(player.Character.Number);

    public void SetFighter(PlayerActor player, bool isFighter)
    {
        if (isFighter ? fighters.Add(player.Character.Number) : fighters.Remove(player.Character.Number))
            player.Host.Broadcast(new SC_ActorIffChange { actorId = player.Id, idFriendOrFoe = SideOf(player) });
    }
}

/// <summary>The fight against the boss of a hall.</summary>
internal sealed record HallRaid(Monster Boss, DateTime Begin, HallCall Call)
{
    /// <summary>By character number.</summary>
    public Dictionary<long, HallFigures> Fighters { get; } = [];
    public BossOrders Orders { get; } = new(Boss);
    public bool IsOver { get; set; }

    public HallFigures FiguresOf(PlayerActor player) => Fighters.GetValueOrDefault(player.Character.Number) ?? (Fighters[player.Character.Number] = new());
}

internal sealed class HallFigures
{
    public long Dealt { get; set; }
    public long Taken { get; set; }
    public long Healed { get; set; }
    public int Deaths { get; set; }
    public long Score => Dealt + Healed;
}
