/*
 * Keeps the scores, the personal clocks and the monster times of one battlefield. Damage is
 * gathered per victim in wounds, and Count turns a death into points and seconds, which reach a
 * fighter through Earn. Play begins in OnGathering; from then on EndTimes looks every second for
 * fighters whose time is up, and OnEnded finishes the rest when the ground closes. IsOver marks a
 * fighter as done: after that he earns nothing, has no enemies and is not taken back.
 */
using static FIELD_STATE;

namespace Server;

/// <summary>What a fighter has done on a battlefield.</summary>
internal sealed class BattleFieldScore
{
    /// <summary>Null before he has come.</summary>
    public DateTime? Began { get; set; }

    /// <summary>What he can still spend.</summary>
    public int Score { get; set; }
    /// <summary>
    /// Moves with Score in Earn but is not lowered by UseScore, so what he spends does not cost him
    /// his rank.
    /// </summary>
    public int Total { get; set; }
    public int BonusSeconds { get; set; }
    public int Kills { get; set; }
    public int Assists { get; set; }
    public int Elites { get; set; }
    public int Dragons { get; set; }
    public int GoldBoxes { get; set; }
    public int SilverBoxes { get; set; }

    /// <summary>At the last dragon; 0 for none.</summary>
    public int DragonRank { get; set; }

    /// <summary>His time is up, or he has left.</summary>
    public bool IsOver { get; set; }
}

/// <summary>
/// Realm against realm on one ground with boxes, an elite monster and a dragon. Everybody has a time of his own, which grows with
/// what he does; the ground closes for all when the opening ends.
/// </summary>
internal sealed class BattleFieldRun(BattleFieldRuleData rule, DateTime closes, IReadOnlyList<Side> sides) : Battle(sides)
{
    private const int SecondsToLeave = 30, SecondsDead = 8, PrizeOfDragon = 14_000;

    private readonly Dictionary<long, BattleFieldScore> scores = [];

    /// <summary>By victim's id: who has hurt it since it last stood up, and how much.</summary>
    private readonly Dictionary<uint, Dictionary<CharacterActor, long>> wounds = [];

    /// <summary>When the monsters that have died come back, or came.</summary>
    private readonly Dictionary<Monster, DateTime> returns = [];

    public BattleFieldRuleData Rule => rule;

    public override bool Respawns => true;

    public override bool DelaysFirstWaves => true;

    public override int? RevivalCash => rule.ResurrectionCashCost;

    public override int? RevivalTickets => rule.ResurrectionTicketCost;

    protected override E_SQUAD_TYPE SquadType => E_SQUAD_TYPE.BATTLE_FIELD_SUQAD;

    protected override bool IsFighting => Phase == BATTLE_FIELD_PLAY;

    /// <summary>
    /// Keyed by character number, so a score outlasts the actor and is found again when the fighter
    /// comes back.
    /// </summary>
    public BattleFieldScore ScoreOf(Character character) => scores.GetValueOrDefault(character.Number) ?? (scores[character.Number] = new());

    public override bool TakesBack(Character character) => base.TakesBack(character) && !ScoreOf(character).IsOver;

    /// <summary>Whose time is up fights no more, and nobody fights him.</summary>
    public override bool AreEnemies(Actor one, Actor other) => base.AreEnemies(one, other) && !IsOut(one) && !IsOut(other);

    public override void OnEntered(PlayerActor actor)
    {
        // Only the first entry sets the start, so his time runs on while he is away.
        ScoreOf(actor.Character).Began ??= World.Clock.Now;
        base.OnEntered(actor);
        // Shares are keyed by actor and not by character, so each victim's shares are handed to
        // the actor that has just come in.
        foreach (var shares in wounds.Values)
            actor.TakeOver(shares);
        TellSpawns(actor);
        TellScore(actor);
    }

    public SC_BattleFieldScoreBoard DescribeScores() => new()
    {
        scoreBoard =
        [
            .. from fighter in Sides.SelectMany(FightersOf)
               let score = ScoreOf(fighter.Character)
               select new BattleFieldScoreBoardEntry { charNo = fighter.Character.Number, playScoreAccum = score.Total, killCount = score.Kills },
        ],
    };

    public bool AddTime(PlayerActor actor, int seconds)
    {
        Earn(actor, 0, seconds);
        return true;
    }

