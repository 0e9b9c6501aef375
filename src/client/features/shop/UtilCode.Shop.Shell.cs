public static partial class UtilCode
{
    /// <summary>
    /// The caller gets no sign of whether the page opened; ShopManager.GotoBuy returns one.
    /// </summary>
    public static void OpenShop() => UIManager.instance.PageController.TryOpen<UIPage_Shop>(out _);
}
