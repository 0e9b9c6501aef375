public static partial class UtilCode
{
    /// <summary>Opens the publisher's page of events.</summary>
    public static void OpenWebEvent() { }
}
