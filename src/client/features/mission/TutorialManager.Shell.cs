public partial class TutorialManager
{
    public XAction<int> OnPlayerLevelup { get; } = new();

    public void ClearDoing() { }
    public void PlayTutorial(int tutorialIndex, bool bypassServerHandshake) { }
}
