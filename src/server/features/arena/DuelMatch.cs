using static FIELD_STATE;

namespace Server;

/// <summary>One duel, from the gathering to the way home.</summary>
internal sealed class DuelMatch(ArenaPVPRuleData rule, Side[] sides) : Battle(sides)
{
    private readonly HashSet<long> ready = [];
    private int roundsPlayed;

    /// <summary>The winner that the clients heard of last; null for a draw or none.</summary>
    private Side? told;

    public ArenaPVPRuleData Rule => rule;

    protected override E_SQUAD_TYPE SquadType => E_SQUAD_TYPE.ARENA_PVP_SUQAD;
    protected override bool IsFighting => Phase is ARENA_PLAY or ARENA_PLAY_OVERTIME;

    private Duels Duels => World.Get<Duels>();

    public override void OnEntered(PlayerActor actor)
    {
        base.OnEntered(actor);
        Host.Broadcast(new SC_ArenaPvpPlayerCharList { playerCharListArr = System.Array.ConvertAll(sides, DescribeSide) });
        if (Phase == ARENA_ENTER)
            actor.Send(new SC_ArenaPvpRequestReadyEnterScene());
    }

    /// <summary>The client has loaded everybody.</summary>
    public void OnReady(PlayerActor actor)
    {
        ready.Add(actor.Character.Number);
        if (Phase == ARENA_ENTER && sides.All(side => FightersOf(side).Any()) && Host.Players.All(player => ready.Contains(player.Character.Number)))
            Introduce();
    }

    public override void OnDied(CharacterActor fighter)
    {
        base.OnDied(fighter);
        if (!IsFighting)
            return;

        OpponentOf(SideOf(fighter.Character)).Score++;
        Host.Broadcast(new SC_ArenaPvpScoreBoard { scoreArr = DescribeScores() });
        if (sides.Any(side => side.Score >= rule.ModeRoundGoal))
            EndRound();
    }

    protected override void OnGathering()
    {
        SeatResidents();
        Resume();
        Begin(ARENA_ENTER, rule.EnterStateTime, Introduce);
    }

    protected override void OnAbandoned(Side side)
    {
        if (Phase != ARENA_AWARDS && Phase != ARENA_LEAVE)
            Award(OpponentOf(side), leaver: side);
    }

    /// <summary>Everybody is paid already.</summary>
    protected override void OnEnded(RunEnd end)
    {
    }

    private Side OpponentOf(Side side) => sides.First(other => other != side);

    private void Introduce()
    {
        // Somebody never came.
        if (sides.FirstOrDefault(side => !FightersOf(side).Any()) is { } absent)
            Award(OpponentOf(absent), leaver: absent);
        else
            Begin(ARENA_ENTER_SCENE, rule.EnterSceneStateTime, BeginRound);
    }

    private void BeginRound()
    {
        foreach (var side in sides)
            side.Score = 0;
        LineUp();
        Begin(ARENA_READY, rule.PlayReadyStateTime, () => Begin(ARENA_PLAY, rule.PlayStateTime, RunOut));
        Host.Broadcast(new SC_ArenaPvpPlayerReady
        {
            actorHpArr = [.. sides.SelectMany(FightersOf).Select(fighter => new ArenaCharHp { actorId = (int)fighter.Id, currentHp = (int)fighter.Health, maxHp = (int)fighter.MaxHealth })],
        });
    }

    /// <summary>Who has more health left when the time is up has won; the last seconds decide between equals.</summary>
    private void RunOut()
    {
        if (Leader() is null && Phase == ARENA_PLAY && rule.PlayOvertimeStateTime > 0)
        {
            Begin(ARENA_PLAY_OVERTIME, rule.PlayOvertimeStateTime, RunOut);
            return;
        }
        if (Leader() is { } leader)
            leader.Score++;
        EndRound();
    }

    private Side? Leader()
    {
        var (first, second) = (HealthOf(sides[0]), HealthOf(sides[1]));
        return first > second ? sides[0] : second > first ? sides[1] : null;
    }

