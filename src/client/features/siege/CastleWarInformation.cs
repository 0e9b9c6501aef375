/// <summary>Sieges, bids, schedule and rewards of the castle war.</summary>
public partial class CastleWarInformation;
