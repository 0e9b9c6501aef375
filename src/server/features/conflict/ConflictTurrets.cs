/*
 * Holds the turrets of one conflict, looked up on its host at construction: Wake calls them up,
 * Fire lets each shoot when its pause is over, and Withdraw takes away those still standing.
 */
namespace Server;

/// <summary>Each realm has a turret on contested ground, which shoots at the other's fighters until it is destroyed. Kills need none.</summary>
internal sealed class ConflictTurrets(Conflict conflict)
{
    private const int SecondsBetweenShots = 3, PercentOfHealth = 4;

    /// <summary>
    /// In a death match the list stays empty, so the methods below do nothing. An id that finds no
    /// monster is dropped.
    /// </summary>
    private readonly List<Monster> turrets = conflict.Row.Type == E_FIELD_CONFLICT.DEATH_MATCH
        ? []
        : [.. new[] { conflict.Row.TarskTurret, conflict.Row.HollinTurret }.Select(turret => conflict.Host.Find(turret % (uint)SceneManager.SERVER_SCENEID_BASE_NUMBER)).OfType<Monster>()];

    private MapHost Host => conflict.Host;

    public void Wake()
    {
        turrets.ForEach(static turret => turret.Zone.Call());
        if (turrets.Count > 0)
            Host.Broadcast(new SC_ConflictFieldPrepareMapNpcBuff());
    }

    /// <summary>To be called each second.</summary>
    public void Fire()
    {
        // Without a target NextShot stays as it is, so a rested turret shoots on the first call
        // after it gets one.
        foreach (var turret in turrets.Where(turret => turret is { IsDead: false, Target: not null } && Host.World.Clock.Now >= turret.NextShot))
        {
            var target = turret.Target!.Body;
            turret.NextShot = Host.World.Clock.Now.AddSeconds(SecondsBetweenShots);
            Host.Broadcast(new SC_ActorClientStateByAttack { attackerActorId = turret.Id, victimActorId = target.Id, clientState = (int)AIStateTypes.Attack });
            // The damage goes by the victim's own maximum: with 1000 health a shot takes 40,
            // however strong he is.
            Host.World.Get<Vitals>().Hurt(target, turret, target.MaxHealth * PercentOfHealth / 100, isShown: true);
        }
    }

    public void Withdraw()
    {
        foreach (var turret in turrets.Where(static turret => !turret.IsDead))
            turret.Zone.Withdraw(turret);
    }
}
