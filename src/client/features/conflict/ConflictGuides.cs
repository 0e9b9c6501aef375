/*
 * Listens to the list of conflicts from login on and keeps the first one still to come, with its
 * remaining time. Each update of the list replaces both and asks the guide to refresh. What the
 * guide shows as today's is worked out from them at every reading.
 */
using static E_CONFLICT_EVENT_STATE;

/// <summary>The conflicts' entry in the daily guide.</summary>
public sealed class ConflictGuide : DailyGuideContentInfo
{
    /// <summary>
    /// May begin after today; TodayNextConflictData filters it by date. At 23:50 with 1200 seconds
    /// left it begins at 00:10, so today has none.
    /// </summary>
    private ConflictData? m_next;

    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.FIELD_CONFLICT;

    /// <summary>Null when no more begins today. Tomorrow's first becomes today's at midnight.</summary>
    public ConflictData? TodayNextConflictData => NetworkManager.ServerNow.AddSeconds(ConflictRemainTime).Date == NetworkManager.ServerNow.Date ? m_next : null;
    public RemainTime ConflictRemainTime { get; private set; }

    /// <summary>
    /// Distinguishes a conflict that is still to begin today from a day that has no more.
    /// </summary>
    public override string ClosedButtonString =>
        (TodayNextConflictData is not null ? TextEnum.DAILYGUIDECONTENTINFODETAIL_DISABLE : TextEnum.DAILYGUIDECONTENTINFODETAIL_EXIT).Text();

    protected override IndicatorTarget? m_CheckIndicatorTarget => IndicatorTarget.Conflict;

    public override void OnPlayerLogin(CharacterObjectData character)
    {
        base.OnPlayerLogin(character);
        WhileLoggedIn.Listen(UserDataStorage.ConflictInfo, OnConflictInfoUpdated);
    }

    public override void GotoMenu() => UIManager.instance.PageController.Open<UIPage_ConflictList>();

    private void OnConflictInfoUpdated(ConflictInformation info, ParameterType parameter)
    {
        // Without a match this gives a default entry, whose state is NONE. Testing the state again
        // below therefore tells whether one was found.
        var next = Enumerable.Range(0, info.GetEnterableInfoCount()).Select(info.GetEnterableInfo)
            .FirstOrDefault(static entry => entry.State == PRE_EVENT && ConflictDataTable.instance.Get(entry.ConflictIndex) is not null);
        (m_next, ConflictRemainTime) = (next.State == PRE_EVENT ? ConflictDataTable.instance.Get(next.ConflictIndex) : null, next.RemainTime);
        NeedToUpdate();
    }
}
