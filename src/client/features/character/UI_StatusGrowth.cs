using Engine;

/// <summary>By how much attack and defence have changed.</summary>
[PlainTemplate(false)]
public partial class UI_StatusGrowth : UIBase
{
    /// <summary>Changes are neither shown nor remembered.</summary>
    public static bool s_LockShowStatusGrowth;

    public static void ShowTotalAttackDefenseChange_Force(bool canShow) { }
}
