public partial class CastleWarInformation
{
    /// <param name="initialize">Forgets the sieges and bids too.</param>
    public void Clear(bool initialize) { }
}
