public partial class UIPage_SoulItemInventory : UIPageBase
{
    public static Action<UI_AwakenSoulInfo>? OnLoadCompletedEvent { get; set; }

    /// <summary>
    /// Static, so it can be set before a page exists and keeps its value from one opening to the
    /// next.
    /// </summary>
    public static SoulItemInvenMode s_SoulItemInvenMode { get; set; }
}

public partial class UIPage_AwakenSoulAmplify : UIPageBase
{
    public static int TabType { get; set; }

    public static Action<UI_AwakenSoulAmplify>? OnLoadCompletedEvent { get; set; }
}

public partial class UIPage_AwakenSoulStrong_NPC : UIPageBase
{
    /// <summary>
    /// Static like the mode above, and 0 until it is set.
    /// </summary>
    public static int s_ReservedNpcIndex { get; set; }
}

/// <summary>
/// Inventory is the zero value and so the mode in force until one is set.
/// </summary>
public enum SoulItemInvenMode
{
    Inventory,
    Develop,
}
