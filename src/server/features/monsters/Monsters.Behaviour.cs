namespace Server;

// Strolling, noticing, fighting and giving up.
internal sealed partial class Monsters
{
    /// <summary>How much more damage another player must have dealt for a monster to turn to him.</summary>
    private const float TurnThreshold = 1.2f;

    /// <summary>A chase ends about this far from the target.</summary>
    private const float Reach = 2;

    private const int LeastSecondsBetweenStrolls = 6, MostSecondsBetweenStrolls = 14;

    /// <summary>A client's monster stands still when it has arrived, so the order to chase is repeated.</summary>
    private static readonly TimeSpan ChaseOrderInterval = TimeSpan.FromSeconds(0.5);

    /// <summary>So long a blow draws a monster out of its zone, and a revived character stays unnoticed.</summary>
    private static readonly TimeSpan Anger = TimeSpan.FromSeconds(6), Grace = TimeSpan.FromSeconds(3);

    /// <summary>Who stood up on the spot has so long to strike again, a boss's entrance included.</summary>
    private static readonly TimeSpan TimeToGoOn = TimeSpan.FromSeconds(15);

    /// <summary>The clients begin a cut-scene a little after the server, as they load it first.</summary>
    private static readonly TimeSpan CutSceneTolerance = TimeSpan.FromSeconds(1);

    /// <summary>Monsters notice players by themselves. This makes one that is idle fight somebody else, such as a resident.</summary>
    public void Provoke(Monster monster, Actor enemy)
    {
        if (monster is { IsDead: false, Target: null, IsReturning: false } && CanChase(monster, enemy) && monster.Threat.TryAdd(enemy, 0))
            Fight(monster);
    }

    private void Think(SpawnZone zone)
    {
        zone.UpdateViewers();
        foreach (var monster in zone.Monsters)
        {
            if (monster.IsDead)
                continue;
            Walk(monster);
            if (monster.Target is null)
                Idle(monster);
            else
                Fight(monster);
        }
    }

    private static void Walk(Monster monster)
    {
        if (monster.Has(E_STATE_WORK.UNCONTROL_ALL) || monster.Has(E_STATE_WORK.UNCONTROL_MOVE))
            return;
        if (monster.Target is null || monster.Position.DistanceTo(monster.Destination) > Reach)
            monster.MoveTo(monster.Position.Towards(monster.Destination, monster.GetValue(StatusData.StatusTypes.MovingSpeed) * (float)Tick.TotalSeconds));
        monster.IsReturning &= monster.Position.DistanceTo(monster.Home) > Reach;
    }

    private void Idle(Monster monster)
    {
        if (monster.Fallen.Count > 0 && !monster.Fallen.Exists(MayGoOn))
            Recover(monster);
        if (monster.IsReturning)
            return;
        if (monster.Zone.Viewers.Find(player => Notices(monster, player)) is { } prey)
        {
            monster.Threat.TryAdd(prey, 0);
            Fight(monster);
        }
        else if (Clock.Now >= monster.NextOrder)
        {
            PlanStroll(monster);
        }
    }

    private bool Notices(Monster monster, PlayerActor player) =>
        monster.Position.DistanceTo(player.Position) <= monster.Row.ChaseRange && Clock.Now - player.Revivals.Last > Grace && CanChase(monster, player);

    /// <summary>
    /// Whoever fights it from outside the zone is followed there, but not without end: its own blows may have thrown him out.
    /// A boss with hours of its own cannot be hurt from there, and stays.
    /// </summary>
    private bool CanChase(Monster monster, Actor enemy)
    {
        var lastBlow = monster.Target == enemy && enemy.LastHurt > monster.LastHurt ? enemy.LastHurt : monster.LastHurt;
        var leash = monster.Zone.Row.ChaseRadius * (Clock.Now - lastBlow < Anger && !FieldBosses.IsTimed(monster) ? 2 : 1);
        return enemy is { IsDead: false, Controller: { } player } and not PlayerActor { AirRoute: not null } && monster.Zone.Viewers.Contains(player)
            && monster.IsEnemyOf(enemy) && enemy.Position.DistanceTo(monster.Zone.Centre) <= leash;
    }

    /// <summary>Only a client knows where one can walk.</summary>
    private void PlanStroll(Monster monster)
    {
        var range = monster.Place.IdleMoveRange;
        monster.NextOrder = Clock.Now.AddSeconds(World.Random.Next(LeastSecondsBetweenStrolls, MostSecondsBetweenStrolls));
        if (range >= 1)
            monster.Owner?.Send(new SC_ActorRandomMovePathReq { actorId = monster.Id, posOrigin = monster.Home, moveRange = (uint)range });
    }

    private static void Stroll(PlayerActor sender, CS_ActorMovePathResp path)
    {
        if (sender.FindControlled(path.actorId) is not Monster { IsDead: false, Target: null, IsReturning: false } monster || path.nPathNode == 0)
            return;
        var goal = path.pathNodes[path.nPathNode - 1].destPos;
        if (goal.IsValid && goal.DistanceTo(monster.Home) <= monster.Place.IdleMoveRange + Reach)
            Send(monster, goal);
    }

