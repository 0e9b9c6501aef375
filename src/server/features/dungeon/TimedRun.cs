namespace Server;

internal enum RunState
{
    /// <summary>The clock has not started.</summary>
    Waiting,
    Playing,
    Paused,
    Over,
}

internal enum RunEnd
{
    Cleared,
    TimeOut,
    AllDead,
    GivenUp,
}

/// <summary>What a character or a bot has done in a run, by the hits that were reported, and how it left.</summary>
internal sealed class RunFigures
{
    public long Dealt { get; set; }

    public long Taken { get; set; }

    public long Healed { get; set; }

    public int Deaths { get; set; }

    public bool HasFought => Dealt + Healed + Taken > 0;

    /// <summary>On the spot or at the start.</summary>
    public int Revivals { get; set; }

    /// <summary>It helps others in their raid.</summary>
    public bool IsSupporter { get; set; }

    /// <inheritdoc cref="Prize.StaysUntil"/>
    public DateTime StaysUntil { get; set; } = DateTime.MaxValue;

    /// <summary>The line broke while the map loaded. If the reply with the map went with it, he never sees it.</summary>
    public bool IsOnTheWay { get; set; }

    /// <summary>Where a reconnect puts it back, and with how much health.</summary>
    public (Pos3D Position, uint Health)? Left { get; set; }
}

/// <summary>
/// A host that is played once, against a clock: a dungeon, a raid, the waves of an arena. Its monsters stay dead, its players
/// are no enemies of each other, and it ends once. <see cref="Runs"/> tells it what happens.
/// </summary>
internal abstract class TimedRun : HostRules
{
    private readonly Dictionary<long, RunFigures> figures = [];
    private readonly Dictionary<long, PlayerActor> awaited = [];
    private TimeSpan played;
    private DateTime resumedAt;

    public MapHost Host { get; private set; } = null!;

    public RunState State { get; private set; }

    public TimeSpan Elapsed => State == RunState.Playing ? played + (World.Clock.Now - resumedAt) : played;

    public override bool Respawns => false;

    /// <summary>Comrades fight on when one has fallen, and who pays to stand up goes on where he was.</summary>
    public override bool MonstersRecover => false;

    /// <summary>It waits for a lone player, too.</summary>
    public override TimeSpan Afterlife => State != RunState.Over && awaited.Count > 0 ? TimeToReturn : TimeSpan.Zero;

    protected World World => Host.World;

    /// <summary>By character, those who have lost the connection and may still come back.</summary>
    protected IReadOnlyDictionary<long, PlayerActor> Awaited => awaited;

    /// <summary>For who has closed his window in a party's run: how a login leads back into it. Null where it leads to the field.</summary>
    public virtual (IndunRuleData Rule, E_INDUN_ENTRY_MODE Mode)? WayBack => null;

    /// <summary>Null where no bots play.</summary>
    public virtual BotParty? Party => null;

    /// <summary>How long the place of one who has lost the connection is kept. Starting the game takes a while.</summary>
    protected virtual TimeSpan TimeToReturn => WayBack is null ? TimeSpan.FromSeconds(20) : TimeSpan.FromMinutes(3);

    /// <summary>Null for none.</summary>
    protected virtual TimeSpan? TimeLimit => null;

    /// <summary>A run that nobody can fail lets its dead be revived instead.</summary>
    protected virtual bool EndsWhenAllAreDead => false;

    private MapPlaces Places => field ??= new(World.Tables, Host.Map);

    public Pos3D Start => Places.CampOf(E_REALM.NONE);

    public override void Open(MapHost host) => Host = host;

    public override Pos3D CampOf(PlayerActor actor) => Start;

    public override Pos3D RevivePointOf(PlayerActor actor) => Places.RevivePointNear(actor.Position, actor.Realm);

    public override bool AreEnemies(Actor one, Actor other) => State != RunState.Over && one is Monster != other is Monster;

    public bool Knows(Character character) => figures.ContainsKey(character.Number);

    /// <summary>He has lost the connection, and his place is kept.</summary>
    public bool Awaits(Character character) => awaited.ContainsKey(character.Number);

    /// <summary>Whether he goes on here after a lost connection.</summary>
    public virtual bool TakesBack(Character character) => Knows(character);

    public RunFigures FiguresOf(Character character) => figures.GetValueOrDefault(character.Number) ?? (figures[character.Number] = new());

    /// <summary>A bot has no character number. Its actor id stands for one, also in messages. Null for monsters.</summary>
    public RunFigures? FiguresOf(Actor actor) => actor switch
    {
        CharacterActor character => FiguresOf(character.Character),
        // What it does is its driver's.
        Vehicle { Rider: { } rider } => FiguresOf(rider.Character),
        Bot bot => figures.GetValueOrDefault(bot.Id) ?? (figures[bot.Id] = new()),
        _ => null,
    };

