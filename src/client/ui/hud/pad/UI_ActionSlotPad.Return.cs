/*
 * Runs the return button from its availability to the start of the journey. The camp index of the
 * area switches the ReturnController on or off, and OnCastingStateChanged turns the controller's
 * state into the look of the button. A tap passes from OnDownReturn through OnUpReturn to
 * DoReturn, while CheckDownEventReturn, called by UpdateCoolTime, turns a longer hold into a
 * tooltip. Once a return has begun, DoReturn stops the automatic travel.
 */
using Engine;

// The button that takes the player back to the camp.
public sealed partial class UI_ActionSlotPad
{
    private readonly TooltipHold m_returnHold = new();

    public Button returnButton;

    /// <summary>Its face while it is ready.</summary>
    public SceneObject returnEnabled;
    public SnapFillImage returnCooldown;

    /// <summary>
    /// Null without a player. Callers use it with a null check, so they then do nothing.
    /// </summary>
    private static ReturnController? Return => CharacterManager.instance.Player is var player && player.Exists() ? player.Controllers?.ReturnController : null;

    private static bool OffersReturn => !UtilCode.IsAwakenTransformation() && (Scene.IsFieldScene() || Scene.IsSiegeWarScene());

    public void OnDownReturn() => m_returnHold.Begin();

    public void OnUpReturn()
    {
        if (m_returnHold.End() && returnButton.Interactable)
            DoReturn();
    }

    public void DisableReturnButtonState() => Return?.IsEnabled = false;

    /// <summary>
    /// Works the state out again from the current area instead of recalling the former one, so
    /// without a camp index above 0 the return stays disabled.
    /// </summary>
    public void RestoreReturnButtonState() => OnReturnCampChanged(Scene.ReturnCampAreaServerIndex);

    public void OnControllableObjEmbarkStart()
    {
        if (ControllableObjectManager.instance.PlayerControllableObject is var vehicle && vehicle.Exists() && vehicle.State == ControllableObjState.TAKING_CONTROL)
            DisableReturnButtonState();
    }

    private void InitReturnButton()
    {
        WhileShown.Add(Scene.OnReturnCampAreaChanged, OnReturnCampChanged);
        // The subscription reports changes, so the present area is applied by hand.
        RestoreReturnButtonState();
        if (GameAppPrePlay.IsPrePlay)
            return;

        RestoreReturnButtonActive();
        returnCooldown.ShowIf(OffersReturn);
        if (OffersReturn)
            Return?.RefreshReturnState();
    }

    private void HideReturnButtonActive() => returnButton.ShowIf(false);

    private void RestoreReturnButtonActive() => returnButton.ShowIf(OffersReturn);

    private static void OnReturnCampChanged(int serverAreaIndex) => Return?.IsEnabled = serverAreaIndex > 0;

    private void OnCastingStateChanged(ReturnState state, ReturnController.TransportStatus status)
    {
        // A transport in support mode does not touch this button.
        if (status.Mode == ReturnController.TransportModes.Support)
            return;

        returnButton.Interactable = state != ReturnState.Disabled;
        // These two states only update whether the button can be pressed and leave its face as it
        // was.
        if (state is ReturnState.Done or ReturnState.Canceled)
            return;

        returnEnabled.Active = state == ReturnState.Ready;
        returnCooldown.ShowIf(state == ReturnState.Cooldown);
        // A running animation would go on changing the fill after the cool-down ends, or compete
        // with the one started below.
        Tweens.StopOn(returnCooldown);
        if (state != ReturnState.Cooldown)
            return;

        // With 30 of 120 seconds left the fill starts at 0.25 and falls evenly to 0 within those
        // 30 seconds.
        returnCooldown.SnapFillAmount = status.RemainCooldownTime / status.CooldownTime;
        returnCooldown.DOSnapFillAmount(0, status.RemainCooldownTime).Eased(Ease.Linear);
    }

    private void CheckDownEventReturn()
    {
        // EndIfLong also ends the hold, so the release after the tooltip does not start a return.
        if (!m_returnHold.EndIfLong())
            return;

        var texts = TextDataTable.instance;
        SkillTooltipManager.instance.Show(
            -1, -1, texts.GetText(TextEnum.FIELD_PORTAL_MSG_01), texts.GetText(TextEnum.FIELD_PORTAL_MSG_02),
            UI_PlayActionButtons.SkillTooltipPositionClassType.Tooltip_UI_Return);
    }

    private static void DoReturn()
    {
        if (Return is not { } returning)
            return;

        // Read before BeginReturn, which may change the state. The warning then appears only if
        // the state did not allow a return; a refusal for another reason stays silent.
        var wasAllowed = returning.IsAllowedState;
        if (!returning.BeginReturn(ReturnController.TransportModes.Return))
        {
            if (!wasAllowed)
                UI_Alarm_Message.Warn(TextEnum.MESSAGE_UI_ActionSlotPad_04);
            return;
        }

        // Reached only when the return has begun, so a refused one leaves tracing, quest target
        // and chases as they were.
        StopTracing();
        QuestManager.instance.ForgetUserTargetQuest();
        ConflictManager.instance.StopAutoConflictChase();
        GuildWarManager.instance.StopAutoGuildWarChase();
        SiegeManager.instance.StopAutoSiegeChase();
        if (UserDataStorage.BattleInfo.PlayType.Value != BattlePlayType.Manual)
            SeekQuestAfter(returning);
    }

    private static void StopTracing()
    {
        if (FieldManager.instance.IsTracing)
            FieldManager.instance.ClearTracing(false);
    }

    /// <summary>In automatic play the character walks on to the nearest quest giver of the camp.</summary>
    private static void SeekQuestAfter(ReturnController returning)
    {
        // Whichever event comes first removes both handlers. Otherwise a cancelled return would
        // leave one behind, and a later return would send the character walking.
        var once = new Subscriptions();
        once.Add(returning.OnEventReturningCanceled, once.Clear);
        once.Add(returning.OnEventReturningComplete, () =>
        {
            once.Clear();
            // If no quest giver is found, the character stays where it arrived.
            if (QuestManager.instance.GetNearestAcceptableNpc(false) is var npc && npc.Exists())
                FieldManager.instance.GoAndTalkToNPC(npc);
        });
    }
}
