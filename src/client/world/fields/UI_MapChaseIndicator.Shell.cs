public partial class UI_MapChaseIndicator
{
    /// <summary>
    /// Does nothing, whichever value resetType has.
    /// </summary>
    public static void Hide(bool resetType) { }
}
