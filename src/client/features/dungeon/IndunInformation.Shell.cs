public partial class IndunInformation
{
    /// <summary>
    /// Null is the answer for any index, so callers need a path without an entry.
    /// </summary>
    public IndunEntryInfo? GetEntryInfoByMapIndex(int mapIndex) => null;
}
