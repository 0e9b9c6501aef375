using static E_RESULT;

namespace Server;

/// <summary>What a guild does in the tower on one day, which begins at half past three.</summary>
internal sealed class GuildTowerDay
{
    public int Day { get; set; }

    /// <summary>Floor 0 before the pick.</summary>
    public TowerPlace Picked { get; set; }

    /// <summary>By character.</summary>
    public Dictionary<long, long> Scores { get; set; } = [];
}

/// <summary>What the last settlement brought a guild.</summary>
internal sealed class GuildTowerResult
{
    public TowerPlace Before { get; set; }

    public TowerPlace Now { get; set; }

    public TowerPlace Tried { get; set; }

    /// <summary>The guild that has taken its floor.</summary>
    public string Rival { get; set; } = "";
}

internal readonly record struct TowerPlace(int Tower, int Floor)
{
    public TowerFloor ToMessage() => new() { type = (E_ATTRIBUTE_OPTION_TYPE)Tower, floor = Floor };
}

/// <summary>Who holds which floor, and up to which day that is settled.</summary>
internal sealed class TowerRegister
{
    public int Day { get; set; }

    /// <summary>The residents' guilds have had their first day.</summary>
    public bool HasBegun { get; set; }

    public List<FloorHolder> Holders { get; set; } = [];
}

internal sealed record FloorHolder(TowerPlace Place, long Guild, long Score);

/// <summary>
/// The guilds' half of the tower. A guild picks one floor a day, its members fight there for points, and at half past three the
/// best guild of each floor takes it. A floor that nobody has fought for stays with its guild.
/// </summary>
internal sealed class GuildTowers : Feature
{
    private static readonly TimeSpan DayBegins = new(3, 30, 0), SettlingTime = TimeSpan.FromMinutes(30);

    /// <summary>The day on which the towers are open. Null until the server's first hour, as who logs in is told anyway.</summary>
    private int? openDay;

    private Guilds Guilds => World.Get<Guilds>();

    private int Today => DateOnly.FromDateTime(Clock.Now - DayBegins).DayNumber;

    /// <summary>The towers are closed for half an hour.</summary>
    public bool IsSettling => Clock.Now.TimeOfDay - DayBegins is var since && since >= TimeSpan.Zero && since < SettlingTime;

    private IEnumerable<IndunRuleData> Floors => Tables.Rows<IndunRuleData>().Where(static rule => rule.IndunType == IndunTypes.EternalSanctum_Guild);

    protected override void Register()
    {
        World.Get<Dungeons>().LeaveTo(IndunTypes.EternalSanctum_Guild, Join);
        World.Get<Matcher>().Offer(E_MATCH_TYPE.TOWER_MATCH, new(Check, World.Get<Dungeons>().Reserve));
        On<CS_GuildTowerPick>(Pick);
        On<CS_IndunTowerDailyOccupationInfo>(TellResult);
        On<CS_IndunTowerMemberPointInfo>(TellMembers);
        On<CS_IndunTowerOccupationRewardInfo>((player, _) =>
        {
            Settle();
            player.Send(new SC_IndunTowerOccupationRewardInfo { result = SUCCESSED });
        });
        OnInHost<CS_IndunTowerFieldStateRequest>((actor, _) => (actor.Host.Rules as GuildTowerRun)?.TellState(actor));
        OnInHost<CS_IndunTowerResultRequest>((actor, _) =>
        {
            if ((actor.Host.Rules as GuildTowerRun)?.ResultOf(actor.Character) is { } result)
                actor.Send(result);
        });
        When<HourBegan>(_ => OpenDay());
        // No floor is left to win for a guild that ends, but its fighters have tried.
        When<GuildLeft>(left =>
        {
            if (left.Guild.Members.Count == 0 && DayOf(left.Guild) is var day)
                PayMembers(Guilds.CharactersOf(day.Scores.Keys), day.Picked, hasWon: false);
        });
        Cheat(E_CHEAT_TYPE.TOWER_CANCEL_PICK, (player, _) =>
        {
            if (Guilds.Of(player.Character) is not { } guild)
                return false;
            DayOf(guild).Picked = default;
            return true;
        });
        Cheat(E_CHEAT_TYPE.TOWER_DO_SCHEDULE_JOB, (_, _) =>
        {
            EndDay(Settle(), Today);
            return true;
        });
        Cheat(E_CHEAT_TYPE.TOWER_INITIALIZE_OCCUPATION_REWARD, (player, _) =>
            Guilds.Of(player.Character)?.State<GuildTowerResult>() is { Tried.Floor: > 0 } last && PayMembers([player.Character], last.Tried, last.Tried == last.Now));
    }

