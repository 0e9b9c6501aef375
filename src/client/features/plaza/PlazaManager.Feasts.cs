using Engine;

/// <summary>A running feast.</summary>
public sealed class PlazaFeastOffered(SC_PlazaFeastOffered notice)
{
    public SC_PlazaFeastOffered scPlazaFeastOffered => notice;

    /// <summary>It has been announced, or never will be.</summary>
    public bool isShow { get; set; }

    public PlazaFeastData? Row => PlazaFeastDataTable.instance.GetItemFromPool(notice.feastIndex);
}

/// <summary>What a purchase that awaits its reply will cost.</summary>
public sealed record PlazaFeastCurrencyInfo(int m_feastIndex, E_PRICE_TYPE m_priceType, int m_useCurrency, int m_useUserCash);

public sealed partial class PlazaManager
{
    private readonly List<PlazaFeastOffered> m_plazaFeastOfferedList = [];
    private PlazaFeastCurrencyInfo? m_reserveBuyPlazaFeastCurrencyInfo;

    /// <summary>The buyer's name and what he had to say; empty if that was nothing.</summary>
    public static string GetToast(string buyingCharNick, string buyingMsg)
    {
        ForbiddenKeywordHelper.ReplaceForbiddenWordInChat(ref buyingMsg);
        return buyingMsg == "" ? "" : $"{buyingCharNick} : {buyingMsg}";
    }

    public PlazaFeastOffered? GetPlazaFeastOffered(int feastIndex) => m_plazaFeastOfferedList.Find(feast => feast.scPlazaFeastOffered.feastIndex == feastIndex);

    public void AddPlazaFeastOffered(PlazaFeastOffered offered)
    {
        CheckPlazaFeastOfferedListExpireEpoch();

        // Who reconnects or joins a guild is told of all that run, known ones too.
        var notice = offered.scPlazaFeastOffered;
        if (GetPlazaFeastOffered(notice.feastIndex)?.scPlazaFeastOffered.expireEpoch == notice.expireEpoch)
            return;

        m_plazaFeastOfferedList.Add(offered);
        UserDataStorage.GuildInfo.AddListenerDelegate(OnUpdateGuildInfo, getValue: false);
        RefreshPanels();
        ShowPlazaFeastOfferedList();
    }

    public void RemovePlazaFeastOffered(ApplyTargetTypes applyTarget) => m_plazaFeastOfferedList.RemoveAll(feast => feast.Row?.ApplyTarget == applyTarget);

    /// <summary>Removes the feasts that are over; true if there were any.</summary>
    public bool CheckPlazaFeastOfferedListExpireEpoch() =>
        m_plazaFeastOfferedList.RemoveAll(static feast => NetworkManager.instance.serverTime.CalcRemainTime(feast.scPlazaFeastOffered.expireEpoch) < TimeSpan.Zero) > 0;

    public void ShowPlazaFeastOfferedList()
    {
        foreach (var feast in m_plazaFeastOfferedList)
        {
            if (feast.isShow || feast.Row is not { } row)
                continue;
            if (!SceneManager.instance.IsLobbyScene() && !SceneManager.instance.IsCreateCharacterScene())
                Announce(feast.scPlazaFeastOffered, row);
            feast.isShow = true;
        }
    }

    public void SetReserverBuyFeastCurrencyInfo(int index, int useUserCash)
    {
        if (PlazaFeastDataTable.instance.GetItemFromPool(index) is { } row)
            m_reserveBuyPlazaFeastCurrencyInfo = new(index, row.PriceType, row.PriceType == E_PRICE_TYPE.CASH ? row.Price - useUserCash : row.Price, useUserCash);
    }

    public void ProcessReserveBuyFeastCurrencyInfo(E_RESULT result)
    {
        var purchase = m_reserveBuyPlazaFeastCurrencyInfo;
        m_reserveBuyPlazaFeastCurrencyInfo = null;
        if (result != E_RESULT.SUCCESSED || purchase is null)
            return;

        var account = UserDataStorage.AccountInfo.Value;
        if (purchase.m_priceType == E_PRICE_TYPE.USER_CASH)
            account.UpdateCurrency(Less(CurrencyType.UserCash, purchase.m_useUserCash));
        else
            account.UpdateCurrency(Less(CurrencyType.UserCash, purchase.m_useUserCash), Less(UtilCode.ConvertToCurrencyType(purchase.m_priceType), purchase.m_useCurrency));

        CurrencyUpdateInfo Less(CurrencyType currency, int amount) => new(currency, UpdateMethodTypes.Set, account.GetCurrency(currency, 0) - amount);
    }

    protected override void WhenDestroyed()
    {
        ClearPlazaFeastOfferedList();
        base.WhenDestroyed();
    }

    private static void RefreshPanels()
    {
        if (PacketFlow.TryGetScreen<UI_Plaza>(out var plaza))
            plaza.RefreshPlazaFeastOffered();
    }

    private static void Announce(SC_PlazaFeastOffered feast, PlazaFeastData row)
    {
        GameApp.instance.OpeningQueue.AddBanner<UI_PlazaMessage>(
            () => UIManager.instance.GetOrNew<UI_PlazaMessage>().ShowPlazaMessage(feast.feastIndex, feast.buyingCharNick, feast.buyingMsg));
        ChatManager.instance.Recv_SC_ChatMessage(new Chat
        {
            sender = new() { charNick = "", guildName = "" },
            receiver = new() { type = row.ApplyTarget == ApplyTargetTypes.GUILD ? ChatReceiverType.GUILD : ChatReceiverType.OPEN, name = "" },
            message = new()
            {
                type = ChatMessageType.SYSTEM,
                contentType = ChatMessageContentType.STRING,
                content = $"{TextEnum.PLAZA_MSG_13.Text(feast.buyingCharNick, row.Title)}\n{row.Desc}\n{GetToast(feast.buyingCharNick, feast.buyingMsg)}".TrimEnd(),
                arguments = [],
            },
        });
    }

    private void OnUpdateGuildInfo(GuildInformation guild, ParameterType parameter)
    {
        if (guild.IsJoinedGuild())
            return;

        // The panels may have heard of it first, while the feast was still listed.
        RemovePlazaFeastOffered(ApplyTargetTypes.GUILD);
        RefreshPanels();
    }

    private void ClearPlazaFeastOfferedList()
    {
        m_plazaFeastOfferedList.Clear();
        m_reserveBuyPlazaFeastCurrencyInfo = null;
        UserDataStorage.GuildInfo.RemoveListenerDelegate(OnUpdateGuildInfo);
    }
}
