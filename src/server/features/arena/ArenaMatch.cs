using static FIELD_STATE;

namespace Server;

/// <summary>One match of an arena, from the gathering to the way home.</summary>
internal abstract class ArenaMatch(Arena arena, ArenaRuleData rule, Side[] sides) : Battle(sides)
{
    /// <summary>The client's clock may be a little ahead, and it asks only once.</summary>
    private static readonly TimeSpan Tolerance = TimeSpan.FromSeconds(1);

    private readonly HashSet<long> ready = [], came = [];

    /// <summary>Those who have left. All but those who never saw the arena have lost with it.</summary>
    private readonly HashSet<long> gone = [];
    private readonly Dictionary<long, DateTime> deaths = [];
    private int roundsPlayed;

    /// <summary>It ended early, as a whole side has left.</summary>
    private bool isCalled;

    /// <summary>The winner that the clients heard of last; null for a draw or none.</summary>
    private Side? told;

    public Arena Arena => arena;
    public ArenaRuleData Rule => rule;

    public override bool TakesBack(Character character) => base.TakesBack(character) && !gone.Contains(character.Number);

    protected override bool IsFighting => Phase is ARENA_PLAY or ARENA_PLAY_OVERTIME;

    public override void OnEntered(PlayerActor actor)
    {
        came.Add(actor.Character.Number);
        base.OnEntered(actor);
        Host.Broadcast(DescribeFighters());
        if (Phase == ARENA_ENTER)
            actor.Send(arena.Kind.RequestReady());
    }

    /// <summary>The client has loaded everybody.</summary>
    public void OnReady(PlayerActor actor)
    {
        ready.Add(actor.Character.Number);
        if (Phase == ARENA_ENTER && sides.All(side => side.Fighters.All(IsHere)) && Host.Players.All(player => ready.Contains(player.Character.Number)))
            Introduce();
    }

    /// <summary>Once all others are introduced, it is too late.</summary>
    public override void Excuse(Character character, Character? heir)
    {
        if (Phase is not (IDLE or ARENA_ENTER))
            return;
        base.Excuse(character, heir);
        if (Phase == ARENA_ENTER)
            Host.Broadcast(DescribeFighters());
    }

    public override void OnMissed(Character character) => gone.Add(character.Number);

    public override void OnDied(CharacterActor fighter)
    {
        base.OnDied(fighter);
        deaths[fighter.Character.Number] = World.Clock.Now;
        if (AddScore(OpponentOf(SideOf(fighter.Character)).Team, 1) && IsFighting && fighter is StandIn)
            Host.After(TimeSpan.FromSeconds(rule.ResurrectDelayTime), () => ReviveIn(fighter));
    }

    /// <summary>The goal ends the round.</summary>
    /// <returns>False when nobody fights now.</returns>
    public bool AddScore(E_REALM team, int points)
    {
        if (!IsFighting)
            return false;

        sides.First(side => side.Team == team).Score += points;
        var notice = arena.Kind.ScoreBoard();
        notice.scoreArr = DescribeScores();
        Host.Broadcast(notice);
        if (sides.Any(side => side.Score >= rule.ModeRoundGoal) || Phase == ARENA_PLAY_OVERTIME && Leader() is not null)
            EndRound();
        return true;
    }

    public override E_RESULT CheckRevival(PlayerActor actor) =>
        World.Clock.Now + Tolerance < deaths.GetValueOrDefault(actor.Character.Number).AddSeconds(rule.ResurrectDelayTime)
            ? E_RESULT.FAILED_ARENA_RESURRECT_COOLDOWN_TIME
            : E_RESULT.SUCCESSED;

    protected override void OnGathering()
    {
        SeatResidents();
        Resume();
        Begin(ARENA_ENTER, rule.EnterStateTime, Introduce);
    }

    protected override void OnDeserted(Character fighter)
    {
        if (Phase != ARENA_AWARDS && Phase != ARENA_LEAVE && gone.Add(fighter.Number))
            arena.Forfeit(fighter);
    }

    protected override void OnAbandoned(Side side)
    {
        // Who is still loading the map hears of his victory when he has come.
        if (Phase == ARENA_AWARDS || Phase == ARENA_LEAVE || Phase == ARENA_ENTER && !FightersOf(OpponentOf(side)).Any())
            return;
        isCalled = true;
        Award(OpponentOf(side));
    }

    /// <summary>Everybody is paid already.</summary>
    protected override void OnEnded(RunEnd end)
    {
    }

    /// <summary>The side that would win the round now; null for none.</summary>
    protected abstract Side? Leader();

    /// <summary>Both sides, as the clients list them.</summary>
    protected abstract BNLib.Packet DescribeFighters();

    protected abstract ArenaPlayerMatchResult DescribeFigures(Character fighter);

    protected virtual ArenaMvp DescribeBest() => default;

    protected Side OpponentOf(Side side) => sides.First(other => other != side);

    private bool IsHere(Character fighter) => FightersOf(SideOf(fighter)).Any(actor => actor.Character.Number == fighter.Number);

    private void ReviveIn(CharacterActor fighter)
    {
        if (IsFighting && fighter.IsDead)
            StandUp(fighter);
    }

