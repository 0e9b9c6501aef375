public partial class GameApp
{
    /// <summary>Switches the developers' log lines on.</summary>
    public static readonly bool m_isDebugLog = true;
}
