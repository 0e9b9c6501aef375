/*
 * Sends the player's story requests to the game server and applies the server's messages to the
 * local state. A request takes the lock for its packet type and the matching Recv method releases
 * it, so the two have to stay paired. Sending changes no currency or progress here: those move
 * when a successful reply arrives, and StoryManager then updates its records and plays the episode
 * or shows the reward.
 */
using BNetwork;

public static class PacketFlow_Story
{
    public static void Send_CS_StoryComplete(int episodeIndex, bool isForce, int useUserCash)
    {
        if (PacketFlow.LockAndNewPacket<CS_StoryComplete>() is not { } request)
            return;

        (request.episodeIdx, request.isForce, request.reqUseUserCash) = (episodeIndex, isForce, useUserCash);
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Send_CS_StoryReward(int chapterIndex, int episodeIndex)
    {
        if (PacketFlow.LockAndNewPacket<CS_StoryReward>() is not { } request)
            return;

        (request.chapterIdx, request.episodeIdx) = (chapterIndex, episodeIndex);
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Recv_SC_StoryInit(SC_StoryInit packet)
    {
        CrashReporter.instance.Log(nameof(SC_StoryInit));
        // The records are built for a given character, so without a selected one the progress is
        // dropped.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is { } character)
            StoryManager.instance.SetServerStoryInfos(character, packet.storyInfo);
    }

    public static void Recv_SC_StoryComplete(SC_StoryComplete reply)
    {
        // Released before the result is looked at, so that a refused request does not leave the
        // lock behind.
        PacketLock<CS_StoryComplete>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
        {
            GameServerHandler.LogOnFail(reply, reply.result);
            return;
        }

        // The currencies are set before ReadEpisode, so what it triggers already finds the new
        // amounts.
        UserDataStorage.AccountInfo.Value.UpdateCurrency(
            new(CurrencyType.Gold, UpdateMethodTypes.Set, reply.retCoin),
            new(CurrencyType.CharacterCash, UpdateMethodTypes.Set, reply.retRuby),
            new(CurrencyType.UserCashPaid, UpdateMethodTypes.Set, reply.retUserCash),
            new(CurrencyType.UserCashFree, UpdateMethodTypes.Set, reply.retUserCashBonus));
        StoryManager.instance.ReadEpisode(reply.episodeIdx);
    }

    public static void Recv_SC_StoryReward(SC_StoryReward reply)
    {
        PacketLock<CS_StoryReward>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
        {
            GameServerHandler.LogOnFail(reply, reply.result);
            return;
        }

        PacketFlow.UpdateRewardInvenResult(reply.rewards);
        StoryManager.instance.RewardReceived(reply.chapterIdx, reply.episodeIdx, reply.rewards);
    }
}
