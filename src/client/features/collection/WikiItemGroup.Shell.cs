public partial class WikiItemGroup
{
    /// <summary>
    /// Gives 0 whatever the group holds, even when it is empty.
    /// </summary>
    public int GetFirstItemColorIndex() => 0;
}
