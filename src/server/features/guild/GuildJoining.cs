/*
 * Creates guilds and moves characters into them, for players' requests and for the residents whom
 * GuildLife steers. A player's request is checked and paid for first; then Create founds a guild,
 * or Apply either admits the character at once or registers an application. Accept, Reject and the
 * cancelling methods end an application through Withdraw. A pending application is held both in
 * the guild's record and in the character's GuildTies, and membership in the guild's members and
 * those same ties, so each pair must change together.
 */
using static E_GUILD_ACTION_DELIVERY;
using static E_RESULT;

namespace Server;

/// <summary>Founding guilds, and the ways into one.</summary>
internal sealed class GuildJoining : GuildFeature
{
    private Money FoundingPrice => new(E_PRICE_TYPE.CASH, Tables.Config(Keys.GuildCreateRuby).IntValue);
    private Money ApplicationPrice => new(E_PRICE_TYPE.COIN, Tables.Config(Keys.GuildJoinGold).IntValue);
    private int MostApplications => Tables.Config(Keys.GuildJoinRequestCountMax).IntValue;

    protected override void Register()
    {
        // A trial run for the name field: it makes Create's checks of the founder, name and price,
        // but takes no money and doesn't look at the categories.
        On<CS_GuildCreateCheck>((player, request) => player.Send(new SC_GuildCreateCheck { result = CheckFounding(player.Character, request.guildName), guildName = request.guildName }));
        On<CS_GuildCreate>(Create);
        On<CS_GuildJoinReqList>((player, _) => Guilds.SendApplication(player));
        On<CS_GuildJoinReqReg>(Apply);
        On<CS_GuildJoinReqCancel>(Cancel);
        On<CS_GuildJoinReqRecvList, SC_GuildJoinReqRecvList>(GuildRight.Manager, (player, guild, _) =>
        {
            Guilds.SendApplicants(player, guild);
            // Seen applications are no longer new, but they stay in the list until they are
            // answered or withdrawn.
            guild.Record.NewApplications = 0;
        });
        On<CS_GuildJoinReqAccept, SC_GuildJoinReqAccept>(GuildRight.Manager, (player, guild, request) => player.Send(new SC_GuildJoinReqAccept
        {
            result = Accept(guild, request.charNo),
            charNo = request.charNo,
        }));
        // The player who rejects is handed on so that TellManagers passes him over; this reply is
        // what he gets.
        On<CS_GuildJoinReqReject, SC_GuildJoinReqReject>(GuildRight.Manager, (player, guild, request) => player.Send(new SC_GuildJoinReqReject
        {
            result = Reject(guild, request.charNo, player),
            charNo = request.charNo,
        }));
        // Without this the guild would keep an application of a character that is gone, and it
        // would go on taking up one of the limited places.
        When<CharacterDeleted>(deleted => CancelOwn(deleted.Character));

        // Guilds of an older server don't know their founder.
        Updates<GuildRecord>(static (_, record) => record.Founder = record.Founder == 0 ? record.Master : record.Founder);
    }

    /// <summary>What is wrong with a name for a guild. It holds no blank, as the news tell an old and a new one together.</summary>
    public E_RESULT CheckName(string name)
    {
        // Letters and digits of any script pass, so Korean names are fine, while blanks and
        // punctuation fail.
        if (!GuildManager.CheckGuildNameLength(name) || !name.All(char.IsLetterOrDigit))
            return FAILED_INVALID_STRING;
        if (World.Get<Characters>().IsForbiddenName(name) || World.Get<Chats>().HasForbiddenWord(name))
            return FAILED_FORBIDDEN_KEYWORD;
        return Guilds.Find(name) is null ? SUCCESSED : FAILED_GUILD_NAME_ALREADY_EXIST;
    }

    /// <summary>
    /// Exactly two different categories are wanted: SOLO with FREE passes, SOLO twice or a single
    /// one fails, and so does null.
    /// </summary>
    public static bool AreValid(E_GUILD_CATEGORY[] categories) =>
        categories is [var first, var second] && first != second && first < E_GUILD_CATEGORY.MAX && second < E_GUILD_CATEGORY.MAX;

