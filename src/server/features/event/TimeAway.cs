/*
 * Pays one reward for the minutes since a character was last seen. Each character selection reply
 * that reports success updates UnpaidTimeAway and names the row those minutes reach;
 * CS_DispatchRewardReceive then pays that row and clears the minutes.
 */
using static E_RESULT;

namespace Server;

internal sealed class UnpaidTimeAway
{
    public int Minutes { get; set; }
}

/// <summary>Pays for the time that a character was away when it comes back. What is not taken waits for the next time.</summary>
internal sealed class TimeAway : Feature
{
    protected override void Register()
    {
        On<CS_DispatchRewardReceive>(Take);
        Fills((Character character, ref SC_CharacterSelect reply) =>
        {
            // Told again after a lost connection, it is no return.
            if (reply.eResult == SUCCESSED)
                CountMinutes(character);
            reply.dispatchRewardIndex = RewardOf(character)?.Index ?? 0;
        });
    }

    /// <summary>
    /// Picks the highest row whose minutes are reached; null below the lowest one.
    /// </summary>
    private DispatchRewardData? RewardOf(Character character) =>
        Tables.Rows<DispatchRewardData>().Where(row => row.Minutes <= character.State<UnpaidTimeAway>().Minutes).MaxBy(row => row.Minutes);

    private void CountMinutes(Character character)
    {
        // The longer time wins, they are not added: 90 unpaid minutes and a new absence of 30
        // leave 90. The seconds are cut to whole minutes.
        if (character.State<LastSeen>().Time is > 0 and var left)
            character.State<UnpaidTimeAway>().Minutes = Math.Max(character.State<UnpaidTimeAway>().Minutes, (Clock.Epoch - left) / 60);
    }

    private void Take(Player player, CS_DispatchRewardReceive request)
    {
        var unpaid = player.Character.State<UnpaidTimeAway>();
        if (RewardOf(player.Character) is not { } row || row.Index != request.dispatchRewardIndex)
        {
            player.Refuse<SC_DispatchRewardReceive>(FAILED_INVALID_USER_HOST_STATE);
            return;
        }

        World.GrantAndTell(player, E_REWARD_WHY.NONE, Reward.Of(row.RewardInfo));
        player.Send(new SC_DispatchRewardReceive { eResult = SUCCESSED, dispatchRewardIndex = row.Index, dispatchRewardMinute = unpaid.Minutes });
        // Cleared only after the reply, which still reports the minutes.
        unpaid.Minutes = 0;
    }
}
