/*
 * Sends the character's quest requests and takes in what the server says about quests. Several
 * requests take a packet lock, which the handler of the matching reply frees before anything else.
 * The handlers then pass the news to QuestManager, and some also update currencies, the inventory
 * or the character's rates around that call. Where they do, the order matters, because the manager
 * may show the result at once.
 */
using StatusTypes = StatusData.StatusTypes;

public static partial class PacketFlow
{
    public static void Send_CS_NpcClick(uint fieldID)
    {
        // Without a packet the request is dropped and the caller is not told. The other requests
        // made this way do the same.
        if (LockAndNewPacket<CS_NpcClick>() is not { } request)
            return;
        request.fieldObjIndex = fieldID;
        NetworkManager.instance.SendToGameServer(request);
    }

    /// <param name="answer">1 accepts, 0 refuses.</param>
    public static void Send_CS_NpcQuestAnswer(uint fieldID, int questIndex, uint answer) =>
        NetworkManager.instance.SendToGameServer(new CS_NpcQuestAnswer { fieldObjIndex = fieldID, questIndex = (uint)questIndex, answer = answer });

    public static void Send_CS_QuestInfos() => NetworkManager.instance.SendToGameServer(new CS_QuestInfos());

    public static void Send_CS_QuestAccept(int questIndex)
    {
        // Recv_SC_QuestAccept frees this lock, whether the quest was accepted or refused.
        if (LockAndNewPacket<CS_QuestAccept>() is not { } request)
            return;
        request.questIndex = (uint)questIndex;
        NetworkManager.instance.SendToGameServer(request);
    }

    /// <summary>
    /// Takes no lock, so several reports can follow each other without waiting for an answer.
    /// </summary>
    public static void Send_CS_QuestProgress(int questIndex, int progressCount) => NetworkManager.instance.SendToGameServer(
        new CS_QuestProgress { stFieldQuestInfo = new() { dwQuestIndex = (uint)questIndex, dwProgressCount = (uint)progressCount } });

    public static void Send_CS_QuestCancel(int questIndex)
    {
        if (LockAndNewPacket<CS_QuestCancel>() is not { } request)
            return;
        request.questIndex = (uint)questIndex;
        NetworkManager.instance.SendToGameServer(request);
    }

    /// <summary>
    /// Both amounts are plain numbers, so swapped arguments would still compile: the user's cash
    /// comes first, the character's second.
    /// </summary>
    public static void Send_CS_QuestAcceptableDaily(int userCash, int characterCash)
    {
        if (LockAndNewPacket<CS_QuestAcceptableDaily>() is not { } request)
            return;
        (request.reqUseCharCash, request.reqUseUserCash) = (characterCash, userCash);
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Send_CS_DailyQuestClear()
    {
        // The lock is freed by Recv_SC_QuestComplete, as the clearing is answered by a completion.
        PacketLock<CS_DailyQuestClear>.Lock(useScreenLock: true);
        NetworkManager.instance.SendToGameServer(new CS_DailyQuestClear());
    }

    public static void Recv_SC_QuestInfos(SC_QuestInfos notice) => QuestManager.instance.OnQuestInfos(notice);

    public static void SC_QuestHint(SC_QuestHint notice) => QuestManager.instance.OnQuestHint(notice);

    public static void Recv_SC_QuestCompleted(SC_QuestCompleted notice) => QuestManager.instance.OnQuestCompleted(notice);

    public static void Recv_SC_QuestProgress(SC_QuestProgress notice) => QuestManager.instance.OnQuestProgress(notice);

    public static void Recv_SC_QuestAccept(SC_QuestAccept reply)
    {
        PacketLock<CS_QuestAccept>.Unlock();
        var (quests, info) = (QuestManager.instance, reply.stFieldQuestInfo);
        if (reply.ifFailThenTheReason == E_RESULT.FAILED_NOT_ENOUGH_TICKET)
        {
            // With no quest on auto-repeat the player has just asked for this one, so the message
            // shows at once. Otherwise the repeating is stopped first and the message waits its
            // turn in the opening queue.
            if (quests.AutoRepeatQuestGroupIndex == 0)
            {
                TellLackOfTickets();
                return;
            }
            quests.SetAutoRepeatQuest(0);
            GameApp.instance.OpeningQueue.AddWindow(TellLackOfTickets);
        }
        else if (reply.ifFailThenTheReason == E_RESULT.FAILED_QUEST_LIMIT)
        {
            UI_BMessageBox.Show(TextEnum.QuestBook_Full);
        }
        else if (reply.ifFailThenTheReason == E_RESULT.SUCCESSED)
        {
            // The server names a step, not a group. The step is looked up afterwards to find its
            // group, so that a daily quest on auto-repeat can be cancelled if it is a different
            // one. A step missing from the table skips that check.
            quests.OnQuestAccept((int)info.dwQuestIndex, info.questGroupLimitServerTime);
            if (QuestDataTable.instance.TryGetValue((int)info.dwQuestIndex, out var step))
                quests.CancelDailyQuestAutoRepeatIfDiffrentQuest(step.RefQuestGroupIndex);
        }
        else if (quests.CurRepeatableQuest is null)
        {
            // The festival of the one that he repeats is over.
            quests.SetAutoRepeatQuest(0);
        }
    }

    private static UI_BMessageBox TellLackOfTickets() => UI_BMessageBox.Show(TextEnum.MESSAGE_PacketFlow_05);

    public static void Recv_SC_QuestComplete(SC_QuestComplete notice)
    {
        // Done at every completion, including those that no daily clear has asked for.
        PacketLock<CS_DailyQuestClear>.Unlock();
        QuestManager.instance.OnQuestComplete(notice);
        ReportQuestToAdvertisers((int)notice.dwQuestIndex);
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is { } character)
        {
            // Copies the current experience and gold rates for quests from the character to the
            // manager. Without a selected character the manager keeps the values it has.
            foreach (var rate in (ReadOnlySpan<StatusTypes>)[StatusTypes.QuestEXPRate, StatusTypes.QuestGoldRate])
                QuestManager.instance.SetStatusViewData(rate, character.StatusActorCurrent.GetValue(rate));
        }
        // Comes last, so that listeners find the manager and its rates up to date.
        RaiseOnce(ref On_SC_QuestComplete);
    }

