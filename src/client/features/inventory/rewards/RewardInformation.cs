namespace Brask.DataTypes;

/// <summary>What is given, before it is known to whom.</summary>
public sealed class RewardInformation(E_REWARD_TYPE type, int refIndex, int amount, bool isUnique = false)
{
    public RewardInformation() : this(E_REWARD_TYPE.NONE, 0, 0)
    {
    }

    public RewardInformation(Reward reward) : this(reward.type, (int)reward.refIndex, (int)reward.amount, reward.isUnique)
    {
    }

    public E_REWARD_TYPE Type { get; set; } = type;
    public int RefIndex { get; set; } = refIndex;
    public int Amount { get; set; } = amount;
    public bool IsUnique { get; set; } = isUnique;

    public bool IsValidReward => Type != E_REWARD_TYPE.NONE || RefIndex != 0 || Amount != 0;

    public Reward ConvertToRewardData() => new() { type = Type, refIndex = (uint)RefIndex, amount = (uint)Amount, isUnique = IsUnique };

    /// <summary>Unlike the conversion that icons go by, this knows arena coins, but no honour, guild marks, relic pieces or tickets.</summary>
    public CurrencyType GetRewardCurrencyType() => Type switch
    {
        E_REWARD_TYPE.ARENA_COIN => CurrencyType.ArenaCoin,
        E_REWARD_TYPE.HONOR or E_REWARD_TYPE.GUILD_MARK or E_REWARD_TYPE.RELIC_PIECE or E_REWARD_TYPE.TICKET => CurrencyType.None,
        _ => UtilCode.ConvertToCurrencyType(Type, 0),
    };
}
