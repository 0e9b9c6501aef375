/// <summary>Sieges, bids, schedule and rewards of the castle war.</summary>
public partial class CastleWarInformation
{
    public E_SIEGE_OPEN_CONTENTS_TYPE ContentsType { get; set; }
}
