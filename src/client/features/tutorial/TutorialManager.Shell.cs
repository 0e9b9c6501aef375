public partial class TutorialManager : SingletonBehaviour<TutorialManager>
{
    public bool IsDoingTutorial { get; private set; }

    public TutorialManagerModel? Model => null;

    public bool ForceCancle { get; set; }

    /// <summary>
    /// Marks each level-up as cancelled; the handler in WatchTriggers assigns the same flag from
    /// what OnTriggered returns.
    /// </summary>
    public TutorialManager() => OnPlayerLevelup.Add(static args => args.Cancel = true);

    public TutorialData.TutorialWaitReasons WaitReason { get; set; }

    public XAction<TutorialPalyerLevelEventArgs> OnPlayerLevelup { get; } = new();

    public XAction<TutorialStartedEventArgs> OnTutorialStarted { get; } = new();

    public XAction OnTutorialsCompleted { get; } = new();

    public static bool IsItemFilteredByHasEquipItemFilter(InvenItemClient item, bool onlyAttributeItem, int[]? grades, E_ITEM_SUB_TYPE[]? subTypes) => false;

    public void ClearDoing() { }
    public void PlayTutorial(int tutorialIndex, bool bypassServerHandshake) { }

    public bool TutorialUILayerPlay => false;

    public void NewItemAddedToInventory(InvenItemClient item) { }
}

public partial class TutorialManagerModel
{
    /// <summary>
    /// Only tutorials listed here can be triggered. OnResponse takes an index out once the server
    /// has agreed to it.
    /// </summary>
    public List<int> RemainTutorialIndices { get; } = [];
}

public class TutorialPalyerLevelEventArgs
{
    /// <summary>
    /// Compared as text with the trigger values of a row, so level 12 is offered as "12".
    /// </summary>
    public int Level { get; set; }
    /// <summary>
    /// False when a tutorial runs after the level-up was offered, true when none does.
    /// </summary>
    public bool Cancel { get; set; }
}

public class TutorialStartedEventArgs
{
    public int Index { get; set; }
}
