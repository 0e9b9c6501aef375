using System.Runtime.InteropServices;
using static E_SKILL_SLOT_POS;

namespace Server;

internal sealed record SkillUsed(Actor User, SkillLevelData Level);

/// <summary>
/// Judges the skills that clients use and the hits that they report. A report names victims but no damage: that is computed here
/// with the client's own formula, from the same random numbers, so the number that was shown is the one that counts.
/// </summary>
internal sealed class Attacks : Feature
{
    /// <summary>Clocks and connections are not exact.</summary>
    private static readonly TimeSpan CooldownTolerance = TimeSpan.FromSeconds(1);

    /// <summary>No motion or projectile lasts longer.</summary>
    private static readonly TimeSpan LongestSkill = TimeSpan.FromSeconds(15);

    /// <summary>Nobody keeps up more than five attacks a second; some may arrive at once.</summary>
    private static readonly TimeSpan ShortestUse = TimeSpan.FromSeconds(0.2), LongestRush = TimeSpan.FromSeconds(1);

    /// <summary>So long a client may strike on before it hears that its actor is blinded.</summary>
    private static readonly TimeSpan Latency = TimeSpan.FromSeconds(0.5);

    /// <summary>The size of those involved, and how far they move until the news of it is here.</summary>
    private const float ReachTolerance = 8;

    /// <summary>The projectiles of so many uses may be on their way at a time.</summary>
    private const int UsesUnderWay = 3;

    private DamageRules Rules => field ??= new(Tables.Find<CommonConfigData>);
    private SkillTriggerSource Triggers => field ??= SkillTriggerSource.Read(World.Settings.Tables);

    protected override void Register()
    {
        OnInHost<CS_ActorUseSkill>((sender, use) => Judge(sender, use.userActorId, use.skillUid, use.skillLevelIndex));
        OnInHost<CS_ActorAttackSkill>(Hit);
        OnInHost<CS_ActorStateSkill>(ApplyStates);
        When<HostEntered>(entered => Seed(entered.Actor));
    }

    private void Seed(PlayerActor player)
    {
        player.DamageRandom.SetSeed(World.Random.Next());
        player.Send(new SC_AttackRandomSeed { randSeed = player.DamageRandom.GetSeed() });
    }

    private void Judge(PlayerActor sender, uint userId, uint skillUid, uint levelIndex) =>
        sender.Send(new SC_ActorUseSkillResult { userActorId = userId, skillUid = skillUid, result = Use(sender.FindControlled(userId), levelIndex) });

    private E_RESULT Use(Actor? user, uint levelIndex)
    {
        var result = Check(user, levelIndex);
        if (result != E_RESULT.SUCCESSED)
            return result;
        if (user is not Monster && !KeepsPace(user!))
            return E_RESULT.FAILED_SKILL_FAILED_NO_COOLDOWN;

        Begin(user!, Tables.Find<SkillLevelData>(levelIndex)!);
        return result;
    }

    private bool KeepsPace(Actor user)
    {
        if (user.BusyUntil > Clock.Now + LongestRush)
            return false;
        user.BusyUntil = (user.BusyUntil > Clock.Now ? user.BusyUntil : Clock.Now) + ShortestUse;
        return true;
    }

    /// <summary>Whether the skill may be used now. Its cooldown goes on when its level is changed.</summary>
    public E_RESULT Check(Actor? user, uint levelIndex)
    {
        if (user is null)
            return E_RESULT.FAILED_SKILL_FAILED_SYSTEM;
        if (FindOwn(user, levelIndex) is not { } level)
            return E_RESULT.FAILED_SKILL_FAILED_NO_SKILL;
        if (user.IsDead || IsHindered(user, level))
            return E_RESULT.FAILED_SKILL_FAILED_STATE;
        if (user is not Monster && user.Cooldowns.Any(cooldown => cooldown.Key.SkillIndex == level.SkillIndex && Clock.Now + CooldownTolerance < cooldown.Value))
            return E_RESULT.FAILED_SKILL_FAILED_NO_COOLDOWN;
        return E_RESULT.SUCCESSED;
    }

