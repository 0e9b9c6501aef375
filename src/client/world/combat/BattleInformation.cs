using Engine;
using SceneType = SceneData.SceneType;

/// <summary>How the player fights, by hand or automatically, and what standing up on the spot costs him now.</summary>
public sealed class BattleInformation
{
    private static readonly RevivalPrices Prices = new(static key => CommonConfigDataTable.instance.GetItemFromPool(key));

    private long m_RevivePaneltyEndTime;

    public BattleInformation() => ResetRevivePenalty();

    public SourceValue<BattlePlayType> PlayType { get; } = new();

    /// <summary>What the player has last chosen with the button, wherever that was; missing since <see cref="ForgetRefusal"/>.</summary>
    public BattlePlayType? ChosenPlayType { get; set; }

    /// <summary>The player has switched to fighting by hand.</summary>
    public bool IsAutoPlayRefused => ChosenPlayType == BattlePlayType.Manual;

    /// <summary>He played by hand until he was led to the present fight.</summary>
    public bool WasPlayedByHand { get; set; }

    /// <summary>He plays by hand, and has picked an enemy for his character to fight by itself. After that he goes on by hand, unless he is led somewhere by then.</summary>
    public bool FightsPicked { get; set; }

    /// <summary>How he fought in the field that he has left; missing once he is in the next.</summary>
    public BattlePlayType? FieldPlayType { get; set; }

    /// <summary>The revivals in a row, as the server counts them.</summary>
    public SourceValue<int> ContinuelyReviveCount { get; } = new();

    /// <summary>In units of 100 nanoseconds.</summary>
    public long RemainRevivePaneltyTime => m_RevivePaneltyEndTime - DeviceClock.UtcNow.ToFileTimeUtc();

    public bool IsInRevivePaneltyTime => RemainRevivePaneltyTime > 0;

    public int RequireReviveTicketCount => Scene == SceneType.BattleField
        ? BattleFieldManager.instance.SelectRuleData?.ResurrectionTicketCost ?? 0
        : Prices.GetTickets(Scene, IsInRevivePaneltyTime ? ContinuelyReviveCount.Value : 0);

    /// <summary>Negative where there is no limit.</summary>
    public int ReviveCountMax => Scene == SceneType.SiegeSkirmish
        ? SiegeSkirmishManager.instance.SelectRuleData?.ResurrectCashLimit ?? 0
        : Prices.GetLimit(Scene, IsRankedArena);

    public bool CanTryRevive => ReviveCountMax < 0 || ContinuelyReviveCount.Value < ReviveCountMax;

    private static SceneType Scene => SceneManager.instance.GetSceneType();

    private static bool IsRankedArena =>
        Scene == SceneType.ArenaColosseum && ColosseumManager.instance.CurrentModeController?.IsRankGame == true;

    public void ResetRevivePenalty()
    {
        m_RevivePaneltyEndTime = DeviceClock.UtcNow.ToFileTimeUtc();
        ContinuelyReviveCount.Value = 0;
    }

    public void StartRevivePenaltyTime() => m_RevivePaneltyEndTime = DeviceClock.UtcNow.AddSeconds(Prices.PenaltySeconds).ToFileTimeUtc();

    public BattlePlayType GetPrimaryPlayType() =>
        AutoBattleDataTable.instance.GetPrimaryBattlePlayType(SceneManager.instance.CurrentBattleContentType.Value);

    /// <summary>He has asked for something that his character does by itself. Who uses his skills by hand does so then, too.</summary>
    public void ForgetRefusal()
    {
        if (ChosenPlayType != BattlePlayType.AutoNormalAttack)
            ChosenPlayType = null;
    }

    public void SetToPrimaryPlayType()
    {
        (WasPlayedByHand, FightsPicked) = (WasPlayedByHand || PlayType.Value == BattlePlayType.Manual, false);
        PlayType.Value = GetPrimaryPlayType();
    }

    /// <summary>Tickets where he has enough of them, else cash.</summary>
    /// <returns>Whether he can pay it.</returns>
    public bool GetAvaliableReviveCurrency(out ResurrectCostType costType, out int amount)
    {
        (costType, amount) = (ResurrectCostType.ITEM, 0);
        if (!CharacterManager.instance.Player.Exists())
            return false;

        if (Scene == SceneType.HolyWar)
        {
            (costType, amount) = (ResurrectCostType.STATE, ConflictManager.instance.GetBuffCount());
            return true;
        }

        amount = RequireReviveTicketCount;
        if (UserDataStorage.ItemInventoryInfo.Value.ReviveTicketCount >= amount)
            return true;
        if (Scene == SceneType.BattleField)
            return false;

        (costType, amount) = (ResurrectCostType.CASH, GetCashPrice(amount));
        return UserDataStorage.AccountInfo.Value.SelectedCharacterCash >= amount;
    }

    private int GetCashPrice(int tickets) => Scene switch
    {
        SceneType.SiegeSkirmish => SiegeSkirmishManager.instance.SelectRuleData?.ResurrectCashCost ?? 0,
        SceneType.GenocideDungeon =>
            GenocideDungeonRuleDataTable.instance.GetItemFromPool(IndunManager.instance.RefMapIndex)?.ReviveCash ?? 0,
        var scene => Prices.GetCash(scene, tickets, ContinuelyReviveCount.Value, IsRankedArena),
    };
}