    /// <summary>Adds who holds the floors, and what the character's guild has and may do.</summary>
    public void Describe(Character character, SC_IndunTowerInfo info)
    {
        Begin();
        info.floorOwnerInfoList =
        [
            .. from holder in Settle().Holders
               let guild = Guilds.Find(holder.Guild)
               where guild is not null
               select new GuildTowerInfo
               {
                   ownGuildNo = guild.Number,
                   guildName = guild.Name,
                   guildLevel = guild.Record.Level,
                   realm = guild.Record.Realm,
                   towerFloor = holder.Place.ToMessage(),
                   occupationPoint = holder.Score,
               },
        ];
        info.guildTowerEnterableState = IsSettling ? FAILED_PROHIBIT : SUCCESSED;
        if (Guilds.Of(character) is not { } own)
            return;

        var day = DayOf(own);
        (info.currentPickFloor, info.currentPickFloorPoint, info.currnetMemberCount) = (day.Picked.ToMessage(), day.Scores.Values.Sum(), day.Scores.Count);
        foreach (var tower in Enumerable.Range(0, (int)E_ATTRIBUTE_OPTION_TYPE.MAX))
            info.ourGuildLimitFloor.SetFloorCleared((E_ATTRIBUTE_OPTION_TYPE)tower, LimitOf(own, tower));
    }

    /// <summary>For the guild's own list: the floor of today, and the highest that it may pick in any tower.</summary>
    public (int Cleared, int Picked) FloorsOf(Guild guild) =>
        (Enumerable.Range(0, (int)E_ATTRIBUTE_OPTION_TYPE.MAX).Min(tower => LimitOf(guild, tower)), DayOf(guild).Picked.Floor);

    /// <summary>
    /// Tells the members how high their guild may go and what it has picked. A master's client that picks by itself does so now, which
    /// would be refused while the towers are closed.
    /// </summary>
    public void TellFloors(Guild guild, Player? except = null)
    {
        if (IsSettling)
            return;

        var (cleared, picked) = FloorsOf(guild);
        Guilds.Tell(guild, new SC_GuildTowerInfoDelivery { guildNo = guild.Number, indunTowerClearFloor = cleared, indunTowerChellengeFloor = picked }, except);
    }

    /// <summary>What a member has done in a run counts for his guild, if the day has not ended meanwhile.</summary>
    public void Score(Character character, IndunRuleData floor, long points)
    {
        if (Guilds.Of(character) is { } guild && DayOf(guild) is var day && day.Picked == PlaceOf(floor))
            day.Scores[character.Number] = day.Scores.GetValueOrDefault(character.Number) + points;
    }

    private static TowerPlace PlaceOf(IndunRuleData floor) => new((int)floor.attribute_type, floor.UIOrder);

    private GuildTowerDay DayOf(Guild guild)
    {
        Settle();
        var day = guild.State<GuildTowerDay>();
        if (day.Day != Today)
            (day.Day, day.Picked, day.Scores) = (Today, default, []);
        if (day.Picked.Floor == 0)
            day.Picked = PickForPlayers(guild);
        return day;
    }

    /// <summary>Where no player may pick, the residents do it for the players among them: a floor that one has climbed, or else the easiest.</summary>
    private TowerPlace PickForPlayers(Guild guild)
    {
        var players = Guilds.CharactersOf(guild).FindAll(member => !Residents.Includes(World, member));
        return players.Count == 0 || players.Exists(guild.IsManager) ? default
            : PlaceOf(FloorOf(guild, Today, [.. Floors.Where(floor => floor.UIOrder <= LimitOf(guild, (int)floor.attribute_type)).DefaultIfEmpty(Floors.First())]));
    }

    /// <summary>Each day another one.</summary>
    private static IndunRuleData FloorOf(Guild guild, int day, List<IndunRuleData> floors) => floors[(int)((guild.Number + day) % floors.Count)];

    /// <summary>A guild may go as high as its best climber.</summary>
    private int LimitOf(Guild guild, int tower) =>
        Guilds.CharactersOf(guild).Select(member => member.State<TowerClimb>().In((E_ATTRIBUTE_OPTION_TYPE)tower)).DefaultIfEmpty().Max();