    public void Begin(Actor user, SkillLevelData level)
    {
        user.SkillUses[level] = (user.SkillUses.GetValueOrDefault(level).Count + 1, Clock.Now);
        user.Cooldowns[level] = Clock.Now.AddSeconds(level.CoolDown * (1 - user.GetValue(StatusData.StatusTypes.CooltimeRatio)));
        World.Raise(new SkillUsed(user, level));
    }

    private SkillLevelData? FindOwn(Actor user, uint levelIndex) => user.Skills.Contains((int)levelIndex) ? Tables.Find<SkillLevelData>(levelIndex) : null;

    /// <summary>As the clients have it: nobody is too silenced or disarmed to evade, to change his shape and strike in it, or to use what he specializes in.</summary>
    private bool IsHindered(Actor user, SkillLevelData level)
    {
        var isUnbroken = user is CharacterActor { SkillPlaces: var places } && places.GetValueOrDefault(level.Index)
            is WEAPON_EVADE or WEAPON_ACTIVE or (>= SPECIALIZE_ACTIVE and <= SIEGE_SKIRMISH_SPECIALIZE_ACTIVE) or AWAKEN_TRANSFORMATION_ACTIVE or AWAKEN_TRANSFORMATION_ATTACK_ACTIVE;
        var isNormalAttack = (E_SKILL_TYPE)Tables.Find<Skill>(level.SkillIndex)!.Type == E_SKILL_TYPE.NORMAL_ATTACK;
        return user.Has(E_STATE_WORK.UNCONTROL_ALL) || user.Has(E_STATE_WORK.UNCONTROL_HORROR)
            || !isUnbroken && user.Has(isNormalAttack ? E_STATE_WORK.UNCONTROL_ATTACK : E_STATE_WORK.UNCONTROL_SKILL);
    }

    /// <summary>What a report speaks of, unless the sender has no right to it.</summary>
    private Blow? FindBlow(PlayerActor sender, uint attackerId, uint levelIndex, int trigger, int function)
    {
        if (sender.FindControlled(attackerId) is not { IsDead: false } attacker || FindOwn(attacker, levelIndex) is not { } level)
            return null;
        if (attacker is not Monster && Clock.Now - attacker.SkillUses.GetValueOrDefault(level).Last > LongestSkill)
            return null;
        return Triggers.Functions.GetFunction(level.SkillIndex, trigger, function) is { } found ? new Blow(attacker, level, found, (trigger, function)) : null;
    }

    /// <summary>Nobody escapes a blow by being seen elsewhere.</summary>
    private static bool Reaches(Blow blow, Actor victim)
    {
        var reach = Math.Max(blow.Function.Reach, Math.Max(blow.Level.DistanceCm, blow.Level.DistanceDashCm) / 100f) + ReachTolerance;
        var place = blow.Attacker.Body.Position;
        return place.DistanceTo(victim.Position) <= reach || place.DistanceTo(victim.ReportedPosition) <= reach;
    }

    /// <summary>Each use of a skill lands each of its blows once on everybody, or as often as its projectiles can.</summary>
    private static bool IsDue(Blow blow, Actor victim)
    {
        if (blow.Attacker is Monster)
            return true;

        var (uses, most) = (blow.Attacker.SkillUses[blow.Level].Count, blow.Function.MostHits);
        ref var landed = ref CollectionsMarshal.GetValueRefOrAddDefault(blow.Attacker.BlowsLanded, (blow.Level.Index, blow.Place, victim.Id), out _);
        landed = Math.Max(landed, (uses - UsesUnderWay) * most);
        return landed < uses * most && landed++ >= 0;
    }

    private void Hit(PlayerActor sender, CS_ActorAttackSkill report)
    {
        // Gathering draws no random numbers, and its report carries no seed.
        if (report is { attackSyncRandSeed: 0, victimActorIdArr: [var only] } && sender.Host.Find(only) is Harvest harvest)
        {
            World.Get<Harvests>().Finish(sender, harvest);
            return;
        }

        var blow = FindBlow(sender, report.attackerActorId, report.skillLevelIndex, report.skillTriggerIndex, report.skillFunctionIndex);
        var hits = blow is { Function.DamageRatio: > 0 } ? Repeat(sender, blow, report) : [];

        // Whatever became of this report, the next one goes on where the client's generator stands.
        if (hits.Count > 0 && sender.DamageRandom.GetSeed() != report.attackSyncRandSeed)
            Engine.Log.Warning($"The damage of skill level {report.skillLevelIndex} is not what the client has shown.");
        sender.DamageRandom.SetSeed(report.attackSyncRandSeed);

        foreach (var (victim, hit) in hits.DistinctBy(hit => hit.Victim))
        {
            if (Reaches(blow!, victim) && IsDue(blow!, victim))
                Land(blow!.Attacker, victim, hit);
        }
    }

