/// <summary>The amplification of soul spheres.</summary>
public partial class UIPage_AwakenSoulAmplify : UIPageBase
{
    /// <summary>The sphere that is shown; set it before the page opens.</summary>
    public static int TabType { get; set; }

    /// <inheritdoc cref="UIPage_SoulItemInventory.OnLoadCompletedEvent"/>
    public static Action<UI_AwakenSoulAmplify>? OnLoadCompletedEvent { get; set; }
}