    /// <summary>A guild of one, who leads it.</summary>
    public Guild Found(Character founder, string name, E_GUILD_CATEGORY[] categories)
    {
        // Nothing is checked or paid here, as GuildLife founds the residents' guilds this way too.
        // The caller answers for the name, the categories and the founder having no guild.
        var guild = Guilds.Open();
        var record = guild.Record;
        (record.Name, record.Realm, record.Categories, record.CreateTime) = (name, founder.Realm, [.. categories], Clock.Epoch);
        record.Founder = record.Master = founder.Number;
        Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.CREATE, founder);
        // Enter makes a plain member; the rank is set on what it returns. The founder is not
        // welcomed here, so Create does that itself.
        Enter(guild, founder).Type = E_GUILD_MEMBER_TYPE.MASTER;
        return guild;
    }

    /// <summary>Makes the character a member. All hear of it, he too: he may have applied long ago.</summary>
    public void Admit(Guild guild, Character character)
    {
        // Membership comes first because Welcome and the messages after it tell of a guild the
        // character must already belong to. Room in the guild is for the caller to check.
        Enter(guild, character);
        Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.JOIN, character);
        Welcome(character);
        Guilds.TellAction(guild, MEMBER_ADD, character);
        Guilds.TellWhoIsThere(guild);
    }

    /// <summary>The managers decide about him, unless somebody of the guild is there to do it at once.</summary>
    public void Register(Guild guild, Character character)
    {
        // The list, the count of new ones and the character's own tie are written together, and
        // Withdraw takes all three back. The event at the end lets GuildLife accept after a while
        // if a resident leads the guild.
        guild.Record.Applications.Add(new(character.Number, Clock.Epoch));
        guild.Record.NewApplications++;
        character.State<GuildTies>().Application = guild.Number;
        TellManagers(guild, REQ_REG, character);
        World.Raise(new GuildApplied(guild, character));
    }

    public E_RESULT Accept(Guild guild, long number)
    {
        // The application is looked up again because it may have been cancelled since the manager,
        // or the resident's delayed answer, last saw it.
        if (World.Accounts.FindCharacter(number) is not { } applicant || !guild.Record.Applications.Exists(application => application.Character == number))
            return FAILED_NOT_EXIST;
        // A full guild leaves the application where it is, so it can still be accepted once there
        // is room.
        if (Guilds.IsFull(guild))
            return FAILED_GUILD_MEMBERS_MAX;

        // The application goes before the membership comes, so no member is left with one pending.
        Withdraw(guild, applicant);
        TellManagers(guild, REQ_ACCEPT, applicant);
        World.PlayerOf(applicant)?.Send(Guilds.Describe(guild, REQ_ACCEPT, applicant));
        Admit(guild, applicant);
        return SUCCESSED;
    }

    /// <param name="by">He has counted the applicant off already.</param>
    public E_RESULT Reject(Guild guild, long number, Player? by = null)
    {
        if (World.Accounts.FindCharacter(number) is not { } applicant || !guild.Record.Applications.Exists(application => application.Character == number))
            return FAILED_NOT_EXIST;

        Withdraw(guild, applicant);
        // Only GuildLife heeds this day: a resident turned away on day 100 applies again from day
        // 107 on. CheckApplication doesn't ask for it, so a player may try again at once.
        applicant.State<GuildTies>().TurnedAway[guild.Number] = Clock.Day;
        TellManagers(guild, REQ_REJECT, applicant, except: by);
        World.PlayerOf(applicant)?.Send(Guilds.Describe(guild, REQ_REJECT, applicant));
        return SUCCESSED;
    }

    /// <summary>Whether the character may apply, apart from the price.</summary>
    public E_RESULT CheckApplication(Character character, Guild? guild)
    {
        if (guild?.Record is not { } record)
            return FAILED_GUILD_ADVERTISE_EXPIRE;
        if (record.Realm != character.Realm || Guilds.Of(character) is not null)
            return FAILED_PROHIBIT;
        // One application at a time. The number of a guild that no longer exists finds nothing and
        // so doesn't stand in the way.
        if (Guilds.Find(character.State<GuildTies>().Application) is not null)
            return FAILED_GUILD_REQ_MAX;
        if (record.JoinReqType == E_GUILD_JOIN_REQ_TYPE.REJECT)
            return FAILED_GUILD_JOIN_REQ_REJECT;
        if (!IsQualified(character, record))
            return FAILED_GUILD_RECRUIT_LIMIT_CONDITION;
        if (Guilds.IsFull(guild))
            return FAILED_GUILD_MEMBERS_MAX;
        // With a limit of 30, the 30th application is still taken and the 31st refused.
        return record.Applications.Count >= MostApplications ? FAILED_GUILD_REQ_RECV_MAX : SUCCESSED;
    }

    /// <summary>Whether he is what the guild looks for.</summary>
    public bool IsQualified(Character character, GuildRecord guild)
    {
        if (character.Level < guild.LimitLevel)
            return false;
        // An area without a row, or with quest index 0 for the character's realm, asks for nothing
        // beyond the level.
        var area = Tables.Rows<GuildRecruitAreaData>().FirstOrDefault(row => row.Area == guild.LimitArea);
        var group = area is null ? 0 : character.Realm == E_REALM.TARSK ? area.TarskQuestIndex : area.HollinQuestIndex;
        return group == 0 || World.Get<Quests>().HasCompleted(character, group);
    }

    /// <summary>
    /// The first fault found is the answer, in the order guild, name, price. The price is only
    /// checked here; Create takes it.
    /// </summary>
    private E_RESULT CheckFounding(Character founder, string name) =>
        Guilds.Of(founder) is not null ? FAILED_PROHIBIT : CheckName(name) is var fault and not SUCCESSED ? fault : FoundingPrice.Check(founder);

    private void Create(Player player, CS_GuildCreate request)
    {
        var founder = player.Character;
        var result = !AreValid(request.categoryArr) ? FAILED_WRONG_INPUT1 : CheckFounding(founder, request.guildName);
        // Payment is tried only after all checks have passed, so a refused founder loses nothing.
        // If it fails, it puts its own reason into the result.
        if (result != SUCCESSED || !World.TryPay(founder, out result, FoundingPrice))
        {
            player.Refuse<SC_GuildCreate>(result);
            return;
        }

        // An application still open elsewhere has to go, or a manager there could accept somebody
        // who already has a guild: Accept doesn't ask for that.
        CancelOwn(founder);
        Found(founder, request.guildName, request.categoryArr);
        player.Send(new SC_GuildCreate
        {
            result = SUCCESSED,
            remainRuby = founder.Balance(CurrencyType.CharacterCash),
            remainDiamond = founder.Balance(CurrencyType.UserCashPaid),
            remainDiamondBonus = founder.Balance(CurrencyType.UserCashFree),
        });
        Welcome(founder);
        World.Raise(new GuildFounded(Guilds.Of(founder)!));
    }

    private void Apply(Player player, CS_GuildJoinReqReg request)
    {
        var (applicant, guild) = (player.Character, Guilds.Find(request.guildNo));
        var result = CheckApplication(applicant, guild);
        // The guild can't be null here, as CheckApplication refuses a missing one. The siege is
        // checked apart from it, so GuildLife's residents are not held back by this.
        if (result == SUCCESSED && World.Get<Sieges>().IsFighting(guild!))
            result = FAILED_GUILD_SIEGE_CONTENTS;
        if (result != SUCCESSED || !World.TryPay(applicant, out result, ApplicationPrice))
        {
            player.Refuse<SC_GuildJoinReqReg>(result);
            return;
        }

        // A guild that takes everybody never stores an application: the applicant pays, gets the
        // reply and is admitted straight away.
        var isTaken = guild!.Record.JoinType == E_GUILD_JOIN_TYPE.AUTO;
        if (!isTaken)
            Register(guild, applicant);
        player.Send(new SC_GuildJoinReqReg
        {
            result = SUCCESSED,
            joinType = guild.Record.JoinType,
            guildJoinReqInfo = Guilds.DescribeApplication(guild, applicant),
            retCoin = applicant.Balance(CurrencyType.Gold),
        });
        // Admission waits until the reply is out, so the client has its answer before the guild's
        // data arrives.
        if (isTaken)
            Admit(guild, applicant);
    }

    private void Cancel(Player player, CS_GuildJoinReqCancel request)
    {
        var isOwn = player.Character.State<GuildTies>().Application == request.guildNo;
        if (isOwn)
            CancelOwn(player.Character);
        player.Send(new SC_GuildJoinReqCancel { result = isOwn ? SUCCESSED : FAILED_NOT_EXIST, guildNo = request.guildNo });
    }

    private void CancelOwn(Character character)
    {
        // Without an application, or when its guild is gone, there is nobody to tell and nothing
        // to do. Create and the deletion of a character rely on that and call this unasked.
        if (Guilds.Find(character.State<GuildTies>().Application) is not { } guild)
            return;
        Withdraw(guild, character);
        TellManagers(guild, REQ_CANCEL, character);
    }

    private static void Withdraw(Guild guild, Character character)
    {
        var record = guild.Record;
        record.Applications.RemoveAll(application => application.Character == character.Number);
        // It is not known whether the withdrawn one had been seen, so the count is only capped: of
        // 3 applications, all new, 2 stay new; of 5 with 1 new, 4 are left and 1 stays new.
        record.NewApplications = Math.Min(record.NewApplications, record.Applications.Count);
        character.State<GuildTies>().Application = 0;
    }

    /// <summary>
    /// Writes both sides of the membership and tells nobody. News, messages and the welcome are up
    /// to Found, Admit and Create.
    /// </summary>
    private GuildMember Enter(Guild guild, Character character)
    {
        var member = new GuildMember { Character = character.Number, JoinTime = Clock.Epoch };
        guild.Members.Add(member);
        character.State<GuildTies>().Guild = guild.Number;
        return member;
    }

    /// <summary>He gets all that there is to know, and everybody near by sees his guild.</summary>
    private void Welcome(Character character)
    {
        // A character who is offline gets no data, but the event is still raised, after the data
        // for one who is online.
        if (World.PlayerOf(character) is { } player)
            Guilds.SendAll(player);
        World.Raise(new GuildEntered(character));
        Guilds.ShowName(character);
    }

    /// <summary>
    /// Reaches only managers who are online. Without an exception given, nobody is passed over.
    /// </summary>
    private void TellManagers(Guild guild, E_GUILD_ACTION_DELIVERY action, Character applicant, Player? except = null)
    {
        foreach (var manager in Guilds.OnlineManagers(guild))
        {
            if (manager != except)
                manager.Send(Guilds.Describe(guild, action, applicant));
        }
    }
}

/// <summary>The character waits for the guild's answer.</summary>
internal sealed record GuildApplied(Guild Guild, Character Character);

/// <summary>
/// Create raises this, Found doesn't, so the residents' own guilds don't set off GuildLife's search
/// for a first applicant.
/// </summary>
internal sealed record GuildFounded(Guild Guild);

/// <summary>The character has become a member, and its client knows the guild.</summary>
internal sealed record GuildEntered(Character Character);
