/*
 * Receives the server's achievement packets, hands their contents to AchieveManager and raises
 * events for the screens. A full report replaces the stored one and starts a rebuild, while
 * progress and done reports change single entries. A claim leaves through Send_CS_AchieveComplete,
 * and its reply brings the rewards and the final state. The events are static, so a listener stays
 * attached until it unsubscribes.
 */
using Engine;

/// <summary>The server's reports on achievements, and the request for a reward.</summary>
public static class PacketFlow_Achieve
{
    /// <summary>
    /// Raised after a build by the manager's routine, a finished goal or a granted claim, but not
    /// on mere progress.
    /// </summary>
    public static event Action? QuestMileageIndicatorUpdate;
    public static event Action? OnRxAchieveInit;
    public static event Action? OnRxAchieveDone;
    public static event Action? OnRxAchieveProgress;

    /// <summary>The reply to a claim, granted or not, with the achievement's index.</summary>
    public static event Action<E_RESULT, int>? OnRxAchieveComplete;

    private static AchieveManager Achieves => AchieveManager.instance;

    /// <summary>Takes no lock: the buttons disable themselves until the reply.</summary>
    public static void Send_CS_AchieveComplete(int index)
    {
        // A claim made before the host has loaded is dropped without notice or retry.
        if (ClientLoading.isHostLoadComplete)
            NetworkManager.instance.SendToGameServer(new CS_AchieveComplete { achieveIndex = (uint)index });
    }

    /// <summary>
    /// Called by the manager's routine once the lists are built, not on arrival of SC_AchieveInit,
    /// so listeners find the new data in place.
    /// </summary>
    public static void AchieveInit()
    {
        QuestMileageIndicatorUpdate.RaiseEach();
        OnRxAchieveInit.RaiseEach();
    }

    public static void Recv_SC_TurnInit(SC_TurnInit notice)
    {
        foreach (var turn in notice.turns)
            Achieves.InitTurn((AchieveTurnType)turn.turnType, turn.turnSeq, turn.remainSec);
    }

    public static void Recv_SC_TurnChange(SC_TurnChange notice)
    {
        CrashReporter.instance.Log("SC_TurnChange");
        Achieves.UpdateTurn((AchieveTurnType)notice.turn.turnType, notice.turn.remainSec);
    }

    public static void Recv_SC_AchieveInit(SC_AchieveInit notice)
    {
        CrashReporter.instance.Log("SC_AchieveInit");
        var known = Achieves.ServerRawData;
        // The packet is a full picture; anything it leaves out must not linger from before.
        known.Clear();
        foreach (var progress in notice.progressList)
            known.AddProgress(progress);
        foreach (var done in notice.doneList)
            known.AddDone(done);
        foreach (var range in notice.completeList)
            known.AddCompleted(range.completeBegin, range.completeEnd);
        // Comes last, so that the build sees the complete report.
        Achieves.CoroutineBuild();
    }

    public static void Recv_SC_AchieveProgress(SC_AchieveProgress notice)
    {
        foreach (var progress in notice.progressList)
            Achieves.SetProgressing(progress);
        // Raised once per packet, after all its entries are applied.
        OnRxAchieveProgress.RaiseEach();
    }

    public static void Recv_SC_AchieveDone(SC_AchieveDone notice)
    {
        Achieves.SetDone(notice.done);
        QuestMileageIndicatorUpdate.RaiseEach();
        OnRxAchieveDone.RaiseEach();
    }

    public static void Recv_SC_AchieveComplete(SC_AchieveComplete reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
        {
            PacketFlow.UpdateRewardInvenResult(reply.rewards);
            // Without a matching row the rewards are still booked, but nothing is shown or marked
            // as completed.
            if (AchieveDataTable.instance.GetItemFromPool(reply.achieveIndex) is { IsNotNull: true } row)
                Complete(row);
        }
        OnRxAchieveComplete.RaiseEach(reply.result, reply.achieveIndex);
    }

    private static void Complete(AchieveDataBlock.Handle row)
    {
        ShowReward(row);
        Achieves.SetCompleted(row.Index);
        if (PacketFlow.TryGetScreen<UI_SeasonEventMain>(out _))
            SeasonEventManager.instance.ShowBingoReward(row);
        QuestMileageIndicatorUpdate.RaiseEach();
    }

    /// <summary>A page that the achievements have led to shows the reward itself.</summary>
    private static void ShowReward(AchieveDataBlock.Handle row)
    {
        // The live achievement screen goes first, then the special popup. With neither, only item
        // growth goals open a message box; other rewards appear in no window here.
        if (PacketFlow.TryGetScreen<UI_Achieve>(out var screen) && screen.IsLive)
            screen.ShowReward(row);
        else if (PacketFlow.TryGetScreen<UI_SpecialAchieve_Popup>(out var special))
            special.ShowReward(row);
        else if (row.ShowUIType == E_SHOW_UI_TYPE.EQUIP_ITEM_GROWLV
            && RewardItem.CreateRewardItem(row.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value) is { } item)
            UI_BMessageBox_Item.Show(item, item.Name);
    }
}
