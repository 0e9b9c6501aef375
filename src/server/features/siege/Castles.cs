using static E_SIEGE_BID_STATUS;

namespace Server;

/// <summary>The hours in which guilds bid for castles.</summary>
internal sealed record CastleBidding(SiegeTimeTableData Round);

/// <summary>
/// The castles and their rounds: guilds bid, the best three attack each castle, and after the siege its winner holds it until the next.
/// A round is brought up to the present before anybody gets hold of it, and each of its steps is taken once, however long the server
/// was off. Nothing begins until a player first asks for the castles.
/// </summary>
internal sealed class Castles : Feature
{
    public const int MostAttackers = 3;

    /// <summary>Between a siege and the next round, so that its fighters have left.</summary>
    private static readonly TimeSpan Pause = TimeSpan.FromMinutes(3);

    private SiegeTimeTableData? round;
    private DateTime roundEnds;

    /// <summary>The round under way.</summary>
    public SiegeTimeTableData Round
    {
        get
        {
            if (round is null || roundEnds <= Clock.Now)
            {
                round = Tables.Rows<SiegeTimeTableData>().First(row => EndOf(row) > Clock.Now);
                roundEnds = EndOf(round);
            }
            return round;
        }
    }

    /// <summary>Somebody has asked for the castles.</summary>
    public bool HaveBegun => World.State<CastleWar>().Round != 0;

    /// <summary>Guilds prepare their sieges until these begin.</summary>
    public bool IsBeforeSiege => Clock.Now < Round.SiegeTimeOpen;

    private Guilds Guilds => World.Get<Guilds>();

    protected override void Register()
    {
        World.Openings.Add<SiegeTimeTableData>("siege", rows => rows.Select(row => new Opening<SiegeTimeTableData>(row, row.SiegeTimeOpen, CloseOf(row))));
        World.Openings.Add("bidding", () => Tables.Rows<SiegeTimeTableData>().Select(static row => new Opening<CastleBidding>(new(row), row.BidTimeOpen, row.BidTimeClose)));
        When<Began<CastleBidding>>(_ => AdvanceIfBegun());
        When<Ended<CastleBidding>>(_ => AdvanceIfBegun());
        When<Ended<SiegeTimeTableData>>(ended =>
        {
            if (EndOf(ended.Opening.Row) > Clock.Now)
                World.At(EndOf(ended.Opening.Row), new CastleRoundBegan());
            else
                TellOfRound();
        });
        When<CastleRoundBegan>(_ => TellOfRound());

        // After the guild, without which the client drops what is the guild's.
        WhenInGame(SendAll, order: 1);
        When<GuildEntered>(entered => SendAllTo(entered.Character));
        When<GuildLeft>(left => SendAllTo(left.Character));
        On<CS_SiegeInfo>((player, _) =>
        {
            // The first who asks finds the castles for everybody.
            var isFirst = !HaveBegun;
            var castles = DescribeCastles(War());
            if (isFirst)
                TellOfRound();
            player.Send(castles);
        });
        On<CS_SiegeWarHallOfFameInfoReq>((player, _) => player.Send(DescribeFame(War())));
    }

    /// <summary>The castles, up to date.</summary>
    public CastleWar War()
    {
        var (war, now) = (World.State<CastleWar>(), Round);
        if (war.Round != now.Index)
        {
            if (war.Round == 0)
                Begin(war);
            else
                EndRound(war);
            (war.Round, war.IsBiddingOver) = (now.Index, false);
        }

        if (now.BidTimeOpen <= Clock.Now && !war.IsBiddingOver)
            World.Get<CastleBids>().LetResidentsBid(war);
        if (now.BidTimeClose <= Clock.Now && !war.IsBiddingOver)
            EndBidding(war);
        return war;
    }

    /// <summary>Null for a castle without a master.</summary>
    public Guild? HolderOf(int castle) => Find(War(), castle) is { Holder: > 0 } found ? Guilds.Find(found.Holder) : null;

    /// <summary>The best bid first. Nobody attacks before bidding is over.</summary>
    public IReadOnlyList<Guild> AttackersOf(int castle) => War() is { IsBiddingOver: true } war ? AttackersOf(war, castle) : [];

    /// <summary>The castle that the guild holds; 0 for none.</summary>
    public int HeldBy(Guild guild) => War().Castles.Find(castle => castle.Holder == guild.Number)?.Index ?? 0;

