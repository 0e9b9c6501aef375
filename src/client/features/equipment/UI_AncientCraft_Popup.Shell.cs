public partial class UI_AncientCraft_Popup : UIPopup
{
    /// <summary>
    /// Only the material may be null; a design is required.
    /// </summary>
    public void SetData(CraftData design, int count, InvenItemClient? material) { }
}
