using static E_RESULT;

namespace Server;

/// <summary>Who has won the last holy war of each grade, and so holds its dungeon.</summary>
internal sealed class HolyDominion
{
    public Dictionary<int, Holder> Holders { get; set; } = [];

    /// <summary>The war that was settled last.</summary>
    public DateTime Settled { get; set; }

    /// <summary>Who leads in each battle of the present war, or has won it.</summary>
    public Dictionary<long, Battle> Battles { get; set; } = [];

    public sealed record Battle(int Grade, E_REALM Leader);

    /// <param name="Realm">None after a draw.</param>
    /// <param name="Tarsk">The share of the battles that it has won.</param>
    public sealed record Holder(E_REALM Realm, float Tarsk, float Hollin);
}

/// <summary>One hour's holy war, for most and for the elite.</summary>
internal sealed record HolyWar(ConflictData Normal, ConflictData Elite, DateTime Begins)
{
    public IEnumerable<ConflictData> Rows => [Normal, Elite];
}

/// <summary>
/// The holy wars: when they are fought, who joins, and who holds the dungeons afterwards. A war opens ten minutes before it is
/// fought, and a minute before that all who have asked are dealt out to battles (<see cref="HolyWarRun"/>). Where no player
/// comes, the residents fight it out among themselves.
/// </summary>
internal sealed class HolyWars : Feature
{
    private const int BattlesOfResidents = 5;

    private static readonly TimeSpan Lead = TimeSpan.FromMinutes(10), TimeToLoad = TimeSpan.FromSeconds(30);

    /// <summary>Seconds before the war at which everybody is told once more. Each notice is a line in the chat.</summary>
    private static readonly int[] Notices = [300, 120];

    private readonly List<HolyWarRun> battles = [];

    /// <summary>Characters who have yet to be told how the last war has ended.</summary>
    private readonly HashSet<long> uninformed = [];

    /// <summary>Characters who have been called to the next one.</summary>
    private readonly HashSet<long> called = [];

    private TimeSpan Margin => TimeSpan.FromSeconds(Tables.Config(Keys.HolyWarUserDivisionStartCountdownSeconds).IntValue);

    private HolyDominion Dominion => World.State<HolyDominion>();

    protected override void Register()
    {
        World.Openings.Add("holywar", FindOpenings);
        World.Get<Matcher>().Offer(E_MATCH_TYPE.HOLYWAR_MATCH, new(Check, Arrange)
        {
            Sides = 2,
            IsRealmAgainstRealm = true,
            AllowsOne = true,
            JoinSeconds = (int)(Margin + TimeToLoad).TotalSeconds,
            Wait = _ => Current!.Begins - Margin - Clock.Now,
        });
        When<Began<HolyWar>>(began => Announce(began.Opening.Row));
        When<Ended<HolyWar>>(ended =>
        {
            // Nobody has come to these.
            battles.RemoveAll(static battle => battle.State == RunState.Waiting);
            Settle(ended.Opening.Row);
        });
        // His client has forgotten the call.
        When<CharacterSelected>(selected => called.Remove(selected.Player.Character.Number));
        When<HostEntered>(entered => Greet(entered.Actor));
        When<Attacked>(static attacked => (attacked.Victim.Host.Rules as HolyWarRun)?.OnAttacked(attacked));
        When<Healed>(static healed => (healed.Actor.Host.Rules as HolyWarRun)?.OnHealed(healed));
        When<Died>(static died => (died.Victim.Host.Rules as HolyWarRun)?.Count(died));
        On<CS_HolyWarJoin>(Join);
        On<CS_HolyDungeonOpenInfo>((player, _) => player.Send(Describe(isAsked: true)));
    }

    /// <summary>The one that can be joined or is being fought.</summary>
    private HolyWar? Current => World.Openings.Current<HolyWar>()?.Row is { } war && war.Begins != Dominion.Settled ? war : null;

    private bool IsFought => Current?.Begins <= Clock.Now;

