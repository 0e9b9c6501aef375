/*
 * Runs the weekly guild dungeon: who may enter, what a fight pays, how floors get cleared and who
 * is owed for the guild's place in the ranking. Join charges the ticket and brings the player into
 * a host ruled by GuildDungeonRun; that run calls back into GuildDungeons.Pay, which grants the
 * rewards and books points through Earn. Progress sits in the guild's GuildDungeonWeek, claimed
 * floors in the character's GuildDungeonClaims. Both are reset lazily on access, so code that
 * wants this week's figures must go through WeekOf or ClaimsOf instead of reading the state
 * itself.
 */
using static E_RANK_INDEX;
using static E_RESULT;

namespace Server;

/// <summary>How far a guild has come in its dungeon this week.</summary>
internal sealed class GuildDungeonWeek : IDated
{
    /// <summary>
    /// The week these figures belong to; WeekOf empties them when it differs from the clock's.
    /// </summary>
    public int Week { get; set; }
    /// <summary>
    /// Doubles as the index of the current floor in Floors, because floors are cleared in order:
    /// with 2 cleared, Floors[2] is the third.
    /// </summary>
    public int Cleared { get; set; }

    /// <summary>On the floor after the cleared ones.</summary>
    public int Points { get; set; }

    /// <summary>By character.</summary>
    public Dictionary<long, DungeonShare> Members { get; set; } = [];

    /// <summary>
    /// Pulls a week that lies ahead of the clock back to the clock's. With Week 12 and the clock at
    /// 10 it becomes 10, so WeekOf keeps the figures; a Week of 9 stays 9 and is reset on the next
    /// use.
    /// </summary>
    public void KeepTo(ServerClock clock) => Week = Math.Min(Week, clock.Week);
}

/// <summary>A member's part in it.</summary>
internal sealed class DungeonShare
{
    /// <summary>
    /// Grows with every rated run, also on a floor the guild has already cleared, so the members'
    /// sum can exceed what the floors needed.
    /// </summary>
    public long Points { get; set; }
    public short Runs { get; set; }
}

/// <summary>The floors whose reward a character has taken this week.</summary>
internal sealed class GuildDungeonClaims : IDated
{
    public int Week { get; set; }
    /// <summary>
    /// The highest floor taken. Claim goes up one at a time, so 3 means that 1, 2 and 3 are all
    /// taken.
    /// </summary>
    public int Floor { get; set; }

    public void KeepTo(ServerClock clock) => Week = Math.Min(Week, clock.Week);
}

/// <summary>The guild's dungeon: its members earn points on one floor after the other, and each week all begin at the first again.</summary>
internal sealed class GuildDungeons : GuildFeature
{
    /// <summary>What the best of the residents' guilds earns in a week.</summary>
    private const long MostPointsOfResidents = 2400;

    private Dungeons Dungeons => World.Get<Dungeons>();

    private TimeSpan Counting => TimeSpan.FromSeconds(Tables.Config(Keys.GuildDungeon.GuildDungeonRankingcalculatetime).IntValue);

    /// <summary>
    /// Built on first use and then kept. A floor's number is its position here plus one, and the
    /// stored Cleared and Floor rely on that, so a change of UIOrder or Visible shifts what stored
    /// numbers mean.
    /// </summary>
    private List<IndunRuleData> Floors => field ??=
        [.. Tables.Rows<IndunRuleData>().Where(static rule => rule is { IndunType: IndunTypes.GuildDungeon, Visible: true }).OrderBy(static rule => rule.UIOrder)];