    private void Introduce()
    {
        foreach (var absent in sides.SelectMany(static side => side.Fighters).Where(fighter => !IsHere(fighter) && !came.Contains(fighter.Number)))
            OnDeserted(absent);
        if (sides.FirstOrDefault(IsDeserted) is { } missing)
        {
            foreach (var absent in missing.Fighters)
                OnDeserted(absent);
            Award(OpponentOf(missing));
            return;
        }
        Begin(ARENA_ENTER_SCENE, rule.EnterSceneStateTime, BeginRound);
    }

    private void BeginRound()
    {
        foreach (var side in sides)
            side.Score = 0;
        foreach (var player in Host.Players.Concat(Awaited.Values))
            Revival.StartAnew(player);
        LineUp();
        Begin(ARENA_READY, rule.PlayReadyStateTime, () => Begin(ARENA_PLAY, rule.PlayStateTime, RunOut));
        var notice = arena.Kind.PlayerReady();
        notice.actorHpArr = [.. sides.SelectMany(FightersOf).Select(fighter => new ArenaCharHp { actorId = (int)fighter.Id, currentHp = (int)fighter.Health, maxHp = (int)fighter.MaxHealth })];
        Host.Broadcast(notice);
    }

    /// <summary>Who leads when the time is up has won; the last seconds decide between equals.</summary>
    private void RunOut()
    {
        if (Leader() is null && Phase == ARENA_PLAY && rule.PlayOvertimeStateTime > 0)
        {
            Begin(ARENA_PLAY_OVERTIME, rule.PlayOvertimeStateTime, RunOut);
            return;
        }
        if (Leader() is { } leader)
            leader.Score = Math.Max(leader.Score, OpponentOf(leader).Score + 1);
        EndRound();
    }

    private void EndRound()
    {
        roundsPlayed++;
        var winner = sides[0].Score == sides[1].Score ? null : sides.MaxBy(side => side.Score);
        if (winner is not null)
            winner.RoundsWon++;
        Begin(ARENA_END, rule.PlayEndStateTime, () =>
        {
            if (roundsPlayed < rule.ModeMaxRoundCount && sides.All(side => side.RoundsWon < rule.ModeWinRoundCount))
                BeginRound();
            else
                Award(sides[0].RoundsWon == sides[1].RoundsWon ? null : sides.MaxBy(side => side.RoundsWon));
        });
        TellRound(winner);
    }

    private void TellRound(Side? winner)
    {
        told = winner;
        var notice = arena.Kind.RoundScore();
        (notice.scoreArr, notice.lastWinRealm) = (DescribeScores(), winner?.Team ?? E_REALM.NONE);
        Host.Broadcast(notice);
    }

    /// <summary>Books the match for everybody, once, and tells those who are here.</summary>
    /// <param name="winner">Null for a draw.</param>
    private void Award(Side? winner)
    {
        if (State == RunState.Over)
            return;

        // The clients choose the last film by whom they were told of last, who need not have won the whole.
        if (told != winner)
            TellRound(winner);
        Begin(ARENA_AWARDS, rule.AwardsStateTime, () => Begin(ARENA_LEAVE, rule.LeaveStateTime, static () => { }));
        foreach (var side in sides)
        {
            foreach (var fighter in side.Fighters.Where(fighter => !gone.Contains(fighter.Number)))
                World.TryPart(() => Book(fighter, winner is null ? null : side == winner, winner));
        }
        End(RunEnd.Cleared);
    }

    private void Book(Character fighter, bool? won, Side? winner)
    {
        var (oldLeague, oldScore) = (arena.LeagueOf(fighter).Index, arena.RecordOf(fighter).Score);
        var reward = arena.Finish(fighter, won);
        // Also of one who has just lost the connection: he is paid, and has used his ticket.
        Runs.Keep(fighter, new());
        if (Host.Players.FirstOrDefault(player => player.Character.Number == fighter.Number) is not { } actor)
            return;

        var (record, result, pay) = (arena.RecordOf(fighter), arena.Kind.MatchResult(), arena.Kind.MatchReward());

        // The client takes an earlier match's penalty off the difference, so the old score is the one before that.
        oldScore += record.Penalty;
        (result.eResult, result.matchResult, result.mvp) = (E_RESULT.SUCCESSED, DescribeFigures(fighter), DescribeBest());
        (result.matchTime, result.winRealm) = ((int)Elapsed.TotalSeconds, winner?.Team ?? E_REALM.NONE);
        (result.penaltyRankScore, result.lastPenaltyServerTime, record.Penalty) = (record.Penalty, record.PenaltyTime, 0);
        if (isCalled && result is SC_ArenaColosseumMatchResult early)
            (early.isCalledGame, early.calledGameTarskScore, early.calledGameHollinScore) = (true, sides[0].Score, sides[1].Score);
        (pay.eResult, pay.invenResult) = (E_RESULT.SUCCESSED, reward);
        actor.Send(result);
        actor.Send(arena.DescribeRecord(fighter, oldScore));
        actor.Send(arena.DescribeRank(fighter, oldLeague));
        actor.Send(pay);
    }

    private ArenaScore[] DescribeScores() => System.Array.ConvertAll(sides, static side => new ArenaScore
    {
        realm = side.Team,
        partyJoinKey = side.Key,
        goalScore = side.Score,
        winRound = (byte)side.RoundsWon,
    });
}
