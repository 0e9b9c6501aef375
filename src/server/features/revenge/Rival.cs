namespace Server;

/// <summary>A resident who roams a field around his home, and hunts the player whose client moves him.</summary>
internal class Rival(MapHost host, Character character) : StandIn(host, character)
{
    private const float Sight = 18, Leash = 45, Beat = 7, Pace = 3;

    /// <summary>His wounds heal slowly, so that whom he has killed can come back and win.</summary>
    private const int TicksToHeal = 400;

    /// <summary>Puts him at his home, where everybody sees him come.</summary>
    public static void Send(Rival rival)
    {
        rival.Host.Add(rival);
        (rival.Position, rival.Health) = (rival.Home, rival.MaxHealth);
        rival.Host.Broadcast(new SC_ActorSpawn { actorInfo = rival.Describe() });
    }

    /// <summary>Call it once in that time, as long as he lives.</summary>
    public void Roam(TimeSpan tick)
    {
        if (Owner is { } prey)
        {
            if (!IsPrey(prey) || Position.DistanceTo(Home) > Leash)
                HandOver(null);
            return;
        }

        // Who was led away from home goes back before he hunts again.
        if (Position.DistanceTo(Home) <= Leash / 2 && Host.Players.FirstOrDefault(player => IsPrey(player) && player.Position.DistanceTo(Position) <= Sight) is { } found)
            HandOver(found);
        else
            Patrol(tick);
    }

    /// <summary>Clients make the character anew for that.</summary>
    /// <param name="owner">Whom he hunts now; null when he goes home.</param>
    public void HandOver(PlayerActor? owner)
    {
        Owner = owner;
        Host.Broadcast(new SC_ActorRemove { actorId = Id });
        Host.Broadcast(new SC_ActorSpawn { actorInfo = Describe() });
    }

    public virtual bool IsPrey(PlayerActor player) => !player.IsDead && IsEnemyOf(player);

    /// <summary>No client reports where he is, so he counts as in the area of whom he hunts.</summary>
    public void TellArea() => Host.Broadcast(new SC_CharacterRegion
    {
        charNo = Character.Number,
        regionType = E_REGION_TYPE.AREA,
        regionIndex = (uint)(Owner?.AreaIndex ?? 0),
        regionAction = E_REGION_ACTION.ENTER,
    });

    protected override PlayerActorInfo Complete(PlayerActorInfo info)
    {
        base.Complete(info).areaIndex = Owner?.AreaIndex ?? 0;
        return info;
    }

    private void Patrol(TimeSpan tick)
    {
        // Up and down, a walk each way.
        var turn = Host.World.Clock.Epoch / 8 % 2 == 0 ? Beat : -Beat;
        var goal = Home with { fZ = Home.fZ + turn };
        Vitals.Heal(this, MaxHealth / TicksToHeal);
        if (Position.DistanceTo(goal) < 1)
            return;
        Host.Broadcast(new SC_ActorMove { actorId = Id, pos = Position, posTarget = goal });
        Position = Position.Towards(goal, Pace * (float)tick.TotalSeconds);
    }
}
