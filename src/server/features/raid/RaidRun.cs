using static FIELD_STATE;

namespace Server;

/// <summary>A party against one boss. What they have taken of his health when the time is up, or nobody stands any more, is their rating.</summary>
internal class RaidRun(IndunRuleData rule, long key, int[] bots, E_SQUAD_TYPE squadType = E_SQUAD_TYPE.RAID_SUQAD) : Contest
{
    private const int SecondsOfScene = 5, SecondsToReady = 4, SecondsOfReward = 1, SecondsToLeave = 600, SecondsDead = 20;

    /// <summary>How far behind the start the residents stand.</summary>
    private const float Behind = 2;

    private readonly Dictionary<long, SC_IndunResult> results = [];

    protected override TimeSpan? TimeLimit => null;

    public IndunRuleData Rule => rule;

    public override BotParty Party { get; } = new(squadType, key, bots);

    /// <summary>Residents of the guild who come along.</summary>
    public IReadOnlyList<Character> Comrades { get; set; } = [];

    public virtual E_INDUN_ENTRY_MODE Mode => Dungeons.ModeOf(rule);

    public override (IndunRuleData, E_INDUN_ENTRY_MODE)? WayBack => (rule, Mode);

    /// <summary>How long they may fight, in seconds.</summary>
    protected virtual int FightSeconds => World.Tables.Find<IndunRulePartyRaidData>(rule.RefMapIndex)!.TimeLimitSec;

    /// <summary>Nobody fights before the countdown has ended.</summary>
    public override bool AreEnemies(Actor one, Actor other) => Phase == PARTY_RAID_PLAY && base.AreEnemies(one, other);

    public override int FreeRevivals => World.Tables.Find<IndunRulePartyRaidData>(rule.RefMapIndex)?.FreeReviveCount ?? 0;

    public override int? RevivalsOf(PlayerActor actor) => FiguresOf(actor.Character).Revivals;

    public override void OnEntered(PlayerActor actor)
    {
        base.OnEntered(actor);
        World.Get<Dungeons>().Guide(actor, rule);
        Party.Join(actor, Start);
        StandIn.Meet(actor);
        foreach (var (index, comrade) in Comrades.Where(comrade => !Knows(comrade)).ToList().Index())
            Seat(comrade, actor, Start with { fX = Start.fX + index * Behind, fZ = Start.fZ - Behind });
    }

    public override void OnLeft(PlayerActor actor)
    {
        base.OnLeft(actor);
        StandIn.Part(actor);
        if (Phase == PARTY_RAID_PLAY && !actor.Player.IsLoggingOut && FiguresOf(actor.Character).HasFought)
            OnGivenUp(actor.Character);
    }

    public override void OnDied(CharacterActor actor)
    {
        base.OnDied(actor);
        if (actor is StandIn standIn)
        {
            Host.After(TimeSpan.FromSeconds(SecondsDead), () =>
            {
                if (standIn.IsDead && Phase == PARTY_RAID_PLAY)
                    standIn.StandUp(standIn.Home);
            });
        }
    }

    public override void TellPhase(PlayerActor actor) => actor.Send(new SC_PartyRaidStatusNotify
    {
        fieldState = Phase,
        reaminTime = (int)Remaining.TotalMilliseconds,
        partyRaidPlayerData = DescribeMembers(),
    });

    /// <summary>For a client that has missed the end of the phase.</summary>
    public SC_PartyRaidFieldStateResponse DescribePhase() => new()
    {
        eResult = E_RESULT.SUCCESSED,
        fieldState = Phase,
        reaminTime = (int)Remaining.TotalMilliseconds,
        partyRaidPlayerData = DescribeMembers(),
    };

    /// <summary>Once more, without paying again; null before the end.</summary>
    public SC_IndunResult? ResultOf(Character character) => results.GetValueOrDefault(character.Number);

    protected override void OnGathering()
    {
        Resume();
        Begin(PARTY_RAID_ENTER_SCENE, SecondsOfScene, () => Begin(PARTY_RAID_READY, SecondsToReady, Fight));
    }

