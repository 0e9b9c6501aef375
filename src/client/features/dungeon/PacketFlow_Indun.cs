/*
 * Sends the dungeon requests for counters, star rewards, entry resets and pauses, and applies
 * their replies. Apart from the pause, a request takes a PacketLock that its reply releases.
 * Successful replies update Information first and then call Announce, so listeners see the new
 * values. The counters' reply also drives IndunManager's reservation, which it runs on success and
 * cancels on failure.
 */
using BNetwork;

/// <summary>The dungeons' requests, and what their replies do.</summary>
public static partial class PacketFlow_Indun
{
    private static IndunManager Manager => IndunManager.instance;

    private static IndunInformation Information => UserDataStorage.IndunInfo.Value;

    /// <summary>Asks for the counters of all dungeons, whatever the map.</summary>
    public static void CS_IndunInfo(int mapIndex)
    {
        // Set before locking, so a request that is never answered drops its reservation and the
        // waiting flag.
        PacketLock<CS_IndunInfo>.OnTimeOver = Manager.CancelReserved_IndunInfo;
        PacketLock<CS_IndunInfo>.Lock(useScreenLock: true);
        Manager.IsWaitingForIndunInfo = true;
        Send(new CS_IndunInfo { mapIndex = mapIndex });
    }

    public static void SC_IndunInfo(SC_IndunInfo reply)
    {
        // Part of a longer answer: the counters are stored, but lock, flag and reservation wait
        // for the last packet. Two such parts and a final SUCCESSED store three times and run the
        // action once.
        if (reply.result == E_RESULT.SUCCESSED_SUB_PACKET)
        {
            Information.OnRecv_SC_IndunInfo(reply);
            return;
        }

        PacketLock<CS_IndunInfo>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
        {
            // Without this, the action would stay reserved and run on a later, unrelated reply.
            Manager.CancelReserved_IndunInfo();
            GameServerHandler.LogOnFail(reply, reply.result);
            return;
        }

        Information.OnRecv_SC_IndunInfo(reply);
        Announce();
        // Cleared before the action runs, because that action may ask for counters again and its
        // own waiting flag must survive.
        Manager.IsWaitingForIndunInfo = false;
        Manager.RunReserved_IndunInfo(reply);
    }

    /// <param name="displayName">What the popup calls the reward.</param>
    public static void CS_IndunAccrueRewardGet(int dungeonType, int difficulty, string displayName) =>
        ClaimStars(new() { dungeonType = (E_DUNGEON_TYPE)dungeonType, difficulty = (E_DIFFICULTY)difficulty }, displayName);

    /// <inheritdoc cref="CS_IndunAccrueRewardGet"/>
    public static void CS_EventIndunAccrueRewardGet(int eventGroupIndex, string displayName)
    {
        // While a claim is pending, a second one would overwrite the display name that the first
        // reply still needs.
        if (!PacketLock<CS_IndunAccrueRewardGet>.IsLock)
            ClaimStars(new() { dungeonType = E_DUNGEON_TYPE.ELITE, difficulty = E_DIFFICULTY.EASY, isEvent = true, groupIndex = eventGroupIndex }, displayName);
    }

    public static void SC_IndunAccrueRewardGet(SC_IndunAccrueRewardGet reply)
    {
        PacketLock<CS_IndunAccrueRewardGet>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
        {
            PacketFlow.UpdateRewardInvenResult(reply.resultReward);
            Information.OnRecv_SC_IndunAccrueRewardGet(reply);
            Announce();
            // A reward with no entries gives null, and no popup is shown.
            if (FirstOf(reply.resultReward) is { } reward)
                UIManager.instance.ShowRatingRewardPopup(reward, UIManager.instance.IndunDisplayName);
        }

        // Cleared after a failure too, so the next popup cannot show an old name.
        UIManager.instance.IndunDisplayName = "";
    }

    public static void CS_IndunEntryReset(int mapIndex)
    {
        PacketLock<CS_IndunEntryReset>.Lock(useScreenLock: true);
        Send(new CS_IndunEntryReset { mapIndex = mapIndex });
    }

    public static void SC_IndunEntryReset(SC_IndunEntryReset reply)
    {
        PacketLock<CS_IndunEntryReset>.Unlock();
        // A refused reset leaves currencies and counters as they were.
        if (reply.result != E_RESULT.SUCCESSED)
            return;
        // The reply carries the balances that remain, so nothing is subtracted here.
        UserDataStorage.AccountInfo.Value.SetCurrencies(
            (CurrencyType.UserCashPaid, reply.remainUserCash), (CurrencyType.UserCashFree, reply.remainUserCashBonus), (CurrencyType.CharacterCash, reply.remainCharCash));
        Information.OnRecv_SC_IndunEntryReset(reply);
        Announce();
        UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.Dungeon_EntriesReset);
    }

    /// <summary>Stops or starts the run's clock. The reply tells the time played, also when nothing changes.</summary>
    public static void CS_IndunPlayPause(bool pause)
    {
        // Before the host has loaded, the call does nothing and is not repeated later.
        if (ClientLoading.isHostLoadComplete)
            NetworkManager.instance.SendToGameServerHostLoadComplete(new CS_IndunPlayPause { pause = pause });
    }

    public static void SC_IndunPlayPause(SC_IndunPlayPause reply)
    {
        // FAILED_NO_CHANGES still carries the pause state and time, so the field is brought in
        // line with it.
        if (reply.result is E_RESULT.SUCCESSED or E_RESULT.FAILED_NO_CHANGES)
            FieldManager.instance.DungeonPaused(reply.paused, reply.playingTime);
    }

    private static void Send(Packet request) => NetworkManager.instance.SendToGameServer(request);

    private static void Announce() => UserDataStorage.IndunInfo.NotifyValueChange(ParameterType.None);

    private static void ClaimStars(CS_IndunAccrueRewardGet request, string displayName)
    {
        PacketLock<CS_IndunAccrueRewardGet>.Lock(useScreenLock: true);
        // Kept on the UI manager because the reply does not bring the name back;
        // SC_IndunAccrueRewardGet reads it there.
        UIManager.instance.IndunDisplayName = displayName;
        Send(request);
    }

    /// <summary>
    /// Picks one reward to show: the first that is not an item, then the first item, then the first
    /// sent by mail. With no non-item rewards and two items, the first item is returned with amount
    /// 0.
    /// </summary>
    private static RewardInformation? FirstOf(RewardToInvenResult result) => result switch
    {
        { rewardInvenWithoutItemArr: [var first, ..] } => new(first.type, (int)first.refIndex, (int)first.amount),
        { rewardInvenItemArr: [var first, ..] } => new(E_REWARD_TYPE.ITEM, (int)first.invenItem.dwItemIndex, 0),
        { rewardToMailArr: [var first, ..] } => new(first.type, (int)first.refIndex, 0),
        _ => null,
    };
}
