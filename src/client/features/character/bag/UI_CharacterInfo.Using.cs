/*
 * Decides what the use button does with an item. itemPopup_ClickUse runs through the special cases
 * in a fixed order, and the first that fits either refuses with a notice or hands over to a
 * helper. What is left goes to the amount popup. Server immigration, job change and dyes only
 * check their conditions here and open the next step, which is given the item or its serial.
 */
using Engine;
using SceneType = SceneData.SceneType;

// Using an item. Most go to the amount popup; a few have conditions or screens of their own.
public sealed partial class UI_CharacterInfo
{
    /// <summary>
    /// False while there is no player, so callers need no check of their own.
    /// </summary>
    private static bool IsInBattle => CharacterManager.instance.Player is var player && player.Exists() && player.Controllers.BattleStateController.IsBattleMode;

    /// <summary>Not right after the last one, nor in duels and wherever else the potions of the play screen are refused.</summary>
    private static bool MayDrinkImmunity => CharacterManager.instance.Player is var player && player.Exists()
        && player.Controllers.PotionController?.IsAvaliablePotion(PotionType.Immunity) == true;

    /// <summary>
    /// Every condition has to hold, and the player and his controller are tested before their state
    /// is read. The cooldown is over once the time difference is zero or less.
    /// </summary>
    private static bool MayChangeJob =>
        !PartyMatchingManager.instance.IsPartyMatching && !PartyPlayManager.instance.IsMatching && !PartyManager.instance.HasPlayerParty
        && SceneManager.instance.GetSceneType() is SceneType.Field or SceneType.Town
        && CharacterManager.instance.Player is var player && player.Exists()
        && player.Controllers.BController is var controller && controller.Exists()
        && controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle or AIStateTypes.Move or AIStateTypes.Returning
        && !IsInBattle && !QuestManager.instance.IsAcceptedAwakenQuestGroup() && !DimensionRaidManager.instance.IsLobbyScene
        && UtilCode.TimeDiffBetweenNowAndTimestamp(CharacterManager.instance.AwakenChangeJobCoolTime) <= TimeSpan.Zero;

    private static void UseImmigration(InvenItemClient item)
    {
        // The first refusal that fits is the only one shown: matching or battle, then the kind of
        // scene, then guild membership.
        if (PartyMatchingManager.instance.IsPartyMatching || PartyManager.instance.HasMatchingTypeSquad || IsInBattle)
        {
            Notice(TextEnum.UI_SERVERIMMIGRATION_20);
        }
        else if (!SceneManager.instance.IsFieldTypeScene())
        {
            Notice(TextEnum.UI_SERVERIMMIGRATION_19);
        }
        else if (Selected?.GuildNo > 0)
        {
            Notice(TextEnum.UI_SERVERIMMIGRATION_18);
        }
        else
        {
            // Nothing is used up here. The serial is put aside before the request, as the request
            // itself does not carry it.
            UserDataStorage.ServerMovementInfomation.m_ServerMovementItemSerialNumber = item.serial;
            PacketFlow_Login.CS_ServerImmigrationAvailableList(true);
        }
    }

    private static void UseJobChange(InvenItemClient item, CharacterObjectData character)
    {
        // The check shows the content's guide itself, so no notice is needed.
        if (IsContentLocked(E_CONTENT_TYPE.JOB_CHANGE))
            return;
        if (!MayChangeJob)
        {
            Notice(TextEnum.JOB_CHANGE_13);
            return;
        }

        var classes = CharacterDataTable.instance;
        // Looks from the root of the class tree for the first other class of the same grade. If
        // the character is not in the tree, or his grade has no other class, nothing happens.
        if (classes.GetCharacterDataTree(character.CharacterTableIndex) is not { } node
            || node.GetRootCharacterDataTree().GetLeapCharDataTress(withChildren: true, node.Grade).Find(other => other != node && other.Grade == node.Grade) is not { } sibling
            || classes.GetItemFromPool(sibling.CharacterIndex) is not { } target)
            return;

        var question = TextEnum.JOB_CHANGE_06.Text(UtilCode.GetAwakenGradeText(node.CharacterIndex), target.Name);
        // The item goes on to the next popup only after OK; closing the question any other way
        // leaves it alone.
        UI_BMessageBox_ItemUse.Show(TextEnum.JOB_CHANGE_04.Text(), TextEnum.JOB_CHANGE_05.Text(), question).OnOK =
            () => UI_AwakenTreeChange_Popup.Show(item.serial, target, node.Grade);
    }

