namespace Server;

/// <summary>A field boss picks no attack in a client: all who see it are told the same one.</summary>
internal sealed class BossOrders(Monster boss)
{
    /// <summary>Seconds from one order to the next.</summary>
    private const double AttackPause = 2.5, SkillPause = 4;

    /// <summary>The clients were last told that the boss fights.</summary>
    private bool isOn;
    private DateTime nextOrder;
    private uint orders;

    /// <summary>Time to attack again, if it has a target. To be called twice a second or so.</summary>
    public void Give()
    {
        var (host, now) = (boss.Host, boss.Host.World.Clock.Now);
        if (isOn != boss.Target is not null)
        {
            isOn = !isOn;
            host.Broadcast(new SC_ActorChangeAttackTarget { actorId = boss.Id, targetActorId = boss.Target?.Body.Id ?? 0 });
        }
        if (boss.Target is not { } target || now < nextOrder)
            return;

        var ready = boss.UsableLevels().Where(level => boss.Cooldowns.GetValueOrDefault(level) <= now).ToArray();
        if (ready.Length == 0)
            return;

        var chosen = ready[host.World.Random.Next(ready.Length)];
        boss.Cooldowns[chosen] = now.AddSeconds(chosen.CoolDown);
        nextOrder = now.AddSeconds(chosen.CoolDown > 0 ? SkillPause : AttackPause);
        boss.Zone.SendToViewers(new SC_ActorUseSkillCommand { actorId = boss.Id, targetActorId = target.Body.Id, skillLevelIndex = chosen.Index, skillUid = ++orders });
    }
}
