/*
 * Registers cheats that change the castle war or the siege state of the player's own guild, each
 * through Command.
 */
using static E_CHEAT_TYPE;

namespace Server;

/// <summary>What a developer changes of the castles, for his own guild. The client asks for them again afterwards.</summary>
internal sealed class CastleCheats : GuildFeature
{
    protected override void Register()
    {
        // Leaves the guild with the given castle alone; a number that matches no castle just takes
        // away those it holds.
        Command(GUILD_BIND_SIEGE, static (war, guild, castle) =>
        {
            foreach (var held in war.Castles.Where(held => held.Holder == guild.Number || held.Index == castle))
                held.Holder = held.Index == castle ? guild.Number : 0;
        });
        Command(SET_SIEGE_STREAK_WIN, static (war, guild, wins) => war.Castles.Find(castle => castle.Holder == guild.Number)?.Streak = (int)wins);
        // Removes the bids directly, without Refund, so no gold is given back.
        Command(RESET_SIEGE_OFFENCE_GUILD, static (war, _, castle) => war.Bids.RemoveAll(bid => bid.Castle == castle));
        Command(ADD_SIEGE_POINT, static (_, guild, points) => guild.State<GuildSiege>().Points += points);
        Command(ADD_SIEGE_TAX, (_, guild, gold) =>
        {
            guild.State<GuildSiege>().TaxGold += gold;
            Guilds.AddFunds(guild, 0, 0);
        });
    }

    /// <summary>
    /// The war is fetched anew each time the cheat is used.
    /// </summary>
    private void Command(E_CHEAT_TYPE type, Action<CastleWar, Guild, long> change) =>
        Cheat(type, WithGuild((_, guild, number) => change(World.Get<Castles>().War(), guild, number)));
}
