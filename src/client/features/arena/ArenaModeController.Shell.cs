public partial class ArenaModeController
{
    /// <summary>
    /// Constant false; it looks at neither rule nor play type.
    /// </summary>
    public bool IsRankGame => false;
}
