/*
 * Takes rewards out of mails, one at a time or for the whole tab at once. OnRetrieveItem asks for
 * a single mail, while OnRetrieveItemAllItem lets PlanBatch fill m_MailListToSend and sends the
 * ids in it. Replies come in through PacketFlow; mails still known go by way of MailManager to
 * RetrieveItem, which marks them and lowers their tab's count, and then the rewards are booked
 * into the inventory and shown. m_MailListToSend has to last from the request to its reply,
 * because the batch popup reads the rewards from it.
 */
using static E_REWARD_TYPE;

// Taking rewards out of mails.
public sealed partial class MailInformation
{
    public readonly record struct MailInfoToSendStruct(long mailID, Reward reward);

    /// <summary>What the pending request to take all has asked for.</summary>
    private readonly List<MailInfoToSendStruct> m_MailListToSend = [];

    /// <summary>While it has listeners, it is raised in place of <see cref="EachRetrieveMailItemEvent"/>.</summary>
    public XAction<MailRetrieveInfo> AutoRetrieveMailItemEvent { get; } = new();
    public XAction<MailRetrieveInfo> EachRetrieveMailItemEvent { get; } = new();

    /// <summary>A random box has come to one item, which the listener shows.</summary>
    public XAction<InvenItem> OnRetrieveMailRandomItemEvent { get; } = new();

    public static bool IsRaidTicket(Reward reward) => reward is { type: TICKET, refIndex: (uint)E_TICKET_TYPE.RAID };

    /// <summary>A player who waits for a raid without a ticket is matched as a helper. He is asked before a ticket ends that.</summary>
    public static void TakeOrAskToLeaveMatching(bool hasRaidTicket, Action take)
    {
        // Without a selected realm the count is null, and null < 1 is false, so the reward is then
        // taken without a question.
        var isHelper = hasRaidTicket
            && UserDataStorage.AccountInfo.Value.SelectedRealm?.TicketInfos.GetCount(E_TICKET_TYPE.RAID) < 1
            && PartyMatchingManager.instance.PartyMatchType == PartyMatchingManager.PartyMatchTypes.DungeonPartyRaid;
        if (!isHelper)
        {
            take();
            return;
        }
        UI_BMessageBox.ShowOkCancel(TextEnum.MailManager_17007068).OnOK = () =>
        {
            take();
            PartyMatchingManager.instance.RequestPartyMatchCancel(null);
        };
    }

    /// <summary>True for success; a failure is shown to the player.</summary>
    public static bool CheckMailRetrieveErrorMsg(E_RESULT result)
    {
        if (result != E_RESULT.SUCCESSED)
            UI_BMessageBox.Show(DescribeFailure(result));
        return result == E_RESULT.SUCCESSED;
    }

    public void OnRetrieveItem(MailInfo mail)
    {
        // The request to take a mail names the chosen reward, so a package first asks the server
        // for its choices. Any other reward is sent at once, unless FindObstacle returns a text.
        if (mail.Reward.type == SELECT_PACKAGE)
            PacketFlow.Send_CS_MailRewardList(mail.Id);
        else if (FindObstacle(mail.Reward) is { } obstacle)
            UI_BMessageBox.Show(obstacle);
        else
            MailManager.instance.Send_CS_MailRetrieve(mail.Id, mail.Reward);
    }

    /// <param name="ignore_fail">A mail that can only be taken alone is passed over, and does not stop the others.</param>
    public void OnRetrieveItemAllItem(bool ignore_fail)
    {
        if (PlanBatch(ignore_fail) is { } obstacle)
        {
            UI_BMessageBox.Show(obstacle);
            return;
        }

        // Copied before a question may be asked: the callback then sends exactly these ids,
        // whatever happens to the list while the box is open.
        long[] ids = [.. m_MailListToSend.Select(static mail => mail.mailID)];
        TakeOrAskToLeaveMatching(m_MailListToSend.Exists(static mail => IsRaidTicket(mail.reward)), () => PacketFlow.Send_CS_MailRetrieveArr(ids));
    }

