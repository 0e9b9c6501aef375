/*
 * Turns two world events into benefits for the guild of the character behind them. A cleared
 * dungeon earns the guild activity, and one of the Party type also adds to its shares; a bought
 * product with a guild reward is mailed to the other members and announced to the guild. Both
 * handlers do nothing for a character without a guild.
 */
namespace Server;

/// <summary>What members do in dungeons counts for their guild, and one may buy a feast for all.</summary>
internal sealed class GuildDeeds : GuildFeature
{
    protected override void Register()
    {
        When<Deed>(deed =>
        {
            // A subject without a rule row compares null with Party, so it is credited as an
            // ordinary dungeon.
            if (deed.Kind == DeedKind.ClearedDungeon && Guilds.Of(deed.Character) is { } guild)
                Credit(guild, deed.Character, isElite: Tables.Find<IndunRuleData>(deed.Subject)?.IndunType == IndunTypes.Party);
        });
        When<Bought>(bought =>
        {
            if (bought.Product.RewardTypeGuild != E_REWARD_TYPE.NONE && Guilds.Of(bought.Player.Character) is { } guild)
                Feast(guild, bought.Player.Character, bought.Product, bought.Count);
        });
    }

    /// <summary>The other members find their part in the mail.</summary>
    private void Feast(Guild guild, Character host, ShopProductData feast, int count)
    {
        // The cast to long comes before the multiplication, so a large count cannot overflow an
        // int on the way.
        var gift = Reward.Of(feast.RewardTypeGuild, (long)count * feast.RewardAmountGuild, feast.RewardRefIndexGuild);
        var text = MailText.Of(TextEnum.GuildFeastMail, host.Name);
        foreach (var member in Guilds.CharactersOf(guild).Where(member => member != host))
            World.Get<Mails>().Send(member, text, gift);
        Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.ITEMSHOP_GUILDPACKAGE, host, feast.ProductIndex);
        Guilds.Tell(guild, new SC_ItemShopGuildReward { buyCharNick = host.Name, buyShopProductIndex = (int)feast.ProductIndex, guildReward = gift });
    }

    private void Credit(Guild guild, Character character, bool isElite)
    {
        Guilds.AddActivity(guild, guild.Find(character)!, Tables.Config(isElite ? "GuildEliteActivity" : "GuildDungeonActivity").IntValue);
        if (isElite)
        {
            Guilds.AddShares(
                guild, Tables.Config(Keys.GuildEliteShareGold).IntValue, Tables.Config(Keys.GuildEliteShareRelic).IntValue, Tables.Config(Keys.GuildEliteShareEmerald).IntValue,
                E_REWARD_WHY.ELITE_INDUN_CLEAR);
        }
    }
}
