/// <summary>What an invader who was driven out leaves behind.</summary>
public sealed partial class SC_InfiltratorKilledReward() : Packet(CSID.SC_InfiltratorKilledReward)
{
    public E_RESULT eResult;
    public RewardToInvenResult invenResult;
    public long charNo;
}

/// <summary>The player's part in the fight against a field boss, and his share.</summary>
public sealed partial class SC_BossMobKillReward() : Packet(CSID.SC_BossMobKillReward)
{
    public E_RESULT eResult;
    public RewardToInvenResult invenResult;
    public int totalDamage;
    public int damage;
    public sbyte rank;
    public long remainRewardCount;
}
