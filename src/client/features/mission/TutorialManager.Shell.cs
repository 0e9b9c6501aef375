public partial class TutorialManager : SingletonBehaviour<TutorialManager>
{
    public bool IsDoingTutorial { get; private set; }

    public bool ForceCancle { get; set; }

    public XAction<int> OnPlayerLevelup { get; } = new();

    /// <summary>
    /// False whatever the item; null for grades or subTypes is accepted, as neither is read.
    /// </summary>
    public static bool IsItemFilteredByHasEquipItemFilter(InvenItemClient item, bool onlyAttributeItem, int[]? grades, E_ITEM_SUB_TYPE[]? subTypes) => false;

    public void ClearDoing() { }
    /// <summary>
    /// Starts nothing and leaves IsDoingTutorial unchanged.
    /// </summary>
    public void PlayTutorial(int tutorialIndex, bool bypassServerHandshake) { }

    public bool TutorialUILayerPlay => false;

    public void NewItemAddedToInventory(InvenItemClient item) { }
}
