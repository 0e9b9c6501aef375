public partial class ReviveInformation
{
    /// <summary>
    /// Starts at zero; the setter takes any number unchecked.
    /// </summary>
    public int ReviveCount { get; set; }
}
