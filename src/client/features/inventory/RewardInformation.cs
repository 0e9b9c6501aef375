namespace Brask.DataTypes;

/// <summary>What is given, before it is known to whom.</summary>
public partial class RewardInformation
{
    public E_REWARD_TYPE Type { get; set; }
    public int RefIndex { get; set; }
    public int Amount { get; set; }
    public bool IsUnique { get; set; }
}
