/*
 * Decides what happens when the player uses an item. TryUseItem turns away what IsUsableItem
 * refuses, then picks one route: quest scroll, name change, chosen amount or single use. Apart
 * from the name change, which has its own popup, a route that sends anything does so through
 * RequestUseItemToServer, at once or after the player confirms. The private helpers report a
 * refusal as false, or as a text to show, with null meaning no objection. Attribute stones skip
 * the usability test and go to the static OnUseItem handler, which must be set before each use.
 */
using Engine;
using static UI_UseItemAmountManualPopup.UseItemError;

// How an item is used: not at all, after a question, in a chosen amount or at once.
public sealed partial class UI_UseItemAmountManualPopup
{
    public enum UseItemError
    {
        USE_ITEM_ERROR_NONE,
        USE_ITEM_ERROR_NO_DATA,
        USE_ITEM_ERROR_NOT_USABLE_TYPE,
        USE_ITEM_ERROR_NOT_USABLE_COUNT,
        USE_ITEM_ERROR_NOT_REMAIN,
        USE_ITEM_ERROR_NOT_USABLE_IN_LOBBY,
        USE_ITEM_ERROR_COUNT,
        USE_ITEM_ERROR_UNABLE_EXPAND_INVEN,
    }

    /// <summary>Gets the chosen count of an attribute stone, once, in place of the server.</summary>
    public static Action<InvenItemClient, ushort>? OnUseItem { get; set; }

    private static TextDataTable Texts => TextDataTable.instance;
    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    /// <summary>False when nothing further happens.</summary>
    public static bool TryUseItem(InvenItemClient? item, string title, int maxCount)
    {
        if (item is null)
            return false;

        // IsNotNull comes first so that the stone test is not made on a null handle.
        var isStone = item.itemData.IsNotNull && item.itemData.IsAttribuateStone;
        if (!isStone && !IsUsableItem(item, out var error))
        {
            // Only these two errors are explained to the player; the others end without a message.
            if (error == USE_ITEM_ERROR_UNABLE_EXPAND_INVEN)
                ShowErrorPopup_UnableExpandInven();
            else if (error == USE_ITEM_ERROR_NOT_USABLE_IN_LOBBY)
                ShowErrorPopup_NotUsableInLobby();
            return false;
        }

        // The order matters: quest scrolls and name changes are caught before the count test, so a
        // stack of them does not ask for an amount.
        return item.itemData switch
        {
            { Type: E_ITEM_TYPE.USE, SubType: E_ITEM_SUB_TYPE.QUEST_CREATE } => UseQuestScroll(item),
            { IsChangeNameItem: true } => UseNameChange(item),
            _ when isStone || IsCountSelectableItem(item) => UseSeveral(item, title, maxCount),
            _ => UseOne(item),
        };
    }

    public static bool IsUsableItem(InvenItemClient item, out UseItemError error)
    {
        var bagSize = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().Size(InventoryOfCharacter.Bag.item);
        // The first arm that fits gives the reason, and the null test must lead because the later
        // arms read the data. A craft design that is not openable passes at once, without the
        // tests for count, lobby and bag size.
        error = item.itemData switch
        {
            { IsNull: true } => USE_ITEM_ERROR_NO_DATA,
            var data when !data.IsOpenable() => data.Type == E_ITEM_TYPE.CRAFT_DESIGN ? USE_ITEM_ERROR_NONE : USE_ITEM_ERROR_NOT_USABLE_TYPE,
            { MaxUseCount: < 1 } => USE_ITEM_ERROR_NOT_USABLE_COUNT,
            _ when item.stack_count == 0 => USE_ITEM_ERROR_NOT_REMAIN,
            { NoneFieldUse: 0 } when SceneManager.instance.IsLobbyScene() => USE_ITEM_ERROR_NOT_USABLE_IN_LOBBY,
            { Type: E_ITEM_TYPE.USE, SubType: E_ITEM_SUB_TYPE.USE_ITEM_INVEN_SLOT_EXPAND } when bagSize >= InvenItemInformation.MAX_ITEM_INVEN_SIZE =>
                USE_ITEM_ERROR_UNABLE_EXPAND_INVEN,
            _ => USE_ITEM_ERROR_NONE,
        };
        return error == USE_ITEM_ERROR_NONE;
    }