    /// <summary>The reward is booked whatever has become of the mailbox since the request.</summary>
    public void Recv_SC_MailRetrieve(SC_MailRetrieve reply)
    {
        if (!CheckMailRetrieveErrorMsg(reply.result))
            return;

        // Null when the mail has expired or the mailbox was cleared while the request was under
        // way.
        var mail = GetMailInfo(reply.mailId);
        // Needs a random reward, exactly one item in the reply and a listener. A missing mail has
        // a null type, which matches neither pattern, so its reward is shown by the plain popup.
        // So is a box that gave two items.
        var opensBox = mail?.Reward.type is REWARD_RANDOM or REWARD_RANDOM_SET && reply.rewards.rewardInvenItemArrCount == 1 && OnRetrieveMailRandomItemEvent.IsUseThis();
        // Set before the steps below notify their listeners, so that these already see that a box
        // is being opened.
        if (opensBox)
            BoxOpenDirector.IsRunning = true;
        if (mail is not null)
            MailManager.instance.Recv_SC_MailRetrieve(new(reply.mailId, reply.result));

        // The inventory comes first, so that listeners of the account read the new state.
        PacketFlow.UpdateRewardInvenResult(reply.rewards);
        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        if (opensBox)
        {
            // The listener presents the item itself, so neither the reward popup nor the offer to
            // equip follows.
            OnRetrieveMailRandomItemEvent.DoEach(reply.rewards.rewardInvenItemArr[0].invenItem);
            return;
        }
        ShowReceived(reply.rewards);
        OfferToEquip(reply.rewards);
    }

    public void Recv_SC_MailRetrieveArr(SC_MailRetrieveArr reply)
    {
        if (!CheckMailRetrieveErrorMsg(reply.result))
            return;

        // Ids that the mailbox no longer holds are left out, because RetrieveItem would report
        // them as failed although they were paid.
        foreach (var id in reply.mailIds.Where(m_totalMailDict.ContainsKey))
            MailManager.instance.Recv_SC_MailRetrieve(new(id, reply.result));
        // Shows only what the server confirms: with mails 1, 2 and 3 asked for and 1 and 3 paid,
        // two rewards are listed. FindAll makes a new list, so clearing the old one does no harm.
        var received = m_MailListToSend.FindAll(mail => reply.mailIds.Contains(mail.mailID));
        m_MailListToSend.Clear();
        // Must follow the loop, since it looks for mails not yet marked and at the lowered count.
        // With 20 of 50 mails loaded and all 20 taken, none is left but the count is 30, so the
        // newest page is asked for.
        LoadIfNoneIsLeft();

        PacketFlow.UpdateRewardInvenResult(reply.rewards);
        if (received.Count > 0)
            UI_MailRewardListPopup.ShowPopup(received);
        else
            UI_BMessageBox.Show(TextEnum.MailManager_100138);
        OfferToEquip(reply.rewards);
    }

    /// <summary>Marks a mail as taken, or notes why it was not, and tells the listeners.</summary>
    public void RetrieveItem(MailRetrieveInfo outcome)
    {
        TextEnum? failure = outcome.m_result switch
        {
            E_RESULT.FAILED => TextEnum.MailManager_100122,
            E_RESULT.FAILED_INSERT_RUNE_INVEN or E_RESULT.FAILED_NOT_ENOUGH_ITEM_INVEN_SLOT or E_RESULT.FAILED_INSERT_ITEM_INVEN => TextEnum.MailManager_100125,
            E_RESULT.FAILED_STACK_FULL => TextEnum.MailManager_100123,
            E_RESULT.FAILED_NOT_EXIST => TextEnum.MailManager_100124,
            _ => null,
        };
        if (failure is { } text)
        {
            outcome.m_errorMessage = text.Text();
        }
        else if (GetMailInfo(outcome.m_mailId) is { } mail)
        {
            // The mail stays in the dictionary. This mark keeps RemoveMail from lowering the count
            // a second time when the mail expires.
            mail.IsRetrieveItem = true;
            RemoveMailCount(mail.Type);
        }
        else
        {
            (outcome.m_result, outcome.m_errorMessage) = (E_RESULT.FAILED, TextEnum.MailManager_100126.Text());
        }

        (AutoRetrieveMailItemEvent.IsUseThis() ? AutoRetrieveMailItemEvent : EachRetrieveMailItemEvent).DoEach(outcome);
        // The list is not rebuilt here, so a taken mail keeps its slot until a later SortForce
        // leaves it out.
        NotifyValueChange(isResetScroll: false);
    }