    protected override void Register()
    {
        Dungeons.LeaveTo(IndunTypes.GuildDungeon, Join);
        World.Get<Matcher>().Offer(E_MATCH_TYPE.GUILD_DUNGEON_MATCH, new(Check, Dungeons.Reserve));
        On<CS_GuildDungeonInfo>((player, _) =>
        {
            // The residents' standing is worked out from the clock on demand, here and in Tell.
            LetResidentsPlay();
            player.Send(Describe(player.Character));
        });
        On<CS_GuildDungeonRewardInfo>((player, _) =>
        {
            var info = Describe(player.Character);
            player.Send(new SC_GuildDungeonRewardInfo { eResult = info.eResult, floorCleared = info.floorCleared, floorRewarded = info.floorRewarded });
        });
        On<CS_GuildDungeonRewardReceive, SC_GuildDungeonRewardReceive>(GuildRight.Member, Claim);
        OnInHost<CS_GuildDungeonFieldStateRequest>((actor, _) =>
        {
            if (actor.Host.Rules is GuildDungeonRun run)
                actor.Send(run.DescribeState());
        });
        OnInHost<CS_GuildDungeonResultRequest>((actor, _) =>
        {
            // Stays silent when the host runs something else or has no result for the character.
            if ((actor.Host.Rules as GuildDungeonRun)?.ResultOf(actor.Character) is { } result)
                actor.Send(result);
        });
        Cheat(E_CHEAT_TYPE.GUILD_DUNGEON_RESET, (player, _) => Restart(player, floor: 0));
        // A word that is not a number makes the cheat fail before anything is touched.
        Cheat(E_CHEAT_TYPE.GUILD_DUNGEON_FLOOR_CLEAR, (player, words) => int.TryParse(words.FirstOrDefault(), out var floor) && Restart(player, floor));
        When<RankingSettled>(PayPlaces);
        When<GuildWeekEnded>(_ => Guilds.All().ForEach(guild => Guilds.Tell(guild, Notify(GuildDungeonNotify.DATE_CHANGED, 0))));
        WhenInGame(Tell);
        When<GuildEntered>(entered => Tell(World.PlayerOf(entered.Character)));
    }

    /// <summary>Pays what the rating earns, and books its points for the guild while it is still on this floor.</summary>
    public SC_IndunResult Pay(Character character, IndunRuleData rule, byte percent, PartyRaidResult outcome, E_INDUN_ENTRY_MODE mode)
    {
        var row = Tables.Find<GuildDungeonRuleData>(rule.RefMapIndex)!;
        var result = Dungeons.ResultOf(character, rule, mode);
        (result.rating, result.guildDungeonResult) = (percent, (GuildDungeonResult)outcome);
        Reward[] rewards = [];
        // The rating alone decides on points and this reward, so a lost fight can still pay for a
        // good percentage. Only the fixed gold and experience further down need a clear.
        if (row.GetRating(percent) is { } rating)
        {
            var (_, points, reward) = row[rating];
            rewards = [Reward.Of(reward.Type, reward.Amount, reward.RefIndex)];
            // A character who has no guild at this moment still gets the reward, but his points go
            // nowhere.
            if (Guilds.Of(character) is { } guild)
                Earn(guild, character, rule, row, points);
        }
        var isCleared = outcome == PartyRaidResult.CLEARED;
        if (isCleared)
            World.Raise(new Acted(character, CONTENTS_ACTION.GUILD_DUNGEON_CLEAR, Subject: rule.RefMapIndex));
        result.resultReward = World.AwardWithFixed(character, E_REWARD_WHY.GUILD_DUNGEON_TRY, isCleared ? rule.RewardGold : 0, isCleared ? rule.RewardExp : 0, rewards);
        return result;
    }

    /// <summary>
    /// Zero for a character without a guild or without a run this week; WeekOf makes last week's
    /// points vanish by itself.
    /// </summary>
    public long PointsOf(Character character) => Guilds.Of(character) is { } guild ? WeekOf(guild).Members.GetValueOrDefault(character.Number)?.Points ?? 0 : 0;

    private long PointsOf(Guild guild) => WeekOf(guild).Members.Values.Sum(static member => member.Points);

    /// <summary>
    /// Weeks are numbered blocks of seven days: week 10 begins on day 70.
    /// </summary>
    private DateTime BeginOf(int week) => Clock.StartOf(week * 7);

