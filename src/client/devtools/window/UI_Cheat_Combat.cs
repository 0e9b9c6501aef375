/*
 * Lists the cheats for conflicts, raids and the sanctum, next to effects that the client applies
 * by itself. Rows made with Cheat send a cheat type, some with a checked argument; the rest call
 * GameApp, change a setting or clear stored sanctum info. The sanctum schedule and the dimension
 * raid do both, and there the local step comes before the send.
 */
using Engine;
using static E_CHEAT_TYPE;

/// <summary>Conflicts, raids and the eternal sanctum; and conditions that the client puts on actors by itself.</summary>
public sealed class UI_Cheat_Combat : CheatPanel
{
    protected override IEnumerable<CheatAction> Actions =>
    [
        Cheat("Control conflict", CONFLICT_EVENT_CTRL, "command", NotEmpty),
        new("Ask again before dungeons", static _ => Preferences.Set(SystemDefine.Config.CompleteDungeonEnter, 0)),
        Cheat("Start party raid", FORCIBLY_MATCH),
        new("Start dimension raid", StartDimensionRaid, "rule"),
        Cheat("Adjust dimension raid", DIMENSION_RAID_ADJUST),
        Cheat("Clear dimension raids", DIMENSION_RAID_ALL_CLEAR),
        Cheat("Cancel sanctum pick", TOWER_CANCEL_PICK),
        new("Run sanctum schedule", static _ =>
        {
            // The stored sanctum info is cleared before the job is requested. "Reset sanctum
            // result" does this first half alone.
            UserDataStorage.EternalSanctumInfo.Value.ClearPref();
            Send(TOWER_DO_SCHEDULE_JOB);
        }),
        Cheat("Clear guild floor", TOWER_GUILD_FLOOR_CLEAR, "floor", NotEmpty),
        Cheat("Clear single floor", TOWER_SINGLE_FLOOR_SETTING, "floor", NotEmpty),
        Cheat("Reset sanctum reward", TOWER_INITIALIZE_OCCUPATION_REWARD),
        new("Reset sanctum result", static _ => UserDataStorage.EternalSanctumInfo.Value.ClearPref()),
        new("Show areas of attacks", static _ => GameApp.instance.m_SkillOption.m_VisibleAttackBounds ^= true),
        new("Show what projectiles hit with", static _ => GameApp.instance.m_SkillOption.m_VisibleProjectileCollider ^= true),
        new("Stun the player", static _ => GameApp.instance.Stun()),
        new("Stun all monsters", static _ => GameApp.instance.StunAll()),
        new("Frighten the player", static _ => GameApp.instance.Fear()),
        new("Frighten all monsters", static _ => GameApp.instance.FearAll()),
        new("Poison the player", static _ => GameApp.instance.Poison()),
        new("Begin to fight", static _ => GameApp.instance.BattleModeEnable()),
    ];

    /// <summary>
    /// Refuses only the empty text; anything else, even a lone space, is passed on unchanged.
    /// </summary>
    private static string? NotEmpty(string text) => text == "" ? null : text;

    /// <summary>The raid takes the player in from outside of any field, so he leaves his; but not for a raid that there is not.</summary>
    private static void StartDimensionRaid(string rule)
    {
        // An empty rule skips the check and is sent as it is. A typed one must be a number with a
        // row in the rule table, or the method ends before the player is disconnected.
        if (rule != "" && (!TryRead(rule, out var index) || DimensionRaidRuleDataTable.instance.Get(index) is null))
        {
            Notify($"{rule} index is not valid DimensionRaidRuleData Table.");
            return;
        }

        if (rule != "")
            PacketFlow.Send_PN_DisconnectHost();
        Send(DIMENSION_RAID_PRACTICE, rule);
        // The "is var" pattern matches even null and only names the result; Exists is the real
        // test for an open window.
        if (UIManager.instance.Get<UI_Cheat>() is var window && window.Exists())
            window.OnClick_Close();
    }
}
