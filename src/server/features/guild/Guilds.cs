using BNLib;
using static E_RESULT;

namespace Server;

/// <summary>
/// What all parts of the guilds share: finding them, telling their members, their means and their news. A guild is settled up to the
/// present day before anybody gets hold of it.
/// </summary>
internal sealed partial class Guilds : Feature
{
    private const int MostNews = 100;

    private Summaries Summaries => World.Get<Summaries>();

    protected override void Register()
    {
        When<CharacterSelected>(selected => Arrive(selected.Player));
        When<Reconnected>(back =>
        {
            // It may have lost its guild meanwhile.
            if (Of(back.Player.Character) is null)
                back.Player.Send(new SC_GuildDetailInfo { result = SUCCESSED });
            Arrive(back.Player);
        });
        When<CharacterLeaving>(leaving => TellPresence(leaving.Player, E_GUILD_ACTION_DELIVERY.MEMBER_LOGOUT), order: int.MaxValue);
        When<CharacterRemoving>(removing =>
        {
            if (Of(removing.Character) is { Members.Count: > 1 } guild && guild.IsMaster(removing.Character))
                removing.Refusal = FAILED_CANNOT_DELETE_CHARACTER_BECAUSE_OF_GUILD_MASTER;
        });

        Fills((Character character, ref CharacterInfoSummary summary) => summary.guildNo = character.State<GuildTies>().Guild);
        Fills((Character character, ref ChatGroups groups) => (groups.Guild, groups.GuildName) = Of(character) is { } guild ? (Online(guild), guild.Name) : (null, ""));
        Fills((Character character, ref FieldCharacter record) =>
        {
            if (Of(character) is { } guild)
                (record.guildNo, record.guildName, record.joinReqType) = (guild.Number, guild.Name, guild.Record.JoinReqType);
        });
        Fills((Character character, ref PublicCharacter record) =>
        {
            if (Of(character) is { } guild)
                (record.guildName, record.guildMemberType) = (guild.Name, (byte)guild.Find(character)!.Type);
        });
    }

    /// <summary>The character's guild; null for none.</summary>
    public Guild? Of(Character character) => Find(character.State<GuildTies>().Guild);

    public Guild? Find(long number)
    {
        var register = Settle();
        return register.Numbers.Contains(number) ? World.GuildAt(number) : null;
    }