    private GuildDungeonWeek WeekOf(Guild guild)
    {
        // The first access in a new week throws the old figures away, members included, which is
        // why PayPlaces does not come through here.
        var week = guild.State<GuildDungeonWeek>();
        if (week.Week != Clock.Week)
            (week.Week, week.Cleared, week.Points, week.Members) = (Clock.Week, 0, 0, []);
        return week;
    }

    /// <summary>As if the guild had just cleared that floor, and the player had taken no reward yet.</summary>
    private bool Restart(Player player, int floor)
    {
        if (Guilds.Of(player.Character) is not { } guild)
            return false;
        // Members and their shares stay, so contributions and the ranking do not change. The clamp
        // turns 99 into 10 in a dungeon of ten floors.
        var week = WeekOf(guild);
        (week.Cleared, week.Points) = (Math.Clamp(floor, 0, Floors.Count), 0);
        ClaimsOf(player.Character).Floor = 0;
        Guilds.Tell(guild, Describe(player.Character));
        return true;
    }

    private GuildDungeonClaims ClaimsOf(Character character)
    {
        var claims = character.State<GuildDungeonClaims>();
        if (claims.Week != Clock.Week)
            (claims.Week, claims.Floor) = (Clock.Week, 0);
        return claims;
    }

    private void Earn(Guild guild, Character character, IndunRuleData rule, GuildDungeonRuleData row, int points)
    {
        var week = WeekOf(guild);
        var share = week.Members.GetValueOrDefault(character.Number) ?? (week.Members[character.Number] = new());
        (share.Points, share.Runs) = (share.Points + points, (short)(share.Runs + 1));
        World.Get<Rankings>().Add(WEEKLY_GUILD_DUNGEON_RANK, guild.Record.Realm, guild.Number, points);
        // Share and ranking are booked by now, whatever the floor. Progress needs the current one:
        // a run that ends after others have completed its floor stops here, and so does a run when
        // all floors are cleared, since the lookup then gives null.
        if (Floors.ElementAtOrDefault(week.Cleared) != rule)
            return;

        // A surplus is not carried over: with 900 points on a floor that needs 1000, a run worth
        // 200 clears it and the next floor starts at 0, not at 100.
        week.Points += points;
        if (week.Points < row.TotalpointForComplete)
            return;
        (week.Cleared, week.Points) = (week.Cleared + 1, 0);
        Guilds.Tell(guild, Notify(GuildDungeonNotify.FLOOR_CLEARED, week.Cleared));
    }

    /// <summary>
    /// Accepts null because PlayerOf may find no player for the character who entered the guild.
    /// </summary>
    private void Tell(Player? player)
    {
        if (player is null || Guilds.Of(player.Character) is null)
            return;
        LetResidentsPlay();
        player.Send(Describe(player.Character));
    }

    private SC_GuildDungeonNotify Notify(GuildDungeonNotify notice, int cleared) => new()
    {
        notify = notice,
        floorCleared = (byte)cleared,
        currentRankingEpochTime = ServerClock.ToEpoch(BeginOf(Clock.Week)),
        nextRankingEpochTime = ServerClock.ToEpoch(BeginOf(Clock.Week + 1)),
    };

    private SC_GuildDungeonInfo Describe(Character character)
    {
        if (Guilds.Of(character) is not { } guild)
            return new() { eResult = FAILED_NOT_EXIST_GUILD };

        var week = WeekOf(guild);
        // A member whose character can no longer be found is left out of the list, while his
        // points still count in totalContribution.
        return new()
        {
            eResult = SUCCESSED,
            floorCleared = (byte)week.Cleared,
            point = week.Points,
            floorRewarded = (byte)ClaimsOf(character).Floor,
            totalContribution = PointsOf(guild),
            weekPlayerInfo =
            [
                .. from share in week.Members
                   let member = World.Accounts.FindCharacter(share.Key)
                   where member is not null
                   select new GuildDungeonWeekPlayerInfo { charNick = member.Name, charLevel = member.Level, contribution = share.Value.Points, count = share.Value.Runs },
            ],
            currentRankingEpochTime = ServerClock.ToEpoch(BeginOf(Clock.Week)),
            nextRankingEpochTime = ServerClock.ToEpoch(BeginOf(Clock.Week + 1)),
        };
    }

