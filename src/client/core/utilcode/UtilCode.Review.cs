public static partial class UtilCode
{
    /// <summary>Back from the store's page: thanks the player who went there to rate the game.</summary>
    public static void CheckReviewBack() { }
}