    public void UseScore(PlayerActor actor)
    {
        var score = ScoreOf(actor.Character);
        // Strengthen stands last, so the buff is applied only when all else holds, and the price
        // is taken only if the buff was applied. With a MaxScore of 100, a Score of 130 falls to
        // 30 and Total stays as it is.
        if (!IsFighting || IsOut(actor) || actor.IsDead || score.Score < rule.MaxScore || !Strengthen(actor, rule.ScoreStateIndex))
            return;
        score.Score -= rule.MaxScore;
        TellScore(actor);
    }

    /// <summary>The dearer way to stand up where one fell brings a buff.</summary>
    public void OnRevived(Revived revived)
    {
        if (revived.PaidWith == ResurrectCostType.CASH)
            Strengthen(revived.Actor, rule.ResurrectionStateIndex);
    }

    public void OnAttacked(Attacked attacked)
    {
        // Only blows by another CharacterActor are entered; a monster's blows and one's own give
        // no claim to a share.
        if (attacked.Attacker is not CharacterActor attacker || attacker == attacked.Victim)
            return;
        if (!wounds.TryGetValue(attacked.Victim.Id, out var shares))
            wounds.Add(attacked.Victim.Id, shares = []);
        shares[attacker] = shares.GetValueOrDefault(attacker) + attacked.Amount;
    }

    /// <summary>The last blow takes the kill; who else has hurt a player has helped.</summary>
    public void Count(Died died)
    {
        // Removed before any return below, so the victim stands up with no old wounds even when
        // its death scores nothing. Without any entered blows, shares is null.
        wounds.Remove(died.Victim.Id, out var shares);
        if (died.Victim is Monster monster)
        {
            returns[monster] = World.Clock.Now.AddSeconds(monster.Zone.Row.RespawnDelay);
            foreach (var player in Host.Players)
                TellSpawns(player);
        }
        // Points need the play phase and another CharacterActor as killer. A fighter killed by a
        // monster therefore does not get ScoreDie either.
        if (!IsFighting || died.Killer is not CharacterActor killer || killer == died.Victim)
            return;

        var score = ScoreOf(killer.Character);
        switch (died.Victim)
        {
            case CharacterActor victim:
                score.Kills++;
                Earn(killer, rule.ScoreKill, seconds: 15);
                // If A, B and C have hurt the victim and A strikes last, B and C each get an
                // assist and 5 seconds, however little they did.
                foreach (var helper in (shares ?? []).Keys.Where(helper => helper != killer))
                {
                    ScoreOf(helper.Character).Assists++;
                    Earn(helper, rule.ScoreAssist, seconds: 5);
                }
                Earn(victim, rule.ScoreDie, seconds: 0);
                break;
            // The mob indexes come from the rule and are no constants, so guards compare them. The
            // first match wins, and a monster that matches none scores nothing.
            case Monster { Row.Index: var index } when index == rule.GoldBoxMobIndex:
                score.GoldBoxes++;
                Earn(killer, 10, seconds: 10);
                break;
            case Monster { Row.Index: var index } when index == rule.SilverBoxMobIndex:
                score.SilverBoxes++;
                Earn(killer, 5, seconds: 5);
                break;
            case Monster { Row.Index: var index } when index == rule.EliteMobIndex:
                score.Elites++;
                Earn(killer, 20, seconds: 20);
                break;
            case Monster { Row.Index: var index } when index == rule.DragonBossMobIndex:
                score.Dragons++;
                ShareDragon(killer, shares ?? []);
                break;
        }
    }

    /// <summary>Only residents do it by themselves.</summary>
    public override int SecondsToStandUp(CharacterActor fallen) => IsFighting && fallen is StandIn ? SecondsDead : 0;

    protected override void OnGathering()
    {
        SeatResidents();
        Resume();
        // Counts whole seconds up to the closing time: 90.7 seconds left give 90. A closing time
        // already past gives 1, so the phase still begins and ends in the usual way.
        Begin(BATTLE_FIELD_PLAY, Math.Max(1, (int)(closes - World.Clock.Now).TotalSeconds), () => End(RunEnd.TimeOut));
        Host.Every(TimeSpan.FromSeconds(1), EndTimes);
    }

    /// <summary>Some come later than the rest.</summary>
    protected override void OnBegun()
    {
        base.OnBegun();
        // Those still dead have yet to come for the first time, so the delay of their first wave
        // counts here, and not the respawn delay as in Count.
        foreach (var monster in Host.Actors.OfType<Monster>().Where(static monster => monster.IsDead))
            returns[monster] = World.Clock.Now.AddSeconds(monster.Zone.Waves[0].Row.Delay);
    }