    private void Pick(Player player, CS_GuildTowerPick request)
    {
        var place = new TowerPlace((int)request.towerFloor.type, request.towerFloor.floor);
        var result = Guilds.Of(player.Character) is not { } guild ? FAILED_NOT_EXIST_GUILD
            : !guild.IsManager(player.Character) || IsSettling || DayOf(guild).Picked.Floor != 0 ? FAILED_PROHIBIT
            : !Floors.Any(floor => PlaceOf(floor) == place) || Tables.Config(Keys.TowerGuildBlockFloor).IntArrayValue.Contains(place.Floor) || place.Floor > LimitOf(guild, place.Tower)
                ? FAILED_WRONG_INPUT1
            : SUCCESSED;
        var reply = new SC_GuildTowerPick { result = result, towerFloor = request.towerFloor };
        if (result == SUCCESSED)
        {
            var own = Guilds.Of(player.Character)!;
            DayOf(own).Picked = place;
            TellFloors(own, except: player);
            // Whoever has the tower's page open sees the pick at once.
            Guilds.Tell(own, reply, except: player);
        }
        player.Send(reply);
    }

    private E_RESULT Check(Character character, int map)
    {
        if (Guilds.Of(character) is not { } guild)
            return FAILED_NOT_EXIST_GUILD;
        if (IsSettling || Tables.Find<IndunRuleData>(map) is not { } floor || !floor.IsAvailableOnLevel(character.Level) || DayOf(guild).Picked != PlaceOf(floor))
            return FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND;
        return World.Get<Tickets>().Cost(E_TICKET_TYPE.TOWER_GUILD, floor.TicketCountPerEnter).Check(character);
    }

    private void Join(Player player, IndunRuleData floor, CS_IndunJoin request)
    {
        var (dungeons, character, isParty) = (World.Get<Dungeons>(), player.Character, request.entryMode == E_INDUN_ENTRY_MODE.TOWER_GUILD_PARTY);
        var result = isParty && !dungeons.IsAwaited(character, floor, request.joinKey) ? FAILED_MATCH_JOIN_INVALID_JOIN_KEY : Check(character, floor.RefMapIndex);
        if (result == SUCCESSED)
            World.TryPay(character, out result, World.Get<Tickets>().Cost(E_TICKET_TYPE.TOWER_GUILD, floor.TicketCountPerEnter));
        if (result != SUCCESSED)
        {
            Dungeons.Refuse(player, request, result);
            return;
        }

        World.Raise(new Acted(character, CONTENTS_ACTION.TOWER_GUILD_DUNGEON_PLAY, Subject: floor.RefMapIndex));
        var hosts = World.Get<Hosts>();
        var host = isParty
            ? dungeons.HostOf(character, request.joinKey, bots => new GuildTowerRun(floor, request.joinKey, bots, isParty))
            : hosts.Open(Tables.Find<SceneData>(floor.RefMapIndex)!, new GuildTowerRun(floor, World.Get<Parties>().NewKey(), [], isParty));
        var run = (GuildTowerRun)host.Rules;
        run.FiguresOf(character);
        player.Send(new SC_IndunJoin
        {
            eResult = SUCCESSED,
            entryMode = run.Mode,
            entryNode = dungeons.NodeOf(character, floor),
            clientHostEntryInfo = hosts.Invite(player, host, hosts.FreePlaceAt(host, run.Start)),
        });
        Runs.Keep(character, new() { Paid = [Reward.Of(E_REWARD_TYPE.TICKET, floor.TicketCountPerEnter, (int)E_TICKET_TYPE.TOWER_GUILD)] });
    }

    private void TellResult(Player player, CS_IndunTowerDailyOccupationInfo request)
    {
        Settle();
        var last = Guilds.Of(player.Character)?.State<GuildTowerResult>() ?? new();
        player.Send(new SC_IndunTowerDailyOccupationInfo
        {
            result = SUCCESSED,
            lastOccupationTowerFloor = last.Before.ToMessage(),
            todayOccupationTowerFloor = last.Now.ToMessage(),
            lastChallengeTowerFloor = last.Tried.ToMessage(),
            guildName = last.Rival,
        });
    }

    private void TellMembers(Player player, CS_IndunTowerMemberPointInfo request)
    {
        var guild = Guilds.Of(player.Character);
        player.Send(new SC_IndunTowerMemberPointInfo
        {
            result = guild is null ? FAILED_NOT_EXIST_GUILD : SUCCESSED,
            towerPlayerData = guild is null ? [] :
            [
                .. from score in DayOf(guild).Scores
                   let member = World.Accounts.FindCharacter(score.Key)
                   where member is not null
                   select new TowerPlayerData { charNo = (ulong)member.Number, charNick = member.Name, score = score.Value },
            ],
        });
    }

