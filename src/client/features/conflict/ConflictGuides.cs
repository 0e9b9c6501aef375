using static E_CONFLICT_EVENT_STATE;

/// <summary>The conflicts' entry in the daily guide.</summary>
public sealed class ConflictGuide : DailyGuideContentInfo
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.FIELD_CONFLICT;

    /// <summary>Null when no more begins today.</summary>
    public ConflictData? TodayNextConflictData { get; private set; }
    public RemainTime ConflictRemainTime { get; private set; }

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
        TodayNextConflictData = null;
        var next = Enumerable.Range(0, info.GetEnterableInfoCount()).Select(info.GetEnterableInfo)
            .FirstOrDefault(static entry => entry.State == PRE_EVENT && ConflictDataTable.instance.Get(entry.ConflictIndex) is not null);
        var now = NetworkManager.ServerNow;
        if (next.State == PRE_EVENT && now.AddSeconds(next.RemainTime).Date == now.Date)
            (TodayNextConflictData, ConflictRemainTime) = (ConflictDataTable.instance.Get(next.ConflictIndex), next.RemainTime);
        NeedToUpdate();
    }
}
