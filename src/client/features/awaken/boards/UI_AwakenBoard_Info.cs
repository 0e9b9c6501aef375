/*
 * Lets the player pick a class in the tree, see what it gives and take the next step towards it.
 * The class the player has and the class selected are kept as separate nodes. Setting
 * SelectedCharacterIndex also decides whether the buttons concern that class or its first
 * follower, and Goal returns the one that applies. UpdateView redraws everything from this state,
 * with ChooseButton picking the button group by job state, and the events for quests, level,
 * awakening and attention refresh the state and redraw what depends on it.
 */
using Engine;
using static AwakenJobState;

/// <summary>The class tree, the selected class with what it opens and gives, and the next step towards it.</summary>
public sealed class UI_AwakenBoard_Info : UI_AwakenBoard_Base
{
    public enum ButtonType
    {
        /// <summary>Says why nothing can be done.</summary>
        Disable = 0,

        /// <summary>Accepts the quest.</summary>
        Play = 1,

        /// <summary>Goes on with the quest.</summary>
        Progress = 2,
        Awaken = 3,
        /// <summary>
        /// Sizes m_ButtonGroups and ends the loop over it, so it must stay last.
        /// </summary>
        Max = 4,
    }

    private static readonly Color LEVEL_LIMMIT_COLOR = Color.FromRgb(0xDC2828), DEFAULT_LIMMIT_COLOR = Color.FromRgb(0x787878);

    /// <summary>
    /// The node selected in the tree, and the node of the class the player has; either can be null.
    /// </summary>
    private CharacterDataTree? m_SelectCharacterDataTree, m_CurrentCharacterDataTree;

    /// <summary>The quest for a class that follows the selected one can be accepted: the buttons are about that.</summary>
    private bool m_SelectChildCharCanGetAwakenQuest;
    /// <summary>
    /// The class held when the board awoke; WhenDestroyed compares against it to see whether the
    /// player awakened meanwhile.
    /// </summary>
    private int m_PrevCharacterIndex;

    public AwakenJobTree m_Tree;
    public AwakenClassView m_Class;
    public AwakenGainsView m_Gains;
    public SceneObject m_QuestGroup, m_Hint, m_NoticeObject, m_PlayAttention, m_QuestBoardAttention;
    [KeyedBy(typeof(ButtonType))] public SceneObject[] m_ButtonGroups = new SceneObject[(int)ButtonType.Max];
    public Label m_DisableCaption, m_PlayCaption;
    public Clip m_OpeningTween;

    public int SelectedCharacterIndex
    {
        // Change the selection only through the setter, which keeps the index, its node and the
        // quest flag in step.
        get;
        private set
        {
            (field, m_SelectCharacterDataTree) = (value, CharacterDataTable.instance.GetCharacterDataTree(value));
            m_SelectChildCharCanGetAwakenQuest = OffersQuest(m_SelectCharacterDataTree);
        }
    }

    private int CurrentCharacterIndex
    {
        get => m_CurrentCharacterDataTree?.CharacterIndex ?? 0;
        set => m_CurrentCharacterDataTree = CharacterDataTable.instance.GetCharacterDataTree(value);
    }

    /// <summary>The class that the buttons are about.</summary>
    private CharacterDataTree? Goal => m_SelectChildCharCanGetAwakenQuest ? m_SelectCharacterDataTree?.GetFirstLeapData() : m_SelectCharacterDataTree;

    public override void OnAwake()
    {
        if (Character is { } character)
        {
            m_PrevCharacterIndex = CurrentCharacterIndex = character.CharacterTableIndex;
            // Starts on the first direct branch that can be awakened into or whose quest is under
            // way, and on the present class when there is none.
            SelectedCharacterIndex = m_CurrentCharacterDataTree?.GetLeapCharDataTress(withChildren: false, AwakenGrade.InvalidGrade).Find(IsBeingReached)?.CharacterIndex
                ?? CurrentCharacterIndex;
            m_Tree.Build(SelectedCharacterIndex, OnClickAwakenJobButton);
        }
        ListenToProgress(OnCharacterAwaken, OnUpdateLevelUp);
        WhileAlive.Add(IndicatorManager.AwakenIndicatorInformation.OnNeedToCheckHasAttensionJob, OnAttensionJobStateChanged);
    }