    /// <summary>
    /// Either limit of 1 leaves nothing to choose: a stack of 5 with a MaxUseCount of 1 is used
    /// singly.
    /// </summary>
    public static bool IsCountSelectableItem(InvenItemClient item) => item.itemData.MaxUseCount != 1 && item.stack_count != 1;

    public static bool RequestUseItemToServer(InvenItemClient item, ushort count)
    {
        // Runs before the test for zero, so in auto-open mode a count of 0 is recorded too.
        if (UI_CharacterInfo.GetAutoOpenMode())
            UI_CharacterInfo.SetAutoOpenItemCount(count);
        if (count == 0)
            return false;

        if (item.itemData.IsAttribuateStone)
        {
            OnUseItem?.Invoke(item, count);
            // Cleared after the call, so a handler for the next stone has to be assigned once this
            // method has returned.
            OnUseItem = null;
        }
        else if (CheckLevel(item.itemData))
        {
            LatePresses.TakeAsOne();
            PacketFlow_Item.CS_FieldUseItem(item.serial, count, 0);
        }
        return true;
    }

    /// <summary>False, after a notice, when the item's experience would be wasted.</summary>
    public static bool CheckLevel(ItemDataBlock.Handle itemData)
    {
        // If the character or the top level is unknown, the comparison with null is false and the
        // item may be used.
        var isAtTop = CharacterManager.instance.GetSelectedCharacterObjectData()?.Level >= CharacterLevelDataTable.instance.GetCharacterLevelData_MaxLevel()?.Level;
        // Refuse is reached only at the top level with an item that gives experience; it shows the
        // notice and supplies the false.
        return !isAtTop || !HasExpRewardType(itemData) || Refuse(TextEnum.POPUP_EXP_MAX_NOTICE);
    }

    /// <summary>
    /// One experience row among the rewards is enough, even if a random draw may not pick it. A
    /// missing reward package counts as none.
    /// </summary>
    public static bool HasExpRewardType(ItemDataBlock.Handle itemData) => itemData.RewardType == E_REWARD_TYPE.REWARD_RANDOM
        ? RewardDataTable.instance.GetRewardRandomDataList(itemData.RewardRefIndex).Exists(row => row.RewardType == E_REWARD_TYPE.EXP)
        : RewardDataTable.instance.GetRewardPackageDatas(itemData.RewardRefIndex)?.Exists(row => row.RewardType == E_REWARD_TYPE.EXP) == true;

    /// <summary>
    /// Refuse returns false after its notice, so the negation here and below reports that a popup
    /// was shown.
    /// </summary>
    public static bool ShowErrorPopup_NotUsableInLobby() => !Refuse(TextEnum.UI_USEITEMAMOUNTMANUALPOPUP_CANT_USE);

    public static bool ShowErrorPopup_UnableExpandInven() => !Refuse(TextEnum.UI_USEITEMAMOUNTMANUALPOPUP_FULL);

    /// <summary>
    /// Returns false in every case, so that a caller can show the reason and give its own result in
    /// one expression.
    /// </summary>
    private static bool Refuse(TextEnum reason, TextEnum title = TextEnum.MSG_TITLE_NOTICE, string? argument = null)
    {
        UI_BMessageBox.Show(Texts.GetText(title), Texts.GetTextFormat(reason, argument));
        return false;
    }

