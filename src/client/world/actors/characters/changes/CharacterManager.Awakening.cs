/*
 * Moves a character to a new class, for the player's own replies and for notices about any actor.
 * Both paths meet in SetClass, which swaps the table record and status; ChangeOwnClass adds the
 * refresh of controller, animation and action buttons for the own character. The replies compare
 * the new class with SelectedCharacterIndex and write it only after the character has changed, so
 * that value is the guard against handling a reply twice. Awakening also starts a routine that
 * shows the completion screen, or a reward popup if the page does not open.
 */
using System.Collections;
using Engine;

// A character becomes another class: by awakening, or by a change between awakened classes.
public sealed partial class CharacterManager
{
    /// <summary>The epoch second from which the class may be changed again.</summary>
    public int AwakenChangeJobCoolTime { get; set; }

    /// <summary>After a reconnect it comes again, and is news only to a player whose line was lost before the first.</summary>
    public void On_SC_CharacterAwake(SC_CharacterAwake reply)
    {
        var newClass = (int)reply.awakeCharIndex;
        // A repeated reply stops here because the first one has already stored the new class, so
        // rewards, announcement and completion screen are not run again.
        if (reply.eResult != E_RESULT.SUCCESSED || reply.charNo != SelectedCharacterNumber.Value || newClass == SelectedCharacterIndex.Value)
            return;

        PacketFlow.UpdateRewardInvenResult(reply.rewardResult);
        if (GetCharacterObject(reply.charNo) is var character && character.Exists())
        {
            // Must be read before ChangeOwnClass, since SetTableData overwrites ID with the new
            // class and the completion screen needs both.
            var oldClass = character.CharacterData.ID;
            ChangeOwnClass(character, newClass);
            StartRoutine(CO_CharacterAwaken(oldClass, newClass));
        }

        // Set even when the character has no object in the scene; only the visible change and the
        // completion screen depend on one.
        SelectedCharacterIndex.Value = newClass;
        UserDataStorage.SpecializeInfo.Value.OnCharacterAwaken();
        AnnounceClass(newClass);
        UserDataStorage.ContentLimitInfo.NotifyValueChange(ParameterType.None);
    }

    /// <inheritdoc cref="On_SC_CharacterAwake"/>
    public void On_SC_CharacterJobChange(SC_CharacterJobChange reply)
    {
        var newClass = (int)reply.changeCharIndex;
        if (!Player.Exists() || newClass == SelectedCharacterIndex.Value)
            return;

        // The character is changed before the events below go out, so listeners that read Player
        // find the new class.
        ChangeOwnClass(Player, newClass);
        PacketFlow.UpdateRewardInvenResult(reply.resultReward);
        SelectedCharacterIndex.Value = newClass;
        UserDataStorage.SpecializeInfo.Value.OnChangeCharacterAwaken();
        AnnounceClass(newClass);
        AwakenChangeJobCoolTime = reply.jobchangeCoolTimeExpire;

        // The item used for the change is set to the count the reply gives, not reduced by a local
        // sum, and the inventory's listeners are told afterwards.
        UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().UpdateItemStackCount(reply.itemSerial, reply.remainCnt);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        UserDataStorage.ContentLimitInfo.NotifyValueChange(ParameterType.None);
        PacketFlow_Awaken.OnAwakenJobChange.DoEach();
        UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.JOB_CHANGE_12).WhenClosed(static _ => UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true));
    }

    /// <summary>
    /// Changes the actor's class, status and effects only. Selection, rewards and announcements
    /// belong to the replies to the player himself.
    /// </summary>
    public void On_SC_CharacterAwakeNotify(SC_CharacterAwakeNotify notice) => SetClass(GetCharacterObjectByActorID(notice.actorId), (int)notice.awakeCharindex);

    public void On_SC_CharacterJobChangeNotify(SC_CharacterJobChangeNotify notice) => SetClass(GetCharacterObjectByActorID(notice.actorId), (int)notice.changeCharIndex);

    /// <summary>A class without rows leaves the character as it is.</summary>
    private void SetClass(CharacterObject? character, int characterIndex)
    {
        if (!character.Exists() || CharacterDataTable.instance.GetItemFromPool(characterIndex) is not { } record)
            return;

        var data = character.CharacterData;
        // The status row is looked up by class and current level before anything is written, so
        // record and status change together or not at all.
        if (CharacterStatusDataTable.instance.GetItem(characterIndex, data.Level) is { IsNull: false } status)
        {
            data.SetTableData(record);
            data.SetCharacterStatusData(status, showLevelupNow: true);
            character.CreatePersistentEffect();

            // Soul items are worn long before the class can transform.
            AsyncCreateAwakenTransformObject(character, useHighQualityModel: false);
        }
    }

    private void ChangeOwnClass(CharacterObject character, int characterIndex)
    {
        // The class comes first because the controller, animation and buttons refreshed below are
        // built for the character as SetClass leaves it.
        SetClass(character, characterIndex);
        character.Controllers.BController.UpdateData(forceUpdateCooltime: false);
        character.Controllers.AnimationController.InitAnimation(allowLobbyAnimation: false);
        character.ConnectEffectHelperGroup();
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            buttons.UpdateSlotPad();
    }

    private static void AnnounceClass(int characterIndex)
    {
        // Missions are rebuilt before the listeners run, so a listener that reads them sees those
        // for the new class.
        MissionManager.instance.Build();
        PacketFlow_Awaken.On_SC_ChracterAwaken.DoEach(characterIndex);
    }

    private static IEnumerator CO_CharacterAwaken(int prevCharIndex, int awakenCharIndex)
    {
        if (CharacterAwakenDataTable.instance.GetItemFromPool(awakenCharIndex) is not { } awakening)
            yield break;

        // Reserved before the page is opened, so the index is already there when the page comes
        // up.
        UIPage_AwakenCharacter_Preview.s_ReservedAwakenPreviewCharacterIndex = awakenCharIndex;
        if (UIManager.instance.PageController.Open<UIPage_AwakenCharacter_Preview>() is not { } page)
        {
            var popup = UI_BMessageBox_Reward_Popup.Show(awakening.GetRewardItems() ?? [], TextEnum.AWAKEN_SYSTEM_MSG_09, TextEnum.AWAKEN_SYSTEM_MSG_26);
            // The content popup waits until the reward popup is gone, so the two are not shown
            // over each other.
            yield return Wait.While(() => popup.Exists());
            UI_ShowContent_Popup.ShowContentPopup(awakening.ShowContentPopupIndex, 0);
            yield break;
        }

        // The page can be open before its preview part exists; the line that hides objects on that
        // part relies on this wait.
        yield return Wait.Until(() => page.AwakenCharacterPreviewUI.Exists());
        if (UIManager.instance.GetOrNew<UI_AwakenComplete>() is var screen && !screen.Exists())
            yield break;

        page.AwakenCharacterPreviewUI!.ShowCompletionModeObjects(false);
        yield return screen.Co_AwakenComplete(page, prevCharIndex, awakenCharIndex);
    }
}