    public static void Recv_SC_QuestCompleteReward(SC_QuestCompleteReward notice)
    {
        var result = notice.invenResult;
        UpdateRewardInvenResult(result);

        // It may show the reward at once, with the experience that the character now has.
        QuestManager.instance.OnQuestCompleteReward(notice);
        EquipDirectlyManager.instance.OnItemReceived(EquipDirectlyManager.RewardType.Quest, result.CreateItems());
        // Only when at least one reward went to the mail is there something to pass on.
        if (result.rewardToMailArrCount >= 1)
            GameApp.instance.BreakTimeManager.RewardToMailArr(result.rewardToMailArr);
    }

    public static void Recv_SC_QuestCancel(SC_QuestCancel notice)
    {
        PacketLock<CS_QuestCancel>.Unlock();
        var quests = QuestManager.instance;
        // Asked before OnQuestCancel has a chance to change the repeat state. A death ends the
        // repeat here only while infiltrations are being repeated; other cancellations go straight
        // to OnQuestCancel.
        if (notice.cancelReason == QUEST_CANCEL_REASON.INFILTRATOR_DIE && quests.AutoRepeat == QuestManager.AutoRepeatState.infiltration)
            quests.EndRepeatAfterFall();
        quests.OnQuestCancel((int)notice.questIndex);
    }

    public static void Recv_SC_QuestAcceptableDaily(SC_QuestAcceptableDaily reply)
    {
        PacketLock<CS_QuestAcceptableDaily>.Unlock();
        // A failure changes no currency and does not reach the manager; the player only gets a
        // message.
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            UI_BMessageBox.Show(TextEnum.MESSAGE_ShopManager_11);
            return;
        }

        // The reply holds what is left and not what was spent, hence Set: with 300 remaining the
        // balance becomes 300, whatever it was. The balances are set before the manager hears of
        // the reply, so anything it shows can use them.
        UserDataStorage.AccountInfo.Value.UpdateCurrency(
            new(CurrencyType.CharacterCash, UpdateMethodTypes.Set, reply.remainCharCash),
            new(CurrencyType.UserCashPaid, UpdateMethodTypes.Set, reply.remainUserCash),
            new(CurrencyType.UserCashFree, UpdateMethodTypes.Set, reply.remainUserCashBonus));
        QuestManager.instance.OnQuestAcceptableDaily(reply);
    }

    /// <summary>
    /// Sends the quest's funnel event and then a tracking event, both looked up from the quest
    /// index. One funnel name also asks for a placement in between.
    /// </summary>
    private static void ReportQuestToAdvertisers(int questIndex)
    {
        var funnel = OfferWallCustomEventTable.instance.GetFunnelFromQuest(questIndex);
        OfferWallHandler.instance.SendFunnelEvent(funnel);
        // Compared as exact text, so renaming this funnel in the table would silently end the
        // request for the placement.
        if (funnel == "C04_Main1-2_Comp")
            OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.Complete1_2Quest);
        TrelkAdsHandler.instance.TrackingEvent(TrelkAdsHandler.instance.EventNameFromQuestIndex(questIndex));
    }
}
