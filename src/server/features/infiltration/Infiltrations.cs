using BNLib;
using static E_RESULT;

namespace Server;

/// <summary>How often a character has stolen in: the quests there take turns.</summary>
internal sealed class InfiltrationLog
{
    public int Count { get; set; }
}

/// <summary>
/// Players steal into a field of the other realm, for a quest that waits there, and get out again. From its second step on an
/// alarm tells those who live there. The first of them to catch a thief is paid. Residents do both: they guard, and they steal.
/// </summary>
internal sealed class Infiltrations : Feature
{
    /// <summary>For a thief, on top of that for any other enemy.</summary>
    public const int Honor = 10;
    private const int Bounty = 1500, ConflictSeconds = 600;

    /// <summary>A guard comes from so far away, and no thief is nearer to a player.</summary>
    private const float Distance = 14;

    private static readonly TimeSpan Tick = TimeSpan.FromSeconds(1), ReservationTime = TimeSpan.FromMinutes(2), TimeDead = TimeSpan.FromSeconds(20),
        TimeToGiveUp = TimeSpan.FromSeconds(7), TimeToLeave = TimeSpan.FromMinutes(3), TimeBetweenThieves = TimeSpan.FromMinutes(12), ThiefStay = TimeSpan.FromMinutes(2);

    /// <summary>By join key, which is the group's squad key too. One who comes alone has no squad. All get the quest whose turn it is for the first.</summary>
    private readonly Dictionary<long, (int Map, HashSet<long> Awaited, bool IsGroup, int Turn)> reservations = [];

    /// <summary>The squad that each character was last matched into; 0 for none.</summary>
    private readonly Dictionary<long, long> squads = [];

    /// <summary>A resident who has stolen in. He defends himself, but hunts nobody.</summary>
    private sealed class Thief(MapHost host, Character character, int quests) : Rival(host, character)
    {
        /// <summary>The group whose alarm he raises.</summary>
        public int Quests => quests;

        /// <summary>Not before a fight is over.</summary>
        public DateTime Leaves { get; init; }

        public PlayerActor? Attacker { get; set; }

        public override bool IsPrey(PlayerActor player) => player == Attacker && base.IsPrey(player);
    }

    /// <summary>What goes on in one field.</summary>
    private sealed class Stage
    {
        /// <summary>How many are at each quest that rings the alarm.</summary>
        public Dictionary<int, int> Alarms { get; set; } = [];

        /// <summary>Since when infiltrators have had no quest.</summary>
        public Dictionary<PlayerActor, DateTime> Idle { get; } = [];
        public DateTime? NextThief { get; set; }
    }

    private Quests Quests => World.Get<Quests>();

    /// <summary>Stands in a field that is not his realm's.</summary>
    public static bool IsInfiltrator(CharacterActor actor) => actor.Host.Rules is FieldRules && !actor.Host.Map.IsOpenFor(actor.Realm);

    /// <summary>Has no quest there any more, and is about to be sent home.</summary>
    public bool IsCaught(PlayerActor actor) => IsInfiltrator(actor) && QuestOf(actor) is null;

    protected override void Register()
    {
        World.Get<Matcher>().Offer(E_MATCH_TYPE.QUEST_MATCH, new(Check, Reserve) { AllowsOne = true });
        On<CS_InfiltrationStartForParty>(Start);
        When<HostOpened>(opened =>
        {
            if (opened.Host.Rules is FieldRules && RowOf(opened.Host) is not null)
                opened.Host.Every(Tick, () => Watch(opened.Host));
        });
        When<HostEntered>(entered => Arrive(entered.Actor));
        When<HostLeft>(left => Leave(left.Actor), order: -1);
        When<Acted>(acted =>
        {
            if (acted.Action == CONTENTS_ACTION.INFILTRATION_CLEAR)
                Runs.Keep(acted.Character, new());
        });
        When<Attacked>(static attacked =>
        {
            if (attacked is { Victim: Thief { Attacker: null } thief, Attacker.Controller: { } player })
                thief.HandOver(thief.Attacker = player);
        });
        When<Died>(OnDied);
    }