    protected override void OnEnded(RunEnd end)
    {
        var (rating, outcome) = (TakenPercent(), end switch
        {
            RunEnd.Cleared => PartyRaidResult.CLEARED,
            RunEnd.AllDead => PartyRaidResult.FAILED_ALL_DIE,
            _ => PartyRaidResult.FAILED_TIME_OUT,
        });
        var seconds = (uint)Math.Clamp(FightSeconds - Remaining.TotalSeconds, 0, FightSeconds);
        // The result comes before the last phase, with which the clients begin the ending.
        Begin(PARTY_RAID_REWARD, SecondsOfReward, () => Begin(PARTY_RAID_FINISH, SecondsToLeave, static () => { }));
        PayAll(character =>
        {
            if (end == RunEnd.Cleared)
                World.Raise(new Deed(character, DeedKind.ClearedDungeon, rule.RefMapIndex));
            var result = Pay(character, rating, outcome);
            (result.elapsedSec, result.sumOfDamages, result.partyRaidPlayerData) = (seconds, FiguresOf(character).Dealt, DescribeMembers());
            return [results[character.Number] = result];
        }, isWon: end == RunEnd.Cleared);
    }

    /// <param name="rating">How much of the boss's health was taken, in per cent.</param>
    protected virtual SC_IndunResult Pay(Character character, byte rating, PartyRaidResult outcome) =>
        World.Get<Raids>().Pay(character, rule, rating, outcome, FiguresOf(character).IsSupporter);

    /// <summary>He has fought, and leaves before the end.</summary>
    protected virtual void OnGivenUp(Character character) { }

    /// <summary>Whether the run waits for one who has fallen, though nobody else is left.</summary>
    protected virtual bool MayStandUp(PlayerActor actor) => World.Get<Revival>().IsFreeOnTheSpot(actor);

    private void Seat(Character comrade, PlayerActor leader, Pos3D place)
    {
        var standIn = Host.Add(new StandIn(Host, comrade) { Position = place, Home = place });
        standIn.Health = standIn.MaxHealth;
        FiguresOf(comrade);
        standIn.Obey(leader);
        standIn.JoinSquad(squadType, key);
    }

    private void Fight()
    {
        Begin(PARTY_RAID_PLAY, FightSeconds, () => End(RunEnd.TimeOut));
        Host.Every(TimeSpan.FromSeconds(1), Watch);
    }

    /// <summary>Bots stand up again by themselves, as long as somebody is left.</summary>
    private void Watch()
    {
        if (Phase != PARTY_RAID_PLAY)
            return;
        if (Host.Players.Count > 0 && Host.Actors.Where(static actor => actor is CharacterActor or Bot).All(actor => actor.IsDead && !(actor is PlayerActor player && MayStandUp(player))))
            End(RunEnd.AllDead);
        else
            Host.Players.ToList().ForEach(TellPhase);
    }

    /// <summary>How much of the boss's health was taken.</summary>
    protected byte TakenPercent()
    {
        var (left, all) = (0L, 0L);
        foreach (var monster in Host.Actors.OfType<Monster>())
            (left, all) = (left + monster.Health, all + monster.MaxHealth);
        return (byte)(all == 0 ? 100 : (all - left) * 100 / all);
    }

    protected PartyRaidPlayerData[] DescribeMembers() =>
    [
        .. Host.Actors.OfType<CharacterActor>().Select(actor => Describe(actor.Character.Number, FiguresOf(actor.Character))),
        .. Host.Actors.OfType<Bot>().Select(bot => Describe(bot.Id, FiguresOf(bot)!)),
    ];

    private static PartyRaidPlayerData Describe(long number, RunFigures figures)
    {
        return new()
        {
            charNo = (ulong)number,
            attackDamageAmount = ToInt(figures.Dealt),
            attackedDamageAmount = ToInt(figures.Taken),
            healAmount = ToInt(figures.Healed),
            deathCount = figures.Deaths,
            score = figures.Dealt + figures.Healed,
            isSupport = figures.IsSupporter,
        };

        static int ToInt(long amount) => (int)Math.Min(amount, int.MaxValue);
    }
}
