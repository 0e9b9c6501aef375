public partial class AchieveData
{
    /// <summary>The item that an achievement about the growth of equipment asks for.</summary>
    public ItemDataBlock.Handle ItemData { get; set; }
}
