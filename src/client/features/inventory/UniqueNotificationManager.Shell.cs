public partial class UniqueNotificationManager
{
    public void OnRewardKillMobItem(Reward item) { }

    /// <summary>
    /// Reads the flag on the item itself and looks up no serial.
    /// </summary>
    public static bool IsUnique(ItemClient item) => item.IsUnique;

    public bool TryEnqueue(ItemClient item) => false;

    public void OnVisible(ItemClient item) { }
}
