public partial class UIPage_Inventory
{
    public static void WarmupPreviewCharacter() { }
}
