public partial class UI_MenuMain
{
    /// <summary>
    /// Keeps no slot type to forget, so repeated calls are harmless.
    /// </summary>
    public static void ResetLastSelectedCategorySlotType() { }
}