    /// <summary>Who leaves early keeps what he has earned.</summary>
    protected override void OnDeserted(Character fighter)
    {
        // Set before Replace; from here on TakesBack refuses him.
        ScoreOf(fighter).IsOver = true;
        Replace(fighter);
    }

    protected override void OnEnded(RunEnd end)
    {
        Begin(BATTLE_FIELD_FINISH, SecondsToLeave, static () => { });
        foreach (var actor in Host.Players.ToList())
            Finish(actor);
    }

    /// <summary>
    /// False means that the state has no row, and UseScore then charges nothing.
    /// </summary>
    private bool Strengthen(PlayerActor actor, int stateIndex)
    {
        if (World.Tables.Find<StateData>(stateIndex) is not { } state)
            return false;
        World.Get<States>().Apply(actor, state, actor, World.Clock.Now.AddSeconds(state.WorkTime));
        return true;
    }

    private bool IsOut(Actor actor) => actor is PlayerActor player && ScoreOf(player.Character).IsOver;

    private TimeSpan TimeLeft(BattleFieldScore score)
    {
        // The earlier of his own end and the closing time counts. Begun at 12:00 with a base of
        // 600 seconds and a bonus of 60, he may stay until 12:11, but only until 12:10 if the
        // ground closes then. Before he has come, his whole time is left.
        var ends = (score.Began ?? World.Clock.Now).AddSeconds(rule.PlayTimeBase + score.BonusSeconds);
        return (ends < closes ? ends : closes) - World.Clock.Now;
    }

    private void EndTimes()
    {
        foreach (var actor in Host.Players.Where(actor => !IsOut(actor) && TimeLeft(ScoreOf(actor.Character)) <= TimeSpan.Zero).ToList())
            Finish(actor);
    }

    /// <summary>His client takes him home; should it not, the server does.</summary>
    private void Finish(PlayerActor actor)
    {
        var (score, figures) = (ScoreOf(actor.Character), FiguresOf(actor.Character));
        // His own end and that of the ground may both lead here; the first sends the result and
        // the second stops.
        if (score.IsOver)
            return;
        score.IsOver = true;
        // Equal totals share a rank: with 90, 70 and 70 in his realm, the ranks are 1, 2 and 2.
        actor.Send(new SC_BattleFieldPlayResult
        {
            playTimeSec = (int)(World.Clock.Now - (score.Began ?? World.Clock.Now)).TotalSeconds,
            playScoreAccum = score.Total,
            // Within his realm, as on the board and in the week's ranking.
            playScoreRank = 1 + FightersOf(SideOf(actor.Character)).Count(other => ScoreOf(other.Character).Total > score.Total),
            killCountPlayer = score.Kills,
            assistCount = score.Assists,
            killedCount = figures.Deaths,
            killCountFieldBoss = score.Dragons,
            fieldBossContribRank = score.DragonRank,
            killCountGoldChest = score.GoldBoxes,
            killCountSilverChest = score.SilverBoxes,
            killCountSubBoss = score.Elites,
        });
        Host.After(TimeSpan.FromSeconds(SecondsToLeave), () => SendHome(actor));
    }

    /// <summary>What a player's score gains counts for the week at once, so nothing can take it.</summary>
    private void Earn(CharacterActor fighter, int points, int seconds)
    {
        var score = ScoreOf(fighter.Character);
        if (score.IsOver)
            return;
        // The ranking gets what has really changed. If 5 points are taken from a Total of 3, it
        // stops at 0 and the ranking moves by -3, not by -5.
        var before = score.Total;
        score.Score = Math.Max(0, score.Score + points);
        score.Total = Math.Max(0, score.Total + points);
        score.BonusSeconds = Math.Min(score.BonusSeconds + seconds, rule.PlayTimePlusLimit);
        // Fighters that are no players keep a score too, but enter no ranking and get no packet.
        if (fighter is not PlayerActor player)
            return;
        if (rule.IsRanked > 0 && score.Total != before)
            World.Get<Rankings>().Add(fighter.Character, E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE, score.Total - before);
        TellScore(player);
    }

