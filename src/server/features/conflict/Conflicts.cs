namespace Server;

/// <summary>The opening that a character was last paid for. The conflict is fought on every channel, and pays once.</summary>
internal sealed class ConflictRecord
{
    public DateTime Paid { get; set; }

    /// <summary>Where it has fought last.</summary>
    public int Channel { get; set; }
    public FieldBossRecord Boss { get; set; } = new();
}

/// <summary>
/// At the hours of their table the realms fight over a field. Each channel has a <see cref="Conflict"/> of its own; here are the
/// hours, the notices before it begins, and the way of what happens on a host to its conflict.
/// </summary>
internal sealed class Conflicts : Feature
{
    private static readonly TimeSpan Tick = TimeSpan.FromSeconds(1), ListedAhead = TimeSpan.FromHours(12);

    /// <summary>Seconds before the start at which everybody is told. Each notice is a line in the chat.</summary>
    private static readonly int[] Notices = [60, SecondsToMerge, 600];

    /// <summary>Players on several channels are brought together from then on, until two minutes before the start.</summary>
    private const int SecondsToMerge = 300;

    /// <summary>The next to begin, as it changes once in an hour only.</summary>
    private Opening<ConflictData>? next;

    protected override void Register()
    {
        On<CS_ConflictFieldList>((player, _) => player.Send(DescribeList()));
        OnInHost<CS_ConflictFuncActionCmd>(ShowPlace);
        World.Openings.Add<ConflictData>("conflict", FindOpenings);
        Cheat(E_CHEAT_TYPE.CONFLICT_EVENT_CTRL, (player, words) => words switch
        {
            ["begin"] => World.Openings.BringToNow("conflict"),
            ["end"] when player.Actor is { } actor && ConflictOn(actor.Host) is { } conflict => conflict.EndState(),
            _ => false,
        });
        When<Began<ConflictData>>(_ => World.Get<Hosts>().Running.ToList().ForEach(Begin));
        When<HostOpened>(opened => Watch(opened.Host));
        When<HostEntered>(entered => Greet(entered.Actor));
        When<Deed>(deed =>
        {
            if (deed.Kind == DeedKind.ReachedLevel && World.PlayerOf(deed.Character)?.Actor is { } actor)
                Call(actor);
        });
        When<HostLeft>(left => ConflictOn(left.Actor.Host)?.OnLeft(left.Actor));
        When<Attacked>(attacked => ConflictOn(attacked.Victim.Host)?.OnAttacked(attacked));
        When<Healed>(healed => ConflictOn(healed.Actor.Host)?.OnHealed(healed));
        When<Died>(died => ConflictOn(died.Victim.Host)?.OnDied(died));
    }

    public static Conflict? ConflictOn(MapHost host) => host.State<Stage>().Conflict;

    /// <summary>The players there have been asked to go to another channel.</summary>
    public static bool IsCalledOff(MapHost host) => host.State<Stage>().IsCalledOff;

    /// <summary>Who has not joined is left alone by turrets and by those who fill the ranks, and leaves them alone.</summary>
    public static bool IsOutsider(Actor one, Actor other) =>
        (BelongsToOne(one) && other is PlayerActor { ConflictArea: 0 }) || (BelongsToOne(other) && one is PlayerActor { ConflictArea: 0 });

    private static bool BelongsToOne(Actor actor) => actor is StandIn and not Rival or Monster { IsTurret: true };

    /// <summary>The realms fight over that map now.</summary>
    public bool IsFoughtOver(SceneData map) => World.Openings.Current<ConflictData>() is { } current && current.Row.MapIndex == map.SceneID && IsFought(current);

    private IEnumerable<Opening<ConflictData>> FindOpenings(IReadOnlyList<ConflictData> rows) => !World.Settings.HasConflicts ? [] :
        from day in World.Openings.Days
        from row in rows
        where row.Type != E_FIELD_CONFLICT.HOLY_WAR && row.BeginDayOfWeek == (int)day.DayOfWeek
        let begin = day.Date + row.BeginTime
        select new Opening<ConflictData>(row, begin, begin.AddMinutes(row.MaxMinutes));

