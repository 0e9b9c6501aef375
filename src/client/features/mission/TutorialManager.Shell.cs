public partial class TutorialManager
{
    public XAction<int> OnPlayerLevelup { get; } = new();
}
