/*
 * Builds the siege entries of the cheat window. The plain entries pair a caption with a cheat
 * type; the others run a lambda that checks the typed text itself and refuses what it cannot use.
 * The entries that move the player to another scene share Leave, which stores the join request as
 * a callback and then asks for the disconnect, so joining depends on the field having been left
 * first.
 */
using static E_CHEAT_TYPE;
using static SceneData;

/// <summary>Sieges, visits to a castle, and skirmishes.</summary>
public sealed class UI_Cheat_Siege : CheatPanel
{
    protected override IEnumerable<CheatAction> Actions =>
    [
        Cheat("Bind guild to siege", GUILD_BIND_SIEGE, "castle", Long),
        Cheat("Add siege points", ADD_SIEGE_POINT, "number", Long),
        Cheat("Reset attacking guilds", RESET_SIEGE_OFFENCE_GUILD, "castle", Long),
        Cheat("Add siege tax", ADD_SIEGE_TAX, "number", Long),
        Cheat("Wins in a row", SET_SIEGE_STREAK_WIN, "number", Long),
        Cheat("Own siege points", CHARACTER_SIEGEWAR_POINT, "number", Long),
        new("Enter siege", static text => Leave(text, SceneType.SiegeWar, PacketFlow_Siege.Send_CS_SiegeWarJoinCheat), "map"),
        new("Look at siege", static text =>
        {
            // The parse comes first because its out value is the key of the lookup. Unreadable
            // text and a castle without a row in SiegeDataTable are refused alike, before the
            // shared index is touched.
            if (!TryRead(text, out var castle) || SiegeDataTable.instance.Get(castle) is null)
            {
                Refuse();
                return;
            }
            // Static state, set before the popup opens; in the reverse order, anything that reads
            // it during opening would still get the castle chosen earlier.
            UIPage_CastleWar.CastleInfoSelectIndex = castle;
            UIManager.instance.Open<UI_CastleWarEnter_Popup>();
        }, "castle"),
        new("Visit castle", static text => Leave(text, SceneType.SiegeVisitField, static map => PacketFlow_Siege.Send_CS_JoinSiegeVisitField((uint)map)), "map"),
        new("Enter skirmish", static _ => Leave("0", SceneType.SiegeSkirmish, static rule =>
        {
            // Runs inside the callback, after the field was left and before the join request goes
            // out. The rule is 0, parsed from the fixed text handed to Leave.
            LoadWhenJoined();
            PacketFlow_SiegeSkirmish.Send_CS_SiegeSkirmishJoinCheat(rule);
        })),
    ];

    /// <summary>Leaves the field, and joins once the server has let the player go. Without a map to go to he stays.</summary>
    private static void Leave(string text, SceneType destination, Action<int> join)
    {
        if (!TryRead(text, out var number))
        {
            Refuse();
            return;
        }
        // Checked before anything is sent, so the player keeps his field when no map fits. The
        // number itself is not compared with the maps found.
        if (SceneDataTable.instance.GetMapIndexForSceneType(destination) is [])
        {
            Notify($"There is no map of type {destination}.");
            return;
        }

        // Set before the disconnect is sent, so that the callback is in place whenever the answer
        // comes. It replaces any callback stored earlier, and keeps the number read now.
        PacketFlow.OnLeaveFieldComplete = () => join(number);
        PacketFlow.Send_PN_DisconnectHost();
    }
}
