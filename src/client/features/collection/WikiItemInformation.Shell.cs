public partial class WikiItemInformation
{
    /// <summary>
    /// The body is empty, so a call changes no state.
    /// </summary>
    public void LoadWikiData() { }
}
