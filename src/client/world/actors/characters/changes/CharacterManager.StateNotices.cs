/*
 * Passes a newly added state on to listeners, to the action buttons that depend on it, and to a
 * one-time message about item buffs. CallOnStateAdded drives all three in that order. The message
 * and the restored blindness do not rely on the state just added: both search the player's current
 * states through PlayerHasState.
 */
using Engine;

// What the screens are told when a buff or a debuff lands.
public sealed partial class CharacterManager
{
    private const int SiegeSlotPosition = 10;
    private const float ItemBuffNoticeSeconds = 5;

    /// <summary>The places on the action pad whose buttons depend on states.</summary>
    private static readonly int[] StateSlotPositions = [7, 8, 9, SiegeSlotPosition, 12, 13, 14];

    /// <summary>The notice comes once a scene.</summary>
    private bool m_IsItemBuffNotify;

    public XAction<StateData, LivingObject> OnStateAdded { get; } = new();
    public XAction OnShowCombo { get; } = new();

    public void ShowCombo() => OnShowCombo.DoEach();

    public void CallOnStateAdded(StateData stateData, LivingObject targetObject)
    {
        OnStateAdded.DoEach(stateData, targetObject);
        TellActionButtons(stateData, targetObject);
        if (!SceneManager.instance.IsDungeonPartyRaidScene())
            ItemBuffNotify();
    }

    public void ItemBuffNotify()
    {
        // The flag is tested first, so the states are no longer searched once the message has been
        // shown. It is set only after showing, so a call that finds no item buff leaves the next
        // one free to try.
        if (m_IsItemBuffNotify || !PlayerHasState(static state => StateDataTable.instance.isItemBuff(state.Index)))
            return;

        UI_SystemMessage.Show(TextEnum.UI_TBL_EVENT_ITEM_BUFF_04, useQueue: false, ItemBuffNoticeSeconds);
        m_IsItemBuffNotify = true;
    }

    /// <summary>A page in between has lifted the darkness of a blinded player.</summary>
    public void OnUIPageChaged(UIPageBase? currentPage, int stackCount)
    {
        // Acts only when the field page is back with at most one page on the stack, and only if
        // the player is still blinded at that moment.
        if (stackCount <= 1 && currentPage is UIPage_InGameField && CameraController.instance is var camera && camera.Exists()
            && PlayerHasState(static state => state.WorkType == E_STATE_WORK.UNCONTROL_BLIND))
            camera.BlackOutBackGroundType.Lock(CameraController.BlackOutBackgroundTypes.Blind);
    }

    private static void TellActionButtons(StateData stateData, LivingObject targetObject)
    {
        if (UIManager.instance.GetLoadedUI<UI_PlayActionButtons>() is var screen && (!screen.Exists() || !screen.UIActionSlotPad.Exists()))
            return;

        var positions = screen.UIActionSlotPad.ButtonPositions;
        var inSiege = SceneManager.instance.IsSiegeWarScene() || SceneManager.instance.IsSiegeSkirmishScene();
        foreach (var position in StateSlotPositions)
        {
            // Positions beyond the pad are skipped. On a pad of 12, buttons 7, 8 and 9 are told,
            // 10 only in a siege, and 12 to 14 are passed over.
            if (position < positions.Length && (inSiege || position != SiegeSlotPosition) && positions[position].uiButton is var button && button.Exists())
                button.OnStateAdded(stateData, targetObject);
        }
    }

    private bool PlayerHasState(Predicate<StateData> matches)
    {
        // Without a player or his state controller the answer is false, so callers need no check
        // of their own.
        if (!Player.Exists() || Player.Controllers?.StateController is not { } states)
            return false;

        foreach (var state in states.StateInfoList)
        {
            if (matches(state.StateData))
                return true;
        }
        return false;
    }
}