    public override void UpdateView()
    {
        if (CharacterDataTable.instance.GetItemFromPool(SelectedCharacterIndex) is { } record)
            m_Class.Show(record);

        var row = RowOf(m_SelectCharacterDataTree);
        m_Gains.ShowIf(row is not null);
        // A class without a row still needs the buttons when the quest of its follower is on
        // offer.
        m_QuestGroup.Active = row is not null || m_SelectChildCharCanGetAwakenQuest;
        m_Hint.Active = !m_QuestGroup.Active;
        // The flag is true only when the selected node is not null, which is why the node can be
        // read here without a check.
        m_NoticeObject.Active = m_SelectChildCharCanGetAwakenQuest && m_SelectCharacterDataTree!.Grade == AwakenGrade.Grade_0;
        if (row is not null)
            m_Gains.Show(row);
        UpdateQuestGroup();
        m_Tree.UpdateView(SelectedCharacterIndex);
    }

    public void OnClickAwakening()
    {
        // Two branches call for a choice and one for a confirmation; any other count, or no
        // current node, does nothing.
        if (m_CurrentCharacterDataTree?.GetLeapCount() is var branches and (1 or 2))
            Parent!.SelectBoard(branches == 2 ? UI_Awaken.BoardType.Select : UI_Awaken.BoardType.Confirm);
    }

    public void OnClickProcessAwakenQuest() => FollowOrAccept(AcceptQuest);

    public void OnClickAwakenQuestBoardButton() => Parent!.SelectBoard(UI_Awaken.BoardType.Quest);

