/*
 * Switches between the awakening boards and gives them their common base. SelectBoard creates a
 * board on first use, keeps it in m_AwakenBoards, hides the others and then redraws it, so
 * selecting a board again also refreshes it. Boards reach one another through Parent, and the base
 * offers them the shared steps for following a quest and for listening to progress.
 */
using Engine;

/// <summary>Holds the four boards of awakening, and shows one at a time.</summary>
public sealed class UI_Awaken : PageScreen
{
    public enum BoardType
    {
        Info = 0,
        Quest = 1,
        Select = 2,
        Confirm = 3,
        /// <summary>
        /// Sizes m_AwakenBoards, so it must stay last and is not itself a board to select.
        /// </summary>
        Max = 4,
    }

    private readonly UI_AwakenBoard_Base?[] m_AwakenBoards = new UI_AwakenBoard_Base?[(int)BoardType.Max];

    public SceneObject m_Content;

    public BoardType CurrentBoardType { get; private set; }

    public override void OnAwake() => SelectBoard(CurrentBoardType);

    public void SelectBoard(BoardType boardType)
    {
        CurrentBoardType = boardType;
        // A reference to the array slot, so that assigning the new board also stores it for the
        // next selection.
        ref var shown = ref m_AwakenBoards[(int)boardType];
        if (!shown.Exists())
            shown = Create(boardType);
        // Set before UpdateView runs, because a board may use Parent there to switch away.
        shown.Parent = this;
        foreach (var board in m_AwakenBoards)
            board.ShowIf(board == shown);
        // Must stay last: the Select board may call SelectBoard from inside UpdateView, and any
        // step after this would work on the outer, outdated choice.
        shown.UpdateView();
    }

    private UI_AwakenBoard_Base Create(BoardType boardType) => boardType switch
    {
        BoardType.Info => UIManager.instance.New<UI_AwakenBoard_Info>(parent: m_Content),
        BoardType.Quest => UIManager.instance.New<UI_AwakenBoard_Quest>(parent: m_Content),
        BoardType.Select => UIManager.instance.New<UI_AwakenBoard_Select>(parent: m_Content),
        _ => UIManager.instance.New<UI_AwakenBoard_Confirm>(parent: m_Content),
    };
}

/// <summary>A board of <see cref="UI_Awaken"/>.</summary>
public abstract class UI_AwakenBoard_Base : UIBase
{
    public UI_Awaken? Parent { get; set; }

    protected static QuestManager Quests => QuestManager.instance;

    protected static CharacterObjectData? Character => CharacterManager.instance.GetSelectedCharacterObjectData();

    public virtual void UpdateView() { }

    /// <summary>
    /// A null node is looked up as index 0, so callers can pass the end of a chain unchecked, but
    /// must expect null back.
    /// </summary>
    protected static CharacterAwakenData? RowOf(CharacterDataTree? node) => CharacterAwakenDataTable.instance.GetItemFromPool(node?.CharacterIndex ?? 0);

    /// <summary>Follows the awakening quest that is held; without one it accepts, after leaving a quest party.</summary>
    protected static void FollowOrAccept(Action accept)
    {
        // With a quest already held, accept is never called; the quest becomes the active one and
        // the target, and the pages go back to the first.
        if (Quests.CurAwakenQuest is { } held)
        {
            Quests.SelectActiveQuest(held);
            Quests.UpdateActiveQuest();
            Quests.SetUserTargetQuest(held, userClick: true);
            Quests.LastUserTargetQuestGroupIndex = held.QuestGroupIndex;
            UIManager.instance.PageController.BackToFirst();
        }
        else if (PartyManager.instance.PlayerSquadType == E_SQUAD_TYPE.QUEST_SUQAD)
        {
            // Here accept is handed over as a callback, so it reads the selection when it runs and
            // not at the click.
            PartyManager.instance.AskPartyCancel(PartyManager.PartyCancelReason.OtherContentsStart, accept);
        }
        else
        {
            accept();
        }
    }

    /// <summary>Quests redraw the board.</summary>
    protected void ListenToProgress(XAction<int>.Func onAwaken, Action onLevelUp)
    {
        WhileAlive.Add(Quests.OnActiveQuestChanged, UpdateView);
        WhileAlive.Add(Quests.OnCurAwakenQuestChanged, UpdateView);
        WhileAlive.Add(PacketFlow_Awaken.On_SC_ChracterAwaken, onAwaken);
        // The player must exist when the board registers, or level changes are not followed.
        if (CharacterManager.instance.Player is var player && player.Exists())
            WhileAlive.Listen(player.CharacterData.LevelChanged, (_, _) => onLevelUp());
    }
}