    /// <summary>Yesterday's picks are over, also for those who have stayed.</summary>
    private void OpenDay()
    {
        Settle();
        if (IsSettling)
            return;

        var hasTurned = openDay is { } day && day != Today;
        openDay = Today;
        if (hasTurned)
            Guilds.All().ForEach(guild => TellFloors(guild));
    }

    /// <summary>Ends the days that have passed, once. Only the first of them can have seen a fight.</summary>
    private TowerRegister Settle()
    {
        var register = World.State<TowerRegister>();
        if (register.Day == Today)
            return register;
        var ended = register.Day;
        register.Day = Today;
        if (ended != 0)
            EndDay(register, ended);
        return register;
    }

    /// <summary>The residents' guilds hold floors from the first day on.</summary>
    private void Begin()
    {
        var register = World.State<TowerRegister>();
        if (register.HasBegun)
            return;
        register.HasBegun = true;
        World.Get<GuildLife>().Begin();
        if (register.Holders.Count == 0)
            register.Holders = Compare(Guilds.All().ConvertAll(guild => FightOf(guild, Today - 1)), []);
    }

    private void EndDay(TowerRegister register, int day)
    {
        var fights = Guilds.All().ConvertAll(guild => FightOf(guild, day));
        var holders = Compare(fights, register.Holders);
        HashSet<long> paid = [];

        // Who has fought for two guilds is paid by one, rather by a winner.
        foreach (var fight in fights.OrderByDescending(fight => holders.Exists(holder => (holder.Guild, holder.Place) == (fight.Guild.Number, fight.Place))))
            Conclude(fight, register.Holders.Find(old => old.Guild == fight.Guild.Number)?.Place ?? default, holders, paid);
        register.Holders = holders;
    }

    /// <summary>The best of each floor. Nobody holds two.</summary>
    private List<FloorHolder> Compare(List<Fight> fights, List<FloorHolder> before)
    {
        List<FloorHolder> holders =
        [
            .. from fight in fights
               where fight.Score > 0
               group fight by fight.Place into rivals
               let best = rivals.MaxBy(static rival => rival.Score)
               select new FloorHolder(rivals.Key, best.Guild.Number, best.Score),
        ];
        return [.. holders, .. before.Where(old => !holders.Exists(taken => taken.Place == old.Place || taken.Guild == old.Guild))];
    }

    /// <summary>Tells and pays the members. What they did counts only once.</summary>
    private void Conclude(Fight fight, TowerPlace before, List<FloorHolder> holders, HashSet<long> paid)
    {
        var (guild, tried) = (fight.Guild, fight.Place);
        var (result, day, now) = (guild.State<GuildTowerResult>(), guild.State<GuildTowerDay>(), holders.Find(holder => holder.Guild == guild.Number)?.Place ?? default);
        (result.Before, result.Now, result.Tried) = (before, now, tried);
        result.Rival = Guilds.Find(holders.Find(holder => holder.Place == before)?.Guild ?? 0)?.Name ?? "";

        var members = Guilds.CharactersOf(day.Scores.Keys.Where(paid.Add));
        (day.Picked, day.Scores) = (default, []);
        PayMembers(members, tried, hasWon: tried == now);
    }

    /// <summary>False for a floor that there is not.</summary>
    private bool PayMembers(List<Character> members, TowerPlace tried, bool hasWon)
    {
        if (Floors.FirstOrDefault(floor => PlaceOf(floor) == tried) is not { } row)
            return false;
        Reward[] rewards = [.. World.Get<Towers>().RewardsOf(row, hasWon ? E_REWARD_WHY.TOWER_GUILD_CLEAR : E_REWARD_WHY.TOWER_GUILD_TRY)];
        foreach (var member in members)
            World.Get<Mails>().SendOwn(member, MailText.Of(hasWon ? TextEnum.Tower_MailOwned : TextEnum.Tower_MailTried), rewards);
        return true;
    }

