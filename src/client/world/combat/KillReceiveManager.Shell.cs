public partial class KillReceiveManager
{
    /// <summary>
    /// The body is empty: both amounts are ignored, nothing is returned.
    /// </summary>
    public void Show(int exp, int gold) { }
}
