using Engine;

/// <summary>The runes on offer. The server draws them; the offer lasts until its expiry, and can be renewed early for cash.</summary>
public sealed class RuneShopManager : Singleton<RuneShopManager>
{
    private const int ShownOptions = 4, ShownGrade = 4;

    private readonly List<RuneShopDisplayItem> m_shopItems = [];

    /// <summary>Names the offer; a purchase sends it back.</summary>
    private uint m_invenIndex;
    private int m_expiredEpochTime, m_paidRenewCount;

    public XAction onUpdateDataSource { get; } = new();

    /// <summary>The server has told the price of the next renewal; true when it is another than was shown.</summary>
    public XAction<bool> RenewalPriceUpdated { get; } = new();

    /// <summary>The selected character's offer is here.</summary>
    public bool IsInitialized { get; private set; }
    public E_PRICE_TYPE PriceType { get; set; } = E_PRICE_TYPE.CASH;
    public int RenewPrice { get; private set; }
    public DateTime ExpiredTime => UtilCode.EpochToDateTime(m_expiredEpochTime);

    private static RuneShopDataTable Rules => RuneShopDataTable.instance;

    public int GetRenewCount() => m_paidRenewCount;

    public void Clear() => IsInitialized = false;

    public void FreeRenew() => PacketFlow_Shop.Send_CS_RuneShopRenew(isPaid: false, paidRenewCount: 0, userCash: 0);

    public void SendRenew(int userCash) =>
        PacketFlow_Shop.Send_CS_RuneShopRenew(isPaid: true, RuneShopDataTable.NextStep(m_paidRenewCount, Rules.GetRenewLimitCount(), isRepeated: true), userCash);

    public void UpdatePrice() => PacketFlow_Shop.Send_CS_RuneShopRenewPriceCheck();

    public void BuyRune(int productIndex) => PacketFlow_Shop.Send_CS_RuneShopBuyProduct(m_invenIndex, productIndex);

    public void RemoveItem(int productIndex) => m_shopItems.RemoveAll(item => item.ProductIndex == productIndex);

    /// <summary>Null while there is no offer yet: it has been asked for, and <see cref="onUpdateDataSource"/> tells of it.</summary>
    /// <param name="shape">The kind of rune; 0 for all.</param>
    /// <param name="symbol">0 for all.</param>
    public ScrollViewDataSource<RuneShopDisplayItem>? RequestShopItems(int shape, int symbol)
    {
        if (!IsInitialized)
        {
            FreeRenew();
            return null;
        }

        var source = new ScrollViewDataSource<RuneShopDisplayItem>();
        source.AddRange(m_shopItems.Where(item => !item.ItemData.IsNull
            && (shape == 0 || (int)item.ItemData.SubType == shape) && (symbol == 0 || RuneShopDisplayItem.SymbolOf(item.ItemIndex) == symbol)));
        return source;
    }

    public void OnSC_RuneShopRenew(SC_RuneShopRenew reply)
    {
        (m_invenIndex, m_expiredEpochTime, m_paidRenewCount) = (reply.invenIndex, reply.expiredEpochTime, (int)reply.paidRenewCount);
        if (reply.shopProductArr.Length > 0)
            m_shopItems.Clear();
        m_shopItems.AddRange(reply.shopProductArr.Where(product => !product.isPurchased).Select(Show));
        if (reply.isPaid)
        {
            UserDataStorage.AccountInfo.Value.UpdateCurrency(
                new CurrencyUpdateInfo(CurrencyType.UserCashPaid, UpdateMethodTypes.Set, reply.remainUserCash),
                new CurrencyUpdateInfo(CurrencyType.UserCashFree, UpdateMethodTypes.Set, reply.remainUserCashBonus),
                new CurrencyUpdateInfo(CurrencyType.CharacterCash, UpdateMethodTypes.Set, reply.remainCharCash));
        }

        // Past the last renewal there is no price: the shop then shows how many there have been.
        var step = RuneShopDataTable.NextStep(m_paidRenewCount, Rules.GetRenewLimitCount(), Rules.IsRenewRepeat());
        RenewPrice = RuneShopRenewCostDataTable.instance.GetData(step)?.Price ?? RenewPrice;
        IsInitialized = true;
        onUpdateDataSource.DoEach();
    }

    public void OnSC_RuneShopRenewPriceCheck(SC_RuneShopRenewPriceCheck reply)
    {
        var hasChanged = reply.price != RenewPrice;
        if (hasChanged)
            (m_paidRenewCount, RenewPrice) = (reply.paidRenewCount, reply.price);
        RenewalPriceUpdated.DoEach(hasChanged);
    }

    public void OnSC_RuneShopBuyProduct(SC_RuneShopBuyProduct reply)
    {
        UserDataStorage.AccountInfo.Value.UpdateCurrency(new CurrencyUpdateInfo(CurrencyType.HonorPoint, UpdateMethodTypes.Set, reply.remainHonor));
        UserDataStorage.ItemInventoryInfo.Value.UpdateInvenItem(reply.invenItem);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        RemoveItem(reply.productIndex);
        onUpdateDataSource.DoEach();
        UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_RuneShopManager_01);
    }

    private static RuneShopDisplayItem Show(RuneShopDisplayProduct product) => new()
    {
        ProductIndex = product.productIndex,
        IsPurchased = product.isPurchased,
        ItemIndex = product.itemIndex,
        OptionIndexes = product.optionIndexArr,
        Options = [.. product.optionIndexArr.Take(ShownOptions).Select(option => StatusDataTable.instance.GetStatus_Rune(1, ShownGrade, (int)option, 0))],
        ItemData = ItemDataTable.instance.GetItemFromPool(product.itemIndex),
    };
}

/// <summary>A rune on offer.</summary>
public sealed class RuneShopDisplayItem
{
    public int ProductIndex { get; set; }
    public bool IsPurchased { get; set; }
    public uint ItemIndex { get; set; }
    public uint[] OptionIndexes { get; set; } = [];

    /// <summary>The first of them, as stats.</summary>
    public StatusObjectData?[] Options { get; set; } = [];

    /// <summary>Null for an item that the table lacks; such a rune is not shown.</summary>
    public ItemDataBlock.Handle ItemData { get; set; }

    /// <summary>A rune's index holds the number of its symbol.</summary>
    public static int SymbolOf(uint itemIndex) => (int)(itemIndex % 100_000 / 1000);
}