    private static void UseDye(InvenItemClient item)
    {
        // Dyes are refused in the lobby. Elsewhere they need the inventory page, which owns the
        // dye popup, and on another page nothing happens.
        if (SceneManager.instance.IsLobbyScene())
            Notice(TextEnum.HAIRDYE_TEXT_07);
        else if (Pages.CurrentPage is UIPage_Inventory page)
            page.OpenDyePopup(item, CharacterCustomizeColorDyeDataTable.instance.GetType(item.itemData.Index));
    }

    /// <summary>He is queued as a helper without a raid ticket, and the box would give him one.</summary>
    private static bool EndsRaidSupport(InvenItemClient item, CharacterObjectData character) =>
        item.itemData.RewardType == E_REWARD_TYPE.PACKAGE
        && PartyMatchingManager.instance.PartyMatchType == PartyMatchingManager.PartyMatchTypes.DungeonPartyRaid
        && RewardItem.CreateRewardItem(E_REWARD_TYPE.PACKAGE, item.itemData.RewardRefIndex, 0, character.CharacterTableIndex, false)?.info is { Type: E_REWARD_TYPE.TICKET, RefIndex: 1 }
        && !(UserDataStorage.AccountInfo.Value.SelectedRealm?.TicketInfos.GetTicketInfo(E_TICKET_TYPE.RAID, out var tickets) == true && tickets.Count > 0);

    private static void UseAndCancelMatching(InvenItemClient item)
    {
        // Asks to use the item first and then cancels the matching; the cancel does not wait for
        // the amount popup's answer.
        UI_UseItemAmountManualPopup.TryUseItem(item, TextEnum.MSG_TITLE_NOTICE.Text(), 0);
        PartyMatchingManager.instance.RequestPartyMatchCancel(null);
    }

    /// <summary>
    /// The popup argument is not read and may be null, so an item can be used without one.
    /// </summary>
    private void itemPopup_ClickUse(UI_ItemInfo_Popup? popup, InvenItemClient item)
    {
        // Comes first because it alone goes on without a selected character. It and the job change
        // also come before the level check, so that limit is not asked for them.
        if (item.itemData.SubType == E_ITEM_SUB_TYPE.USE_SERVER_IMMIGRATION)
            UseImmigration(item);
        else if (Selected is not { } character)
            return;
        else if (item.itemData.SubType == E_ITEM_SUB_TYPE.USE_JOB_CHANGE)
            UseJobChange(item, character);
        else if (ItemUseLimitDataTable.instance.IsUseLimited(item.index, character.Level))
            RefuseForLevel();
        else if (item.itemData.SubType == E_ITEM_SUB_TYPE.USE_POTION_IMMUNE && !MayDrinkImmunity)
            Notice(TextEnum.PresetHandler_17060070);
        else if (EndsRaidSupport(item, character))
            UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_RAID_SUPPORT_RAID_TICKET_GET_ALARM).OnOK = () => UseAndCancelMatching(item);
        else if (item.itemData.IsColorDyeItem)
            UseDye(item);
        else
            UI_UseItemAmountManualPopup.TryUseItem(item, "", 0);
    }

    private void RefuseForLevel()
    {
        Notice(TextEnum.FAILED_ITEM_USE_LV);
        // During automatic opening a refusal also ends the run and closes its reward list.
        if (!m_AutoOpenMode)
            return;

        UIManager.instance.Close<UI_MailRewardListPopup>();
        CancelAutoOpen(force: true);
    }
}
