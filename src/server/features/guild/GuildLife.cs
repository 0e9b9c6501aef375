using static E_GUILD_CATEGORY;

namespace Server;

/// <summary>
/// Residents in guilds: their own ones, which a player may join, and his, which they apply to. They attend and donate every day, greet
/// back, and answer applications.
/// </summary>
internal sealed class GuildLife : GuildFeature
{
    /// <summary>What a day's guild wars and a bid for a castle may cost. Buffs are paid from the gold beyond it.</summary>
    private const int Savings = 30_000;

    private const int DaysToForgive = 7;

    private const string HallNotice = "\n이번 주 횟수가 남아 있으면, 매시 0분 회관에 있는 길드원에게 보스를 불러 줍니다.\n今週の回数が残っていれば、毎時0分、ホールにいるメンバーのためにボスを呼びます。";

    private static readonly TimeSpan TimeToAnswer = TimeSpan.FromSeconds(12), TimeToApply = TimeSpan.FromSeconds(40), TimeToGreet = TimeSpan.FromSeconds(4);

    /// <summary>The members are places in the realm's list of residents; the first one leads.</summary>
    private static readonly (E_REALM Realm, string Name, E_GUILD_CATEGORY[] Categories, int Level, bool TakesAll, bool HasMaster, int[] Members, string Words)[] Samples =
    [
        (E_REALM.TARSK, "Emberwatch", [COMMUNICATION, LITE_USER], 3, true, true, [3, 6, 9, 13, 18, 21], "누구나 환영합니다! どなたでも歓迎！"),
        (E_REALM.TARSK, "Ironvow", [PvE, HARD_USER], 5, false, true, [0, 4, 7, 14, 17, 19], "함께 던전에 갑시다. 一緒にダンジョンへ！"),
        (E_REALM.TARSK, "Oldforge", [SOLO, FREE], 2, true, false, [1, 5, 8, 15, 16, 20], "각자의 속도로. それぞれのペースで。"),
        (E_REALM.HOLLIN, "Dewlantern", [COMMUNICATION, LITE_USER], 3, true, true, [3, 6, 9, 13, 18, 21], "누구나 환영합니다! どなたでも歓迎！"),
        (E_REALM.HOLLIN, "Willowtide", [PvE, HARD_USER], 5, false, true, [0, 4, 7, 14, 17, 19], "함께 던전에 갑시다. 一緒にダンジョンへ！"),
        (E_REALM.HOLLIN, "Mossgate", [SOLO, FREE], 2, true, false, [1, 5, 8, 15, 16, 20], "각자의 속도로. それぞれのペースで。"),
    ];

    private GuildJoining Joining => World.Get<GuildJoining>();

    protected override void Register()
    {
        When<GuildDayEnding>(ending =>
        {
            Spend(ending.Guild, ending.Guild.Members.FindAll(member => member.AttendTime == 0));

            // The server may have been off for weeks, in which they could not come.
            foreach (var resident in ResidentsOf(ending.Guild))
                resident.State<LastSeen>().Time = Clock.Epoch;
            Grow(ending.Guild);
        });
        When<HourBegan>(_ =>
        {
            // They were there until now.
            foreach (var resident in World.Get<Residents>().Known.Where(resident => IsResting(resident) && !IsAbsent(resident)))
                resident.State<LastSeen>().Time = Clock.Epoch;
            foreach (var guild in Guilds.All())
            {
                Spend(guild, guild.Members.FindAll(member => member.AttendTime == 0 && HourOf(member) <= Clock.Now.Hour));
                InviteApplicant(guild);
            }
        });
        When<GuildApplied>(applied =>
        {
            if (MasterOf(applied.Guild) is not null)
                World.At(Clock.Now + TimeToAnswer, new AnswerDue(applied.Guild.Number, applied.Character.Number));
        });
        When<AnswerDue>(due =>
        {
            if (Guilds.Find(due.Guild) is { } guild && MasterOf(guild) is not null)
                Joining.Accept(guild, due.Character);
        });
        When<GuildFounded>(founded => World.At(Clock.Now + TimeToApply, new ApplicantDue(founded.Guild.Number)));
        When<ApplicantDue>(due =>
        {
            if (Guilds.Find(due.Guild) is { } guild)
                InviteApplicant(guild);
        });
        When<GuildGreeted>(greeted =>
        {
            if (IsResident(greeted.Character))
                World.After(TimeToGreet, () => World.Get<GuildGreetings>().GreetBack(greeted.Character, greeted.By));
        });
        When<CharacterSelected>(selected => World.After(TimeToApply, () => ComeOnline(selected.Player)));
    }

