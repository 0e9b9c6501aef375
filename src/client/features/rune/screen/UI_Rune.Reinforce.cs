/*
 * Sends an attempt to reinforce a rune, shows its outcome and then goes on or stops.
 * runeDevReinforce_ClickReinforce sends it, OnTried starts the effect for the result, and
 * OnAttemptShown lifts the block and leaves development once the rune is full.
 * m_ContinuousReinforcing tells a run from a single attempt: a single one blocks the screen and
 * the top bar while it is shown, a run locks the tabs, filter and sorting instead.
 */
using BNetwork;

// The attempts to reinforce a rune. During a run of them the player may still look around in the list.
public sealed partial class UI_Rune
{
    private bool m_ContinuousReinforcing;

    /// <summary>
    /// False begins a run and true ends it. Needs m_RuneDev.
    /// </summary>
    private void SetListInteractable(bool interactable)
    {
        m_ContinuousReinforcing = !interactable;
        m_RuneDev!.TabInteractable = m_TabInventory.Interactable = interactable;
        m_FilterController.SetInteractable(interactable);
        m_SortController.SetInteractable(interactable);
    }

    private void runeDevReinforce_ClickReinforce(InvenItemClient rune, InvenItemClient material)
    {
        var screen = m_RuneDev!.Reinforce;
        // A run goes on without a new press, so the connection is tested before each attempt and
        // the run ends if it is lost.
        if (m_ContinuousReinforcing && DisconnectHandler.instance.CurrentConnectState != ServerConnectState.GameServer_Connected)
        {
            screen.OnContinuousReinforceCancelled();
            return;
        }

        // Read before sending, as the material may be spent when the answer comes.
        var materialKind = material.itemData.SubType;
        // The handler and the timeout are set before the packet goes out, so that neither can come
        // too late.
        Await(PacketFlow_Rune.OnRuneReinforced, result => OnTried(result, materialKind));
        PacketLock<CS_RuneReinforce>.OnTimeOver = screen.OnContinuousReinforceCancelled;
        PacketFlow_Rune.CS_Reinforce(Character.CharacterNumber, rune.serial, [material.serial]);
        if (m_ContinuousReinforcing)
            PacketLock<CS_RuneReinforce>.UnlockOnlyScreenLock();
        SoundManager.instance.PlayUISoundByKey(UI_RuneDevelopment.StartSound);
    }

    private void OnTried(E_RESULT result, E_ITEM_SUB_TYPE materialKind)
    {
        PacketLock<CS_RuneReinforce>.OnTimeOver = null;
        var screen = m_RuneDev!.Reinforce;
        // A missed hit is an ordinary outcome and gets its effect. Other results end the run and
        // show a message instead.
        if (result is not (E_RESULT.SUCCESSED or E_RESULT.FAILED_RUNE_REINFORCE_HIT_FAIL))
        {
            screen.OnContinuousReinforceCancelled();
            ShowFailure(result);
            return;
        }

        if (!m_ContinuousReinforcing)
            SetBlocked(true);
        screen.PlayEffect(result == E_RESULT.SUCCESSED, materialKind);
    }

    private void OnAttemptShown()
    {
        SetBlocked(false);
        var screen = m_RuneDev!.Reinforce;
        // A missing rune takes the same way out as a full one, with a log entry.
        if (screen.DataSource is { } rune && !Runes.IsFull(rune.grade, rune.level))
        {
            screen.OnReinforceCompleted();
            return;
        }

        if (screen.DataSource is null)
            CrashReporter.instance.Log("sourceItem = null in PlayEffect ");
        screen.OnReinforceCompletedByMaxLevel();
        LeaveDevelopment();
    }

    private void SetBlocked(bool isBlocked)
    {
        // During a run the top bar is left alone, whichever way the blocker changes.
        m_PanelScreenBlocker.Active = isBlocked;
        if (!m_ContinuousReinforcing)
            TopBar.SetInteractable(!isBlocked);
    }

    private void runeDevReinforce_UpdateView(int? first, int? last)
    {
        // Attempts that end because the screen closes leave the inventory's view to the screen below.
        if (!IsLive)
            return;

        UpdateView_Inventory();
        // Positions are turned into rows by whole division: 4 is in row 0, 5 in row 1 and 12 in
        // row 2. The list has to be rebuilt before it can scroll to them, and a null is passed
        // over.
        foreach (var position in (ReadOnlySpan<int?>)[first, last])
        {
            if (position is { } shown)
                m_ListViewRune.Ensure(shown / RunesPerRow, false);
        }
    }
}
