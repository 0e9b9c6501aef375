/*
 * Runs a timed fight between two realms on one channel, pays those who took part, and may follow
 * it with a boss. The state goes from IN_PROGRESS to END_EVENT, POST_PLAY_READY, POST_PLAY_TIME
 * and NONE, or early to NONE where no boss is found. Pass, meant for once a second, scores during
 * the fight and moves on when stateEnds is reached; Turn sets state and deadline and broadcasts
 * them. Combat events go to ranks during the fight, and to bossFight once there is one. Keep
 * copies points and fighters into ConflictScores, from which the constructor takes up an
 * interrupted conflict.
 */
using static E_CONFLICT_EVENT_STATE;

namespace Server;

/// <summary>How the last conflict stands, by channel: it goes on when the server is back.</summary>
internal sealed class ConflictScores
{
    public DateTime Begin { get; set; }
    public Dictionary<int, ConflictScore> Channels { get; set; } = [];

    /// <summary>Those of an earlier one are forgotten.</summary>
    public ConflictScore Of(Opening<ConflictData> opening, int channel)
    {
        if (Begin != opening.Begin)
            (Begin, Channels) = (opening.Begin, []);
        // Asking also creates: a channel without a score gets an empty one that is stored, and
        // from then on AreDecided waits for it.
        return Channels.GetValueOrDefault(channel) ?? (Channels[channel] = new());
    }

    public bool AreDecided(Opening<ConflictData> opening) => Begin == opening.Begin && Channels.Values.All(static score => score.IsDecided);
}

internal sealed class ConflictScore
{
    public bool IsDecided { get; set; }
    public int[] Points { get; set; } = new int[3];
    public List<ConflictFighter> Fighters { get; set; } = [];
}

/// <summary>One conflict on one channel, from its start until the field is quiet again.</summary>
internal sealed class Conflict : RealmFight
{
    private const int FarewellSeconds = 5, BossComesAfter = 15, BossSeconds = 300;

    /// <summary>Who has been there for less gets no reward.</summary>
    private const int LeastSeconds = 20;

    private static readonly TimeSpan TimeToReturn = TimeSpan.FromMinutes(3);

    private readonly ConflictRules rules;
    private readonly ConflictRanks ranks;
    private readonly ConflictSquads squads;
    private readonly Turrets turrets;
    private readonly Action whenOver;
    /// <summary>
    /// The deadline of the present state. EndState pulls it to now, and the next Pass acts on it.
    /// </summary>
    private DateTime stateEnds;
    /// <summary>
    /// Null until POST_PLAY_TIME begins; up to then no actor equals bossFight?.Boss, so the boss
    /// branches are passed over.
    /// </summary>
    private BossFight? bossFight;

    public Conflict(MapHost host, Opening<ConflictData> opening, Action whenOver) : base(host, opening.Row)
    {
        (Opening, this.whenOver) = (opening, whenOver);
        rules = ConflictRules.Of(this);
        (ranks, squads, turrets) = (new(this), new(this), new(FindTurrets()));
        // Kept needs Opening, which is set first. Points and fighters must be back before Turn,
        // because it broadcasts them.
        Kept.Points.CopyTo(Points, 0);
        ranks.Restore(Kept.Fighters);
        Turn(IN_PROGRESS, opening.End);
        if (turrets.Wake())
            host.Broadcast(new SC_ConflictFieldPrepareMapNpcBuff());
    }

    public Opening<ConflictData> Opening { get; }
    public E_CONFLICT_EVENT_STATE State { get; private set; }
    public bool IsFought => State == IN_PROGRESS;
    public E_REALM Winner { get; private set; }

    /// <summary>The id of the area where one takes part.</summary>
    public int Area => Row.AreaIndex % SceneManager.SERVER_SCENEID_BASE_NUMBER;

    private World World => Host.World;
    private int Channel => ((FieldRules)Host.Rules).Channel;
    private ConflictScore Kept => World.State<ConflictScores>().Of(Opening, Channel);

    /// <summary>The same on every channel, as it pays once.</summary>
    private string PrizeKey => $"Conflict {Opening.Begin:s}";

