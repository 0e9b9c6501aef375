using Engine;

// Requests to develop a moonstone go out one at a time. Whoever would disturb the effect that follows waits for its end.
public sealed partial class MoonstoneManager
{
    private readonly Dictionary<string, Action> m_CallbacksAfterPlayingDevelopment = [];

    public XAction<InvenItemClient> OnMoonstoneDevelopCompletion { get; } = new();
    public XAction<InvenItemClient> OnMoonstoneDevelopUpgradeSuccess { get; } = new();
    public XAction<InvenItemClient> OnMoonstoneDevelopUpgradeFailure { get; } = new();
    public XAction<InvenItemClient> OnMoonstoneDevelopBonusEnchantSuccess { get; } = new();

    /// <summary>With the levels that were lost.</summary>
    public XAction<InvenItemClient, int> OnMoonstoneDevelopBonusEnchantFailure { get; } = new();
    public XAction<InvenItemClient> OnMoonstoneDevelopResetBonusEnchant { get; } = new();

    /// <summary>A request waits for its reply.</summary>
    public bool IsLockedInDevelopment { get; set; }

    /// <summary>From the request to the end of its effect.</summary>
    public bool IsBusyInPlayingDevelopment { get; set; }

    public void RequestDevelopCompletion(InvenItemClient? moonstone, int[]? materialItemSerials) =>
        RequestDevelop(moonstone, serial => PacketFlow_Moonstone.CS_MoonstoneGrowCompletion(serial, materialItemSerials));

    public void RequestDevelopUpgrade(InvenItemClient? moonstone) => RequestDevelop(moonstone, PacketFlow_Moonstone.CS_MoonstoneGrowUpgrade);

    public void RequestDevelopBonusEnchant(InvenItemClient? moonstone) => RequestDevelop(moonstone, PacketFlow_Moonstone.CS_MoonstoneBonusEnchant);

    public void RequestDevelopResetBonusEnchant(InvenItemClient? moonstone)
    {
        var account = UserDataStorage.AccountInfo.Value;
        if (moonstone is not null && account.GetCurrency(E_PRICE_TYPE.CASH) >= ResetBonusEnchantCost)
            PacketFlow_Moonstone.CS_MoonstoneBonusEnchantReset(moonstone.serial, (int)Math.Max(0, ResetBonusEnchantCost - account.GetCurrency(CurrencyType.CharacterCash, 0)));
    }

    public void SetLockedInDevelopment(bool locked)
    {
        IsBusyInPlayingDevelopment |= locked && !IsLockedInDevelopment;
        IsLockedInDevelopment = locked;
    }

    /// <summary>A later callback replaces one with the same key.</summary>
    public void SetCallbackAfterPlayingDevelopment(string key, Action callback) => m_CallbacksAfterPlayingDevelopment[key] = callback;

    public void ReportPlayingDevelopmentFinish()
    {
        if (!IsBusyInPlayingDevelopment)
            return;

        IsBusyInPlayingDevelopment = false;
        Action[] callbacks = [.. m_CallbacksAfterPlayingDevelopment.Values];
        m_CallbacksAfterPlayingDevelopment.Clear();
        foreach (var callback in callbacks)
            callback.RaiseEach();

        if (!UIManager.instance.Exists() || UIManager.instance.uiGameSystemTopBar is var topBar && !topBar.Exists())
            return;
        topBar.StopFade(1);
        topBar.SetInteractable(true);
    }

    /// <summary>A request was refused or has no reply: there will be no effect to wait for.</summary>
    public void AbandonDevelopment()
    {
        IsLockedInDevelopment = false;
        ReportPlayingDevelopmentFinish();
    }

    private void RequestDevelop(InvenItemClient? moonstone, Func<int, bool> send)
    {
        if (moonstone?.itemData.Type == E_ITEM_TYPE.MOONSTONE && !IsLockedInDevelopment && send(moonstone.serial))
            SetLockedInDevelopment(true);
    }
}