    /// <summary>What is fought now, and what begins within half a day.</summary>
    private SC_ConflictFieldList DescribeList()
    {
        var now = Clock.Now;
        SC_ConflictFieldList.Node[] nodes =
        [
            .. from opening in World.Openings.All<ConflictData>()
               where opening.End > now && opening.Begin < now + ListedAhead
               let hasBegun = opening.Begin <= now
               where !hasBegun || IsFought(opening)
               select new SC_ConflictFieldList.Node
               {
                   conflictIndex = opening.Row.Index,
                   eventState = hasBegun ? E_CONFLICT_EVENT_STATE.IN_PROGRESS : E_CONFLICT_EVENT_STATE.PRE_EVENT,
                   remainedSeconds = SecondsUntil(hasBegun ? opening.End : opening.Begin),
               },
            .. World.Get<HolyWars>().List(),
        ];
        return new() { result = E_RESULT.SUCCESSED, numOfNodes = nodes.Length, nodes = nodes };
    }

    private int SecondsUntil(DateTime time) => Math.Max(1, (int)Math.Ceiling((time - Clock.Now).TotalSeconds));

    private void Watch(MapHost host)
    {
        if (!World.Settings.HasConflicts || host.Rules is not FieldRules)
            return;

        Begin(host);
        host.Every(Tick, () =>
        {
            Announce(host);
            ConflictOn(host)?.Pass();
        });
    }

    private void Begin(MapHost host)
    {
        if (host.Rules is not FieldRules || World.Openings.Current<ConflictData>() is not { } opening || opening.Row.MapIndex != host.Map.SceneID)
            return;

        if (ConflictOn(host) is { } last)
        {
            if (last.Opening == opening)
                return;
            // The clock has been moved on in the middle of it.
            last.Finish();
        }
        var stage = host.State<Stage>();
        if (World.State<ConflictScores>().Of(opening, ((FieldRules)host.Rules).Channel).IsDecided)
            return;
        if (stage.IsCalledOff && FindLiveliest(host.Map) != host)
            host.Broadcast(new SC_ConflictFieldNoti { conflictIndex = opening.Row.Index, eventState = E_CONFLICT_EVENT_STATE.NONE });
        else
            stage.Conflict = new Conflict(host, opening, () => stage.Conflict = null);
        stage.IsCalledOff = false;
    }

    /// <summary>The channel with most players; null when there are none on that map.</summary>
    private MapHost? FindLiveliest(SceneData map) =>
        World.Get<Hosts>().Running.Where(host => host.Map == map && host.Rules is FieldRules && host.Players.Count > 0).MaxBy(static host => host.Players.Count);

    private void Announce(MapHost host)
    {
        if (next is null || next.Begin <= Clock.Now)
            next = World.Openings.Next<ConflictData>();
        if (next is null)
            return;

        var (stage, seconds) = (host.State<Stage>(), SecondsUntil(next.Begin));
        var due = Array.Find(Notices, notice => seconds <= notice);
        if (due == 0 || stage.Told == (next.Begin, due))
            return;
        stage.Told = (next.Begin, due);
        if (stage.IsCalledOff)
            return;

        stage.IsCalledOff = due == SecondsToMerge && next.Row.MapIndex == host.Map.SceneID && FindLiveliest(host.Map) is { } liveliest && liveliest != host;
        host.Broadcast(DescribeNext(next, stage));
    }

