/*
 * Registers cheats that change the funds, shares, level, ranks and pending rewards of the sender's
 * guild. Command does the common work: it finds the guild and its member, parses the number and
 * passes all three to the change.
 */
using static E_CHEAT_TYPE;
using static E_REWARD_WHY;

namespace Server;

/// <summary>What a developer changes of his own guild. Rewards are shown after the next login.</summary>
internal sealed class GuildCheats : GuildFeature
{
    protected override void Register()
    {
        Command(GUILD_GOLD, (guild, _, gold) => Guilds.AddFunds(guild, gold, 0));
        Command(GUILD_RELIC_PIECE, (guild, _, relics) => Guilds.AddFunds(guild, 0, relics));
        Command(GUILD_SHARE_GOLD_ADD, (guild, _, gold) => Guilds.AddShares(guild, gold, 0, 0, CHEAT));
        Command(GUILD_SHARE_RELIC_ADD, (guild, _, relics) => Guilds.AddShares(guild, 0, relics, 0, CHEAT));
        Command(GUILD_SHARE_EMERALD_ADD, (guild, _, emeralds) => Guilds.AddShares(guild, 0, 0, emeralds, CHEAT));
        Command(GUILD_MEMBER_ACTIVITY_ADD, (guild, member, points) => Guilds.AddActivity(guild, member, (int)points));
        Command(GUILD_LEVEL, (guild, _, level) => SetLevel(guild, level));
        Command(GUILD_ATTEND_REWARD, (guild, member, _) =>
        {
            // Raised to what the first reward row asks for, but never lowered; clearing the flag
            // below then leaves the reward open.
            guild.Record.AttendedYesterday = Math.Max(guild.Record.AttendedYesterday, Tables.Rows<GuildAttendanceRewardData>()[0].AttendCount);
            member.HasAttendanceReward = false;
        });
        // False means that a reward is still to be paid, so this and the next command open last
        // week's again.
        Command(GUILD_DONATION_REWARD, static (_, member, _) => member.LastWeek.HasDonationReward = false);
        Command(GUILD_MEMBER_WEEKLY_REWARD, static (_, member, _) => member.LastWeek.HasShares = false);
        Command(GUILD_MEMBER_TYPE_INIT, static (guild, _, _) =>
        {
            // Other ranks, such as the master's helpers, stay as they are.
            foreach (var excellent in guild.Members.Where(static member => member.Type == E_GUILD_MEMBER_TYPE.EXCELLENT))
                excellent.Type = E_GUILD_MEMBER_TYPE.NONE;
        });
    }

    /// <summary>A command about the sender's guild, with a number or without one.</summary>
    private void Command(E_CHEAT_TYPE type, Action<Guild, GuildMember, long> change) => Cheat(type, (player, arguments) =>
    {
        // A missing number counts as 0. A negative one, or text, fails to parse, and the command
        // reports failure without a change.
        if (Guilds.Of(player.Character) is not { } guild || !uint.TryParse(arguments.FirstOrDefault("0"), out var number))
            return false;
        change(guild, guild.Find(player.Character)!, number);
        return true;
    });

    private void SetLevel(Guild guild, long level)
    {
        var (record, levels) = (guild.Record, Tables.Rows<GuildLevelData>());
        // Rows are taken by position, so the table must be in order of level. Level 3 gives
        // position 2 and, as experience counts from the guild's creation, the MaxExp of the second
        // row. Level 0 or 1 gives the first row and no experience; too high a level gives the last
        // row.
        var position = (int)Math.Clamp(level - 1, 0, levels.Count - 1);
        (record.Level, record.Experience) = (levels[position].Lv, position == 0 ? 0 : levels[position - 1].MaxExp);
        Guilds.Tell(guild, new SC_GuildGrowUpDelivery { guildNo = guild.Number, level = record.Level, exp = record.Experience });
    }
}