    /// <summary>A second has passed.</summary>
    public void Pass()
    {
        if (IsFought)
        {
            ranks.Fill(rules.Posts);
            ranks.CountSecond();
            // Marks where each player fights now. Keep, further down, relies on it: on a channel
            // that he has left, HasGoneOn sees the other number and leaves his prize alone.
            foreach (var player in Fighters.OfType<PlayerActor>())
                player.Character.State<ConflictRecord>().Channel = Channel;
            squads.CountSecond();
            turrets.Fire();
            rules.Pass();
            Keep();
            if (IsWon || World.Clock.Now >= stateEnds)
                Decide();
            else
                Host.Broadcast(Describe());
        }
        else if (World.Clock.Now >= stateEnds || bossFight is { Boss.IsDead: true })
        {
            // A dead boss ends its 300 seconds early; MoveOn then has only Close left.
            MoveOn();
        }
        else
        {
            bossFight?.Orders.Give();
        }
    }

    /// <summary>
    /// Seconds are rounded up and never negative: 0.2 left shows as 1, a deadline passed as 0.
    /// </summary>
    public SC_ConflictFieldNoti Describe() => new()
    {
        conflictIndex = Row.Index,
        eventState = State,
        remainedSeconds = Math.Max(0, (int)Math.Ceiling((stateEnds - World.Clock.Now).TotalSeconds)),
        pointOfTarsk = Points[(int)E_REALM.TARSK],
        pointOfHollin = Points[(int)E_REALM.HOLLIN],
        winRealm = Winner,
        tarskStats = ranks.Describe(E_REALM.TARSK),
        hollinStats = ranks.Describe(E_REALM.HOLLIN),
        baseConquestStats = rules.DescribeBases(),
    };

    public override bool Includes(CharacterActor actor) => actor is StandIn || (actor is PlayerActor player && player.ConflictArea == Area && Areas.IsIn(player, Row.AreaIndex));

    public int SecondsToStandUp(CharacterActor fallen) => IsFought && Includes(fallen) ? ConflictRanks.SecondsDead : 0;

    /// <summary>He has fallen in it, and it is not his turn yet.</summary>
    public bool IsWaiting(PlayerActor fallen) => IsFought && ranks.IsWaiting(fallen);

    public void OnAttacked(Attacked attacked)
    {
        if (IsFought)
            ranks.OnAttacked(attacked);
        else if (attacked.Victim == bossFight?.Boss && attacked.Attacker.Controller is { } attacker)
            bossFight.Count(attacker, attacked.Amount);
        else if (attacked.Attacker == bossFight?.Boss && attacked.Victim.Controller is { } victim)
        {
            // Who is hit by the boss without having hurt it enters the tally with 1. The check
            // keeps further hits from adding more.
            if (!bossFight.Damage.ContainsKey(victim.Character.Number))
                bossFight.Count(victim, 1);
        }
    }

    public void OnHealed(Healed healed)
    {
        if (IsFought)
            ranks.OnHealed(healed);
    }

    public void OnDied(Died died)
    {
        // OnDied returns a realm only for a kill across realms between those who take part. That
        // is worth 5 points, or 1 under KillRules.
        if (IsFought && ranks.OnDied(died) is { } killer)
            Points[(int)killer] += rules.PointsPerKill;
        else if (died.Victim == bossFight?.Boss)
            EndBossFight(isTimeOut: false);
    }

    /// <summary>What goes on now is over before its time.</summary>
    public bool EndState()
    {
        stateEnds = World.Clock.Now;
        return true;
    }

    /// <summary>Decides what is still fought for, and leaves the field to the next conflict.</summary>
    public void Finish()
    {
        // Close pays nobody for the fight, so deciding must come first.
        if (IsFought)
            Decide();
        squads.Disband();
        Close();
    }

    /// <summary>Whose connection is lost still takes part for a while.</summary>
    public void OnLeft(PlayerActor actor)
    {
        ranks.OnLeft(actor);
        if (!IsFought || ranks.Find(actor.Character) is not { } fighter || World.IsEnding)
            return;
        // CountSecond sets MaxValue while he fights. Now he has 3 minutes, or default, which lies
        // in the past and makes Keep drop his prize.
        fighter.StaysUntil = actor.Player.IsLoggingOut ? World.Clock.Now + TimeToReturn : default;
        Keep(fighter);
    }

