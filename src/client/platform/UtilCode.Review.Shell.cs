public static partial class UtilCode
{
    /// <summary>
    /// Constant, so a caller that asks first does not reach OpenReview.
    /// </summary>
    public static bool CanOpenReview() => false;

    public static void OpenReview() { }
}
