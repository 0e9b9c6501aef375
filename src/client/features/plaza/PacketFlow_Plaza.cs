/// <summary>Requests of the plaza, and their replies. A refusal changes nothing and shows nothing.</summary>
public static class PacketFlow_Plaza
{
    private static PlazaManager Plaza => PlazaManager.instance;

    public static void Send_CS_PlazaFeastBuy(int feastIndex, string buyingMsg, int userCashToUse)
    {
        UI_ScreenLock.Lock(ScreenLockKeys.BUY_PLAZA_FEAST);
        Plaza.SetReserverBuyFeastCurrencyInfo(feastIndex, userCashToUse);
        NetworkManager.instance.SendToGameServer(new CS_PlazaFeastBuy { feastIndex = feastIndex, buyingMsg = buyingMsg, userCashToUse = userCashToUse });
    }

    public static void Send_CS_PlazaNewsListRequest() => NetworkManager.instance.SendToGameServer(new CS_PlazaNewsListRequest());

    public static void Send_CS_PlazaNewsReceiveReward(long newsUid)
    {
        NetworkManager.instance.SendToGameServer(new CS_PlazaNewsReceiveReward { newsUid = newsUid });
        UI_ScreenLock.Lock(ScreenLockKeys.RECV_PLAZA_NEWS_REWARD);
    }

    public static void Recv_SC_PlazaFeastBuy(SC_PlazaFeastBuy reply)
    {
        UI_ScreenLock.Unlock(ScreenLockKeys.BUY_PLAZA_FEAST);
        if (reply.result == E_RESULT.SUCCESSED && PacketFlow.TryGetScreen<UI_Plaza>(out var screen))
            screen.m_uiPlaza_YesterdaysNews.PlayBuyFeastSound();
        Plaza.ProcessReserveBuyFeastCurrencyInfo(reply.result);
    }

    public static void Recv_SC_PlazaFeastOffered(SC_PlazaFeastOffered notice) => Plaza.AddPlazaFeastOffered(new(notice));

    public static void Recv_SC_PlazaRumorList(SC_PlazaRumorList notice) => Plaza.SetPlazaRumorList(notice.rumors);

    public static void Recv_SC_PlazaNewsList(SC_PlazaNewsList notice) => Plaza.SetPlazaNewsList(notice.newsList);

    public static void Recv_SC_PlazaNewsReceivedRewardList(SC_PlazaNewsReceivedRewardList notice) => Plaza.SetPlazaNewsRecvRewardList(notice.uidList);

    public static void Recv_SC_PlazaNewsAdded(SC_PlazaNewsAdded notice)
    {
        if (ClientLoading.IsLoading)
            ClientLoading.On_SC_HostLoadingComplete.Add(_ => Plaza.AddPlazaNews(notice.news, FireAlarm: true));
        else
            Plaza.AddPlazaNews(notice.news, FireAlarm: true);
    }

    public static void Recv_SC_PlazaNewsReceiveReward(SC_PlazaNewsReceiveReward reply)
    {
        UI_ScreenLock.Unlock(ScreenLockKeys.RECV_PLAZA_NEWS_REWARD);
        if (reply.result != E_RESULT.SUCCESSED)
            return;

        PacketFlow.UpdateRewardInvenResult(reply.rewardResult);
        if (Plaza.GetPlazaNewsByUID(reply.newsUid) is { } news)
        {
            news.m_plazaNews.congratsCount++;
            UI_RewardItem_Popup.DisplayReward(reply.rewardResult, 0, null);
        }
        Plaza.AddPlazaNewsRecvRewardList(reply.newsUid);
    }
}
