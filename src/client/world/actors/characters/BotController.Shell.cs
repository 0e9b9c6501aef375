public abstract partial class BotController
{
    /// <summary>
    /// Always false, so a pattern that asks for a patrol controller does not match.
    /// </summary>
    public bool IsPatrolType => false;
}
