using static E_RESULT;

namespace Server;

/// <summary>What a guild says of itself: its name, notice, advertisement and categories.</summary>
internal sealed class GuildSettings : GuildFeature
{
    private int AdvertisingPrice => Tables.Config(Keys.GuildAdvertiseRegistGold).IntValue;

    /// <summary>In hours.</summary>
    private int AdvertisingTime => Tables.Config(Keys.GuildAdvertiseTerm).IntValue;

    protected override void Register()
    {
        On<CS_GuildChangeInfo, SC_GuildChangeInfo>(GuildRight.Member, (player, guild, _) =>
        {
            Guilds.SendInfo(player, guild);
            player.Send(new SC_GuildChangeInfo { result = SUCCESSED });
        });
        On<CS_GuildSubContentInfo, SC_GuildSubContentInfo>(GuildRight.Member, (player, guild, _) => Guilds.SendFigures(player, guild));
        On<CS_GuildChangeName, SC_GuildChangeName>(GuildRight.Master, Rename);
        On<CS_GuildChangeNotice, SC_GuildChangeNotice>(GuildRight.Manager, SetNotice);
        On<CS_GuildAdvertiseRegist, SC_GuildAdvertiseRegist>(GuildRight.Manager, Advertise);
        On<CS_GuildAdvertiseRemove, SC_GuildAdvertiseRemove>(GuildRight.Manager, (player, guild, _) =>
        {
            guild.Record.AdvertiseExpires = 0;
            player.Send(new SC_GuildAdvertiseRemove { result = SUCCESSED });
            TellIntroduction(guild);
        });
        On<CS_GuildChangeCategory, SC_GuildChangeCategory>(GuildRight.Master, SetCategories);
        Ignore<CS_GuildChangeCategoryConfirm>();
    }

    private void Rename(Player player, Guild guild, CS_GuildChangeName request)
    {
        var (character, serial, inventory) = (player.Character, request.itemSerialMaterial, World.Get<Inventory>());
        var result = inventory.CheckSpendable(character, serial, 1);
        if (result == SUCCESSED && inventory.RowOf(character, serial)!.SubType != E_ITEM_SUB_TYPE.USE_ITEM_GUILD_NAME_CHANGE)
            result = FAILED_WRONG_ITEM_TYPE;
        if (result == SUCCESSED)
            result = World.Get<GuildJoining>().CheckName(request.guildName);
        if (result != SUCCESSED)
        {
            player.Refuse<SC_GuildChangeName>(result);
            return;
        }

        var record = guild.Record;
        Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.NAME_CHANGE, character, text: $"{record.Name} {request.guildName}");
        (record.FormerName, record.Name, record.NameChangeTime) = (record.Name, request.guildName, Clock.Epoch);
        player.Send(new SC_GuildChangeName
        {
            result = SUCCESSED,
            guildName = record.Name,
            itemSerialMaterial = serial,
            MaterialStackAfterConsume = character.State<Bag>().Take(serial, 1).wStackCnt,
        });
        Guilds.Tell(guild, new SC_GuildChangeNameDelivery { guildNo = guild.Number, guildName = record.Name, guildNameChangeTime = record.NameChangeTime }, except: player);
        foreach (var member in Guilds.Online(guild))
            Guilds.ShowName(member.Character);
    }

    private void SetNotice(Player player, Guild guild, CS_GuildChangeNotice request)
    {
        var record = guild.Record;
        (record.Notice, record.IsNoticeHidden) = (PlayerText.Sanitize(request.notice, PlayerText.LongestNotice, keepLineBreaks: true), request.isNoticeHide);
        player.Send(new SC_GuildChangeNotice { result = SUCCESSED, notice = record.Notice, isNoticeHide = record.IsNoticeHidden });
        Guilds.Tell(guild, new SC_GuildChangeNoticeDelivery { guildNo = guild.Number, notice = record.Notice, isNoticeHide = record.IsNoticeHidden }, except: player);
    }

    private void Advertise(Player player, Guild guild, CS_GuildAdvertiseRegist request)
    {
        if (!Guilds.TrySpend(guild, AdvertisingPrice, 0, out var result))
        {
            player.Refuse<SC_GuildAdvertiseRegist>(result);
            return;
        }

        guild.Record.Introduction = PlayerText.Sanitize(request.introduction, PlayerText.LongestNotice, keepLineBreaks: true);
        guild.Record.AdvertiseExpires = Clock.Epoch + AdvertisingTime * 3600;
        player.Send(new SC_GuildAdvertiseRegist { result = SUCCESSED });
        TellIntroduction(guild);
    }

    private void TellIntroduction(Guild guild) => Guilds.Tell(guild, new SC_GuildChangeIntroDelivery
    {
        guildNo = guild.Number,
        intro = guild.Record.Introduction,
        advertiseExpireTime = guild.Record.AdvertiseExpires,
    });

    private void SetCategories(Player player, Guild guild, CS_GuildChangeCategory request)
    {
        var isValid = GuildJoining.AreValid(request.categoryArr);
        if (isValid)
            guild.Record.Categories = request.categoryArr;
        player.Send(new SC_GuildChangeCategory { result = isValid ? SUCCESSED : FAILED_WRONG_INPUT1, categoryArr = guild.Record.Categories });
        if (isValid)
            Guilds.Tell(guild, new SC_GuildChangeCategoryDelivery { guildNo = guild.Number, categoryArr = request.categoryArr }, except: player);
    }
}
