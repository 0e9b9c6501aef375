using BNLib;
using static E_GUILD_ACTION_DELIVERY;
using static E_GUILD_MEMBER_TYPE;
using static E_RESULT;

namespace Server;

/// <summary>The members: their ranks, and how they leave.</summary>
internal sealed class GuildMembership : GuildFeature
{
    private int MostHelpers => Tables.Config(Keys.GuildSubMasterLimit).IntValue;
    private int MostExcellent => Tables.Config(Keys.GuildExcellentUserLimit).IntValue;

    protected override void Register()
    {
        On<CS_GuildMemberList, SC_GuildMemberList>(GuildRight.Member, (player, guild, _) => Guilds.SendMembers(player, guild));
        OnChange<CS_GuildMemberKick, SC_GuildMemberKick>(GuildRight.Manager, Expel);
        OnChange<CS_GuildMemberLeave, SC_GuildMemberLeave>(GuildRight.Member, Leave);
        OnChange<CS_GuildSubMasterAdd, SC_GuildSubMasterAdd>(GuildRight.Master, Appoint);
        OnChange<CS_GuildSubMasterRemove, SC_GuildSubMasterRemove>(GuildRight.Master, Dismiss);
        OnChange<CS_GuildMasterChange, SC_GuildMasterChange>(GuildRight.Master, HandOver);
        OnChange<CS_GuildMemberTypeChange, SC_GuildMemberTypeChange>(GuildRight.Master, ChooseExcellent);
        When<CharacterDeleted>(deleted =>
        {
            if (Guilds.Of(deleted.Character) is not { } guild)
                return;
            Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.LEAVE, deleted.Character);
            Guilds.TellAction(guild, MEMBER_REMOVE, deleted.Character);
            Remove(guild, deleted.Character);
        });
        When<DayBegan>(_ => ForgetDeleted());
    }

    /// <summary>The new master takes the old one's place, who becomes a plain member.</summary>
    public void ChangeMaster(Guild guild, Character master)
    {
        if (guild.Find(guild.Record.Master) is { } former)
            former.Type = E_GUILD_MEMBER_TYPE.NONE;
        guild.Record.Master = master.Number;
        guild.Find(master)!.Type = MASTER;
        Guilds.TellAction(guild, MASTER_CHANGE, master);

        // He decides about applications now.
        if (World.PlayerOf(master) is { } player)
            Guilds.SendApplicants(player, guild);
    }

    /// <summary>Takes the character out of its guild.</summary>
    public void Remove(Guild guild, Character character)
    {
        guild.Members.RemoveAll(member => member.Character == character.Number);
        character.State<GuildTies>().Guild = 0;
        World.Raise(new GuildLeft(guild, character));
        Guilds.ShowName(character);
        Settle(guild);
    }

    /// <summary>A guild ends with its last member. Where the master is gone, one of his helpers leads it, or who has been there longest; a resident only if no player is left.</summary>
    private void Settle(Guild guild)
    {
        if (guild.Members.Count == 0)
        {
            Dissolve(guild);
            return;
        }

        var members = Guilds.CharactersOf(guild);
        if (!members.Exists(guild.IsMaster) && members.OrderBy(member => Residents.Includes(World, member)).ThenByDescending(guild.IsManager).FirstOrDefault() is { } heir)
            ChangeMaster(guild, heir);
    }

    /// <summary>Nobody goes or changes his rank while the guild is paired for a war.</summary>
    private void OnChange<TRequest, TReply>(GuildRight right, Action<Player, Guild, TRequest> handle) where TRequest : Packet, new() where TReply : Packet, new() =>
        On<TRequest, TReply>(right, (player, guild, request) =>
        {
            if (World.Get<GuildWars>().IsPaired(guild))
                player.Refuse<TReply>(FAILED_GUILD_WAR_MATCHING_TIME);
            else
                handle(player, guild, request);
        });

    private void Dissolve(Guild guild)
    {
        foreach (var application in guild.Record.Applications.ToArray())
            World.Get<GuildJoining>().Reject(guild, application.Character);
        World.Get<CastleBids>().Forget(guild);
        Guilds.Close(guild);
    }

    private void Expel(Player player, Guild guild, CS_GuildMemberKick request)
    {
        var (member, character) = (guild.Find(request.charNo), World.Accounts.FindCharacter(request.charNo));
        var result = member is null || character is null ? FAILED_GUILD_MEMBER_NOT_EXIST
            : member.Type == MASTER || character == player.Character ? FAILED_GUILD_WRONG_MASTER
            : member.Type == SUBMASTER && !guild.IsMaster(player.Character) ? FAILED_PROHIBIT
            : World.Get<Sieges>().IsFighting(guild) ? FAILED_GUILD_SIEGE_CONTENTS
            : SUCCESSED;
        player.Send(new SC_GuildMemberKick { result = result, charNo = request.charNo });
        if (result != SUCCESSED)
            return;

        Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.KICK, character);
        Guilds.TellAction(guild, MEMBER_KICK, character!);
        Remove(guild, character!);
        character!.State<GuildTies>().TurnedAway[guild.Number] = Clock.Day;
    }

    private void Leave(Player player, Guild guild, CS_GuildMemberLeave request)
    {
        var character = player.Character;
        var result = guild.IsMaster(character) && guild.Members.Count > 1 ? FAILED_GUILD_WRONG_MASTER
            : World.Get<Sieges>().IsFighting(guild) ? FAILED_GUILD_SIEGE_CONTENTS
            : SUCCESSED;
        if (result != SUCCESSED)
        {
            player.Refuse<SC_GuildMemberLeave>(result);
            return;
        }

        Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.LEAVE, character);
        player.Send(new SC_GuildMemberLeave { result = SUCCESSED });
        Guilds.TellAction(guild, MEMBER_REMOVE, character, except: player);
        Remove(guild, character);
    }

    private void Appoint(Player player, Guild guild, CS_GuildSubMasterAdd request)
    {
        var member = guild.Find(request.charNo);
        var result = member is null ? FAILED_GUILD_MEMBER_NOT_EXIST
            : member.Type is MASTER or SUBMASTER || guild.Members.Count(static other => other.Type == SUBMASTER) >= MostHelpers ? FAILED_PROHIBIT
            : member.DismissedDay == Clock.Day ? FAILED_GUILD_SUBMASTER_REMOVE_TODAY
            : SUCCESSED;
        player.Send(new SC_GuildSubMasterAdd { result = result, charNo = request.charNo });
        if (result == SUCCESSED)
            SetHelper(guild, member!, SUBMASTER, SUBMASTER_ADD, E_GUILD_NEWS_TYPE.APPOINT);
    }

    private void Dismiss(Player player, Guild guild, CS_GuildSubMasterRemove request)
    {
        var member = guild.Find(request.charNo);
        var isHelper = member?.Type == SUBMASTER;
        player.Send(new SC_GuildSubMasterRemove { result = isHelper ? SUCCESSED : FAILED_GUILD_MEMBER_NOT_EXIST, charNo = request.charNo });
        if (!isHelper)
            return;

        member!.DismissedDay = Clock.Day;
        SetHelper(guild, member, E_GUILD_MEMBER_TYPE.NONE, SUBMASTER_REMOVE, E_GUILD_NEWS_TYPE.DISMISS);
    }

    private void SetHelper(Guild guild, GuildMember member, E_GUILD_MEMBER_TYPE type, E_GUILD_ACTION_DELIVERY action, E_GUILD_NEWS_TYPE news)
    {
        member.Type = type;
        if (World.Accounts.FindCharacter(member.Character) is not { } character)
            return;
        Guilds.AddNews(guild, news, character);
        Guilds.TellAction(guild, action, character);
        if (type == SUBMASTER && World.PlayerOf(character) is { } helper)
            Guilds.SendApplicants(helper, guild);
    }

    private void HandOver(Player player, Guild guild, CS_GuildMasterChange request)
    {
        var heir = guild.Find(request.charNo) is null || request.charNo == player.Character.Number ? null : World.Accounts.FindCharacter(request.charNo);
        player.Send(new SC_GuildMasterChange { result = heir is null ? FAILED_GUILD_MEMBER_NOT_EXIST : SUCCESSED, charNo = request.charNo });
        if (heir is not null)
            ChangeMaster(guild, heir);
    }

    /// <summary>Only plain members become excellent, and nobody loses it before the week ends.</summary>
    private void ChooseExcellent(Player player, Guild guild, CS_GuildMemberTypeChange request)
    {
        long[] chosen = [.. request.guildMemberTypeInfoList.Where(static info => info.guildMemberType == EXCELLENT).Select(static info => info.charNo).Distinct()];
        List<GuildMember> members = [.. chosen.Select(guild.Find).OfType<GuildMember>().Where(static member => member.Type == E_GUILD_MEMBER_TYPE.NONE)];
        var result = members.Count != request.guildMemberTypeInfoList.Length ? FAILED_GUILD_MEMBER_NOT_EXIST
            : guild.Members.Count(static member => member.Type == EXCELLENT) + members.Count > MostExcellent ? FAILED_PROHIBIT
            : SUCCESSED;
        if (result != SUCCESSED)
        {
            player.Refuse<SC_GuildMemberTypeChange>(result);
            return;
        }

        members.ForEach(static member => member.Type = EXCELLENT);
        var characters = Guilds.CharactersOf(members.Select(static member => member.Character));
        player.Send(new SC_GuildMemberTypeChange
        {
            result = SUCCESSED,
            guildMemberTypeInfoList = [.. characters.Select(character => new GuildMemberTypeInfo
            {
                guildNo = guild.Number,
                userNo = character.User.Number,
                charNo = character.Number,
                charNick = character.Name,
                guildMemberType = EXCELLENT,
            })],
        });
        Guilds.Tell(guild, Guilds.MemberList(guild), except: player);
        characters.ForEach(character => World.PlayerOf(character)?.Send(Guilds.Describe(guild, MEMBER_TYPE_EXCELLENT, character)));
    }

    /// <summary>Older saves hold guilds whose members were deleted.</summary>
    private void ForgetDeleted()
    {
        foreach (var guild in Guilds.All())
        {
            if (guild.Members.RemoveAll(member => World.Accounts.FindCharacter(member.Character) is null) > 0)
                Guilds.Tell(guild, Guilds.MemberList(guild));
            Settle(guild);
        }
    }
}

/// <summary>The character belongs to the guild no longer, whatever the reason.</summary>
internal sealed record GuildLeft(Guild Guild, Character Character);
