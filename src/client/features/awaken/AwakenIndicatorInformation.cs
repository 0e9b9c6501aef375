/// <summary>Why the button of a class has a red dot.</summary>
public enum AwakenAttensionType
{
    /// <summary>
    /// Also what IsAttentionState hands out for a class without a mark.
    /// </summary>
    None = 0,
    /// <summary>
    /// The mark sits on the button of the class that can be awakened, whereas the next value marks
    /// the parent of the class concerned.
    /// </summary>
    CanAwaken = 1,

    /// <summary>The quest for a class that follows this one can be accepted.</summary>
    NotAcceptQuest = 2,
    Max = 3,
}

/// <summary>The red dot of awakening, and those on the buttons of the class tree.</summary>
public sealed class AwakenIndicatorInformation() : IndicatorInformation(IndicatorTarget.Awaken, E_CONTENT_TYPE.AWAKEN)
{
    /// <summary>
    /// Keyed by the character index of the class. A class without a reason has no entry, so the
    /// count alone decides the main dot.
    /// </summary>
    private readonly Dictionary<int, AwakenAttensionType> m_AttentionJobButtonIndexDic = [];
    /// <summary>
    /// The root class whose tree is kept below. It is renewed only when the selected character
    /// belongs to another root.
    /// </summary>
    private int m_LastPlayRootCharacterIndex;
    private CharacterDataTree? m_LastPlayRootCharDataTree;

    /// <summary>
    /// Raised once the marks have been worked out anew, so that the buttons can ask
    /// IsAttentionState again.
    /// </summary>
    public XAction OnNeedToCheckHasAttensionJob { get; } = new();

    public bool HasNewTrial => m_AttentionJobButtonIndexDic.ContainsValue(AwakenAttensionType.NotAcceptQuest);

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Listen(characterObjectData.LevelChanged, OnPlayerLevelChanged);
        WhileLoggedIn.Add(QuestManager.instance.OnActiveQuestChanged, OnCurAwakenQuestChanged);
        WhileLoggedIn.Add(QuestManager.instance.OnCurAwakenQuestChanged, OnCurAwakenQuestChanged);
        WhileLoggedIn.Add(PacketFlow_Awaken.On_SC_ChracterAwaken, OnCharacterAwaken);
        // The listeners above react only to later changes, so the state at login has to be worked
        // out here.
        CheckIndicatorState();
    }

    public bool IsAttentionState(int characterIndex, out AwakenAttensionType awakenAttensionType) =>
        m_AttentionJobButtonIndexDic.TryGetValue(characterIndex, out awakenAttensionType);

    public void CheckIndicatorState()
    {
        // Cleared before the lock is checked, so locked content keeps no marks from an earlier
        // check.
        m_AttentionJobButtonIndexDic.Clear();
        if (UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.AWAKEN, 0, 0))
        {
            SetIndicatorState(IndicatorState.Lock);
            return;
        }

        CheckCharAwakenJobAttensionState();
        SetIndicatorState(m_AttentionJobButtonIndexDic.Count > 0 ? IndicatorState.Attention : IndicatorState.No);
    }

    private void OnPlayerLevelChanged(int level, ParameterType parameter) => CheckIndicatorState();

    private void OnCharacterAwaken(int awakenCharIndex) => CheckIndicatorState();

    private void OnCurAwakenQuestChanged() => CheckIndicatorState();

    private void CheckCharAwakenJobAttensionState()
    {
        var classes = CharacterDataTable.instance;
        // Without a selected character the tree from before stays in use; if there has been none,
        // the method ends below and no marks are set.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is { } character
            && classes.GetRootCharacterIndex(character.CharacterTableIndex) is var root && root != m_LastPlayRootCharacterIndex)
            (m_LastPlayRootCharacterIndex, m_LastPlayRootCharDataTree) = (root, classes.GetRootCharacterDataTree(root));
        if (m_LastPlayRootCharDataTree is null)
            return;

        foreach (var job in m_LastPlayRootCharDataTree.GetLeapCharDataTress(withChildren: true, AwakenGrade.InvalidGrade))
        {
            var row = CharacterAwakenDataTable.instance.GetItemFromPool(job.CharacterIndex);
            // Null for a class that has no awakening row. It then matches neither case, which is
            // why the second one may use the row without checking it.
            var state = row?.GetAwakenJobState();
            // TryAdd keeps the first reason found for a class. If class A was marked CanAwaken and
            // a quest for its child B is open, A stays CanAwaken; two children with open quests
            // give their parent one mark.
            if (state == AwakenJobState.CanAwakening)
                m_AttentionJobButtonIndexDic.TryAdd(job.CharacterIndex, AwakenAttensionType.CanAwaken);
            else if (state == AwakenJobState.CantAwakenNowLimmitQuest && row!.GetNotCompletedAwakenQuestGroupIndex() != 0)
                m_AttentionJobButtonIndexDic.TryAdd(job.GetParentCharacterDataTree()!.CharacterIndex, AwakenAttensionType.NotAcceptQuest);
        }
        // Comes after the loop, so that listeners find the marks complete.
        OnNeedToCheckHasAttensionJob.DoEach();
    }
}
