/// <summary>The soul items.</summary>
public partial class UIPage_SoulItemInventory : UIPageBase
{
    /// <summary>Called once with the screen, when it has loaded.</summary>
    public static Action<UI_AwakenSoulInfo>? OnLoadCompletedEvent { get; set; }
}
