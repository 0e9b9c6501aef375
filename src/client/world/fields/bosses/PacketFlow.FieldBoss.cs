/*
 * Passes the server's field boss messages on to the FieldManager and sends back the one reply that
 * the entrance cut-scene calls for. Each incoming message has a method of its own that names its
 * handler, and ToField makes the call.
 */
using Engine;

// Without a field manager these messages are dropped.
public static partial class PacketFlow
{
    public static void SC_FieldBossOpenData(SC_FieldBossOpenData notice) => ToField(notice, static (field, it) => field.OnSC_FieldBossOpenData(it));

    public static void SC_FieldBossRewardGrade(SC_FieldBossRewardGrade notice) => ToField(notice, static (field, it) => field.OnSC_FieldBossRewardGrade(it));

    public static void SC_FieldBossPlayResult(SC_FieldBossPlayResult notice) => ToField(notice, static (field, it) => field.OnSC_FieldBossPlayResult(it));

    public static void SC_FieldBossZoneStartEnterEvent(SC_FieldBossZoneStartEnterEvent notice) =>
        ToField(notice, static (field, it) => field.OnSC_FieldBossZoneStartEnterEvent(it));

    public static void SC_FieldBossZoneStopEnterEvent(SC_FieldBossZoneStopEnterEvent notice) =>
        ToField(notice, static (field, it) => field.OnSC_FieldBossZoneStopEnterEvent(it));

    /// <summary>The player has seen the boss's entrance.</summary>
    public static void CS_FieldBossZoneStopEnterEvent(uint zoneIndex) =>
        NetworkManager.instance.SendToGameServer(new CS_FieldBossZoneStopEnterEvent { zoneIndex = zoneIndex });

    /// <summary>
    /// Looks the manager up anew for each message, so none is held beyond its life. The message is
    /// handed over as an argument, which lets the callers use static lambdas that capture nothing.
    /// </summary>
    private static void ToField<T>(T notice, Action<FieldManager, T> handle)
    {
        if (FieldManager.instance is var field && field.Exists())
            handle(field, notice);
    }
}