    /// <summary>Founds the residents' guilds, unless they are there. Those of an older server take in the residents who have come since.</summary>
    public void Begin()
    {
        var (history, count) = (World.State<History>(), Samples.Sum(static sample => sample.Members.Length));
        if (history.Members == count)
            return;

        foreach (var sample in Samples)
        {
            var residents = World.Get<Residents>().In(sample.Realm);
            var members = sample.Members.Select(place => residents[place]).Where(resident => Guilds.Of(resident) is null).ToList();
            var guild = Guilds.Find(sample.Name);
            if (history.HasBegun && guild is not null && MasterOf(guild) is not null)
                members.ForEach(member => Joining.Admit(guild, member));
            if (history.HasBegun || guild is not null || members.Count == 0)
                continue;

            guild = Joining.Found(members[0], sample.Name, sample.Categories);
            members[1..].ForEach(member => Joining.Admit(guild, member));
            var record = guild.Record;
            (record.Introduction, record.Notice) = (sample.Words, sample.HasMaster ? sample.Words + HallNotice : sample.Words);
            record.JoinType = sample.TakesAll ? E_GUILD_JOIN_TYPE.AUTO : E_GUILD_JOIN_TYPE.MANUAL;
            (record.Level, record.Gold, record.Relics) = (sample.Level, 20_000 * sample.Level, 40 * sample.Level);
            record.Experience = Tables.Rows<GuildLevelData>().First(row => row.Lv == sample.Level - 1).MaxExp + 100;
            record.Buffs.Add(new(1, 1));
            Spend(guild, guild.Members);
            if (!sample.HasMaster)
                members[0].State<LastSeen>().Time = Clock.Epoch - 10 * 86400;
        }
        (history.HasBegun, history.Members) = (true, count);
    }

    /// <summary>The residents among the members who are up and about at this hour.</summary>
    public IEnumerable<Character> Awake(Guild guild) => Guilds.CharactersOf(guild).Where(IsAwake);

    /// <summary>A resident who is up and about, as a player is who is online.</summary>
    public bool IsAwake(Character character) => IsResident(character) && !IsAbsent(character) && (!IsResting(character) || World.Get<Residents>().IsFighting(character));

    /// <summary>The residents who fight for the guild, the ones who are about that strong first.</summary>
    public IEnumerable<Character> FightersOf(Guild guild, double strength) => World.Get<Residents>().Free(strength).Where(resident => guild.Find(resident.Number) is not null && !IsAbsent(resident));

    /// <summary>Those of these residents who are up and about, and fight nowhere.</summary>
    public IEnumerable<Character> FindComrades(Guild guild, long[] numbers) =>
        Awake(guild).Where(resident => numbers.Contains(resident.Number)).IntersectBy(World.Get<Residents>().Free(0).Select(static resident => resident.Number), static resident => resident.Number);

    /// <summary>The resident who does what a master does for the guild; null when a player leads it, or one who stays away.</summary>
    public Character? LeaderOf(Guild guild) => MasterOf(guild) is { } master && !IsAbsent(master) ? master : null;

    /// <summary>A resident of the same guild who is up and about.</summary>
    public Character? FindAwake(Character member, long number) =>
        Guilds.Of(member) is { } guild ? Awake(guild).FirstOrDefault(resident => resident.Number == number) : null;

    private IEnumerable<Character> ResidentsOf(Guild guild) => Guilds.CharactersOf(guild).Where(character => IsResident(character) && !IsAbsent(character));

    /// <summary>Each third hour.</summary>
    private bool IsResting(Character resident) => (resident.Number / 3 + Clock.Now.Hour) % 3 == 0;

    private static int HourOf(GuildMember member) => (int)(member.Character * 7 % 20);

    /// <summary>The resident who leads the guild; null when a player does.</summary>
    private Character? MasterOf(Guild guild) => Guilds.MasterOf(guild) is { } master && IsResident(master) ? master : null;

    private bool IsResident(Character character) => Residents.Includes(World, character);

    /// <summary>A master who stays away, so that somebody may take his place. Others have only not been seen while the server was off.</summary>
    private bool IsAbsent(Character resident) => resident.State<LastSeen>().Time is > 0 and var seen && seen < Clock.Epoch - 7 * 86400
        && Samples.Any(sample => !sample.HasMaster && sample.Realm == resident.Realm && World.Get<Residents>().In(sample.Realm)[sample.Members[0]] == resident);