    /// <summary>Their guilds are in the ranking too, further each day. What players have earned for them is added.</summary>
    private void LetResidentsPlay()
    {
        World.Get<GuildLife>().Begin();
        // The part of the week gone by, from 0 at its start towards 1 at its end; after three and
        // a half days it is 0.5.
        var partOver = (Clock.Now - BeginOf(Clock.Week)) / TimeSpan.FromDays(7);
        foreach (var guild in Guilds.All())
        {
            if (Guilds.ResidentFounderOf(guild) is not { } founder)
                continue;
            // Cut to whole tens by the integer division after the cast: an effort of 1234 at half
            // the week is 617, entered as 610.
            var points = (long)(Residents.Effort(founder, MostPointsOfResidents, Clock.Week) * partOver) / 10 * 10;
            // Set replaces the entry, so calling this again does not count anything twice. For the
            // same reason the points that Earn added for players in this guild must be put in
            // again, or they would be lost.
            World.Get<Rankings>().Set(WEEKLY_GUILD_DUNGEON_RANK, guild.Record.Realm, guild.Number, points + PointsOf(guild));
        }
    }

    /// <summary>
    /// Serves the matcher as well as Join, so a party member is tested once more on entering, when
    /// others may have cleared the floor meanwhile. The order of the tests decides which refusal
    /// the player sees.
    /// </summary>
    private E_RESULT Check(Character character, int map)
    {
        if (Guilds.Of(character) is not { } guild)
            return FAILED_NOT_EXIST_GUILD;
        // With 3600 seconds configured, nobody may enter in the first or the last hour of the
        // week.
        if (Clock.Now < BeginOf(Clock.Week) + Counting || Clock.Now > BeginOf(Clock.Week + 1) - Counting)
            return FAILED_GUILD_DUNGEON_RANKING_CALCULATE_TIME;
        // The wait is configured in days and compared in seconds: with 1, a member may enter 86400
        // seconds after he joined.
        if (guild.Find(character)!.JoinTime + Tables.Config(Keys.GuildDungeon.GuildDungeonLimitTime).IntValue * 24 * 3600 > Clock.Epoch)
            return FAILED_GUILD_DUNGEON_GUILDJOINTIME;
        // Only the guild's current floor is open: with 2 cleared, the map must be that of the
        // third. Once all are cleared there is no such floor, and everyone is refused.
        if (Floors.ElementAtOrDefault(WeekOf(guild).Cleared) is not { } floor || floor.RefMapIndex != map || !floor.IsAvailableOnLevel(character.Level))
            return FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND;
        // Tests the ticket price without taking it; the payment is made in Join.
        return World.Get<Tickets>().Cost(E_TICKET_TYPE.GUILD_DUNGEON, floor.TicketCountPerEnter).Check(character);
    }