    /// <summary>What is listed with the other conflicts.</summary>
    public IEnumerable<SC_ConflictFieldList.Node> List() => Current is not { } war ? [] :
        from row in war.Rows
        select new SC_ConflictFieldList.Node
        {
            conflictIndex = row.Index,
            eventState = IsFought ? E_CONFLICT_EVENT_STATE.IN_PROGRESS : E_CONFLICT_EVENT_STATE.PRE_EVENT,
            remainedSeconds = SecondsUntil(IsFought ? war.Begins.AddMinutes(row.MaxMinutes) : war.Begins),
        };

    /// <summary>Whether the realm may enter that dungeon now.</summary>
    public bool IsOpenTo(E_REALM realm, int dungeon) => !IsFought && GradeOf(dungeon) is { } grade && HolderOf(grade).Realm == realm;

    public void Note(HolyWarRun battle, E_REALM leader) => Dominion.Battles[battle.Sides[0].Key] = new(battle.Row.Grade, leader);

    public void OnDecided(HolyWarRun battle)
    {
        foreach (var fighter in battle.Sides.SelectMany(static side => side.Fighters))
            uninformed.Add(fighter.Number);
        Settle(battle.War);
    }

    private int SecondsUntil(DateTime time) => Math.Max(1, (int)Math.Ceiling((time - Clock.Now).TotalSeconds));

    private int? GradeOf(int dungeon) => Tables.Rows<ConflictData>().FirstOrDefault(row => row.RewardDungeon == dungeon)?.Grade;

    private IEnumerable<Opening<HolyWar>> FindOpenings() => !World.Settings.HasConflicts ? [] :
        from day in World.Openings.Days
        from hour in Tables.Rows<ConflictData>().Where(row => row.Type == E_FIELD_CONFLICT.HOLY_WAR && row.BeginDayOfWeek == (int)day.DayOfWeek).GroupBy(static row => row.BeginTime)
        let begins = day.Date + hour.Key
        let war = new HolyWar(hour.MinBy(static row => row.Grade)!, hour.MaxBy(static row => row.Grade)!, begins)
        select new Opening<HolyWar>(war, begins - Lead, begins.AddMinutes(war.Normal.MaxMinutes));

    private void Announce(HolyWar war)
    {
        battles.Clear();
        called.Clear();
        Dominion.Battles.Clear();
        CallOut(war);
        foreach (var notice in Notices)
        {
            var wait = war.Begins.AddSeconds(-notice) - Clock.Now;
            if (wait >= TimeSpan.Zero)
                World.After(wait, () => CallOut(war));
        }
    }

    private void CallOut(HolyWar war)
    {
        if (Clock.Now < war.Begins)
            OnFields(player => Call(player, war));
    }

    private void Call(PlayerActor actor, HolyWar war)
    {
        called.Add(actor.Character.Number);
        actor.Send(DescribeNext(war));
    }

    private void OnFields(Action<PlayerActor> tell)
    {
        foreach (var actor in World.Get<Hosts>().Running.Where(static host => host.Rules is FieldRules).SelectMany(static host => host.Players).ToList())
            tell(actor);
    }

    private SC_ConflictFieldNoti DescribeNext(HolyWar war) => new()
    {
        conflictIndex = war.Normal.Index,
        eventState = E_CONFLICT_EVENT_STATE.PRE_EVENT,
        remainedSeconds = SecondsUntil(war.Begins),
    };

    private E_RESULT Check(Character character, int map)
    {
        if (World.Get<ContentLimits>().IsLocked(character, E_CONTENT_TYPE.HOLY_WAR))
            return FAILED_CANNOT_ENTER_CONTENTS;
        return Current is { } war && war.Normal.MapIndex == map && Clock.Now <= war.Begins ? SUCCESSED : FAILED_MATCH_BATTLE_FIELD_NOT_IN_SCHEDULE;
    }

