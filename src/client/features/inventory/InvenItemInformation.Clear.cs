public partial class InvenItemInformation
{
    /// <summary>
    /// Returns at once and changes nothing in the inventories.
    /// </summary>
    public void Clear() { }
}
