public sealed partial class UI_CharacterInfo
{
    public static int GetAutoOpenItemCount() => 0;

    /// <summary>
    /// Zero as the maximum, so a progress share cannot be computed from it.
    /// </summary>
    public static int GetAutoOpenItemCountMax() => 0;

    /// <summary>
    /// Null means that no box is in use, and callers have to allow for it.
    /// </summary>
    public static InvenItemClient? GetAutoUseItem() => null;

    public static bool GetAutoUseInvenFull() => false;

    public static string GetAutoUseInvenFullMsg() => "";

    public static bool GetAutoUseCancel() => false;

    public static void CloseAutoOpen() { }

    public static void StaticUpdateAutoOpenCount() { }
}