    /// <summary>Starts the clock, or lets it go on; false when there was nothing to do.</summary>
    public bool Resume()
    {
        if (State is RunState.Playing or RunState.Over)
            return false;
        var isFirst = State == RunState.Waiting;
        (State, resumedAt) = (RunState.Playing, World.Clock.Now);
        if (TimeLimit is { } limit)
            Host.After(limit - played, () => EndIf(Elapsed >= limit, RunEnd.TimeOut));
        if (isFirst)
            OnBegun();
        return true;
    }

    /// <summary>Only for a player who is alone.</summary>
    public bool Pause()
    {
        if (State != RunState.Playing || Host.Actors.Count(actor => actor is not Monster) > 1)
            return false;
        (played, State) = (Elapsed, RunState.Paused);
        return true;
    }

    /// <summary>Leaves out time in which nobody could play. As a pause, only for a player who is alone.</summary>
    public bool LeaveOut(TimeSpan time)
    {
        if (!Pause())
            return false;
        played = played > time ? played - time : TimeSpan.Zero;
        return Resume();
    }

    /// <summary>Only the first end counts.</summary>
    public void End(RunEnd end)
    {
        if (State == RunState.Over)
            return;
        (played, State) = (Elapsed, RunState.Over);
        foreach (var player in Host.Players)
            Runs.Keep(player.Character, new());
        OnEnded(end);
    }

    public void Enter(PlayerActor actor)
    {
        awaited.Remove(actor.Character.Number);
        FiguresOf(actor.Character).StaysUntil = DateTime.MaxValue;
        FiguresOf(actor.Character).IsOnTheWay &= actor.MayStillLoad;
        if (State != RunState.Over)
        {
            OnEntered(actor);
            return;
        }

        // The others have ended it while he loaded the map. What he has earned is in his mail.
        World.Get<Runs>().GiveBack(actor.Character);
        Host.After(TimeSpan.FromSeconds(1), () => SendHome(actor));
    }

    /// <summary>Also after a reconnect.</summary>
    public virtual void OnEntered(PlayerActor actor) { }

    public virtual void OnLeft(PlayerActor actor)
    {
        FiguresOf(actor.Character).Left = (actor.Position, actor.Health);
        if (actor.Player.IsLoggingOut)
            Await(actor);
        else
            CountOut(actor.Character);
    }

    /// <summary>Keeps the place of one who has lost the connection, here or on his way.</summary>
    public virtual void Await(PlayerActor actor)
    {
        var character = actor.Character;
        awaited[character.Number] = actor;
        if (!World.IsEnding)
            FiguresOf(character).StaysUntil = World.Clock.Now + TimeToReturn;
        Host.After(TimeToReturn, () =>
        {
            if (awaited.GetValueOrDefault(character.Number) == actor)
                CountOut(character);
        });
    }

    /// <summary>He has left for good, or never came.</summary>
    public virtual void CountOut(Character character)
    {
        awaited.Remove(character.Number);
        FiguresOf(character).StaysUntil = default;
    }

    /// <summary>He leaves what the line has never let him see.</summary>
    public virtual void OnMissed(Character character)
    {
    }

    public virtual void OnDied(CharacterActor actor) => EndIf(EndsWhenAllAreDead && Host.Players.All(player => player.IsDead), RunEnd.AllDead);

    /// <summary>The run is cleared with the last wave of its last zone.</summary>
    public virtual void OnWaveCleared(SpawnZone zone, int wave) =>
        EndIf(Host.Actors.OfType<Monster>().All(monster => monster.Zone.IsCleared), RunEnd.Cleared);

    /// <summary>Pays those who are there, and who has fought and may still come back: he finds it in his mail, and has used his ticket.</summary>
    /// <param name="pay">Returns what a player is told of it.</param>
    /// <param name="isWon">Otherwise who is away has his ticket back, as for a run that was broken off.</param>
    public void PayAll(Func<Character, BNLib.Packet[]> pay, bool isWon = true)
    {
        foreach (var actor in Host.Players.ToList())
            World.TryPart(() => pay(actor.Character).ToList().ForEach(actor.Send));
        foreach (var absent in awaited.Values.Select(static actor => actor.Character).Where(character => isWon && FiguresOf(character).HasFought).ToList())
        {
            World.TryPart(() => World.Get<Prizes>().PayAway(absent, () => pay(absent)));
            Runs.Keep(absent, new());
        }
    }

    protected virtual void OnBegun() => World.Get<Monsters>().Populate(Host);

    /// <summary>Time to pay those who are there, and to tell them.</summary>
    protected abstract void OnEnded(RunEnd end);

    /// <summary>It is over for him. Who has followed a call to the next contest goes there from here; should nothing come of it, his client has time to take him home.</summary>
    protected void SendHome(PlayerActor actor) => SendHome(actor, hasWaited: false);

    private void SendHome(PlayerActor actor, bool hasWaited)
    {
        if (!Host.Players.Contains(actor))
            return;

        var waits = World.Get<Matcher>().IsExpected(actor.Character);
        if (waits || hasWaited)
            Host.After(TimeSpan.FromSeconds(waits ? 5 : 20), () => SendHome(actor, waits));
        else
            World.Get<Hosts>().Expel(actor.Player);
    }

    private void EndIf(bool isOver, RunEnd end)
    {
        if (isOver)
            End(end);
    }
}
