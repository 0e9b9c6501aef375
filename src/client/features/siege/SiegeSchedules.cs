/*
 * Tells when a siege or a skirmish can be entered. Both schedules subscribe to their source at
 * login, the castle war data or the skirmish manager, and let go of it at logout. Each change runs
 * Check, which sets CanEnterableTime and, while closed, the next opening.
 */
using Engine;

/// <summary>Open while the player may enter his guild's siege. Whoever wants to know asks; nobody is told.</summary>
public class SiegeSchedule : ContentSchedule<SiegeSchedule>
{
    public override void OnPlayerLogin() => UserDataStorage.CastleWarInfo.AddListenerDelegate(OnCastleWarChanged, getValue: true);

    public override void OnPlayerLogout() => UserDataStorage.CastleWarInfo.RemoveListenerDelegate(OnCastleWarChanged);

    protected override void Check()
    {
        // Decided by the castle war data alone; the time table only serves to find the next
        // opening.
        CanEnterableTime = UserDataStorage.CastleWarInfo.Value.MayEnterSiege;
        if (CanEnterableTime)
            return;

        var now = Now;
        // The cast to a nullable makes Min return null when no later siege exists, where plain
        // DateTime values would throw. A siege that opens exactly now no longer counts as next.
        SetNextOpenDateTime(SiegeTimeTableDataTable.instance.GetAllDatas().Where(siege => siege.SiegeTimeOpen > now).Min(siege => (DateTime?)siege.SiegeTimeOpen));
    }

    private void OnCastleWarChanged(CastleWarInformation castleWar, ParameterType parameter) => Check();
}

/// <summary>Open while a skirmish is fought.</summary>
public class SiegeSkirmishSchedule : ContentSchedule<SiegeSkirmishSchedule>
{
    public override void OnPlayerLogin()
    {
        if (!SiegeSkirmishManager.instance.Exists())
            return;

        SiegeSkirmishManager.instance.OnContentsType += OnContentsType;
        // The event reports only later changes, so the present state is checked once by hand.
        Check();
    }

    public override void OnPlayerLogout()
    {
        // The manager may be gone by logout, so its existence is tested before it is touched.
        if (SiegeSkirmishManager.instance.Exists())
            SiegeSkirmishManager.instance.OnContentsType -= OnContentsType;
    }

    protected override void Check()
    {
        CanEnterableTime = SiegeSkirmishManager.instance.ContentsType == E_SIEGE_SKIRMISH_CONTENTS_TYPE.SIEGE_SKIRMISH;
        if (!CanEnterableTime)
            SetNextOpenDateTime(SiegeSkirmishManager.instance.SiegeSkirmishTime?.TimeOpen);
        // Called whether open or closed, whereas SiegeSchedule leaves this out.
        CallStateUpdatedCallback();
    }

    /// <summary>
    /// The argument is ignored and Check reads ContentsType, so the property must be set before the
    /// event is raised.
    /// </summary>
    private void OnContentsType(E_SIEGE_SKIRMISH_CONTENTS_TYPE type) => Check();
}