    /// <summary>Everybody who has hurt it is paid, the more of his realm the better.</summary>
    private void ShareDragon(CharacterActor killer, Dictionary<CharacterActor, long> shares)
    {
        var ranking = shares.OrderByDescending(static share => share.Value).Select(static share => share.Key).ToList();
        // Summed once, before anyone is paid, so that Earn and the result packet agree on the
        // points.
        var (hollin, tarsk) = (Sum(E_REALM.HOLLIN), Sum(E_REALM.TARSK));
        foreach (var fighter in ranking)
        {
            ScoreOf(fighter.Character).DragonRank = ranking.IndexOf(fighter) + 1;
            Earn(fighter, PointsOf(fighter), seconds: 30);
        }
        // Pays every player whose time is not up, whether he fought or not. Who did not fight gets
        // a coin reward of 0, a score of 0 and the rank 0, since IndexOf gives -1.
        foreach (var player in Host.Players.Where(player => !IsOut(player)).ToList())
            World.TryPart(() => Pay(player));

        void Pay(PlayerActor player)
        {
            var hasFought = shares.ContainsKey(player);
            var prize = Reward.Of(E_REWARD_TYPE.COIN, hasFought ? PrizeOfDragon : 0);
            World.Get<KillRewards>().Give(player, E_REWARD_WHY.FIELD_BOSS, prize);
            player.Send(new SC_BattleFieldBossResult
            {
                contribHollin = hollin,
                contribTarsk = tarsk,
                myContribRank = ranking.IndexOf(player) + 1,
                mostContribChar = ranking.FirstOrDefault()?.Character.Number ?? 0,
                lastHitChar = killer.Character.Number,
                acquiredReward = prize,
                acquiredScore = hasFought ? PointsOf(player) : 0,
            });
        }

        long Sum(E_REALM realm) => shares.Where(share => share.Key.Realm == realm).Sum(static share => share.Value);

        // The realm with more damage gets 50 and the other 30. At 500 to 500 Hollin gets 50 and
        // Tarsk 30, because the tie goes to Hollin.
        int PointsOf(CharacterActor fighter) => (fighter.Realm == E_REALM.HOLLIN ? hollin >= tarsk : tarsk > hollin) ? 50 : 30;
    }

    private void TellScore(PlayerActor actor)
    {
        // The time left may fall below zero before the next look of EndTimes, so it is sent as 0
        // then.
        var score = ScoreOf(actor.Character);
        actor.Send(new SC_CharacterContextInfo
        {
            type = E_MAP_TYPE.BATTLE_FIELD,
            contextBattleField = new()
            {
                remainPlayTimeMsec = (int)Math.Max(0, TimeLeft(score).TotalMilliseconds),
                playTimeBonusAmountSec = score.BonusSeconds,
                playScore = score.Score,
                playScoreAccum = score.Total,
                killCountPlayer = score.Kills,
                killCountSubBoss = score.Elites,
                killCountFieldBoss = score.Dragons,
                killCountGoldChest = score.GoldBoxes,
                killCountSilverChest = score.SilverBoxes,
            },
        });
    }

    /// <summary>How many there can be of each kind, and when the next one comes, or the first of those that are there came.</summary>
    private void TellSpawns(PlayerActor actor)
    {
        Tell(rule.BoxRespawnRuleIndex, rule.GoldBoxMobIndex);
        Tell(rule.EliteMonsterRespawnRuleIndex, rule.EliteMobIndex);
        Tell(rule.DragonRespawnRuleIndex, rule.DragonBossMobIndex);

        void Tell(int respawnRule, int monster)
        {
            // Stands for a monster without an entry in returns, and for a kind that has none here,
            // so the client gets a time already past.
            var longAgo = World.Clock.Now.AddMinutes(-1);
            var all = Host.Actors.OfType<Monster>().Where(other => other.Row.Index == monster).ToList();
            // The earliest counts: entries 30 and 90 seconds ahead give 30. An entry stays after
            // the monster has come back, so its past time then wins over those still to come.
            var next = all.Select(other => returns.GetValueOrDefault(other, longAgo)).DefaultIfEmpty(longAgo).Min();
            actor.Send(new SC_RandomSpawnAmount { randomSpawnRuleIndex = respawnRule, spawnMobIndex = monster, amountTotal = all.Count });
            actor.Send(new SC_RandomSpawnNotice { randomSpawnRuleIndex = respawnRule, spawnEpochTime = ServerClock.ToEpoch(next) });
        }
    }
}
