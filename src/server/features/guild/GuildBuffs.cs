/*
 * Lets the managers of a guild open and raise its buffs for guild funds, and lets members buy the
 * matching item with guild marks, for themselves or as a gift by mail. Both manager requests end
 * in Raise, which changes the guild's record and tells the guild. Buy and Give share FindOffer and
 * Pay, and sell only at the level that the guild has now.
 */
using static E_RESULT;

namespace Server;

/// <summary>A guild activates buffs and raises them; its members then buy them, for themselves or for each other.</summary>
internal sealed class GuildBuffs : GuildFeature
{
    protected override void Register()
    {
        // Opening a buff is a raise from level 0, which fails once the guild has it.
        On<CS_GuildBuffActive, SC_GuildBuffActive>(GuildRight.Manager, (player, guild, request) => player.Send(new SC_GuildBuffActive
        {
            result = Raise(player.Character, guild, request.category, 0),
            category = request.category,
        }));
        // Level 0 is refused, so this request cannot open a buff. The level in the reply is read
        // after Raise has run: the new one on success, the present one on a refusal.
        On<CS_GuildBuffLevelUp, SC_GuildBuffLevelUp>(GuildRight.Manager, (player, guild, request) => player.Send(new SC_GuildBuffLevelUp
        {
            result = request.nowBuffLevel > 0 ? Raise(player.Character, guild, request.category, request.nowBuffLevel) : FAILED_WRONG_INPUT1,
            category = request.category,
            buffLevel = (ushort)guild.LevelOf(request.category),
        }));
        On<CS_GuildMemberBuyBuff, SC_GuildMemberBuyBuff>(GuildRight.Member, Buy);
        On<CS_GuildMemberGiftBuff, SC_GuildMemberGiftBuff>(GuildRight.Member, Give);
    }

    /// <summary>One level up for what the new level costs. A request about another level than the present one is late.</summary>
    public E_RESULT Raise(Character manager, Guild guild, int category, int level)
    {
        // A category that the guild lacks counts as level 0, and the highest level has no next
        // row. If a request for level 2 arrives twice, the first makes it 3 and the second no
        // longer matches, so the guild pays once.
        if (guild.LevelOf(category) != level || RowOf(category, level + 1) is not { } next)
            return FAILED_WRONG_INPUT1;
        if (guild.Record.Level < next.OpenLevel)
            return FAILED_GUILD_NOT_ENOUGH_LEVEL;
        // Spending is the last check, so nothing after it may refuse: the funds are gone by then.
        if (!Guilds.TrySpend(guild, next.OpenNeedGold, next.OpenNeedRelicPiece, out var result))
            return result;

        // A GuildBuff cannot be changed, so the entry is replaced. Removing it first keeps one
        // entry for a category, which LevelOf needs, as it takes the first it finds.
        guild.Record.Buffs.RemoveAll(buff => buff.Category == category);
        guild.Record.Buffs.Add(new(category, next.BuffLevel));
        Guilds.Tell(guild, new SC_GuildBuffDelivery
        {
            guildNo = guild.Number,
            deliveryType = level == 0 ? E_GUILD_BUFF_DELIVERY.ACTIVE : E_GUILD_BUFF_DELIVERY.LEVEL_UP,
            category = (ushort)category,
            buffLevel = (ushort)next.BuffLevel,
        });
        Guilds.AddNews(guild, level == 0 ? E_GUILD_NEWS_TYPE.BUFF_OPEN : E_GUILD_NEWS_TYPE.BUFF_LEVEL_UP, manager, category, next.BuffLevel);
        return SUCCESSED;
    }

    private GuildBuffData? RowOf(int category, int level) => Tables.Rows<GuildBuffData>().FirstOrDefault(row => row.Category == category && row.BuffLevel == level);

    /// <summary>Null when the guild has not the buff at that level.</summary>
    private GuildBuffData? FindOffer(Guild guild, int category, int level) => level > 0 && guild.LevelOf(category) == level ? RowOf(category, level) : null;

    private void Buy(Player player, Guild guild, CS_GuildMemberBuyBuff request)
    {
        var (character, row) = (player.Character, FindOffer(guild, request.category, request.buffLevel));
        // Pay sits in the last arm, so marks are spent only when the other checks have passed. A
        // character exactly at the level limit may still buy.
        var result = row is null || row.ProductType == E_GUILD_BUFF_PRODUCT_TYPE.ONLY_GIFT ? FAILED_WRONG_INPUT1
            : character.Level > row.CanBuyLevelBelow ? FAILED_CHARACTER_LEVEL_LIMIT
            : Pay(character, row);
        if (result == SUCCESSED)
            player.Send(new SC_GuildMemberBuyBuff { result = result, rewards = World.Grant(character, E_REWARD_WHY.GUILD_BUFF_BUY, Reward.Of(E_REWARD_TYPE.ITEM, 1, row!.ItemRefIndex)) });
        else
            player.Refuse<SC_GuildMemberBuyBuff>(result);
    }

    private void Give(Player player, Guild guild, CS_GuildMemberGiftBuff request)
    {
        var (character, row) = (player.Character, FindOffer(guild, request.category, request.buffLevel));
        // Membership is tested before the account lookup, so a character outside this guild ends
        // up as null, like one that does not exist.
        var receiver = guild.Find(request.targetCharNo) is null ? null : World.Accounts.FindCharacter(request.targetCharNo);
        // Both levels are checked, each against its own limit: the giver's for buying and the
        // receiver's for gifts. A gift to oneself is refused as if there were no such member.
        var result = row is null || row.ProductType == E_GUILD_BUFF_PRODUCT_TYPE.ONLY_BUY ? FAILED_WRONG_INPUT1
            : receiver is null || receiver == character ? FAILED_GUILD_MEMBER_NOT_EXIST
            : character.Level > row.CanBuyLevelBelow || receiver.Level > row.CanGiftLevelBelow ? FAILED_CHARACTER_LEVEL_LIMIT
            : Pay(character, row);
        if (result == SUCCESSED)
            World.Get<Mails>().Send(receiver!, MailText.Of(TextEnum.GuildHall_GiftMail, character.Name), Reward.Of(E_REWARD_TYPE.ITEM, 1, row!.ItemRefIndex));
        // Success and refusal share this reply. The balance is read after the payment, so it is
        // right in both cases.
        player.Send(new SC_GuildMemberGiftBuff { result = result, targetCharNo = request.targetCharNo, retGuildMark = character.Balance(CurrencyType.GuildMark) });
    }

    /// <summary>
    /// The bool of TryPay is dropped because its result already says whether the payment succeeded.
    /// </summary>
    private E_RESULT Pay(Character character, GuildBuffData row)
    {
        World.TryPay(character, out var result, new Money(E_PRICE_TYPE.GUILD_MARK, row.BuyPriceGuildMark));
        return result;
    }
}