    private void Join(Player player, IndunRuleData floor, CS_IndunJoin request)
    {
        var (character, isParty) = (player.Character, request.entryMode == E_INDUN_ENTRY_MODE.GUILD_DUNGEON_PARTY);
        var result = isParty && !Dungeons.IsAwaited(character, floor, request.joinKey) ? FAILED_MATCH_JOIN_INVALID_JOIN_KEY : Check(character, floor.RefMapIndex);
        // Taken only after the other tests have passed, since no later step turns the player away.
        // TryPay puts its own refusal into result, which the next test picks up.
        if (result == SUCCESSED)
            World.TryPay(character, out result, World.Get<Tickets>().Cost(E_TICKET_TYPE.GUILD_DUNGEON, floor.TicketCountPerEnter));
        if (result != SUCCESSED)
        {
            Dungeons.Refuse(player, request, result);
            return;
        }

        var hosts = World.Get<Hosts>();
        // A single fight opens its own host under a fresh key and without bots. A party asks for
        // the host of its join key, and the lambda supplies the rules should one have to be made.
        var host = isParty
            ? Dungeons.HostOf(character, request.joinKey, bots => new GuildDungeonRun(floor, request.joinKey, bots, isParty))
            : hosts.Open(Tables.Find<SceneData>(floor.RefMapIndex)!, new GuildDungeonRun(floor, World.Get<Parties>().NewKey(), [], isParty));
        var run = (GuildDungeonRun)host.Rules;
        run.FiguresOf(character);
        player.Send(new SC_IndunJoin
        {
            eResult = SUCCESSED,
            entryMode = run.Mode,
            entryNode = Dungeons.NodeOf(character, floor),
            clientHostEntryInfo = hosts.Invite(player, host, hosts.FreePlaceAt(host, run.Start)),
        });
        // Must name the same price that TryPay took above, as this is what the kept run records as
        // paid.
        Runs.Keep(character, new() { Paid = [Reward.Of(E_REWARD_TYPE.TICKET, floor.TicketCountPerEnter, (int)E_TICKET_TYPE.GUILD_DUNGEON)] });
        World.Raise(new Acted(character, CONTENTS_ACTION.GUILD_DUNGEON_PLAY, Subject: floor.RefMapIndex));
    }

    private void Claim(Player player, Guild guild, CS_GuildDungeonRewardReceive request)
    {
        var claims = ClaimsOf(player.Character);
        // Floors are claimed strictly in order: with 3 cleared and 1 claimed, only 2 is accepted.
        // A repeated request for 2 is then refused, because Floor has moved on.
        if (request.floorReward != claims.Floor + 1 || request.floorReward > WeekOf(guild).Cleared)
        {
            player.Refuse<SC_GuildDungeonRewardReceive>(FAILED_PROHIBIT);
            return;
        }

        claims.Floor++;
        // Floors are numbered from 1, the list from 0. The reward is that of the Clear rating,
        // whatever ratings the members reached in their runs.
        var reward = Tables.Find<GuildDungeonRuleData>(Floors[claims.Floor - 1].RefMapIndex)![GuildDungeonRuleData.RatingTypes.Clear].Reward;
        player.Send(new SC_GuildDungeonRewardReceive
        {
            eResult = SUCCESSED,
            floorRewarded = (byte)claims.Floor,
            rewards = World.Grant(player.Character, E_REWARD_WHY.GUILD_DUNGEON_CLEAR, Reward.Of(reward.Type, reward.Amount, reward.RefIndex)),
        });
    }

    /// <summary>Those who fought that week are paid for their guild's place.</summary>
    private void PayPlaces(RankingSettled settled)
    {
        if (settled.Ranking != WEEKLY_GUILD_DUNGEON_RANK)
            return;
        foreach (var place in settled.Places)
        {
            if (Guilds.Find(place.Number) is not { } guild)
                continue;
            // Reads the state directly, because WeekOf would empty Members if the clock has
            // already entered the next week. Whoever has left the guild since his run is passed
            // over.
            foreach (var member in Guilds.CharactersOf(guild.State<GuildDungeonWeek>().Members.Keys).Where(member => guild.Find(member) is not null))
                World.Get<Rankings>().Owe(member, WEEKLY_GUILD_DUNGEON_RANK, place.Rank, settled.CountOf(place.Realm), BeginOf(Clock.Week));
        }
    }
}

/// <summary>A floor of the guild's dungeon, fought like a party raid.</summary>
internal sealed class GuildDungeonRun(IndunRuleData floor, long key, int[] bots, bool isParty) : RaidRun(floor, key, bots, E_SQUAD_TYPE.GUILD_DUNGEON_SUQAD)
{
    /// <summary>From a raid's phases to these.</summary>
    private const int Phases = FIELD_STATE.GUILD_DUNGEON_ENTER_SCENE - FIELD_STATE.PARTY_RAID_ENTER_SCENE;

    /// <summary>For the seconds that were left when the boss fell; null before that.</summary>
    private int? timeBonus;

