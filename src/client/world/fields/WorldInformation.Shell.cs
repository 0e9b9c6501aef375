public partial class WorldInformation
{
    /// <summary>
    /// Loads nothing, and GetSelectedPortal gives 0 before and after it.
    /// </summary>
    public void LoadFromDataTable() { }
}