    /// <summary>Lets a resident of the other realm steal in, where the map marks the alarm, unless a player is near.</summary>
    public void SendThief(MapHost host)
    {
        var players = host.Players.Where(static player => !IsInfiltrator(player)).ToList();
        if (players.Count == 0 || World.Get<Residents>().FindEqual(players[0].Character) is not { } resident)
            return;

        var (quests, home) = RowOf(host)!.GetQuestGroups(resident.Realm).ConvertAll(group => (group, ZoneOf(host, AlarmOf(group)))).MaxBy(theft => DistanceTo(theft.Item2));
        if (DistanceTo(home) < Distance)
            return;

        Rival.Send(new Thief(host, resident, quests) { Home = home, Leaves = Clock.Now + ThiefStay });

        float DistanceTo(Pos3D place) => players.Min(player => player.Position.DistanceTo(place));
    }

    public void PayBounty(PlayerActor killer)
    {
        killer.Send(new SC_InfiltratorKilledReward
        {
            eResult = SUCCESSED,
            invenResult = World.Grant(killer.Character, E_REWARD_WHY.INFILTRATOR_KILLED, Reward.Of(E_REWARD_TYPE.COIN, Bounty)),
            charNo = killer.Character.Number,
        });
        World.Raise(new Acted(killer.Character, CONTENTS_ACTION.INFILTRATION_KILL));
    }

    private static E_REALM Other(E_REALM realm) => realm == E_REALM.TARSK ? E_REALM.HOLLIN : E_REALM.TARSK;

    private static IEnumerable<Rival> RivalsOn(MapHost host) => host.Actors.OfType<Rival>();

    private InfiltrationData? RowOf(MapHost host) => Tables.Find<InfiltrationData>(host.Map.SceneID);

    private Pos3D ZoneOf(MapHost host, QuestRawData step) => Tables.Rows<ZoneData>(host.Map).First(zone => step.Zones.Contains(zone.ID)).Position.ToPos3D();

    private IEnumerable<Pos3D> Zones(MapHost host) => Tables.Rows<ZoneData>(host.Map).Select(static zone => zone.Position.ToPos3D());

    private TicketCost Fee(InfiltrationData row) => World.Get<Tickets>().Cost(E_TICKET_TYPE.INFILTRATION, row.RequireTickets);

    private E_RESULT Check(Character character, int map)
    {
        if (Tables.Find<InfiltrationData>(map) is not { } row || !row.IsFor(character.Realm) || World.Get<ContentLimits>().IsLocked(character, E_CONTENT_TYPE.INFILTRATION))
            return FAILED_CANNOT_ENTER_CONTENTS;
        if (row.GetRequiredQuestGroup(character.Realm) is > 0 and var group && !Quests.HasCompleted(character, group))
            return FAILED_CHARACTER_QUEST_LIMIT;
        if (World.Get<FieldBosses>().KeepsOut(map))
            return FAILED_FIELD_BOSS_PROHIBIT_INFILTRATION;
        return IsConflictNear(map) ? FAILED_DISABLED_FUNC_BECAUSE_OF_CONFLICT : Fee(row).Check(character);
    }

    private bool IsConflictNear(int map) => World.Openings.All<ConflictData>().Any(opening =>
        opening.Row.MapIndex == map && opening.End > Clock.Now && Math.Abs((opening.Begin - Clock.Now).TotalSeconds) <= ConflictSeconds);

    private long Reserve(int map, IEnumerable<Character> members, IEnumerable<int> bots)
    {
        var key = World.Get<Parties>().NewKey();
        HashSet<long> awaited = [.. members.Select(static member => member.Number)];
        reservations.Add(key, (map, awaited, IsGroup: awaited.Count > 1, members.First().State<InfiltrationLog>().Count));
        World.After(ReservationTime, () => reservations.Remove(key));
        return key;
    }

