public partial class CraftInformation
{
    /// <summary>
    /// Does nothing, so calling it again changes no state.
    /// </summary>
    public void Clear() { }
}
