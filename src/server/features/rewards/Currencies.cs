/*
 * Ties each currency to its reward type, its cheat and its field name in messages, all from one
 * table. A grant reaches Give, which changes the wallet and notes the reward on the receipt. When
 * a message is filled, WithTotals finds its currency fields by reflection and writes the current
 * balances into them.
 */
using System.Reflection;
using static CurrencyType;

namespace Server;

/// <summary>Gives money, and writes the balances into the messages that carry them. They are totals: a 0 empties the client's purse.</summary>
internal sealed class Currencies : Feature
{
    /// <summary>
    /// The field name is given without its prefix, and upper and lower case do not matter. A row is
    /// all that a further currency needs here, as Register and WithTotals both go through this
    /// table.
    /// </summary>
    private static readonly (CurrencyType Currency, string Field, E_REWARD_TYPE Reward, E_CHEAT_TYPE Cheat)[] All =
    [
        (Gold, "coin", E_REWARD_TYPE.COIN, E_CHEAT_TYPE.CHARACTER_COIN),
        (CharacterCash, "charCash", E_REWARD_TYPE.CHAR_CASH, E_CHEAT_TYPE.CHARACTER_CASH),
        (UserCashPaid, "userCash", E_REWARD_TYPE.USER_CASH, E_CHEAT_TYPE.USER_CASH),
        (UserCashFree, "userCashBonus", E_REWARD_TYPE.USER_CASH_BONUS, E_CHEAT_TYPE.USER_CASH_BONUS),
        (Opal, "opal", E_REWARD_TYPE.OPAL, E_CHEAT_TYPE.USER_OPAL),
        (HonorPoint, "honor", E_REWARD_TYPE.HONOR, E_CHEAT_TYPE.CHARACTER_HONOR),
        (RelicPiece, "relicPiece", E_REWARD_TYPE.RELIC_PIECE, E_CHEAT_TYPE.CHARACTER_RELIC_PIECE),
        (GuildMark, "guildMark", E_REWARD_TYPE.GUILD_MARK, E_CHEAT_TYPE.CHARACTER_GUILD_MARK),
        (ArenaCoin, "arenaCoin", E_REWARD_TYPE.ARENA_COIN, E_CHEAT_TYPE.CHARACTER_ARENA_COIN),
        (Emerald, "emerald", E_REWARD_TYPE.EMERALD, E_CHEAT_TYPE.CHARACTER_EMERALD),
        (Sapphire, "sapphire", E_REWARD_TYPE.SAPPHIRE, E_CHEAT_TYPE.CHARACTER_SAPPHIRE),
        (SiegeWarPoint, "siegeWarPoint", E_REWARD_TYPE.SIEGE_WAR_POINT, E_CHEAT_TYPE.CHARACTER_SIEGEWAR_POINT),
    ];

    protected override void Register()
    {
        foreach (var (currency, _, type, cheat) in All)
        {
            Gives(type, (receipt, reward) => Give(receipt, currency, reward));
            // The cheat takes the way of an ordinary grant, so it ends in Give like any other
            // reward.
            Cheat(cheat, Cheats.WithNumber((player, amount) => World.Grant(player.Character, E_REWARD_WHY.CHEAT, Reward.Of(type, amount))));
        }

        // An empty grant carries every balance and the experience; the reconnect's own notice has only some.
        When<Reconnected>(back => back.Player.Send(new SC_RewardToInvenResult { result = E_RESULT.SUCCESSED, invenResult = World.Grant(back.Player.Character, E_REWARD_WHY.NONE) }));
        Fills((Character character, ref RewardToInvenResult result) => result = WithTotals(character, result));
        Fills((Character character, ref SC_CharacterSelect reply) => WithTotals(character, reply));
        Fills((Character character, ref SC_ReconnectCharacterInfo notice) => WithTotals(character, notice));
        Fills((Character character, ref SC_Cheat reply) =>
        {
            reply.cheatUserMoney = WithTotals(character, new CheatUserMoney());
            reply.cheatCharMoney = WithTotals(character, new CheatCharMoney { charNo = character.Number });
        });
    }

    /// <summary>Sets every field that is named after a currency, as "coin" or "remainCoin" is, to its balance.</summary>
    public static T WithTotals<T>(Character character, T message) where T : notnull
    {
        // Ignoring case lets "remain" + "coin" find remainCoin.
        const BindingFlags AnyCase = BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase;
        // SetValue needs the box: a struct passed directly would be boxed afresh each time and the
        // values lost. For a struct the box is a copy, so callers must use what is returned; an
        // object of a class is filled in place.
        object boxed = message;
        foreach (var (currency, name, _, _) in All)
        {
            // The first name that exists wins, and only that field is set: a message with both
            // remainHonor and honor gets the balance in remainHonor.
            var field = typeof(T).GetField("remain" + name, AnyCase) ?? typeof(T).GetField("remained" + name, AnyCase) ?? typeof(T).GetField(name, AnyCase);
            // Messages without a field for the currency are passed over. The field's type must be
            // able to hold the balance, since SetValue widens numbers but does not narrow them.
            field?.SetValue(boxed, character.Balance(currency));
        }
        return (T)boxed;
    }

    private void Give(Receipt receipt, CurrencyType currency, Reward reward)
    {
        Wallet.Of(receipt.Character, currency).Add(currency, reward.amount);
        receipt.Others.Add(reward);
        // What is marked as a return goes into the wallet and onto the receipt, but raises no deed
        // of earning.
        if (!receipt.IsReturn)
            World.Raise(new Deed(receipt.Character, DeedKind.Earned, (int)currency, reward.amount));
    }
}