    /// <summary>The residents among them do what they do each day.</summary>
    private void Spend(Guild guild, List<GuildMember> members)
    {
        var (gold, relics) = (Step(E_GUILD_DONATION_METHOD_TYPE.GOLD), Step(E_GUILD_DONATION_METHOD_TYPE.RELIC_PIECE));
        foreach (var member in members)
        {
            if (World.Accounts.FindCharacter(member.Character) is not { } character || !IsResident(character) || IsAbsent(character))
                continue;

            (member.AttendTime, character.State<LastSeen>().Time) = (Clock.Epoch, Clock.Epoch);
            var steps = guild.Record.Level + (int)(member.Character % 4);
            Guilds.AddDonation(guild, member, (steps * gold.AddPoint) + relics.AddPoint);
            Guilds.AddActivity(guild, member, character.Level / 5);
            Guilds.AddFunds(guild, steps * gold.MinDonationCount, relics.MinDonationCount);
            guild.Record.ThisWeek.Gold += steps * gold.MinDonationCount / 10;
        }

        GuildDonationData Step(E_GUILD_DONATION_METHOD_TYPE type) => Tables.Rows<GuildDonationData>().First(row => row.RewardType == (int)type);
    }

    /// <summary>
    /// A resident who leads a guild raises one buff a day, the cheapest first. All relic pieces but a buff's price make the guild grow,
    /// until it can grow no more. Castle taxes go to the members.
    /// </summary>
    private void Grow(Guild guild)
    {
        var (record, unit) = (guild.Record, Tables.Config(Keys.GuildGrowthRelicPiece).IntValue);
        if (LeaderOf(guild) is not { } master)
            return;

        var buff = Tables.Rows<GuildBuffData>().Where(row => row.OpenLevel <= record.Level && row.BuffLevel == guild.LevelOf(row.Category) + 1).MinBy(static row => row.OpenNeedGold);
        if (buff is not null && record.Gold >= buff.OpenNeedGold + Savings)
            World.Get<GuildBuffs>().Raise(master, guild, buff.Category, buff.BuffLevel - 1);
        var relics = record.Relics - (buff?.OpenNeedRelicPiece ?? 0);
        if (relics >= unit && record.Experience < Tables.Rows<GuildLevelData>()[^1].MaxExp)
            World.Get<GuildDuties>().TryGrow(guild, master, (int)(relics / unit * unit), out _);
        World.Get<CastleRewards>().ShareEqually(guild);

        // Guilds of an older server don't tell it yet.
        if (record.Notice == record.Introduction)
            record.Notice = (record.Introduction + HallNotice).TrimStart();
    }

    /// <summary>One resident without a guild applies to a player's guild that takes applications, unless he was turned away there of late.</summary>
    private void InviteApplicant(Guild guild)
    {
        if (MasterOf(guild) is not null || guild.Record.Applications.Count >= 2 || !Guilds.Online(guild).Any())
            return;
        var applicant = World.Get<Residents>().In(guild.Record.Realm).Find(resident => Joining.CheckApplication(resident, guild) == E_RESULT.SUCCESSED
            && Clock.Day >= resident.State<GuildTies>().TurnedAway.GetValueOrDefault(guild.Number) + DaysToForgive
            && !Samples.Any(sample => sample.Realm == resident.Realm && sample.Members.Any(place => World.Get<Residents>().In(resident.Realm)[place] == resident)));
        if (applicant is null)
            return;

        applicant.State<LastSeen>().Time = Clock.Epoch;
        if (guild.Record.JoinType == E_GUILD_JOIN_TYPE.AUTO)
            Joining.Admit(guild, applicant);
        else
            Joining.Register(guild, applicant);
    }

    /// <summary>A resident of the player's guild logs in, as it seems to him. Clients ask him to greet whoever does.</summary>
    private void ComeOnline(Player player)
    {
        if (player.Selected is { } character && Guilds.Of(character) is { } guild
            && Awake(guild).FirstOrDefault(resident => !World.Get<GuildGreetings>().HasGreeted(character, resident)) is { } resident)
        {
            player.Send(Guilds.Describe(guild, E_GUILD_ACTION_DELIVERY.MEMBER_LOGIN, resident));
        }
    }

    private sealed record AnswerDue(long Guild, long Character);

    private sealed record ApplicantDue(long Guild);

    private sealed class History
    {
        public bool HasBegun { get; set; }

        /// <summary>Residents who were to join.</summary>
        public int Members { get; set; }
    }
}