    public Guild? Find(string name) => All().Find(guild => guild.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Oldest first.</summary>
    public List<Guild> All() => Settle().Numbers.ConvertAll(World.GuildAt);

    /// <summary>A new guild, still without a name and without members.</summary>
    public Guild Open()
    {
        var register = Settle();
        register.Numbers.Add(++register.LastNumber);
        return World.GuildAt(register.LastNumber);
    }

    public void Close(Guild guild)
    {
        Settle().Numbers.Remove(guild.Number);
        World.Forget(guild);
    }

    /// <summary>The members who are in the game.</summary>
    public IEnumerable<Player> Online(Guild guild) => World.Players.Where(player => player.Selected is { } character && guild.Find(character) is not null);

    public IEnumerable<Player> OnlineManagers(Guild guild) => Online(guild).Where(player => guild.IsManager(player.Character));

    public List<Character> CharactersOf(Guild guild) => CharactersOf(guild.Members.Select(static member => member.Character));

    /// <summary>Without those that were deleted.</summary>
    public List<Character> CharactersOf(IEnumerable<long> numbers) => [.. numbers.Select(World.Accounts.FindCharacter).OfType<Character>()];

    public GuildLevelData LevelRow(Guild guild) => Tables.Rows<GuildLevelData>().Last(row => row.Lv <= guild.Record.Level);

    public bool IsFull(Guild guild) => guild.Members.Count >= LevelRow(guild).MaxMemberCount;

    /// <summary>Tells every member who is in the game.</summary>
    public void Tell(Guild guild, Packet notice, Player? except = null)
    {
        foreach (var player in Online(guild))
        {
            if (player != except)
                player.Send(notice);
        }
    }

    /// <summary>The guild receives something, and its members see it.</summary>
    public void AddFunds(Guild guild, long gold, long relics)
    {
        var (record, siege) = (guild.Record, guild.State<GuildSiege>());
        (record.Gold, record.Relics) = (record.Gold + gold, record.Relics + relics);
        Tell(guild, new SC_GuildResourceAddDelivery
        {
            guildNo = guild.Number,
            guildGold = record.Gold,
            guildRelicPiece = record.Relics,
            guildTaxCoin = siege.TaxGold,
            guildTaxCash = siege.TaxCash,
        });
    }

    /// <summary>Takes all or nothing; the members see what is left.</summary>
    public bool TrySpend(Guild guild, long gold, long relics, out E_RESULT result)
    {
        var (record, siege) = (guild.Record, guild.State<GuildSiege>());
        result = (record.Gold >= gold, record.Relics >= relics) switch
        {
            (true, true) => SUCCESSED,
            (false, false) => FAILED_GUILD_NOT_ENOUGH_RESOURCE,
            (false, _) => FAILED_GUILD_NOT_ENOUGH_GOLD,
            _ => FAILED_GUILD_NOT_ENOUGH_RELIC_PIECE,
        };
        if (result != SUCCESSED)
            return false;

        (record.Gold, record.Relics) = (record.Gold - gold, record.Relics - relics);
        Tell(guild, new SC_GuildResourceUseDelivery
        {
            guildNo = guild.Number,
            guildGold = record.Gold,
            guildRelicPiece = record.Relics,
            guildTaxCoin = siege.TaxGold,
            guildTaxCash = siege.TaxCash,
        });
        return true;
    }

    /// <summary>A member has given something worth so many points.</summary>
    public void AddDonation(Guild guild, GuildMember member, int points)
    {
        guild.Record.ThisWeek.Donation += points;
        member.ThisWeek.Donation += points;
        member.TotalDonation += points;
        Tell(guild, DescribeFigures(guild));
        Tell(guild, new SC_GuildDonationDelivery
        {
            guildNo = guild.Number,
            thisWeekDonationPoint = member.ThisWeek.Donation,
            totalDonationPoint = member.TotalDonation,
            reqCharNo = member.Character,
            reqUserNo = World.Accounts.FindCharacter(member.Character)?.User.Number ?? 0,
        });
    }

    /// <summary>A member has done something for the guild's fame.</summary>
    public void AddActivity(Guild guild, GuildMember member, int points)
    {
        guild.Record.ThisWeek.Activity += points;
        member.ThisWeek.Activity += points;
        member.TotalActivity += points;
        var character = World.Accounts.FindCharacter(member.Character);
        if (character is not null && World.PlayerOf(character) is { } player)
            player.Send(new SC_GuildActivity { result = SUCCESSED, addActivityPoint = points });
        Tell(guild, DescribeFigures(guild));
        Tell(guild, new SC_GuildActivityDelivery
        {
            guildNo = guild.Number,
            reqUserNo = character?.User.Number ?? 0,
            reqCharNo = member.Character,
            thisWeekActivityPoint = member.ThisWeek.Activity,
            totalActivityPoint = member.TotalActivity,
        });
    }

    /// <summary>Puts something aside for the members, who share it when the week is over.</summary>
    /// <param name="index">The item or product that it came from, for the reasons that have one.</param>
    public void AddShares(Guild guild, long gold, long relics, long emeralds, E_REWARD_WHY why, int index = 0)
    {
        var week = guild.Record.ThisWeek;
        (week.Gold, week.Relics, week.Emeralds) = (week.Gold + gold, week.Relics + relics, week.Emeralds + emeralds);
        Tell(guild, new SC_GuildShareMaterial
        {
            result = SUCCESSED,
            guildNo = guild.Number,
            rewardWhy = why,
            indexValue = index,
            addShareGold = gold,
            addShareRelicPiece = relics,
            addShareEmerald = emeralds,
        });
        Tell(guild, new SC_GuildShareMaterialAddDelivery { guildNo = guild.Number, guildShareGold = week.Gold, guildShareRelic = week.Relics, guildShareEmerald = week.Emeralds });
    }

    /// <param name="about">Who did it, or to whom it happened.</param>
    public void AddNews(Guild guild, E_GUILD_NEWS_TYPE type, Character? about = null, long index = 0, long count = 0, string text = "")
    {
        var news = guild.Record.News;
        news.Insert(0, new(type, Clock.Epoch, about?.Number ?? 0, about?.Name ?? "", index, count, text));
        if (news.Count > MostNews)
            news.RemoveRange(MostNews, news.Count - MostNews);
    }

    /// <summary>The notice that something has happened to a member or an applicant.</summary>
    public SC_GuildActionDelivery Describe(Guild guild, E_GUILD_ACTION_DELIVERY action, Character character)
    {
        var summary = Summaries.Of(character);
        return new()
        {
            action = action,
            guildNo = guild.Number,
            reqUserNo = summary.userNo,
            reqCharNo = summary.charNo,
            reqCharNick = summary.charNick,
            reqTime = Clock.Epoch,
            reqCharIndex = (int)summary.charIndex,
            reqCharLevel = summary.charLv,
            reqCharAtk = summary.charAtk,
            reqCharDef = summary.charDef,
            reqCharLastLogoutEpochTime = summary.lastLogoutEpochTime,
        };
    }

    public void TellAction(Guild guild, E_GUILD_ACTION_DELIVERY action, Character character, Player? except = null) =>
        Tell(guild, Describe(guild, action, character), except);

    /// <summary>Everybody near by sees the guild under the character's name, or none.</summary>
    public void ShowName(Character character)
    {
        var guild = Of(character);
        World.PlayerOf(character)?.Actor?.Host.Broadcast(new SC_GuildMemberChangeGuildName { charNo = character.Number, guildNo = guild?.Number ?? 0, guildName = guild?.Name ?? "" });
    }

    /// <summary>The guilds by a ranking, the best first. Both realms stand in one list.</summary>
    public List<(Guild Guild, long Score)> Rank(E_RANK_INDEX index)
    {
        // Its places pay, so equal guilds stand here as they are paid.
        if (index == E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK)
            return [.. World.Get<Rankings>().PlacesOf(index, E_REALM.NONE).Where(static place => place.Score > 0).Select(place => (Find(place.Number)!, place.Score))];

        var scores = All().ConvertAll(guild => (Guild: guild, Score: ScoreOf(guild, index)));
        return [.. scores.Where(static entry => entry.Score > 0).OrderByDescending(static entry => entry.Score).ThenBy(static entry => entry.Guild.Number)];
    }

    /// <summary>By the week's points, or by all that the guild has grown.</summary>
    private long ScoreOf(Guild guild, E_RANK_INDEX index) => index switch
    {
        E_RANK_INDEX.WEEKLY_GUILD_HONOR_RANK => guild.Record.ThisWeek.Score,
        E_RANK_INDEX.GUILD_RANK => guild.Record.Experience + guild.Record.Level,
        _ => 0,
    };

    private void Arrive(Player player)
    {
        SendAll(player);
        TellPresence(player, E_GUILD_ACTION_DELIVERY.MEMBER_LOGIN);
    }

    /// <summary>The others see who comes and goes.</summary>
    private void TellPresence(Player player, E_GUILD_ACTION_DELIVERY action)
    {
        if (Of(player.Character) is not { } guild)
            return;
        TellAction(guild, action, player.Character, except: player);
        var live = LiveList(guild);
        if (action == E_GUILD_ACTION_DELIVERY.MEMBER_LOGOUT)
            live.userInfoLiveArr = [.. live.userInfoLiveArr.Where(member => member.charNo != player.Character.Number)];
        Tell(guild, live, except: player);
    }
}
