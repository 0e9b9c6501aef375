public partial class CastleWarInformation
{
    public int DefenceCount { get; set; }
    public E_SIEGE_OPEN_CONTENTS_TYPE ContentsType { get; set; }

    public void Clear(bool initialize) { }
}

public partial class CastleWarIndicatorInformation() : IndicatorInformation(IndicatorTarget.CastleWar, E_CONTENT_TYPE.SIEGE_WAR)
{
    public static XAction OnUpdateIndicator { get; } = new();

    public bool IsSupport => false;
}
