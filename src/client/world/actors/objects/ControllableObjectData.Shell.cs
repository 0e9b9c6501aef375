public partial class ControllableObjectData
{
    /// <summary>
    /// Starts as a fresh record, so it can be read before one is assigned.
    /// </summary>
    public ControllableObjectDataRecord Record { get; set; } = new();
}