    /// <summary>The client has left its field already. A refused join of the other one makes it go back.</summary>
    private void Start(Player player, CS_InfiltrationStartForParty request)
    {
        var (character, map) = (player.Character, request.matchArgument.mapIndex);
        var result = reservations.TryGetValue(request.joinKey, out var party) && party.Map == map && party.Awaited.Remove(character.Number)
            ? Check(character, map)
            : FAILED_MATCH_JOIN_INVALID_JOIN_KEY;
        player.Send(new SC_InfiltrationStartForParty { eResult = result });
        if (result != SUCCESSED)
        {
            player.Refuse<SC_JoinField>(result);
            return;
        }

        squads[character.Number] = party.IsGroup ? request.joinKey : 0;
        character.State<InfiltrationLog>().Count = party.Turn;
        var fee = Tables.Find<InfiltrationData>(map)!.RequireTickets;
        World.TryPay(character, out _, World.Get<Tickets>().Cost(E_TICKET_TYPE.INFILTRATION, fee));
        player.Send(World.Get<Fields>().Smuggle(player, Tables.Find<SceneData>(map)!));
        Runs.Keep(character, new() { Paid = [Reward.Of(E_REWARD_TYPE.TICKET, fee, (int)E_TICKET_TYPE.INFILTRATION)] });
        World.Raise(new Acted(character, CONTENTS_ACTION.USE_TICKET_INFILTRATION, fee));
    }

    private void Arrive(PlayerActor actor)
    {
        if (actor.Host.Rules is not FieldRules || RowOf(actor.Host) is not { } row)
            return;

        actor.Show(RivalsOn(actor.Host));
        if (!IsInfiltrator(actor))
        {
            if (actor.Host.State<Stage>().Alarms is { Count: > 0 } alarms)
                actor.Send(Describe(actor.Host, alarms));
            return;
        }

        var groups = row.GetQuestGroups(actor.Realm);
        Quests.Begin(actor.Player, groups[actor.Character.State<InfiltrationLog>().Count++ % groups.Count]);
        if (squads.GetValueOrDefault(actor.Character.Number) is not 0 and var squad)
            actor.JoinSquad(E_SQUAD_TYPE.QUEST_SUQAD, squad);
        World.Raise(new Acted(actor.Character, CONTENTS_ACTION.INFILTRATION_PLAY, Subject: row.RefMapIndex));
    }

    /// <summary>Who has only lost the connection gets the ticket back.</summary>
    private void Leave(PlayerActor actor)
    {
        if (actor.Host.Rules is not FieldRules || RowOf(actor.Host) is null)
            return;

        foreach (var rival in RivalsOn(actor.Host).Where(rival => rival.Owner == actor).ToList())
            rival.HandOver(null);
        if (!IsInfiltrator(actor))
            return;
        actor.Host.State<Stage>().Idle.Remove(actor);
        if (!World.IsEnding && !actor.Player.HasLostConnection)
            Runs.Keep(actor.Character, new());
    }

    private void OnDied(Died died)
    {
        if (died.Victim is Rival rival && rival.Host.Rules is FieldRules && RowOf(rival.Host) is not null)
            rival.Host.After(TimeDead, rival.Dismiss);

        // A monster's victim may try again from the hideout.
        if (died is { Victim: PlayerActor thief, Killer.Fighter: not null } && IsInfiltrator(thief) && QuestOf(thief) is not null)
        {
            Runs.Keep(thief.Character, new());
            Quests.Fail(thief.Character, QUEST_TYPE.INFILTRATION, QUEST_CANCEL_REASON.INFILTRATOR_DIE);
            thief.Host.After(TimeToGiveUp, () =>
            {
                if (thief.Player.Actor == thief)
                    World.Get<Hosts>().Expel(thief.Player);
            });
        }
    }

    private QuestRawData? QuestOf(PlayerActor actor) => Quests.CurrentSteps(actor.Character)
        .FirstOrDefault(step => Tables.Find<QuestGroupData>(step.RefQuestGroupIndex)!.QuestType == QUEST_TYPE.INFILTRATION);

    private QuestRawData AlarmOf(int group) => Tables.Rows<QuestRawData>().Where(step => step.RefQuestGroupIndex == group).ElementAt(1);

    private void Watch(MapHost host)
    {
        var stage = host.State<Stage>();
        var infiltrators = host.Players.Where(IsInfiltrator).ToList();
        foreach (var rival in RivalsOn(host).Where(static rival => !rival.IsDead).ToList())
            rival.Roam(Tick);
        RivalsOn(host).OfType<Thief>().Where(thief => thief.Owner is null && Clock.Now >= thief.Leaves).ToList().ForEach(static thief => thief.Dismiss());
        Ring(host, stage, infiltrators);
        Guard(host, infiltrators);
        foreach (var actor in infiltrators)
        {
            if (actor.Squad.Type == E_SQUAD_TYPE.QUEST_SUQAD && QuestOf(actor) is null)
                LeaveSquad(actor);
            SeeOut(stage, actor);
        }
        if (World.Settings.HasConflicts)
            SteadyThieves(host, stage, isFree: infiltrators.Count == 0);
    }