    private static bool UseQuestScroll(InvenItemClient item)
    {
        // The value lists one quest group per realm, and realms count from 1. With "101/102/103",
        // realm 2 gives 102, a realm of 5 is clamped to the last, 103, and no selected realm gives
        // 101.
        var byRealm = item.itemData.SubTypeRefValue.Split('/');
        var realm = UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? 1;
        var group = byRealm[Math.Clamp(realm - 1, 0, byRealm.Length - 1)].ToInt32();
        var popup = UIManager.instance.GetOrNew<UI_UseItemAmountManualPopup>();
        if (QuestManager.instance.IsAcceptedQuestGroup(group))
        {
            // Opened with requests off, so confirming only closes the popup and the scroll is
            // kept.
            popup.OpenWithoutAmountInput(item, Texts.GetText(TextEnum.ITEM_QUEST_ALREADY), false);
            return false;
        }

        popup.OpenWithoutAmountInput(item, Texts.GetTextFormat(TextEnum.ITEM_QUEST_START, QuestManager.instance.GetQuestTitleText(QuestGroupDataTable.instance.Get(group), true, false)), true);
        // Must follow the opening, which clears m_OnConfirm. The reply listener is added on
        // confirming, so a cancelled popup leaves none behind.
        popup.m_OnConfirm = (_, _) => PacketFlow_Item.On_SC_FieldUseItem.Add(FollowQuest);
        return true;

        void FollowQuest(SC_FieldUseItem reply)
        {
            // The event also brings replies for other items; the listener stays until the one for
            // this scroll arrives.
            if (reply.itemSerial != item.serial)
                return;

            // Removed before the result is tested, so that a failed use ends the waiting as well.
            PacketFlow_Item.On_SC_FieldUseItem.Remove(FollowQuest);
            if (reply.result != E_RESULT.SUCCESSED)
                return;

            QuestManager.instance.FollowOnceAccepted(group);
            UIManager.instance.PageController.BackToFirst();
        }
    }

    /// <summary>
    /// A guild's name may be changed only by the master of a joined guild. Other name items go
    /// straight to the popup.
    /// </summary>
    private static bool UseNameChange(InvenItemClient item) =>
        item.itemData.SubType == E_ITEM_SUB_TYPE.USE_ITEM_GUILD_NAME_CHANGE && !(Guild.IsJoinedGuild() && Guild.ChecktGuildAuthMaster())
            ? Refuse(TextEnum.ITEM_CHANGETICKET_MSG_01, TextEnum.MSG_COMMON_08)
            : UI_NameChangePopup.Show(item);

    private static bool UseSeveral(InvenItemClient item, string title, int maxCount)
    {
        if (!UI_CharacterInfo.GetAutoOpenMode())
            return ShowPopup(item, title, maxCount);

        // In auto-open mode the stored count replaces the question, and title and maxCount are not
        // used. A stored count of 0 sends nothing.
        if (UI_CharacterInfo.GetAutoUseItemReqCount() is > 0 and var count)
            RequestUseItemToServer(item, (ushort)count);
        return true;
    }

    /// <summary>
    /// Looks first for a running state that the item would replace, which leads to a refusal or a
    /// question. Without one, the area and guild hall rules decide, and then a single item is sent.
    /// </summary>
    private static bool UseOne(InvenItemClient item)
    {
        var player = CharacterManager.instance.Player;
        if (player.Exists() && FindReplacingBuff(item, player) is { } buff)
        {
            if (buff.WorkType == E_STATE_WORK.INVINCIBLE_PK && player.LivingData.PkLock.HasLockFlag(PkLockType.WarModePk))
                return Refuse(TextEnum.WarMode_UI_Text_09, TextEnum.PVP_OK);

            // Nothing would come of it.
            if (RivalsOf(buff, player).Exists(state => state.WorkCategoryLevel > buff.WorkCategoryLevel))
                return Refuse(TextEnum.UseItem_Outdone);

            // No running rival has a higher WorkCategoryLevel here: a buff of level 2 over a state
            // of level 1 gets this far, while a state of level 3 was refused above.
            var warning = buff.WorkCategoryLevel > 0 ? TextEnum.UI_OVERRIDE_NOTICE2 : TextEnum.UI_OVERRIDE_NOTICE;
            UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, warning).OnOK = () => RequestUseItemToServer(item, 1);
            return true;
        }