    private void Fight(Monster monster)
    {
        var target = monster.Threat.Keys
            .Where(enemy => CanChase(monster, enemy))
            .MaxBy(enemy => (monster.Threat[enemy] + 1) * (enemy == monster.Target ? TurnThreshold : 1));
        if (target is null)
        {
            GiveUp(monster);
            return;
        }
        if (target == monster.Target && Clock.Now < monster.NextOrder)
            return;

        monster.Fallen.Clear();

        // In the target's own client, an evade is judged as its player sees it.
        monster.Zone.HandOver(monster, target.Controller);
        SetTarget(monster, target);
        monster.NextOrder = Clock.Now + ChaseOrderInterval;
        Send(monster, target.Position);
    }

    /// <summary>The clients show their view and gauge of a great boss while it fights.</summary>
    private static void SetTarget(Monster monster, Actor? target)
    {
        var hasChanged = monster.Target is null != target is null;
        monster.Target = target;
        if (hasChanged && monster.Row.Type == E_MOB_TYPE.FIELD_BOSS)
            monster.Host.Broadcast(new SC_BossBattlePos { actorId = monster.Id, isBattleState = target is not null });
    }

    private void GiveUp(Monster monster)
    {
        SetTarget(monster, null);
        monster.IsReturning = true;
        monster.Fallen.AddRange(monster.Threat.Keys.OfType<PlayerActor>().Where(MayGoOn));
        monster.Threat.Clear();
        States.RemoveAll(monster);
        if (monster.Fallen.Count == 0)
            Recover(monster);
        Send(monster, monster.Home);
    }

    /// <summary>Who pays to stand up on the spot goes on where he was.</summary>
    private bool MayGoOn(PlayerActor enemy) =>
        enemy.Player.Actor == enemy && (enemy.IsDead || enemy.Revivals.InRow > 0 && Clock.Now - enemy.Revivals.Last < TimeToGoOn);

    private void Recover(Monster monster)
    {
        monster.Fallen.Clear();

        // Who has fallen before the boss of a field can come back and win.
        if (monster.Host.Rules.MonstersRecover && (monster.IsTurret || !monster.Zone.IsScheduled))
        {
            Vitals.Heal(monster, monster.MaxHealth);
            UpdatePhase(monster, monster.Phases.FirstOrDefault());
        }
    }

    private static void Send(Monster monster, Pos3D goal)
    {
        monster.Destination = goal;
        monster.Host.Broadcast(new SC_ActorMove { actorId = monster.Id, pos = monster.Position, targetActorId = monster.Target?.Body.Id ?? 0, posTarget = goal });
    }

    private void Retaliate(Attacked attacked)
    {
        var attacker = attacked.Attacker.Fighter ?? attacked.Attacker;
        if (attacked.Victim is not Monster monster || attacker is not (PlayerActor or Bot))
            return;

        monster.Threat[attacker] = monster.Threat.GetValueOrDefault(attacker) + attacked.Amount;
        if (monster.IsDead)
            return;

        (monster.LastHurt, monster.IsReturning) = (Clock.Now, false);
        if (monster.Phases.LastOrDefault(phase => monster.Health * 100L <= monster.MaxHealth * phase.HpRatio) is { } due && due.Phase > monster.Phase!.Phase)
            UpdatePhase(monster, due);
        Fight(monster);
    }

    /// <summary>Only its owner's client knows which attack a monster has picked.</summary>
    private static void ShowAttack(SkillUsed used)
    {
        if (used.User is not Monster monster)
            return;
        var notice = new SC_ActorClientStateByAttack
        {
            attackerActorId = monster.Id,
            victimActorId = monster.Target?.Body.Id ?? 0,
            clientState = (int)monster.StateOf(used.Level.SkillIndex),
        };
        monster.Host.Broadcast(notice, except: monster.Owner);
    }

    private void UpdatePhase(Monster monster, MobPhaseEntryData? phase)
    {
        if (phase is null || phase == monster.Phase)
            return;

        monster.Phase = phase;
        monster.Host.Broadcast(new SC_ActorMobPhaseChange { actorId = monster.Id, phaseEntryIndex = phase.EntryIndex, phaseNo = phase.Phase });
        if (Tables.Find<StateData>(phase.ActiveStateIndex) is not { } state)
            return;

        // A cut-scene that shows the new phase holds the monster for as long.
        if (Tables.Find<MovieSceneData>(phase.PhaseStartMovieScene) is { } scene)
            monster.Host.After(TimeSpan.FromSeconds(scene.Time) + CutSceneTolerance, Apply);
        else
            Apply();

        void Apply()
        {
            if (monster.Phase == phase)
                World.Get<States>().Apply(monster, state, monster);
        }
    }
}
