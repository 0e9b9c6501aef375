public partial class VigorInformation
{
    /// <summary>
    /// False whatever the points are, so callers never see low vigor.
    /// </summary>
    public bool IsLowVigor => false;
}