    private float HealthOf(Side side) => FightersOf(side).Sum(fighter => fighter.Health / (float)fighter.MaxHealth);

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
                Award(sides[0].RoundsWon == sides[1].RoundsWon ? null : sides.MaxBy(side => side.RoundsWon), leaver: null);
        });
        TellRound(winner);
    }

    private void TellRound(Side? winner)
    {
        told = winner;
        Host.Broadcast(new SC_ArenaPvpRoundScore { scoreArr = DescribeScores(), lastWinRealm = winner?.Team ?? E_REALM.NONE });
    }

    /// <summary>Books the duel for everybody, once, and tells those who are here.</summary>
    /// <param name="winner">Null for a draw.</param>
    private void Award(Side? winner, Side? leaver)
    {
        if (State == RunState.Over)
            return;

        // The clients choose the last film by whom they were told of last, who need not have won the whole.
        if (told != winner)
            TellRound(winner);
        Begin(ARENA_AWARDS, rule.AwardsStateTime, () => Begin(ARENA_LEAVE, rule.LeaveStateTime, static () => { }));
        foreach (var side in sides)
        {
            foreach (var fighter in side.Fighters)
                Book(fighter, side == leaver, winner is null ? null : side == winner, winner);
        }
        End(RunEnd.Cleared);
    }

    private void Book(Character fighter, bool hasLeft, bool? won, Side? winner)
    {
        if (hasLeft)
        {
            Duels.Forfeit(fighter);
            return;
        }

        var (oldLeague, oldScore) = (Duels.LeagueOf(fighter).Index, Duels.RecordOf(fighter).Score);
        var reward = Duels.Finish(fighter, won);
        if (Host.Players.FirstOrDefault(player => player.Character.Number == fighter.Number) is not { } actor)
            return;

        var record = Duels.RecordOf(fighter);
        actor.Send(new SC_ArenaPvpMatchResult
        {
            eResult = E_RESULT.SUCCESSED,
            matchResult = DescribeFigures(fighter),
            matchTime = (int)Elapsed.TotalSeconds,
            winRealm = winner?.Team ?? E_REALM.NONE,
            penaltyRankScore = -record.Penalty,
            lastPenaltyServerTime = record.PenaltyTime,
        });
        record.Penalty = 0;
        actor.Send(Duels.DescribeRecord(fighter, oldScore));
        actor.Send(Duels.DescribeRank(fighter, oldLeague));
        actor.Send(new SC_ArenaPvpMatchReward { eResult = E_RESULT.SUCCESSED, invenResult = reward });
    }

    private ArenaPlayerMatchResult DescribeFigures(Character fighter)
    {
        var (own, other) = (SideOf(fighter), OpponentOf(SideOf(fighter)));
        return new()
        {
            killCount = (uint)other.Fighters.Sum(enemy => FiguresOf(enemy).Deaths),
            deathCount = (uint)FiguresOf(fighter).Deaths,
            damageAmount = (ulong)FiguresOf(fighter).Dealt,
            healAmount = (ulong)FiguresOf(fighter).Healed,
            rank = own.RoundsWon >= other.RoundsWon ? 1u : 2,
        };
    }

    private ArenaPvpPlayerChar[] DescribeSide(Side side) =>
    [
        .. side.Fighters.Select(fighter => new ArenaPvpPlayerChar
        {
            charRealm = fighter.Realm,
            realmAsTeam = side.Team,
            charNo = fighter.Number,
            charIndex = (uint)fighter.Class,
            charNick = fighter.Name,
            lv = fighter.Level,
            rankScore = Duels.RecordOf(fighter).Score,
        }),
    ];

    private ArenaScore[] DescribeScores() => System.Array.ConvertAll(sides, static side => new ArenaScore
    {
        realm = side.Team,
        partyJoinKey = side.Key,
        goalScore = side.Score,
        winRound = (byte)side.RoundsWon,
    });
}
