public partial class UI_StatusGrowth
{
    /// <summary>
    /// Has an empty body: canShow is ignored and nothing is shown.
    /// </summary>
    public static void ShowTotalAttackDefenseChange(bool canShow) { }
}
