namespace Server;

/// <summary>What a character has paid for the run that it is in. If it is still there when the character comes back to no run, the server or the line has broken off, and it is given back.</summary>
internal sealed class RunFee
{
    public Reward[] Paid { get; set; } = [];

    /// <summary>The dungeon that counts its entries; 0 for none.</summary>
    public int LimitedMap { get; set; }

    /// <summary>Something was given back, and he has yet to hear of it.</summary>
    public bool IsBack { get; set; }
}

/// <summary>Feeds every <see cref="TimedRun"/> with what happens on its host, answers for its clock, and takes back who lost the connection.</summary>
internal sealed class Runs : Feature
{
    protected override void Register()
    {
        OnInHost<CS_IndunPlayPause>(SetClock);
        When<HostEntered>(entered => RunOf(entered.Actor)?.Enter(entered.Actor));
        // Before the leaver's bots are sent away.
        When<HostLeft>(left =>
        {
            if (RunOf(left.Actor) is not { } run)
                return;
            if (!World.IsEnding && !left.Actor.Player.HasLostConnection)
            {
                if (run.FiguresOf(left.Actor.Character) is { IsOnTheWay: true, Dealt: 0 })
                {
                    GiveBack(left.Actor.Character);
                    run.OnMissed(left.Actor.Character);
                }
                Keep(left.Actor.Character, new());
            }
            run.OnLeft(left.Actor);
            run.Party?.Leave(left.Actor);
        }, order: -1);
        When<StoodStill>(gap =>
        {
            foreach (var run in World.Get<Hosts>().Running.Select(static host => host.Rules).OfType<TimedRun>().Where(run => run.LeaveOut(gap.Time)))
                run.Host.Broadcast(ClockOf(run, hasChanged: true));
        });
        When<LostOnTheWay>(static lost =>
        {
            if (RunOf(lost.Actor) is not { } run)
                return;
            run.FiguresOf(lost.Actor.Character).IsOnTheWay = true;
            run.Await(lost.Actor);
            run.Party?.Leave(lost.Actor);
        });
        When<Attacked>(Count);
        When<Healed>(healed => RunOf(healed.Actor)?.FiguresOf(healed.Actor)?.Healed += healed.Amount);
        When<Revived>(revived => RunOf(revived.Actor)?.FiguresOf(revived.Actor.Character).Revivals += 1);
        When<Died>(died =>
        {
            RunOf(died.Victim)?.FiguresOf(died.Victim)?.Deaths += 1;
            if (died.Victim is CharacterActor character)
                RunOf(character)?.OnDied(character);
        });
        When<WaveCleared>(cleared => (cleared.Zone.Host.Rules as TimedRun)?.OnWaveCleared(cleared.Zone, cleared.Wave));
        When<Reconnected>(back => Return(back.Player), order: int.MinValue);
        WhenInGame(GiveBack, order: -1);
        When<HostEntered>(entered =>
        {
            if (entered.Actor.Host.Rules is not FieldRules || entered.Actor.Character.State<RunFee>() is not { IsBack: true } fee)
                return;
            fee.IsBack = false;
            World.Get<Chats>().Tell(entered.Actor.Player, ChatMessageType.STATIC_NOTICE, TextEnum.Dungeon_TicketIsBack);
        });
        Fills((Character character, ref SC_Reconnect reply) =>
        {
            if (FindLeft(character) is { } run)
                reply.mapIndex = run.Host.Map.SceneID;
        });
        Cheat(E_CHEAT_TYPE.DUNGEON_CLEAR, (player, _) =>
        {
            if (player.Actor is not { } actor || RunOf(actor) is not { State: not RunState.Over } run)
                return false;

            run.End(RunEnd.Cleared);
            return true;
        });
    }

    /// <summary>Call it when the character has its place on the host.</summary>
    public static void Keep(Character character, RunFee fee) => (character.State<RunFee>().Paid, character.State<RunFee>().LimitedMap) = (fee.Paid, fee.LimitedMap);

    /// <summary>After a login. False when there is no party's run that waits for him.</summary>
    public bool TryLeadBack(Player player)
    {
        if (FindWaiting(player.Character) is not { } run)
            return false;
        World.Get<Dungeons>().LeadBack(player, run);
        return true;
    }

    private TimedRun? FindWaiting(Character character) => FindLeft(character) is { WayBack: not null } run && run.Awaits(character) ? run : null;

    private void GiveBack(Player player)
    {
        var character = player.Character;
        if (player.Actor is { } actor ? RunOf(actor) is not null : FindWaiting(character) is not null)
            return;

        // It may go on without him, and then pays him nothing.
        if (character.State<RunFee>().Paid.Length > 0)
            FindLeft(character)?.CountOut(character);
        GiveBack(character);
    }

    /// <summary>What he has paid for a run that pays him nothing, if there is something.</summary>
    public void GiveBack(Character character)
    {
        var fee = character.State<RunFee>();
        if (fee.Paid.Length > 0)
        {
            World.Grant(character, E_REWARD_WHY.NONE, fee.Paid);
            fee.IsBack = true;
        }
        if (fee.LimitedMap != 0)
            character.State<DungeonLog>().RecordOf(fee.LimitedMap).Entries--;
        Keep(character, new());
    }

    private static TimedRun? RunOf(Actor actor) => actor.Host.Rules as TimedRun;

    private static void SetClock(PlayerActor actor, CS_IndunPlayPause request)
    {
        if (RunOf(actor) is not { State: not RunState.Over } run)
            actor.Player.Refuse<SC_IndunPlayPause>(E_RESULT.FAILED_INVALID_USER_HOST_STATE);
        else
            actor.Send(ClockOf(run, hasChanged: request.pause ? run.Pause() : run.Resume()));
    }

    private static SC_IndunPlayPause ClockOf(TimedRun run, bool hasChanged) => new()
    {
        result = hasChanged ? E_RESULT.SUCCESSED : E_RESULT.FAILED_NO_CHANGES,
        paused = run.State != RunState.Playing,
        playingTime = (int)run.Elapsed.TotalSeconds,
    };

    private static void Count(Attacked hit)
    {
        if (RunOf(hit.Victim) is not { } run)
            return;
        run.FiguresOf(hit.Victim)?.Taken += hit.Amount;
        run.FiguresOf(hit.Attacker)?.Dealt += hit.Amount;
        // Nobody fights while the clock stands.
        if (hit.Attacker is CharacterActor attacker && run.Resume())
            attacker.Controller?.Send(ClockOf(run, hasChanged: true));
    }

    /// <summary>The run in which the connection was lost, if it still goes on.</summary>
    private TimedRun? FindLeft(Character character) =>
        World.Get<Hosts>().Running.FirstOrDefault(host => host.Serial == character.State<Whereabouts>().AwayOn)?.Rules is TimedRun { State: not RunState.Over } run
        && run.TakesBack(character) ? run : null;

    private void Return(Player player)
    {
        if (FindLeft(player.Character) is not { } run)
            return;
        var left = run.FiguresOf(player.Character).Left;
        World.Get<Hosts>().Return(player, run.Host, left?.Position ?? run.Start, left?.Health);
    }
}