    /// <summary>Realm against realm, the strong among themselves. Residents complete both sides.</summary>
    private long Arrange(int map, IEnumerable<Character> matched, IEnumerable<int> bots)
    {
        var (players, war, contests) = (matched.ToList(), Current!, World.Get<Contests>());
        var power = players.Average(player => World.Get<Stats>().Of(player).totalAttackPoint);
        if (contests.DivideByRealm(players, Tables.Find<PartyRuleData>(map)!.StartUserNum) is not { } sides)
            return MatchedContent.NobodyIsFree;

        battles.Add(new(war, power >= war.Elite.LimitPower ? war.Elite : war.Normal, sides));
        return contests.Invite(Tables.Find<SceneData>(map)!, battles[^1], players);
    }

    private void Join(Player player, CS_HolyWarJoin request)
    {
        var contests = World.Get<Contests>();
        if (contests.Find(player.Character, request.joinKey) is HolyWarRun battle)
            player.Send(new SC_HolyWarJoin { result = SUCCESSED, conflictIndex = battle.Row.Index, clientHostEntryInfo = contests.Admit(player, request.joinKey) });
        else
            player.Refuse<SC_HolyWarJoin>(FAILED_CANNOT_ENTER_FIELD);
    }

    /// <summary>Waits for the last battle.</summary>
    private void Settle(HolyWar war)
    {
        if (Dominion.Settled == war.Begins || battles.Exists(static battle => battle.State != RunState.Over))
            return;
        Dominion.Settled = war.Begins;
        foreach (var row in war.Rows)
            Dominion.Holders[row.Grade] = Decide([.. Dominion.Battles.Values.Where(battle => battle.Grade == row.Grade).Select(static battle => battle.Leader)]);
        OnFields(Inform);
    }

    private HolyDominion.Holder Decide(E_REALM[] winners)
    {
        if (winners is [])
            winners = [.. Enumerable.Range(0, BattlesOfResidents).Select(_ => World.Random.Next(2) == 0 ? E_REALM.TARSK : E_REALM.HOLLIN)];
        var (tarsk, hollin) = (winners.Count(static winner => winner == E_REALM.TARSK), winners.Count(static winner => winner == E_REALM.HOLLIN));
        return new(tarsk > hollin ? E_REALM.TARSK : hollin > tarsk ? E_REALM.HOLLIN : E_REALM.NONE, (float)tarsk / winners.Length, (float)hollin / winners.Length);
    }

    private HolyDominion.Holder HolderOf(int grade)
    {
        if (!Dominion.Holders.TryGetValue(grade, out var holder))
            Dominion.Holders.Add(grade, holder = Decide([]));
        return holder;
    }

    /// <summary>Who was in the war hears of its end when he is back, and who was elsewhere at the call to the next one is called now.</summary>
    private void Greet(PlayerActor actor)
    {
        if (actor.Host.Rules is not FieldRules || IsFought)
            return;

        if (uninformed.Contains(actor.Character.Number))
            Inform(actor);
        if (Current is { } war && Clock.Now < war.Begins - Margin && !called.Contains(actor.Character.Number))
            Call(actor, war);
    }

    private void Inform(PlayerActor actor)
    {
        uninformed.Remove(actor.Character.Number);
        actor.Send(Describe(isAsked: false));
    }

    private SC_HolyDungeonOpenInfo Describe(bool isAsked) => new()
    {
        byClientRequest = isAsked,
        openList =
        [
            .. from row in Tables.Rows<ConflictData>().Where(static row => row.Type == E_FIELD_CONFLICT.HOLY_WAR).DistinctBy(static row => row.Grade)
               let holder = HolderOf(row.Grade)
               select new HolyDungeonOpenInfo
               {
                   conflictIndex = row.Index,
                   dungeonIndex = row.RewardDungeon,
                   ownRealm = holder.Realm,
                   remainSeconds = World.Openings.Next<HolyWar>() is { } next ? SecondsUntil(next.Row.Begins) : 0,
                   tarskWinningRatio = holder.Tarsk,
                   hollinWinningRatio = holder.Hollin,
               },
        ],
    };
}