    /// <summary>The points, the fighters, and what each of these has earned by now.</summary>
    private void Keep()
    {
        (Kept.Points, Kept.Fighters) = ([.. Points], ranks.Fighters);
        // Who has default is passed over. Who has used up his 3 minutes still goes through, and
        // there loses the prize kept for him.
        foreach (var fighter in ranks.Fighters.Where(static fighter => fighter is { IsPlayer: true, StaysUntil: var until } && until != default))
            Keep(fighter);
    }

    /// <summary>Who has left and fights on another channel has his prize from there.</summary>
    private bool HasGoneOn(ConflictFighter fighter) => fighter.Character.State<ConflictRecord>().Channel != Channel;

    private void Keep(ConflictFighter fighter)
    {
        if (HasGoneOn(fighter))
            return;
        // Renewed with each Pass of the fight, so the kept prize follows the present leader. It is
        // dropped when his time is up, he has fought under 20 seconds, or RewardFor gives an empty
        // list.
        if (fighter.StaysUntil > World.Clock.Now && fighter.Seconds >= LeastSeconds && RewardFor(fighter.Character) is (_, [_, ..] rewards))
            World.Get<Prizes>().Keep(PrizeKey, Opening.End, fighter.Character, new(rewards) { StaysUntil = fighter.StaysUntil });
        else
            World.Get<Prizes>().Drop(PrizeKey, fighter.Character);
    }

    private void Turn(E_CONFLICT_EVENT_STATE state, DateTime ends)
    {
        (State, stateEnds) = (state, ends);
        Host.Broadcast(Describe());
    }

    /// <summary>Each realm has one on contested ground. Kills need none.</summary>
    private IEnumerable<Monster> FindTurrets() => Row.Type == E_FIELD_CONFLICT.DEATH_MATCH
        ? []
        : new[] { Row.TarskTurret, Row.HollinTurret }.Select(turret => Host.Find(turret % (uint)SceneManager.SERVER_SCENEID_BASE_NUMBER)).OfType<Monster>();

    private void Decide()
    {
        // Brings the kept prizes up to the final score before anybody is paid, since Send below
        // draws on them for the absent.
        Keep();
        (Winner, Kept.IsDecided) = (Leader, true);
        Turn(END_EVENT, World.Clock.Now.AddSeconds(FarewellSeconds));
        World.Get<Conflicts>().EndCall(this);

        foreach (var fighter in ranks.Fighters.Where(static fighter => fighter.IsPlayer))
        {
            // What fails here stays among the open prizes, and is mailed.
            if (Host.Players.FirstOrDefault(player => player.Character.Number == fighter.Number) is { } player)
                World.TryPart(() => Settle(player, fighter, IsDraw));
            else if (!HasGoneOn(fighter) && World.Get<Prizes>().Send(PrizeKey, fighter.Character))
                fighter.Character.State<ConflictRecord>().Paid = Opening.Begin;
        }
        // Takes the residents off the host only; their figures stay in ranks and in the lists.
        ranks.Dismiss();
        turrets.Withdraw();
    }

    /// <summary>To the boss, if somebody of the winners is still there.</summary>
    private void MoveOn()
    {
        squads.Disband();
        // Forgets the times of the falls, so a StandUpLater still pending finds no match and
        // raises nobody.
        ranks.EndWaits();
        if (State == END_EVENT && FindBoss() is not null)
        {
            Turn(POST_PLAY_READY, World.Clock.Now.AddSeconds(BossComesAfter));
            foreach (var loser in Host.Players.Where(player => player.Realm != Winner && !player.IsDead && Includes(player)))
                World.Get<Fields>().PutIntoCamp(loser, ReturnCampJumpReason.CONFLICT_END);
        }
        else if (State == POST_PLAY_READY && FindBoss() is { } boss)
        {
            // The boss was looked up again because the winners may have left during the 15
            // seconds; without them the field closes.
            Turn(POST_PLAY_TIME, World.Clock.Now.AddSeconds(BossSeconds));
            // Channels begin it at different times, and it pays once: mail comes when it is over on all of them.
            var last = Opening.End.AddSeconds(FarewellSeconds + BossComesAfter + BossSeconds);
            // For an opening that ends at 20:00:00 the last moment is 20:05:20, which is 5, 15 and
            // 300 seconds later.
            bossFight = new(boss, "ConflictBoss", Opening.Begin, last, static character => character.State<ConflictRecord>().Boss);
            boss.Zone.Call();
        }
        else
        {
            Close();
        }
    }

