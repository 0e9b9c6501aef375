public partial class ColosseumGuide : DailyGuideContentInfo
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.ARENA_COLOSSEUM;

    /// <summary>
    /// The default is ArenaPlayType.NONE, so neither a normal nor a ranked match is indicated.
    /// </summary>
    public ArenaPlayType ShowMatchType => default;

    public string RankedMatchOpenTimeString => "";

    /// <summary>
    /// Calling it opens no menu.
    /// </summary>
    public override void GotoMenu() { }
}

public partial class ColosseumIndicatorInformation() : IndicatorInformation(IndicatorTarget.Colosseum, E_CONTENT_TYPE.ARENA_COLOSSEUM);