    public override E_INDUN_ENTRY_MODE Mode => isParty ? E_INDUN_ENTRY_MODE.GUILD_DUNGEON_PARTY : E_INDUN_ENTRY_MODE.GUILD_DUNGEON_SINGLE;

    protected override int FightSeconds => Row.TimeLimitSec;

    private GuildDungeonRuleData Row => World.Tables.Find<GuildDungeonRuleData>(Rule.RefMapIndex)!;

    /// <summary>
    /// Built anew on each read. A number without an account character is looked up among the host's
    /// bots, and if that fails too, the name stays empty and the index 0. The bonus is 0 until
    /// timeBonus is set; then SurvivalPoint comes on top for a member without deaths. The score is
    /// capped at the largest int.
    /// </summary>
    private HostPlayerContextGuildDungeon[] Members =>
    [
        .. from member in DescribeMembers()
           let character = World.Accounts.FindCharacter((long)member.charNo)
           let bot = character is null ? Host.Find((uint)member.charNo) as Bot : null
           let bonus = timeBonus is { } time ? time + (member.deathCount == 0 ? Row.SurvivalPoint : 0) : 0
           select new HostPlayerContextGuildDungeon
           {
               charNo = member.charNo,
               charIndex = (uint)(character is null ? bot?.Row.AppearanceCharacterIndex ?? 0 : (int)character.Class),
               charNick = character?.Name ?? bot?.Row.Name ?? "",
               attackDamageAmount = member.attackDamageAmount,
               healAmount = member.healAmount,
               deathCount = member.deathCount,
               bonus = bonus,
               contribution = character is null ? 0 : World.Get<GuildDungeons>().PointsOf(character),
               score = (int)Math.Min(member.score + bonus, int.MaxValue),
           },
    ];

    public override int FreeRevivals => Row.FreeReviveCount;

    /// <summary>One who fights alone would have no use of his revivals otherwise.</summary>
    protected override bool MayStandUp(PlayerActor actor) => World.Get<Revival>().IsAllowedOnTheSpot(actor);

    /// <summary>Who gives up is paid for what the boss has lost until then.</summary>
    protected override void OnGivenUp(Character character) =>
        World.Get<Prizes>().PayAway(character, () => Pay(character, TakenPercent(), PartyRaidResult.FAILED_ALL_DIE));

    public override void TellPhase(PlayerActor actor)
    {
        // Held in a local so that the board and its total come from the same reading.
        var members = Members;
        actor.Send(new SC_GuildDungeonScoreBoard
        {
            fieldState = Phase + Phases,
            reaminTime = (int)Remaining.TotalMilliseconds,
            scoreBoard = members,
            totalScore = members.Sum(static member => member.score)
        });
    }

    /// <summary>For a client that has missed the end of the phase.</summary>
    public SC_GuildDungeonFieldStateResponse DescribeState()
    {
        var members = Members;
        return new() { eResult = SUCCESSED, fieldState = Phase + Phases, reaminTime = (int)Remaining.TotalMilliseconds, scoreBoard = members, totalScore = members.Sum(static member => member.score) };
    }

    protected override void OnEnded(RunEnd end)
    {
        // Set ahead of base.OnEnded, so that whatever reads Members from there on sees the bonus.
        // The time left is cut to whole seconds: 90.8 seconds at 5 points each give 450. After any
        // other end it stays null.
        if (end == RunEnd.Cleared)
            timeBonus = (int)Remaining.TotalSeconds * Row.CleartimePointPerSec;
        base.OnEnded(end);
    }

    protected override SC_IndunResult Pay(Character character, byte rating, PartyRaidResult outcome)
    {
        // Comes before Members is read, because Earn adds the new points to the share that each
        // contribution shows.
        var result = World.Get<GuildDungeons>().Pay(character, Rule, rating, outcome, Mode);
        result.guildDungeonPlayerData = Members;
        result.guildDungeonTotalScore = result.guildDungeonPlayerData.Sum(static member => member.score);
        return result;
    }
}