    /// <summary>How many sieges in a row the character's guild has withstood.</summary>
    public int StreakOf(Character character) =>
        Guilds.Of(character) is { } guild ? World.State<CastleWar>().Castles.Find(castle => castle.Holder == guild.Number)?.Streak ?? 0 : 0;

    /// <summary>The castle that it holds or attacks in this round; 0 for none.</summary>
    public int ConcernOf(Guild guild) =>
        HeldBy(guild) is > 0 and var held ? held : War() is { IsBiddingOver: true } war ? war.Bids.Find(bid => bid.Guild == guild.Number)?.Castle ?? 0 : 0;

    /// <summary>One realm holds all castles, so that its own guilds attack them too.</summary>
    public bool IsHonorWar(CastleWar war) =>
        war.Castles.TrueForAll(castle => Guilds.Find(castle.Holder) is not null) && war.Castles.Select(castle => Guilds.Find(castle.Holder)!.Record.Realm).Distinct().Count() == 1;

    /// <summary>The siege has a winner, who holds the castle from now on. Each siege is decided once.</summary>
    /// <param name="winner">Null when nobody has taken a castle without a master.</param>
    public void Settle(int castle, Guild? winner)
    {
        var war = War();
        if (Find(war, castle) is { } found && found.SettledRound != war.Round)
            Settle(war, found, winner);
    }

    /// <summary>A fighter has come to its siege, or left it.</summary>
    public void Note(int castle, Character fighter, Guild guild, DateTime staysUntil) =>
        Find(World.State<CastleWar>(), castle)!.Fighters[fighter.Number] = new(guild.Number, staysUntil);

    /// <summary>Somebody is in its siege, or may come back to it.</summary>
    public bool IsFoughtFor(int castle) => World.State<CastleWar>() is var war && FightersOf(war, Find(war, castle)!).Any();

    /// <summary>What the client must know of the castles and of its guild's part in them.</summary>
    public void SendAll(Player player)
    {
        var guild = Guilds.Of(player.Character);
        if (HaveBegun)
        {
            var war = War();
            player.Send(DescribeCastles(war));
            player.Send(DescribeAttackers(war));
            player.Send(new SC_GuildSiegeBidInfo { bidInfo = guild is null ? default : World.Get<CastleBids>().Describe(war, guild) });
            World.Get<CastleRewards>().Send(player, guild);
            if (guild is not null)
            {
                World.Get<SiegePreparations>().Send(player, guild);
                World.Get<Sieges>().Send(player, guild);
            }
        }
        player.Send(new SC_SiegeContentsOpen { scheduleIndex = Round.Index });
    }

    public void TellEverybody(BNLib.Packet notice)
    {
        foreach (var player in World.Players.Where(static player => player.Selected is not null))
            player.Send(notice);
    }

    public SC_SiegeInfo DescribeCastles(CastleWar war) => new() { siegeInfoList = [.. war.Castles.Select(Describe)] };

    private DateTime CloseOf(SiegeTimeTableData row) => row.SiegeTimeClose(Tables.Find<SiegeRuleData>(row.RuleIndex));

    private DateTime EndOf(SiegeTimeTableData row) => CloseOf(row) + Pause;

    private static Castle? Find(CastleWar war, int castle) => war.Castles.Find(found => found.Index == castle);

    private void AdvanceIfBegun()
    {
        if (HaveBegun)
            War();
    }

    private void TellOfRound()
    {
        AdvanceIfBegun();
        foreach (var player in World.Players.Where(static player => player.Selected is not null))
            SendAll(player);
    }

    private void SendAllTo(Character character)
    {
        if (World.PlayerOf(character) is { } player)
            SendAll(player);
    }

    /// <summary>Residents hold the first two castles, one for each realm.</summary>
    private void Begin(CastleWar war)
    {
        World.Get<GuildLife>().Begin();
        foreach (var row in Tables.Rows<SiegeData>())
        {
            var realm = row.SiegeIndex switch { 1 => E_REALM.TARSK, 2 => E_REALM.HOLLIN, _ => E_REALM.NONE };
            var holder = Guilds.All().Where(guild => guild.Record.Realm == realm && IsResidents(guild)).MaxBy(static guild => guild.Record.Level);
            war.Castles.Add(new() { Index = row.SiegeIndex, Holder = holder?.Number ?? 0 });
        }
    }

    /// <summary>Residents lead the guild.</summary>
    public bool IsResidents(Guild guild) => Guilds.MasterOf(guild) is { } master && Residents.Includes(World, master);

