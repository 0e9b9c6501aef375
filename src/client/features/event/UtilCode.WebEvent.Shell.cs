public static partial class UtilCode
{
    /// <summary>
    /// Has an empty body, so callers get neither a page nor an error.
    /// </summary>
    public static void OpenWebEvent() { }
}
