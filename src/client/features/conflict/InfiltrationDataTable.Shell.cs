public partial class InfiltrationDataTable
{
    /// <summary>
    /// Null for each map index, so callers need a path without a row.
    /// </summary>
    public InfiltrationData? Get(int mapIndex) => null;
}
