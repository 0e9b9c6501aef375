/*
 * Changes the health of actors and announces what changed. Hurt takes health, broadcasts it,
 * raises Attacked and, when the blow killed, hands over to Die, which raises Died last. Heal and
 * Regenerate both add health through Restore, which caps it, but only Heal raises Healed. A timer
 * for each opened host drives Regenerate, which reads the LastHurt that Hurt writes.
 */
namespace Server;

/// <param name="Amount">What it lost; 0 for a blow that missed.</param>
internal sealed record Attacked(Actor Victim, Actor Attacker, uint Amount);

internal sealed record Healed(Actor Actor, uint Amount);

internal sealed record Died(Actor Victim, Actor Killer);

/// <summary>Health: damage, healing, regeneration and death.</summary>
internal sealed class Vitals : Feature
{
    /// <summary>A character that was not hurt since the last regeneration recovers this much faster.</summary>
    private const float RestFactor = 4;

    private static readonly TimeSpan RegenerationPeriod = TimeSpan.FromSeconds(5);

    protected override void Register() => When<HostOpened>(opened => opened.Host.Every(RegenerationPeriod, () => Regenerate(opened.Host)));

    /// <param name="isShown">The attacker's client has computed and shown the number already.</param>
    public void Hurt(Actor victim, Actor attacker, uint damage, bool isShown)
    {
        if (victim.IsDead || IsInvincible(victim, attacker))
            return;

        // Capped so that the unsigned health cannot wrap below 0. With DEAD_IMMUNE one point
        // stays: 50 damage on 30 health takes 29.
        var lost = Math.Min(damage, victim.Health - (victim.Has(E_STATE_WORK.DEAD_IMMUNE) ? 1u : 0));
        victim.Health -= lost;
        // Gives back the amount instead of the old value, so other changes made to the health
        // meanwhile survive.
        World.OnRollback(() => victim.Health += lost);
        // A blow of 0 counts too and ends the faster recovery.
        victim.LastHurt = Clock.Now;
        if (victim is CharacterActor struck && attacker is CharacterActor striker)
            struck.LastDuel = striker.LastDuel = Clock.Now;
        victim.Host.Broadcast(isShown
            ? new SC_ActorAttack { attackerActorId = attacker.Id, victimActorId = victim.Id, damage = damage, remainHp = victim.Health }
            : new SC_ActorDamage { actorId = victim.Id, damage = damage, currentHp = victim.Health, fromServer = 1 });

        World.Raise(new Attacked(victim, attacker, lost));
        // Comes after Attacked is raised, so the last blow is reported before the death.
        if (victim.IsDead)
            Die(victim, attacker);
    }

    public static void Heal(Actor actor, uint amount)
    {
        if (Restore(actor, amount) is not (> 0 and var healed))
            return;
        actor.Host.Broadcast(new SC_ActorHeal { actorId = actor.Id, healHp = healed, currentHp = actor.Health });
        actor.Host.World.Raise(new Healed(actor, healed));
    }

    private static uint Restore(Actor actor, uint amount)
    {
        // With 90 of 100 health an amount of 25 restores 10; the dead and those under
        // UNCONTROL_HEAL get 0.
        var healed = actor.IsDead || actor.Has(E_STATE_WORK.UNCONTROL_HEAL) ? 0 : Math.Min(amount, actor.MaxHealth - actor.Health);
        actor.Health += healed;
        return healed;
    }

    /// <summary>
    /// &amp;&amp; binds tighter than ||: INVINCIBLE_PK stops blows from characters only, the other
    /// two states stop them from anyone.
    /// </summary>
    private static bool IsInvincible(Actor victim, Actor attacker) =>
        victim.Has(E_STATE_WORK.INVINCIBLE) || victim.Has(E_STATE_WORK.INVINCIBLE_EVENT) || attacker is CharacterActor && victim.Has(E_STATE_WORK.INVINCIBLE_PK);

    private void Die(Actor victim, Actor killer)
    {
        // Seconds go out as milliseconds: 10 become 10000.
        var (revivals, wait) = victim is PlayerActor player ? (World.Get<Revival>().InRow(player), player.Host.Rules.SecondsToStandUp(player) * 1000) : (0, 0);
        if (victim is CharacterActor fallen)
            fallen.KillsInRow = 0;
        victim.Host.Broadcast(victim is CharacterActor && killer is CharacterActor winner
            ? new SC_ActorPvPDead { actorId = victim.Id, killerActorId = killer.Id, resurrectCount = (ushort)revivals, revivalCooltime = wait, continuousKillCount = ++winner.KillsInRow }
            : new SC_ActorDead { actorId = victim.Id, killerActorId = killer.Id, resurrectCount = (ushort)revivals, revivalCooltime = wait });
        World.Raise(new Died(victim, killer));
    }

    /// <summary>By a message that shows no number.</summary>
    private void Regenerate(MapHost host)
    {
        foreach (var player in host.Players)
        {
            // Rest needs more than 5 seconds without a blow: HPRegen 10 then gives 40, otherwise
            // 10.
            var factor = Clock.Now - player.LastHurt > RegenerationPeriod ? RestFactor : 1;
            if (Restore(player, (uint)(player.GetValue(StatusData.StatusTypes.HPRegen) * factor)) > 0)
                host.Broadcast(new SC_CharacterHP { charNo = player.Character.Number, CurrentHP = player.Health });
        }
    }
}