    public void OnClickChangePreviewPage()
    {
        // The page takes no argument, so the index travels in a static field and must be set
        // before the page is opened.
        UIPage_AwakenCharacter_Preview.s_ReservedAwakenPreviewCharacterIndex = SelectedCharacterIndex;
        UIManager.instance.PageController.Open<UIPage_AwakenCharacter_Preview>();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        // Reports only a class that changed while the board was alive. Grade_1 gives
        // Complete1Awakening itself and the later grades count on from it, so the placements must
        // follow the order of the grades.
        if (CurrentCharacterIndex != m_PrevCharacterIndex && m_CurrentCharacterDataTree?.Grade is >= AwakenGrade.Grade_1 and <= AwakenGrade.Grade_3 and var grade)
            OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.Complete1Awakening + (grade - AwakenGrade.Grade_1));
    }

    /// <summary>
    /// Attention for any other reason does not count as an offer.
    /// </summary>
    private static bool OffersQuest(CharacterDataTree? node) =>
        node is not null && IndicatorManager.AwakenIndicatorInformation.IsAttentionState(node.CharacterIndex, out var reason) && reason == AwakenAttensionType.NotAcceptQuest;

    /// <summary>
    /// CanAwakening is enough alone, while the quest limit counts only together with an accepted
    /// awakening quest. A branch without a row has a null state, which matches neither.
    /// </summary>
    private static bool IsBeingReached(CharacterDataTree branch) =>
        RowOf(branch)?.GetAwakenJobState() is var state && (state == CanAwakening || state == CantAwakenNowLimmitQuest && Quests.IsAcceptedAwakenQuestGroup());

    private void OnClickAwakenJobButton(int characterIndex)
    {
        if (characterIndex == SelectedCharacterIndex)
            return;

        SelectedCharacterIndex = characterIndex;
        UpdateView();
        m_OpeningTween.Play();
    }

    private void UpdateQuestGroup()
    {
        m_QuestBoardAttention.Active = m_SelectChildCharCanGetAwakenQuest;
        // Without a row for the goal the buttons stay as they were last set.
        if (RowOf(Goal) is not { } row)
            return;

        // The arms of ChooseButton are tried from the top, so an open quest of the parent class
        // outranks every job state, and the arm for NeedPreAwakening1 also takes all states above
        // it. For example, a goal in CanAwakening shows Awaken if the selected class directly
        // follows the present one, and no button otherwise.
        var shown = ChooseButton(row);
        // When nothing was chosen, the comparison with null fails for each type and every group is
        // switched off.
        for (var type = ButtonType.Disable; type < ButtonType.Max; type++)
            m_ButtonGroups[(int)type].Active = type == shown;
        m_PlayAttention.Active = shown == ButtonType.Play;
    }

    /// <summary>Also writes its caption. Null for none.</summary>
    private ButtonType? ChooseButton(CharacterAwakenData row) => row.GetAwakenJobState() switch
    {
        _ when OffersQuest(m_SelectCharacterDataTree!.GetParentCharacterDataTree()) => Disabled(TextEnum.AWAKEN_SYSTEM_MSG_41.Text(), LEVEL_LIMMIT_COLOR),
        None or CurrentJob => Disabled(TextEnum.AWAKEN_SYSTEM_MSG_14.Text(), DEFAULT_LIMMIT_COLOR),
        CantAwakenAnotherTree => Disabled(TextEnum.AWAKEN_SYSTEM_MSG_15.Text(), DEFAULT_LIMMIT_COLOR),
        >= NeedPreAwakening1 => Disabled(TextEnum.AWAKEN_SYSTEM_MSG_30.Text(), LEVEL_LIMMIT_COLOR),
        CanAwakening => m_SelectCharacterDataTree.GetParentCharacterDataTree() == m_CurrentCharacterDataTree ? ButtonType.Awaken : null,
        CantAwakenNowLimmitQuest when Quests.IsSelectActiveAwakenQuest() => ButtonType.Progress,
        CantAwakenNowLimmitQuest when row.GetNotCompletedAwakenQuestGroupIndex() != 0 || Quests.IsAcceptedAwakenQuestGroup() => Playable(Goal!.Grade),
        _ => Disabled(row.Description, LEVEL_LIMMIT_COLOR),
    };

    /// <summary>
    /// Writes the reason as a side effect, so that one arm of the switch can set the caption and
    /// name the button together.
    /// </summary>
    private ButtonType Disabled(string caption, Color color)
    {
        (m_DisableCaption.Text, m_DisableCaption.Color) = (caption, color);
        return ButtonType.Disable;
    }

    private ButtonType Playable(AwakenGrade grade)
    {
        // Grade_1 takes AWAKEN_SYSTEM_MSG_45 and later grades are reached by their distance from
        // it, so these texts must stay in a row. A grade outside the range clears the caption.
        m_PlayCaption.Text = grade is >= AwakenGrade.Grade_1 and <= AwakenGrade.Grade_3 ? (TextEnum.AWAKEN_SYSTEM_MSG_45 + (grade - AwakenGrade.Grade_1)).Text() : "";
        return ButtonType.Play;
    }

    private void AcceptQuest()
    {
        if (RowOf(Goal) is not { } row)
            return;

        // Asks for a new quest only if no awakening group is accepted and the row names an
        // unfinished one, 0 meaning none. Following it waits for the callback, while the page is
        // left straight away.
        if (!Quests.IsAcceptedAwakenQuestGroup() && row.GetNotCompletedAwakenQuestGroupIndex() is not 0 and var index)
            Quests.OnClickAcceptNewQuest(QuestGroupDataTable.instance.Get(index)!, () => Quests.FollowOnceAccepted(index));
        UIManager.instance.PageController.BackToFirst();
    }

    private void OnUpdateLevelUp()
    {
        // A new level can change the buttons, the tree and the rewards, but not the selection, so
        // the class view is not redrawn.
        UpdateQuestGroup();
        m_Tree.UpdateView(SelectedCharacterIndex);
        if (RowOf(m_SelectCharacterDataTree) is { } row)
            m_Gains.ShowRewards(row);
    }

    private void OnCharacterAwaken(int characterIndex)
    {
        // Both nodes move to the new class, while m_PrevCharacterIndex keeps the old one so that
        // WhenDestroyed can notice the change.
        CurrentCharacterIndex = SelectedCharacterIndex = characterIndex;
        UpdateView();
    }

    private void OnAttensionJobStateChanged()
    {
        // The flag is stored and not worked out on reading, so it has to be refreshed before the
        // redraw.
        m_SelectChildCharCanGetAwakenQuest = OffersQuest(m_SelectCharacterDataTree);
        UpdateView();
    }
}