        // The guild hall is examined only if the area has no objection. The configured weekly
        // limit is passed along with whichever reason is shown.
        return (AreaRefusal(item) ?? GuildHallRefusal(item)) is { } reason
            ? Refuse(reason, argument: CommonConfigDataTable.instance.GetItemFromPool(CommonConfigData.Keys.GuildRaidTicketUseLimitWeekly)?.StringValue)
            : RequestUseItemToServer(item, 1);
    }

    /// <summary>
    /// Finds the item's first state that would push out a different one of the same category.
    /// States without a category, or with another duplicate type than 0, are passed over. If the
    /// same state is already running there is no question, as nothing else is replaced.
    /// </summary>
    private static StateData? FindReplacingBuff(InvenItemClient item, CharacterObject player)
    {
        foreach (var index in BuffsOf(item.itemData))
        {
            if (StateDataTable.instance.GetItemFromPool(index) is not { WorkCategory: > 0, WorkCategoryDuplicateType: 0 } buff)
                continue;

            var rivals = RivalsOf(buff, player);
            // TrueForAll is true for an empty list, so the count is needed to rule out a category
            // with nothing running.
            if (rivals.Count > 0 && rivals.TrueForAll(state => state.Index != buff.Index))
                return buff;
        }
        return null;
    }

    private static List<StateData> RivalsOf(StateData buff, CharacterObject player) =>
        [.. player.Controllers.StateController.StateInfoList.Select(static state => state.StateData).Where(state => state.WorkCategory == buff.WorkCategory)];

    /// <summary>A drink names its states itself, a box gives them as rewards.</summary>
    private static IEnumerable<int> BuffsOf(ItemDataBlock.Handle item) => item.SubType == E_ITEM_SUB_TYPE.USE_STATE_BUFF
        ? item.SubTypeRefValue.Split('/').Select(static state => state.ToInt32())
        : from row in RewardDataTable.instance.GetRewardPackageDatas(item.RewardRefIndex) ?? []
          where row.RewardType == E_REWARD_TYPE.BUFF_STATE
          select row.RewardRefIndex;

    /// <summary>
    /// Items without area data are unrestricted. Time is tested before place, so an item that fails
    /// both reports the time.
    /// </summary>
    private static TextEnum? AreaRefusal(InvenItemClient item) =>
        !ItemAreaDataTable.instance.HasItemAreaDataByItemIndex(item.index) ? null
        : !ItemAreaManager.instance.IsItemUsableTime(item) ? TextEnum.GUILD_HIDEOUT_Area_Item_Time_Error
        : !ItemAreaManager.instance.IsItemUsable(item) ? TextEnum.GUILD_HIDEOUT_Area_Item_Local_Error
        : null;

    /// <summary>
    /// Applies only to the item that summons the guild boss. The conditions run from place to rank,
    /// running boss and weekly limit, and the first one that fails is the reason shown.
    /// </summary>
    private static TextEnum? GuildHallRefusal(InvenItemClient item) =>
        item.itemData.SubType != E_ITEM_SUB_TYPE.USE_GUILD_HALL_SUMMON_BOSS ? null
        : SceneManager.instance.GetSceneType() != SceneData.SceneType.GuildHall ? TextEnum.GUILD_HIDEOUT_No_Use
        : Guild.Guild.masterCharNo != UserDataStorage.AccountInfo.Value.SelectedCharacterNumber ? TextEnum.GUILD_HIDEOUT_Use_GuildAdmin
        : GuildHallManager.instance.CurrentGuildBossRuleData is not null ? TextEnum.GUILD_HIDEOUT_Already_Use
        : GuildHallManager.instance.IsGuildHallRaidBossSummonLimited ? TextEnum.GUILD_HIDEOUT_TicketLimit_Weekly
        : null;
}
