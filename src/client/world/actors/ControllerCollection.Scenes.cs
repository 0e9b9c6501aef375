public partial class ControllerCollection
{
    /// <summary>
    /// Created with the collection and without a setter, so it stays the same object for the
    /// collection's life.
    /// </summary>
    public NavigationController NavigationController { get; } = new();
    public BattleStateController BattleStateController { get; } = new();
    public ActiveSkillController ActiveSkillController { get; } = new();
    public AnimationController AnimationController { get; } = new();
}
