using UpdateMethods = UpdateMethodTypes;

// The server gives all rewards at the start. They are kept here until the script hands them to the player, or the tutorial ends.
public sealed partial class TutorialEventArgs
{
    private static readonly CurrencyType[] HeldBack =
        [CurrencyType.Gold, CurrencyType.CharacterCash, CurrencyType.Opal, CurrencyType.HonorPoint, CurrencyType.Emerald];

    private readonly List<InvenItem> m_TempItems = [];

    /// <summary>What the purse still lacks. A currency goes as soon as another reply tells its balance, which includes this.</summary>
    private readonly Dictionary<CurrencyType, long> m_TempCurrencies = HeldBack.ToDictionary(static type => type, static _ => 0L);

    public SC_TutorialComplete? Response { get; private set; }

    /// <summary>The same, or the response to an earlier run that the player has not seen to its end.</summary>
    public SC_TutorialComplete? Given { get => Response ?? field; init; }

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;
    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;

    public void Keep(SC_TutorialComplete response)
    {
        Response = response;
        foreach (var (type, total) in AccountInformation.GetBalances(response.resultBackground))
        {
            var missing = total - Account.GetCurrency(type, 0);
            if (missing > 0 && m_TempCurrencies.ContainsKey(type))
                m_TempCurrencies[type] = missing;
            else
                Account.SetCurrencies((type, total));
        }
        Account.OnBalanceTold += ForgetCurrency;
        CharacterManager.instance.GetSelectedCharacterObjectData()?.Exp.Value = response.resultBackground.remainExp;

        // A stack that grows is a count that the next reply overwrites.
        foreach (var reward in (response.resultReward.rewardInvenItemArr ?? []).Concat(response.resultBackground.rewardInvenItemArr ?? []))
        {
            m_TempItems.Add(reward.invenItem);
            if (Store.GetInvenItemClient(reward.invenItem.itemSerial) is not null)
                Store.UpdateInvenItem(reward.invenItem);
        }
    }

    /// <summary>False when the server gave less than that.</summary>
    public bool TryHandOut(CurrencyType type, long amount)
    {
        if (!m_TempCurrencies.TryGetValue(type, out var left))
            return true;
        if (left < amount)
            return false;

        m_TempCurrencies[type] = left - amount;
        Account.UpdateCurrency(new CurrencyUpdateInfo(type, UpdateMethods.Add, amount));
        return true;
    }

    /// <summary>The position of an item that is still kept, or −1.</summary>
    public int GetTempItemIndex(int itemIndex) => m_TempItems.FindIndex(item => item.dwItemIndex == itemIndex);

    public InvenItem GetTempItem(int position) => m_TempItems[position];

    public void RemoveTempItem(int position) => m_TempItems.RemoveAt(position);

    /// <summary>The item has come into the bag some other way, and may have changed since.</summary>
    public void ForgetItem(long serial) => m_TempItems.RemoveAll(item => item.itemSerial == serial);

    /// <summary>Whatever way the tutorial ends, purse and bag then hold what the server says.</summary>
    public void HandOutRest()
    {
        if (Response is null)
            return;

        StopWatching();
        Account.UpdateCurrency([.. m_TempCurrencies.Where(static rest => rest.Value > 0)
            .Select(static rest => new CurrencyUpdateInfo(rest.Key, UpdateMethods.Add, rest.Value))]);
        m_TempCurrencies.Clear();

        InvenItem[] items = [.. m_TempItems];
        m_TempItems.Clear();
        foreach (var item in items)
            GiveItem(item);
        if (items.Length > 0)
            UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
    }

    public static void GiveItem(InvenItem item)
    {
        if (Store.GetInvenItemClient(item.itemSerial) is null)
            Store.UpdateInvenItem(item);
    }

    public void StopWatching() => Account.OnBalanceTold -= ForgetCurrency;

    private void ForgetCurrency(CurrencyType type) => m_TempCurrencies.Remove(type);
}
