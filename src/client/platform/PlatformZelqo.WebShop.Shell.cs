public partial class PlatformZelqo
{
    /// <summary>
    /// Returns at once, whether or not an account is there.
    /// </summary>
    public void StartWebShop() { }
}
