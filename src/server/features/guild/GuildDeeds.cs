namespace Server;

/// <summary>What members do in dungeons counts for their guild.</summary>
internal sealed class GuildDeeds : GuildFeature
{
    protected override void Register() => When<Deed>(deed =>
    {
        if (deed.Kind == DeedKind.ClearedDungeon && Guilds.Of(deed.Character) is { } guild)
            Credit(guild, deed.Character, isElite: Tables.Find<IndunRuleData>(deed.Subject)?.IndunType == IndunTypes.Party);
    });

    private void Credit(Guild guild, Character character, bool isElite)
    {
        Guilds.AddActivity(guild, guild.Find(character)!, Tables.Config(isElite ? "GuildEliteActivity" : "GuildDungeonActivity").IntValue);
        if (isElite)
        {
            Guilds.AddShares(
                guild, Tables.Config("GuildEliteShareGold").IntValue, Tables.Config("GuildEliteShareRelic").IntValue, Tables.Config("GuildEliteShareEmerald").IntValue,
                E_REWARD_WHY.ELITE_INDUN_CLEAR);
        }
    }
}
