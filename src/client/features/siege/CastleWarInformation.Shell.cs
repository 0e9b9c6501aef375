public partial class CastleWarInformation
{
    public int DefenceCount { get; set; }
    public E_SIEGE_OPEN_CONTENTS_TYPE ContentsType { get; set; }

    /// <summary>
    /// Resets nothing: whatever initialize is, the properties keep what was last set.
    /// </summary>
    public void Clear(bool initialize) { }

    /// <summary>The guild screen opens on <see cref="OrderGuildNo"/>.</summary>
    public bool UseOrderGuildShow { get; set; }

    public long OrderGuildNo { get; set; }
}

public partial class CastleWarIndicatorInformation() : IndicatorInformation(IndicatorTarget.CastleWar, E_CONTENT_TYPE.SIEGE_WAR)
{
    /// <summary>
    /// Belongs to the class, so listeners hear of updates whichever indicator instance they know.
    /// </summary>
    public static XAction OnUpdateIndicator { get; } = new();

    public bool IsSupport => false;
}
