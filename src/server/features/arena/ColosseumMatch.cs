namespace Server;

/// <summary>What a fighter has done to others in a match of the colosseum.</summary>
internal sealed class ColosseumFigures
{
    public int Kills { get; set; }

    /// <summary>Enemies whom he had wounded when a comrade brought them down.</summary>
    public int Assists { get; set; }

    /// <summary>Blows at an enemy who was fighting a comrade of his just then.</summary>
    public int Supports { get; set; }
}

/// <summary>One match of the colosseum: team against team, in rounds. The dead come back; the side with more kills wins the round.</summary>
internal sealed class ColosseumMatch(Colosseum colosseum, ArenaRuleData rule, Side[] sides) : ArenaMatch(colosseum, rule, sides)
{
    private readonly Dictionary<long, ColosseumFigures> deeds = [];

    /// <summary>By victim, who has hurt it in this life of his.</summary>
    private readonly Dictionary<long, HashSet<long>> wounds = [];

    /// <summary>By player, whom he aims at.</summary>
    private readonly Dictionary<uint, uint> aims = [];

    protected override E_SQUAD_TYPE SquadType => E_SQUAD_TYPE.ARENA_COLOSSEUM_SUQAD;

    public void OnHurt(CharacterActor victim, CharacterActor attacker)
    {
        if (!wounds.TryGetValue(victim.Character.Number, out var attackers))
            wounds.Add(victim.Character.Number, attackers = []);
        if (attackers.Add(attacker.Character.Number) && attackers.Count > 1)
            DeedsOf(attacker.Character).Supports++;
    }

    public void OnKilled(CharacterActor victim, CharacterActor killer)
    {
        DeedsOf(killer.Character).Kills++;
        if (!wounds.Remove(victim.Character.Number, out var attackers))
            return;
        foreach (var helper in Sides.SelectMany(static side => side.Fighters).Where(fighter => fighter.Number != killer.Character.Number && attackers.Contains(fighter.Number)))
            DeedsOf(helper).Assists++;
    }

    /// <summary>Shows the place to the side of the one who points at it, and to himself.</summary>
    public void Point(PlayerActor actor, CS_ArenaColosseumPosActionCmd request)
    {
        var notice = new SC_ArenaColosseumPosActionCmd
        {
            result = E_RESULT.SUCCESSED,
            actorId = actor.Id,
            realm = SideOf(actor.Character).Team,
            actionCmd = request.actionCmd,
            actionPos = request.actionPos,
        };
        foreach (var comrade in Host.Players.Where(player => player.Squad.Key == actor.Squad.Key))
            comrade.Send(notice);
    }

    /// <summary>Tells how many opponents everybody has on him. Who picks a comrade is none.</summary>
    public void Aim(PlayerActor actor, uint target)
    {
        aims[actor.Id] = Host.Find(target)?.Squad.Key == actor.Squad.Key ? 0 : target;
        TellAims();
    }

    /// <summary>Everybody's figures, the best first.</summary>
    public ArenaColosseumCharPlayResult[] DescribeResults() =>
    [
        .. Ranking().Select(fighter => new ArenaColosseumCharPlayResult { charData = Describe(fighter, SideOf(fighter)), playData = DescribePlay(fighter) }),
    ];

    public override void OnLeft(PlayerActor actor)
    {
        if (aims.Remove(actor.Id))
            TellAims();
        base.OnLeft(actor);
    }

    protected override Side? Leader() => Sides[0].Score == Sides[1].Score ? null : Sides.MaxBy(static side => side.Score);

    protected override BNLib.Packet DescribeFighters() => new SC_ArenaColosseumPlayerCharList
    {
        playerCharListArr = [.. Sides.Select(static side => side.Fighters.Select(fighter => Describe(fighter, side)).ToArray())],
    };

    protected override ArenaPlayerMatchResult DescribeFigures(Character fighter)
    {
        var play = DescribePlay(fighter);
        return new()
        {
            killCount = play.killCount,
            deathCount = play.deathCount,
            damageAmount = play.damageAmount,
            healAmount = play.healAmount,
            supportCount = play.supportCount,
            assistCount = play.assistCount,
            // Among his comrades, as everybody's figures are listed.
            rank = (uint)Ranking().Where(other => SideOf(other) == SideOf(fighter)).TakeWhile(other => other.Number != fighter.Number).Count() + 1,
        };
    }

    protected override ArenaMvp DescribeBest()
    {
        var best = new ArenaMvp();
        (best.killActorId, best.killCount) = Best(static play => play.killCount);
        (best.damageActorId, best.damageAmount) = Best(static play => play.damageAmount);
        (best.healActorId, best.healAmount) = Best(static play => play.healAmount);
        (best.supportActorId, best.supportCount) = Best(static play => play.supportCount);
        return best;
    }

    private void TellAims() => Host.Broadcast(new SC_ArenaColosseumTargetingCount
    {
        targetArr = [.. aims.Values.Where(static aimed => aimed != 0).CountBy(static aimed => aimed)
            .Select(static aimed => new ArenaColosseumTargetingCount { actorId = aimed.Key, count = (byte)aimed.Value })],
    });

    private static ArenaColosseumPlayerChar Describe(Character fighter, Side side) => new()
    {
        charRealm = fighter.Realm,
        realmAsTeam = side.Team,
        charNo = fighter.Number,
        charIndex = (uint)fighter.Class,
        charNick = fighter.Name,
        lv = fighter.Level,
    };

    /// <summary>No actor when nobody has done any of it.</summary>
    private (uint ActorId, T Amount) Best<T>(Func<ArenaPlayData, T> amountOf) where T : struct, IComparable<T> =>
        Sides.SelectMany(FightersOf).Select(fighter => (fighter.Id, Amount: amountOf(DescribePlay(fighter.Character)))).Where(static entry => entry.Amount.CompareTo(default) > 0)
            .DefaultIfEmpty().MaxBy(static entry => entry.Amount);

    private ColosseumFigures DeedsOf(Character fighter) => deeds.GetValueOrDefault(fighter.Number) ?? (deeds[fighter.Number] = new());

    private List<Character> Ranking() =>
    [
        .. Sides.SelectMany(static side => side.Fighters).OrderByDescending(fighter => DeedsOf(fighter).Kills)
            .ThenByDescending(fighter => FiguresOf(fighter).Dealt + FiguresOf(fighter).Healed).ThenByDescending(fighter => DeedsOf(fighter).Assists),
    ];

    private ArenaPlayData DescribePlay(Character fighter)
    {
        var (figures, own) = (FiguresOf(fighter), DeedsOf(fighter));
        return new()
        {
            killCount = (uint)own.Kills,
            deathCount = (uint)figures.Deaths,
            damageAmount = (ulong)figures.Dealt,
            healAmount = (ulong)figures.Healed,
            supportCount = (uint)own.Supports,
            assistCount = (uint)own.Assists,
        };
    }
}