    private void Close()
    {
        // A boss that died was settled in OnDied already. One still alive is withdrawn and settled
        // as timed out.
        if (bossFight is { Boss: { IsDead: false } survivor })
        {
            survivor.Zone.Withdraw(survivor);
            EndBossFight(isTimeOut: true);
        }
        // Runs while State still has its last value; NONE is set and broadcast after it.
        whenOver();
        Turn(NONE, World.Clock.Now);
    }

    /// <summary>The last stronghold of those who have lost; null without winners.</summary>
    private Monster? FindBoss() => Host.Players.Any(player => player.Realm == Winner)
        ? Host.Actors.OfType<Monster>().FirstOrDefault(boss => boss.Row.Type == E_MOB_TYPE.FIELD_BOSS && !FieldBosses.IsTimed(boss) && boss.Realm != Winner)
        : null;

    private void EndBossFight(bool isTimeOut) => bossFight!.Settle(isTimeOut);

    private void Settle(PlayerActor player, ConflictFighter fighter, bool isDraw)
    {
        var (stats, record) = (ranks.ResultOf(fighter, (int)(World.Clock.Now - Opening.Begin).TotalSeconds), player.Character.State<ConflictRecord>());
        // Below 20 seconds there is no reward and Paid stays as it is, so another channel can
        // still pay him.
        if (fighter.Seconds < LeastSeconds)
        {
            // Who has only walked through did not come for it.
            if (Includes(player) || fighter.Damage > 0 || fighter.Deaths > 0)
                player.Send(new SC_ConflictFieldJoinResult { conflictIndex = Row.Index, winningRealm = Winner, drawInGame = isDraw, stats = stats });
            return;
        }

        var (result, rewards) = RewardFor(player.Character);
        // Only after RewardFor, which would otherwise answer FAILED_ALREADY_EXIST.
        record.Paid = Opening.Begin;
        // He is paid here, so the kept prize must not reach him by mail as well.
        World.Get<Prizes>().Drop(PrizeKey, player.Character);
        player.Send(new SC_ConflictFieldResult
        {
            conflictIndex = Row.Index,
            winningRealm = Winner,
            drawInGame = isDraw,
            stats = stats,
            rewardResult = result,
            rewards = World.Grant(player.Character, rules.Why, rewards),
        });
    }

    /// <summary>As it stands.</summary>
    private (E_RESULT Result, Reward[] Rewards) RewardFor(Character character)
    {
        var result = character.State<ConflictRecord>().Paid == Opening.Begin ? E_RESULT.FAILED_ALREADY_EXIST
            : HasOutgrown(character) ? E_RESULT.FAILED_QUEST_LIMIT
            : E_RESULT.SUCCESSED;
        // Nobody leads and it is no draw: the list is empty though the result may still be
        // SUCCESSED.
        var isVoid = Leader == E_REALM.NONE && !IsDraw;
        return (result, result != E_RESULT.SUCCESSED || isVoid ? [] : [(character.Realm == Leader ? Row.RewardInfoWin : Row.RewardInfoDefeat).ConvertToRewardData()]);
    }

    /// <summary>
    /// A limit of 0 or less bars nobody. The whole-number division drops the step and leaves the
    /// group that HasCompleted asks for.
    /// </summary>
    private bool HasOutgrown(Character character) =>
        ConflictData.ParseQuest(Row.RewardLimitQuestString, character.Realm) is > 0 and var quest && World.Get<Quests>().HasCompleted(character, quest / QuestManager.StepsPerMainGroup);
}
