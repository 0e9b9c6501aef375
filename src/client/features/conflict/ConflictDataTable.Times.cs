public partial class ConflictDataTable
{
    /// <param name="mapIndex">0 for any map.</param>
    public bool IsAroundConflictTime(int mapIndex) => false;
}
