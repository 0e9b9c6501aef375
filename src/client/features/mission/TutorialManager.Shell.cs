public partial class TutorialManager : SingletonBehaviour<TutorialManager>
{
    public bool IsDoingTutorial { get; private set; }

    public bool ForceCancle { get; set; }

    public XAction<int> OnPlayerLevelup { get; } = new();

    public void ClearDoing() { }
    public void PlayTutorial(int tutorialIndex, bool bypassServerHandshake) { }

    public bool TutorialUILayerPlay => false;

    public void NewItemAddedToInventory(InvenItemClient item) { }
}
