public partial class UIPage_Moonstone : UIPage_NotReady
{
    /// <param name="developType">What the page opens on; its board for <see cref="MoonstoneManager.DevelopTypes.None"/>.</param>
    public static void SetInitialDevelopmentType(MoonstoneManager.DevelopTypes developType) { }

    public void SetDevelopmentMode(MoonstoneManager.DevelopTypes developType) { }
}
