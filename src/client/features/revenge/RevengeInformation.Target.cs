public partial class RevengeInformation
{
    /// <summary>The killer whom the player follows; 0 for none.</summary>
    public long RevengeTargetCharacterNumber { get; set; }
}
