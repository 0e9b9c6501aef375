/// <summary>Sieges, bids, schedule and rewards of the castle war.</summary>
public partial class CastleWarInformation
{
    public E_SIEGE_OPEN_CONTENTS_TYPE ContentsType { get; set; }

    /// <param name="initialize">Forgets the sieges and bids too.</param>
    public void Clear(bool initialize) { }
}

/// <summary>Something to do in the castle war.</summary>
public partial class CastleWarIndicatorInformation() : IndicatorInformation(IndicatorTarget.CastleWar, E_CONTENT_TYPE.SIEGE_WAR);