    /// <summary>Guilds that residents lead fight too, beside the players among them. Some days one clear beats them, on others it takes both tickets, or a second member.</summary>
    private Fight FightOf(Guild guild, int day)
    {
        var own = guild.State<GuildTowerDay>();
        var (picked, points) = own.Day == day && own.Picked.Floor != 0 ? (own.Picked, own.Scores.Values.Sum()) : default;
        if (Guilds.MasterOf(guild) is not { } master || !Residents.Includes(World, master))
            return new(guild, picked, points);

        var floor = Floors.FirstOrDefault(floor => PlaceOf(floor) == picked) ?? FloorOf(guild, day, [.. Floors]);
        var share = BossHealthOf(floor) * (70 + (guild.Number * 7 + day * 37) % 100) / 100;

        // Beside players they do no more than these, or one blow of his would win him most days.
        return new(guild, PlaceOf(floor), points > 0 ? points + Math.Min(points, share) : share);
    }

    private long BossHealthOf(IndunRuleData floor) => Tables.Rows<MapObjectData>(Tables.Find<SceneData>(floor.RefMapIndex)!)
        .Where(static place => place.MapObjectType == MapObjectData.DataType.Monster).Sum(place => (long)(Tables.Find<MonsterRawDataRecord>(place.ObjectID)?.HP ?? 0));

    private readonly record struct Fight(Guild Guild, TowerPlace Place, long Score);
}

/// <summary>A guild's floor, fought like a party raid: alone or with others, for points.</summary>
internal sealed class GuildTowerRun(IndunRuleData floor, long key, int[] bots, bool isParty) : RaidRun(floor, key, bots, E_SQUAD_TYPE.TOWER_SUQAD)
{
    /// <summary>From a raid's phases to the tower's.</summary>
    private const int Phases = FIELD_STATE.TOWER_GUILD_ENTER_SCENE - FIELD_STATE.PARTY_RAID_ENTER_SCENE;

    public override E_INDUN_ENTRY_MODE Mode => isParty ? E_INDUN_ENTRY_MODE.TOWER_GUILD_PARTY : E_INDUN_ENTRY_MODE.TOWER_GUILD_SINGLE;

    protected override int FightSeconds => Rule.ClearTimeMax;

    private TowerPlayerData[] Members => System.Array.ConvertAll(DescribeMembers(), static member => new TowerPlayerData { charNo = member.charNo, score = member.score });

    public override void TellPhase(PlayerActor actor)
    {
        var members = Members;
        actor.Send(new SC_IndunTowerStatusNotify
        {
            fieldState = Phase + Phases,
            reaminTime = (int)Remaining.TotalMilliseconds,
            towerPlayerData = members,
            currentTotalScore = members.Sum(static member => member.score),
        });
    }

    /// <summary>For a client that has missed the end of the phase.</summary>
    public void TellState(PlayerActor actor) => actor.Send(new SC_IndunTowerFieldStateResponse
    {
        eResult = E_RESULT.SUCCESSED,
        fieldState = Phase + Phases,
        reaminTime = (int)Remaining.TotalMilliseconds,
        towerPlayerData = Members,
    });

    /// <summary>One who fights alone would have no use of his revivals otherwise.</summary>
    protected override bool MayStandUp(PlayerActor actor) => World.Get<Revival>().IsAllowedOnTheSpot(actor);

    /// <summary>The last player may have given up.</summary>
    public override void OnClosed()
    {
        if (State != RunState.Over)
            ScoreComrades();
    }

    /// <summary>What he has done counts all the same.</summary>
    protected override void OnGivenUp(Character character) => Score(character);

    protected override void OnEnded(RunEnd end)
    {
        ScoreComrades();
        base.OnEnded(end);
    }

    /// <summary>The guild gets the points, the player gold and experience for a boss that has fallen. The rest comes by mail.</summary>
    protected override SC_IndunResult Pay(Character character, byte rating, PartyRaidResult outcome)
    {
        var isCleared = outcome == PartyRaidResult.CLEARED;
        Score(character);
        var result = World.Get<Dungeons>().ResultOf(character, Rule, Mode);
        result.resultReward = World.AwardWithFixed(character, E_REWARD_WHY.TOWER_GUILD_TRY, isCleared ? Rule.RewardGold : 0, isCleared ? Rule.RewardExp : 0);
        (result.rating, result.towerResult, result.towerPlayerData) = (rating, (TowerResult)outcome, Members);
        return result;
    }

    private void ScoreComrades()
    {
        foreach (var comrade in Comrades)
            Score(comrade);
    }

    private void Score(Character member) => World.Get<GuildTowers>().Score(member, Rule, FiguresOf(member).Dealt + FiguresOf(member).Healed);
}
