public partial class ShopWeeksPackageData
{
    /// <summary>
    /// Stays 0 until it is set; no range is enforced.
    /// </summary>
    public int ExpirationDay { get; set; }
}
