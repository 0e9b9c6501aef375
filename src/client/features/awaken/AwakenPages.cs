/// <summary>Awakening.</summary>
public partial class UIPage_Awaken : UIPageBase
{
    /// <summary>Shows a board, as soon as the screen has loaded.</summary>
    public void ReservedAwakenBoardType(UI_Awaken.BoardType boardType) { }
}

/// <summary>The soul items.</summary>
public partial class UIPage_SoulItemInventory : UIPageBase
{
    /// <summary>Called once with the screen, when it has loaded.</summary>
    public static Action<UI_AwakenSoulInfo>? OnLoadCompletedEvent { get; set; }
}

/// <summary>The amplification of soul spheres.</summary>
public partial class UIPage_AwakenSoulAmplify : UIPageBase
{
    /// <summary>The sphere that is shown; set it before the page opens.</summary>
    public static int TabType { get; set; }

    /// <inheritdoc cref="UIPage_SoulItemInventory.OnLoadCompletedEvent"/>
    public static Action<UI_AwakenSoulAmplify>? OnLoadCompletedEvent { get; set; }
}

/// <summary>The specialisations of the selected character.</summary>
public partial class UIPage_SpecializeSkill : UIPageBase;
