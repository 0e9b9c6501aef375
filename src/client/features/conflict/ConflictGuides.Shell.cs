public partial class ConflictGuide : DailyGuideContentInfo
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.FIELD_CONFLICT;

    /// <summary>
    /// Null here at any hour, so a caller has to cope with having no next conflict.
    /// </summary>
    public ConflictData? TodayNextConflictData => null;

    /// <summary>
    /// Opens no page.
    /// </summary>
    public override void GotoMenu() { }
}

public partial class InfiltrationGuide : DailyGuideContentInfo
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.INFILTRATION;

    public override void GotoMenu() { }
}