    /// <summary>A guild that players lead holds it.</summary>
    public bool IsPlayers(Castle castle) => Guilds.Find(castle.Holder) is { } holder && !IsResidents(holder);

    private List<Guild> AttackersOf(CastleWar war, int castle) =>
        [.. CastleBids.Ranked(war, castle).Select(bid => Guilds.Find(bid.Guild)).OfType<Guild>().Take(MostAttackers)];

    /// <summary>The best three of each castle attack it. All others get their gold back.</summary>
    private void EndBidding(CastleWar war)
    {
        war.IsBiddingOver = true;
        foreach (var bid in war.Castles.SelectMany(castle => CastleBids.Ranked(war, castle.Index).Skip(MostAttackers)).ToList())
            World.Get<CastleBids>().Refund(war, bid, FAIL_BID);
        foreach (var guild in war.Bids.Select(bid => Guilds.Find(bid.Guild)).OfType<Guild>())
            Guilds.Tell(guild, new SC_SiegeBiddingDelivery { bidInfo = World.Get<CastleBids>().Describe(war, guild) with { bidType = SUCCESSFUL_BID } });
        TellEverybody(DescribeAttackers(war));
    }

    /// <summary>Decides what nobody has fought out, and leaves room for new bids. Who was attacked when the server died has held out.</summary>
    private void EndRound(CastleWar war)
    {
        if (!war.IsBiddingOver)
            EndBidding(war);
        foreach (var castle in war.Castles.Where(castle => castle.SettledRound != war.Round))
            Settle(war, castle, FightersOf(war, castle).Any() ? Guilds.Find(castle.Holder) : DecideWithoutFight(war, castle));

        var fighters = war.Bids.Select(static bid => bid.Guild).Concat(war.Castles.Select(static castle => castle.Former));
        foreach (var guild in fighters.Distinct().Where(guild => !war.Castles.Exists(castle => castle.Holder == guild)).Select(Guilds.Find).OfType<Guild>())
            World.Get<SiegePreparations>().Forget(guild);
        war.Bids.Clear();
    }

    /// <summary>Residents who hold a castle mostly keep it. Players have to defend theirs.</summary>
    private Guild? DecideWithoutFight(CastleWar war, Castle castle)
    {
        var (holder, attackers) = (Guilds.Find(castle.Holder), AttackersOf(war, castle.Index));
        if (holder is null)
            return attackers.FirstOrDefault();
        if (attackers.Count > 0 && IsPlayers(castle))
            return attackers[0];
        return attackers.Count > 0 && World.Random.Next(3) == 0 ? attackers[World.Random.Next(attackers.Count)] : holder;
    }

