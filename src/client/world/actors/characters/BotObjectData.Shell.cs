public partial class BotObjectData
{
    /// <summary>
    /// A blank row from the start, so readers need no null test.
    /// </summary>
    public BotData Record { get; set; } = new();

    public float PVPDamageRate => 1;
}
