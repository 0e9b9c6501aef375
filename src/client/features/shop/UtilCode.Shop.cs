public static partial class UtilCode
{
    /// <summary>Opens the shop, if it is open to the player.</summary>
    public static void OpenShop() => UIManager.instance.PageController.TryOpen<UIPage_Shop>(out _);
}