    /// <summary>Those who live there hear of every change.</summary>
    private void Ring(MapHost host, Stage stage, List<PlayerActor> infiltrators)
    {
        var thieves = RivalsOn(host).OfType<Thief>().Where(static thief => !thief.IsDead).Select(static thief => thief.Quests);
        var alarms = infiltrators.Where(static actor => !actor.IsDead).Select(QuestOf).OfType<QuestRawData>()
            .Where(step => step.QuestIndex >= AlarmOf(step.RefQuestGroupIndex).QuestIndex).Select(static step => step.RefQuestGroupIndex)
            .Concat(thieves).CountBy(static group => group).ToDictionary();

        // A client forgets nothing by itself: what has ended is told with a count of 0, also to one whose line was down then.
        foreach (var ended in stage.Alarms.Keys.Where(group => !alarms.ContainsKey(group)))
            alarms.Add(ended, 0);
        var isNew = alarms.Any(alarm => stage.Alarms.GetValueOrDefault(alarm.Key) != alarm.Value);
        stage.Alarms = alarms;
        if (!isNew)
            return;
        var notice = Describe(host, alarms);
        foreach (var defender in host.Players.Where(static player => !IsInfiltrator(player)))
            defender.Send(notice);
    }

    private SC_InfiltrationQuestProgress Describe(MapHost host, Dictionary<int, int> alarms) => new()
    {
        offenseRealm = Other(host.Map.CanEnterRealm),
        offenseQuestArr =
        [
            .. alarms.Select(alarm => new InfiltrationQuestProgress { questGroupIndex = (uint)alarm.Key, alarmOnQuestIndex = (uint)AlarmOf(alarm.Key).QuestIndex, count = (ushort)alarm.Value }),
        ],
    };

    /// <summary>Each infiltrator who has raised the alarm has a guard after him. He stays with whom he has struck down, who is told his name.</summary>
    private void Guard(MapHost host, List<PlayerActor> infiltrators)
    {
        var hunted = infiltrators.FindAll(actor => !actor.IsDead && QuestOf(actor) is { } step && step.QuestIndex >= AlarmOf(step.RefQuestGroupIndex).QuestIndex);
        var guards = RivalsOn(host).Where(static rival => rival is not Thief).ToList();
        if (hunted.Count == 0 && !infiltrators.Exists(static actor => actor.IsDead))
            guards.ForEach(static guard => guard.Dismiss());
        if (guards.Count >= hunted.Count)
            return;

        var prey = hunted[guards.Count];
        var post = Zones(host).Where(zone => zone.DistanceTo(prey.Position) >= Distance).MinBy(zone => zone.DistanceTo(prey.Position));
        if (World.Get<Residents>().FindWeaker(prey.Character) is { } guard)
            Rival.Send(new(host, guard) { Home = post });
    }

    /// <summary>Clients leave when all is done. Whoever stays without a quest is sent home, unless he is about to come again.</summary>
    private void SeeOut(Stage stage, PlayerActor actor)
    {
        if (QuestOf(actor) is not null || World.Get<Matcher>().IsExpected(actor.Character))
            stage.Idle.Remove(actor);
        else if (Clock.Now - (stage.Idle.TryGetValue(actor, out var since) ? since : stage.Idle[actor] = Clock.Now) >= TimeToLeave)
            World.Get<Hosts>().Expel(actor.Player);
    }

    private void LeaveSquad(PlayerActor actor)
    {
        actor.JoinSquad(E_SQUAD_TYPE.NONE, 0);
        World.Get<Parties>().Regroup(actor);
    }

    private void SteadyThieves(MapHost host, Stage stage, bool isFree)
    {
        stage.NextThief ??= Clock.Now + TimeBetweenThieves;
        if (Clock.Now < stage.NextThief)
            return;
        stage.NextThief = Clock.Now + TimeBetweenThieves;
        if (isFree && host.Players.Any(player => !World.Get<ContentLimits>().IsLocked(player.Character, E_CONTENT_TYPE.INFILTRATION)))
            SendThief(host);
    }
}
