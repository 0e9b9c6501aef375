public partial class PlatformZelqo
{
    /// <summary>Shows how a purchase can be taken back.</summary>
    public void ShowCoolingOffInfo() { }
}
