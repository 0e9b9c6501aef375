public static partial class PacketFlow
{
    public static void Recv(SC_InfiltratorKilledReward notice)
    {
        if (notice.eResult == E_RESULT.SUCCESSED)
            UpdateRewardInvenResult(notice.invenResult);
    }

    public static void Recv(SC_BossMobKillReward notice)
    {
        // The two refusals named here still reach the UI manager and the inventory update, just as
        // a success does. Any other result is dropped before both calls.
        if (notice.eResult is not (E_RESULT.SUCCESSED or
            E_RESULT.FAILED_FIELDBOSS_REWARD_COUNT_OVER or E_RESULT.FAILED_FIELDBOSS_REWARD_OTHER_PARTY))
        {
            return;
        }
        UIManager.instance.OnRecvBossKillReward(notice);
        UpdateRewardInvenResult(notice.invenResult);
    }
}