    /// <summary>Whoever enters a field hears what is going on there, or is about to.</summary>
    private void Greet(PlayerActor actor)
    {
        if (ConflictOn(actor.Host) is { } conflict)
        {
            // Since the last player left nobody has moved them.
            List<StandIn> residents = [.. actor.Host.Actors.OfType<StandIn>().Where(static standIn => standIn is not Rival)];
            residents.ForEach(standIn => standIn.Owner ??= actor);
            actor.Show(residents.Where(static standIn => !standIn.IsDead));
            actor.Send(conflict.Describe());
            return;
        }

        // It may have ended while his line was down.
        if (actor.Host.Rules is FieldRules && Tables.Rows<ConflictData>().Any(row => row.MapIndex == actor.Host.Map.SceneID))
            actor.Send(new SC_ConflictFieldNoti { eventState = E_CONFLICT_EVENT_STATE.NONE });
        if (next is not null && next.Row.MapIndex == actor.Host.Map.SceneID && SecondsUntil(next.Begin) <= Notices[^1])
            actor.Send(DescribeNext(next, actor.Host.State<Stage>()));
        else
            Call(actor);
    }

    /// <summary>Tells a player on another field how the conflict stands that he missed the notices of. His client knows whether he may go, and calls him once.</summary>
    private void Call(PlayerActor actor)
    {
        if (actor.Host.Rules is not FieldRules)
            return;

        if (World.Openings.Current<ConflictData>() is { } current && current.Row.MapIndex != actor.Host.Map.SceneID)
        {
            var state = IsFought(current) ? E_CONFLICT_EVENT_STATE.IN_PROGRESS : E_CONFLICT_EVENT_STATE.END_EVENT;
            actor.Send(new SC_ConflictFieldNoti { conflictIndex = current.Row.Index, eventState = state, remainedSeconds = SecondsUntil(current.End) });
        }
        else if (next is not null && next.Begin > Clock.Now && next.Row.MapIndex != actor.Host.Map.SceneID && SecondsUntil(next.Begin) <= SecondsToMerge)
        {
            actor.Send(DescribeNext(next, actor.Host.State<Stage>()));
        }
    }

    /// <summary>Whoever is called to it from another field can join it no more.</summary>
    public void EndCall(Conflict conflict)
    {
        if (IsFought(conflict.Opening))
            return;
        foreach (var host in World.Get<Hosts>().Running.Where(host => host.Rules is FieldRules && host.Map != conflict.Host.Map))
            host.Broadcast(conflict.Describe());
    }

    /// <summary>It may have been won before its time. Where nobody is, it waits for the first to come.</summary>
    private bool IsFought(Opening<ConflictData> opening)
    {
        var hosts = World.Get<Hosts>().Running.Where(host => host.Map.SceneID == opening.Row.MapIndex && host.Rules is FieldRules).ToList();
        return hosts.Count == 0 ? !World.State<ConflictScores>().AreDecided(opening) : hosts.Exists(static host => ConflictOn(host) is { IsFought: true });
    }

    private SC_ConflictFieldNoti DescribeNext(Opening<ConflictData> opening, Stage stage) => new()
    {
        conflictIndex = opening.Row.Index,
        eventState = stage.IsCalledOff ? E_CONFLICT_EVENT_STATE.PRE_EVENT_CANCELED : E_CONFLICT_EVENT_STATE.PRE_EVENT,
        remainedSeconds = SecondsUntil(opening.Begin),
    };

    /// <summary>Shows his realm a place.</summary>
    private static void ShowPlace(PlayerActor sender, CS_ConflictFuncActionCmd request)
    {
        if (sender.ConflictArea == 0 || !request.actionPos.IsValid)
            return;

        var call = new SC_ConflictFuncActionCmd { result = E_RESULT.SUCCESSED, actorId = sender.Id, realm = sender.Realm, actionCmd = request.actionCmd, actionPos = request.actionPos };
        foreach (var ally in sender.Host.Players.Where(player => player.Realm == sender.Realm && player.ConflictArea != 0))
            ally.Send(call);
    }

    private sealed class Stage
    {
        public Conflict? Conflict { get; set; }

        /// <summary>The notice that was sent last.</summary>
        public (DateTime Begin, int Notice) Told { get; set; }

        /// <summary>The next conflict is fought on a channel with more players only.</summary>
        public bool IsCalledOff { get; set; }
    }
}
