public partial class ItemAreaManager
{
    /// <summary>
    /// Accepts null as well as a list, and reads neither.
    /// </summary>
    public void UpdatePlayerAreas(List<Area>? areas) { }
}
