using static E_CONFLICT_EVENT_STATE;

namespace Server;

/// <summary>One conflict on one channel, from its start until the field is quiet again.</summary>
internal sealed class Conflict
{
    private const int FarewellSeconds = 5;

    /// <summary>Who has been there for less gets no reward.</summary>
    private const int LeastSeconds = 20;

    private readonly Opening<ConflictData> opening;
    private readonly ConflictRules rules;
    private readonly ConflictRanks ranks;
    private readonly Action whenOver;
    private DateTime stateEnds;

    public Conflict(MapHost host, Opening<ConflictData> opening, Action whenOver)
    {
        (Host, this.opening, this.whenOver) = (host, opening, whenOver);
        rules = ConflictRules.Of(this);
        ranks = new(this);
        Turn(IN_PROGRESS, opening.End);
    }

    public MapHost Host { get; }
    public ConflictData Row => opening.Row;
    public E_CONFLICT_EVENT_STATE State { get; private set; }
    public E_REALM Winner { get; private set; }

    /// <summary>By realm.</summary>
    public int[] Points { get; } = new int[3];

    /// <summary>The id of the area where one takes part.</summary>
    public int Area => Row.AreaIndex % SceneManager.SERVER_SCENEID_BASE_NUMBER;

    private World World => Host.World;

    /// <summary>A second has passed.</summary>
    public void Pass()
    {
        if (State == IN_PROGRESS)
        {
            ranks.Fill(rules.Posts);
            ranks.CountSecond();
            rules.Pass();
            if (Math.Max(Points[(int)E_REALM.TARSK], Points[(int)E_REALM.HOLLIN]) >= Row.MaxPoint || World.Clock.Now >= stateEnds)
                Decide();
            else
                Host.Broadcast(Describe());
        }
        else if (World.Clock.Now >= stateEnds)
        {
            MoveOn();
        }
    }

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

    /// <summary>All who fight and live, those who fill the ranks too.</summary>
    public IEnumerable<CharacterActor> Fighters => Host.Actors.OfType<CharacterActor>().Where(actor => !actor.IsDead && Includes(actor));

    public bool Includes(CharacterActor actor) => actor is StandIn || (actor is PlayerActor player && player.ConflictArea == Area);

    public void OnAttacked(Attacked attacked)
    {
        if (State == IN_PROGRESS)
            ranks.OnAttacked(attacked);
    }

    public void OnHealed(Healed healed)
    {
        if (State == IN_PROGRESS)
            ranks.OnHealed(healed);
    }

    public void OnDied(Died died)
    {
        if (State == IN_PROGRESS && ranks.OnDied(died) is { } killer)
            Points[(int)killer] += rules.PointsPerKill;
    }

    public void OnLeft(PlayerActor actor) => ranks.OnLeft(actor);

    private void Turn(E_CONFLICT_EVENT_STATE state, DateTime ends)
    {
        (State, stateEnds) = (state, ends);
        Host.Broadcast(Describe());
    }

    private void Decide()
    {
        var lead = Points[(int)E_REALM.TARSK] - Points[(int)E_REALM.HOLLIN];
        Winner = lead > 0 ? E_REALM.TARSK : lead < 0 ? E_REALM.HOLLIN : E_REALM.NONE;
        Turn(END_EVENT, World.Clock.Now.AddSeconds(FarewellSeconds));

        // With no points at all nothing was fought for.
        var isDraw = lead == 0 && Points[(int)E_REALM.TARSK] > 0;
        foreach (var player in Host.Players)
        {
            if (ranks.Find(player.Character) is { } fighter)
                Settle(player, fighter, isDraw);
        }
        ranks.Dismiss();
    }

    private void MoveOn()
    {
        whenOver();
        Turn(NONE, World.Clock.Now);
    }

    private void Settle(PlayerActor player, ConflictFighter fighter, bool isDraw)
    {
        var (stats, record) = (ranks.ResultOf(fighter, (int)(World.Clock.Now - opening.Begin).TotalSeconds), player.Character.State<ConflictRecord>());
        if (fighter.Seconds < LeastSeconds || record.Paid == opening.Begin)
        {
            player.Send(new SC_ConflictFieldJoinResult { conflictIndex = Row.Index, winningRealm = Winner, drawInGame = isDraw, stats = stats });
            return;
        }

        record.Paid = opening.Begin;
        var (hasOutgrown, isVoid) = (HasOutgrown(player.Character), Winner == E_REALM.NONE && !isDraw);
        Reward[] rewards = hasOutgrown || isVoid ? [] : [(player.Realm == Winner ? Row.RewardInfoWin : Row.RewardInfoDefeat).ConvertToRewardData()];
        player.Send(new SC_ConflictFieldResult
        {
            conflictIndex = Row.Index,
            winningRealm = Winner,
            drawInGame = isDraw,
            stats = stats,
            rewardResult = hasOutgrown ? E_RESULT.FAILED_QUEST_LIMIT : E_RESULT.SUCCESSED,
            rewards = World.Grant(player.Character, rules.Why, rewards),
        });
    }

    private bool HasOutgrown(Character character) =>
        ConflictData.ParseQuest(Row.RewardLimitQuestString, character.Realm) is > 0 and var quest && World.Get<Quests>().HasCompleted(character, quest / QuestManager.StepsPerMainGroup);
}