    private void Settle(CastleWar war, Castle castle, Guild? winner)
    {
        castle.SettledRound = war.Round;
        var holder = Guilds.Find(castle.Holder);
        if (holder is not null)
            World.Get<CastleRewards>().PayTaxes(castle, holder);
        foreach (var guild in AttackersOf(war, castle.Index).Prepend(holder).OfType<Guild>())
            FameOf(war, castle.Index, guild).Sieges++;

        if (winner is not null && winner == holder)
        {
            (castle.Former, castle.Streak) = (0, castle.Streak + 1);
            FameOf(war, castle.Index, winner).Defences++;
            if (AttackersOf(war, castle.Index).Count > 0)
                AddNews(winner, GuildWarNews.CastleHeld);
        }
        else
        {
            (castle.Former, castle.Holder, castle.Streak) = (castle.Holder, winner?.Number ?? 0, 0);
            SendMail(holder, TextEnum.Castle_LostMail);
            SendMail(winner, TextEnum.Castle_WonMail);
            AddNews(holder, GuildWarNews.CastleLost);
            AddNews(winner, GuildWarNews.CastleTaken);
        }
        if (winner is not null)
            World.Get<CastleRewards>().Honor(winner, castle.Index, war.Round);
        var fighters = FightersOf(war, castle).ToList();
        foreach (var attacker in AttackersOf(war, castle.Index).Where(attacker => attacker != winner))
            SendMail(attacker, TextEnum.Siege_MissedMail, fighters.ConvertAll(static fighter => fighter.Fighter));
        foreach (var (fighter, guild) in fighters)
            World.Get<Sieges>().Pay(fighter, hasWon: guild == winner?.Number);
        castle.Fighters.Clear();

        void AddNews(Guild? guild, GuildWarNews outcome)
        {
            if (guild is not null)
                Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.GUILD_WAR, index: (long)outcome, count: castle.Index);
        }
    }

    /// <summary>Who is in its siege, or was at its end, and for which guild.</summary>
    private IEnumerable<(Character Fighter, long Guild)> FightersOf(CastleWar war, Castle castle)
    {
        var closes = Tables.Rows<SiegeTimeTableData>().FirstOrDefault(row => row.Index == war.Round) is { } row ? CloseOf(row) : Clock.Now;
        return from entry in castle.Fighters
               where entry.Value.StaysUntil >= (Clock.Now < closes ? Clock.Now : closes)
               let fighter = World.Accounts.FindCharacter(entry.Key)
               where fighter is not null
               select (fighter, entry.Value.Guild);
    }

    /// <summary>To the members of a guild that players lead, wherever they are.</summary>
    /// <param name="informed">Who knows it already.</param>
    private void SendMail(Guild? guild, TextEnum text, params IEnumerable<Character> informed)
    {
        if (guild is null || IsResidents(guild))
            return;
        foreach (var member in Guilds.CharactersOf(guild).Except(informed))
            World.Get<Mails>().Send(member, MailText.Of(text));
    }

    /// <summary>What the guild has done for the castle in this season.</summary>
    public CastleFame FameOf(CastleWar war, int castle, Guild guild)
    {
        var season = Tables.Rows<SiegeTimeTableData>().FirstOrDefault(row => row.Index == war.Round)?.Season ?? Round.Season;
        var fame = war.Fame.Find(fame => fame.Season == season && fame.Castle == castle && fame.Guild == guild.Number);
        if (fame is null)
        {
            war.Fame.RemoveAll(old => old.Season <= season - SeasonsKept);
            war.Fame.Add(fame = new() { Season = season, Castle = castle, Guild = guild.Number });
        }
        return fame;
    }

    private const int SeasonsKept = 4;

    private SiegeInfo Describe(Castle castle)
    {
        var holder = Guilds.Find(castle.Holder);
        var master = holder is null ? null : Guilds.MasterOf(holder);
        return new()
        {
            index = castle.Index,
            ownerGuildNo = holder?.Number ?? 0,
            ownerGuildLevel = holder?.Record.Level ?? 0,
            ownerGuildName = holder?.Name ?? "",
            ownerGuildMasterLevel = master?.Level ?? 0,
            ownerGuildMasterNick = master?.Name ?? "",
            tax = Tables.Find<SiegeData>(castle.Index)?.Tax ?? 0,
            streakWin = castle.Streak,
            ownerGuildRealm = holder?.Record.Realm ?? E_REALM.NONE,
            taxCoin = castle.TaxGold,
            taxCash = castle.TaxCash,
            scheduleIndex = Round.Index,
            preOwnerGuildNo = castle.Former,
        };
    }

    private SC_SiegeOffenceGuildInfo DescribeAttackers(CastleWar war) => new()
    {
        siegeOffenceGuildList = !war.IsBiddingOver ? [] :
        [
            .. from castle in war.Castles
               from attacker in AttackersOf(war, castle.Index).Select(static (guild, place) => (Guild: guild, Rank: place + 1))
               select new SiegeOffenceGuildInfo
               {
                   siegeIndex = castle.Index,
                   guildNo = attacker.Guild.Number,
                   guildLevel = attacker.Guild.Record.Level,
                   guildName = attacker.Guild.Name,
                   realm = attacker.Guild.Record.Realm,
                   bidRank = attacker.Rank,
                   scheduleIndex = war.Round,
               },
        ],
    };

    private SC_SiegeWarHallOfFameInfoNoti DescribeFame(CastleWar war) => new()
    {
        siegeWarHallOfFameInfoList =
        [
            .. from fame in war.Fame
               let guild = Guilds.Find(fame.Guild)
               where guild is not null && fame.Bids + fame.Sieges + fame.Kills > 0
               select new SiegeWarHallOfFameInfo
               {
                   seasonNo = fame.Season,
                   siegeIndex = fame.Castle,
                   totalPlayerKillCount = fame.Kills,
                   guildLevel = guild.Record.Level,
                   deffenseCount = (byte)Math.Min(fame.Defences, byte.MaxValue),
                   participationCount = (byte)Math.Min(fame.Sieges, byte.MaxValue),
                   guildNo = fame.Guild,
                   guildName = guild.Name,
                   guildRealm = guild.Record.Realm,
                   guildMemberCount = guild.Members.Count,
                   bidCount = fame.Bids,
               },
        ],
    };

    private sealed record CastleRoundBegan;
}
