public partial class HarvestManager
{
    /// <summary>
    /// True from the start, so the tags are wanted until something assigns false.
    /// </summary>
    public bool ShowNameTag { get; set; } = true;
}
