namespace Server;

/// <summary>Turrets of two sides that fight each other. Each shoots at the other side's fighters until it is destroyed.</summary>
internal sealed class Turrets(IEnumerable<Monster> all)
{
    private const int SecondsBetweenShots = 3, PercentOfHealth = 4;

    private readonly List<Monster> turrets = [.. all];

    /// <returns>Whether there are any.</returns>
    public bool Wake()
    {
        turrets.ForEach(static turret => turret.Zone.Call());
        return turrets.Count > 0;
    }

    /// <summary>To be called each second of the fight.</summary>
    public void Fire()
    {
        foreach (var turret in turrets)
        {
            var (host, now) = (turret.Host, turret.Host.World.Clock.Now);
            if (turret.IsDead || now < turret.NextShot || (turret.Target?.Body ?? FindResident(turret)) is not { } target)
                continue;
            turret.NextShot = now.AddSeconds(SecondsBetweenShots);
            host.Broadcast(new SC_ActorClientStateByAttack { attackerActorId = turret.Id, victimActorId = target.Id, clientState = (int)AIStateTypes.Attack });
            host.World.Get<Vitals>().Hurt(target, turret, target.MaxHealth * PercentOfHealth / 100, isShown: true);
        }
    }

    public void Withdraw()
    {
        foreach (var turret in turrets.Where(static turret => !turret.IsDead))
            turret.Zone.Withdraw(turret);
    }

    /// <summary>As any monster, a turret notices players by itself, but no residents.</summary>
    private static StandIn? FindResident(Monster turret) => turret.Host.Actors.OfType<StandIn>()
        .Where(resident => !resident.IsDead && turret.IsEnemyOf(resident) && resident.Position.DistanceTo(turret.Position) <= turret.Row.ChaseRange)
        .MinBy(resident => resident.Position.DistanceTo(turret.Position));
}