    /// <summary>As the client has rolled it: its actor may have struck before it heard that he is blinded, or that he sees again.</summary>
    private List<(Actor Victim, DamageResult Hit)> Repeat(PlayerActor sender, Blow blow, CS_ActorAttackSkill report)
    {
        var (random, blindness) = (sender.DamageRandom, blow.Attacker.States.Find(static state => state.Row.WorkType == E_STATE_WORK.UNCONTROL_BLIND));
        var first = random.GetSeed();
        var hits = Roll(sender, blow, report.victimActorIdArr, isBlind: blindness is not null);
        var last = random.GetSeed();
        if (hits.Count == 0 || last == report.attackSyncRandSeed || Clock.Now - blindness?.Began > Latency)
            return hits;

        random.SetSeed(first);
        var others = Roll(sender, blow, report.victimActorIdArr, isBlind: blindness is null);
        if (random.GetSeed() == report.attackSyncRandSeed)
            return others;
        random.SetSeed(last);
        return hits;
    }

    /// <summary>All draws come first, as in the client, which hears of no death or level before it has reported.</summary>
    private List<(Actor Victim, DamageResult Hit)> Roll(PlayerActor sender, Blow blow, uint[] victimIds, bool isBlind)
    {
        var (attacker, skill) = (blow.Attacker.AsCombatant() with { Stats = blow, ZeroAccuracy = isBlind }, SkillDamage.Of(Tables.Find<Skill>(blow.Level.SkillIndex)!, blow.Level));
        return
        [
            .. from victim in victimIds.Select(sender.Host.Find).OfType<Actor>()
               let hit = DamageCalc.Roll(Rules, sender.DamageRandom, sender.Host.Map.Type, attacker, victim.AsCombatant(), skill, blow.Function.DamageRatio)
               select (victim, hit),
        ];
    }

    private void Land(Actor attacker, Actor victim, DamageResult hit)
    {
        if (victim.IsDead)
            return;
        if (!attacker.IsEnemyOf(victim))
        {
            World.Get<Revenges>().ExplainPeace(attacker, victim);
            return;
        }
        if (hit.IsMiss)
        {
            World.Raise(new Attacked(victim, attacker, 0));
            return;
        }

        World.Get<Vitals>().Hurt(victim, attacker, States.Absorb(victim, hit.Damage), isShown: true);
        Vitals.Heal(attacker, (uint)hit.HpStolen);
    }

    private void ApplyStates(PlayerActor sender, CS_ActorStateSkill report)
    {
        var blow = FindBlow(sender, report.attackerActorId, report.skillLevelIndex, report.skillTriggerIndex, report.skillFunctionIndex);
        if (blow is null)
            return;

        var indices = blow.Function.StateIndex > 0 ? [blow.Function.StateIndex] : blow.Level.ActiveStateIndices;
        foreach (var target in report.victimActorIdArr.Distinct().Select(sender.Host.Find).OfType<Actor>().Where(target => Reaches(blow, target) && IsDue(blow, target)))
        {
            // Harm is for enemies and help for the others, whomever the report names.
            foreach (var row in indices.Select(index => Tables.Find<StateData>(index)).OfType<StateData>())
            {
                if (blow.Attacker.IsEnemyOf(target) == (row.BuffType == E_STATE_BUFF_TYPE.BAD))
                    World.Get<States>().Apply(target, row, blow.Attacker);
            }
        }
    }

    private sealed record Blow(Actor Attacker, SkillLevelData Level, SkillFunction Function, (int Trigger, int Function) Place) : IStatusReader
    {
        /// <summary>The attacker's stats, with what his options add to this skill.</summary>
        public float GetValue(StatusData.StatusTypes statusType) => Attacker.GetValue(statusType) + Attacker.SkillBonuses.GetValueOrDefault((Level.SkillIndex, statusType));
    }
}
