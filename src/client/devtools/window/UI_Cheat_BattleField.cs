/*
 * Sends the player into the battlefield whose rule index was typed, and can adjust its play time.
 * Entering checks the number and its rule first, then leaves the host, prepares the map load and
 * sends the test request.
 */
using static E_CHEAT_TYPE;

/// <summary>A battlefield at any hour.</summary>
public sealed class UI_Cheat_BattleField : CheatPanel
{
    protected override IEnumerable<CheatAction> Actions =>
    [
        new("Enter battlefield", OnClickEnterBattleField, "rule"),
        Cheat("Play time", BATTLE_FIELD_PLAY_TIME_ADJUST, "seconds", AsTyped),
    ];

    /// <summary>Leaves the field only for a battlefield that there is.</summary>
    private static void OnClickEnterBattleField(string text)
    {
        if (!TryRead(text, out var index))
        {
            Refuse();
            return;
        }
        if (BattleFieldRuleDataTable.instance.Get(index) is not { } rule)
        {
            Notify($"{index} index is not valid BattleFieldRuleData Table.");
            return;
        }

        PacketFlow.Send_PN_DisconnectHost();
        // Installed before the request goes out, so that the reply finds it.
        LoadWhenJoined();
        BattleFieldManager.instance.SelectRuleData = rule;
        Send(BATTLE_FIELD_TEST, rule.Index);
    }
}
