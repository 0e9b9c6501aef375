public sealed partial class CS_ShopGrowthPackageRecvReward() : Packet(CSID.CS_ShopGrowthPackageRecvReward)
{
    /// <summary>
    /// Names the owned growth package; together with recvLevel it picks the step, since several
    /// growth packages can be owned at once.
    /// </summary>
    public uint productIndex;
    public int recvLevel;
}

public sealed partial class SC_ShopGrowthPackageRecvReward() : Packet(CSID.SC_ShopGrowthPackageRecvReward)
{
    public E_RESULT result;
    public uint productIndex;
    /// <summary>
    /// The handler stores a level above 0 even when result is a failure, so the list catches up
    /// with the server.
    /// </summary>
    public int recvLevel;
    public RewardToInvenResult resultReward;
}

public sealed partial class CS_ShopWeeksPackageRecvReward() : Packet(CSID.CS_ShopWeeksPackageRecvReward)
{
    public uint productIndex;
}

public sealed partial class SC_ShopWeeksPackageRecvReward() : Packet(CSID.SC_ShopWeeksPackageRecvReward)
{
    public E_RESULT result;
    public uint productIndex;
    public int lastRecvDay;
    public RewardToInvenResult resultReward;
}

public sealed class CS_ShopUltimateSlotInfo() : Packet(CSID.CS_ShopUltimateSlotInfo)
{
    public override void SerializeBody(Serializer se) { }
}

/// <summary>Comes also when a part of ultimate equipment has been collected.</summary>
public sealed partial class SC_ShopUltimateSlotInfo() : Packet(CSID.SC_ShopUltimateSlotInfo)
{
    public E_RESULT result;
    /// <summary>
    /// Compared with the number of parts that a step asks for, not with the position of the step.
    /// If the steps ask for 3, 5 and 8 parts, a count of 5 marks the first two as claimed.
    /// </summary>
    public int ultimateRecvCount;
    /// <summary>
    /// Entries above 0 count as collected parts. Their number decides which steps can be claimed.
    /// </summary>
    [Count(UltimatePackageInformation.MostParts)] public int[] ultimateSlotInfo = [];
}

/// <summary>The server knows which step is next.</summary>
public sealed class CS_ShopUltimatePackageRecvReward() : Packet(CSID.CS_ShopUltimatePackageRecvReward)
{
    public override void SerializeBody(Serializer se) { }
}

public sealed partial class SC_ShopUltimatePackageRecvReward() : Packet(CSID.SC_ShopUltimatePackageRecvReward)
{
    public E_RESULT result;
    public int recvCount;
    public RewardToInvenResult resultReward;
}

/// <summary>The server knows which step is next.</summary>
public sealed class CS_ShopQuestPackageRecvReward() : Packet(CSID.CS_ShopQuestPackageRecvReward)
{
    public override void SerializeBody(Serializer se) { }
}

public sealed partial class SC_ShopQuestPackageRecvReward() : Packet(CSID.SC_ShopQuestPackageRecvReward)
{
    public E_RESULT result;
    /// <summary>
    /// A quest group, not a list position: steps whose group for the selected realm is at or below
    /// it count as claimed.
    /// </summary>
    public int lastRecvQuestIndex;
    public RewardToInvenResult resultReward;
}