    /// <summary>
    /// Tries the mail texts first, then the general error table. A null or empty description fails
    /// the length pattern and falls to the last text, which carries the result itself.
    /// </summary>
    private static string DescribeFailure(E_RESULT result) => result switch
    {
        E_RESULT.FAILED => TextEnum.MailManager_100122.Text(),
        E_RESULT.FAILED_NOT_ENOUGH_PET_INVEN_SLOT => TextEnum.MailManager_17008101.Text(),
        E_RESULT.FAILED_NOT_ENOUGH_COSTUME_INVEN_SLOT => TextEnum.MailManager_100136.Text(),
        E_RESULT.FAILED_NOT_ENOUGH_RUNE_INVEN_SLOT => TextEnum.MailManager_100137.Text(),
        E_RESULT.FAILED_STACK_FULL => TextEnum.MailManager_100140.Text(),
        E_RESULT.FAILED_NOT_ENOUGH_ITEM_INVEN_SLOT => TextEnum.MailManager_100125.Text(),
        E_RESULT.FAILED_NOT_EXIST => TextEnum.MailManager_100124.Text(),
        _ when ErrorMessageTable.instance.GetDescription(result) is { Length: > 0 } description => description,
        _ => TextEnum.MailManager_100141.Text(result),
    };

    private static void ShowReceived(in RewardToInvenResult rewards)
    {
        // Several rewards open the list. Otherwise each pattern below matches an array of exactly
        // one element, the item being tried before other rewards; if neither fits, nothing is
        // shown.
        var items = new RewardResultData(rewards, CharacterManager.instance.SelectedCharacterIndex.Value, RewardResultData.DisplayCategories.All).RewardItems;
        if (items.Count > 1)
            UI_MailRewardListPopup.ShowPopup(items);
        else if (rewards.rewardInvenItemArr is [var stack])
            UIManager.instance.ShowRatingRewardPopup(new(ITEM, (int)stack.invenItem.dwItemIndex, stack.addStackCount), "");
        else if (rewards.rewardInvenWithoutItemArr is [var reward])
            UIManager.instance.ShowRatingRewardPopup(new(reward), "");
    }

    private static void OfferToEquip(in RewardToInvenResult rewards) =>
        EquipDirectlyManager.instance.OnItemReceived(EquipDirectlyManager.RewardType.Mail, rewards.CreateItems());

    /// <summary>Fills <see cref="m_MailListToSend"/>; returns why nothing can be taken.</summary>
    private TextEnum? PlanBatch(bool ignoreFail)
    {
        var ids = GetSortedRetrieveMailIdList();
        if (ids.Length == 0)
            return TextEnum.MailManager_100129;
        if (UserDataStorage.AccountInfo.Value.SelectedCharacterNumber == 0)
            return TextEnum.MailManager_100130;

        m_MailListToSend.Clear();
        var plan = new BatchPlan();
        foreach (var id in ids)
        {
            // An unknown mail, or an item without a table row, gives up the whole batch, and
            // ignoreFail does not change that.
            if (GetMailInfo(id)?.Reward is not { } reward)
                return TextEnum.MailManager_100131;
            if (reward.type == ITEM && !RowOf(reward).IsNotNull)
                return TextEnum.MailManager_100132;
            // A SELECT_PACKAGE is neither an item nor free of room. It ends the batch here if
            // ignoreFail is false; otherwise it fails the next test and is merely left out.
            if (reward.type != ITEM && !NeedsNoRoom(reward.type) && !ignoreFail)
                return TextEnum.MailManager_100133;
            // An item that the plan refuses is skipped and the loop goes on, so later mails still
            // get their turn.
            if (reward.type == ITEM ? plan.TryAdd(reward) : NeedsNoRoom(reward.type))
                m_MailListToSend.Add(new(id, reward));
        }
        // The plan's obstacle counts only when no mail was accepted: with one accepted out of ten,
        // the result is null and that one is sent.
        return m_MailListToSend.Count > 0 ? null : plan.Obstacle;
    }

    /// <summary>
    /// Apart from ITEM, which goes through the plan, a type must be listed here to be taken in a
    /// batch.
    /// </summary>
    private static bool NeedsNoRoom(E_REWARD_TYPE type) => type is COIN or CHAR_CASH or HONOR or EXP or OPAL or USER_CASH or GUILD_MARK
        or RELIC_PIECE or ARENA_COIN or EMERALD or SAPPHIRE or SIEGE_WAR_POINT or USER_CASH_BONUS or TICKET;
}
