public sealed class CS_ShopGrowthPackageRecvReward() : Packet(CSID.CS_ShopGrowthPackageRecvReward)
{
    public uint productIndex;
    public int recvLevel;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref productIndex);
        se.Serialize(ref recvLevel);
    }
}

public sealed class SC_ShopGrowthPackageRecvReward() : Packet(CSID.SC_ShopGrowthPackageRecvReward)
{
    public E_RESULT result;
    public uint productIndex;
    public int recvLevel;
    public RewardToInvenResult resultReward;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref productIndex);
        se.Serialize(ref recvLevel);
        resultReward.Serialize(se);
    }
}

public sealed class CS_ShopWeeksPackageRecvReward() : Packet(CSID.CS_ShopWeeksPackageRecvReward)
{
    public uint productIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref productIndex);
}

public sealed class SC_ShopWeeksPackageRecvReward() : Packet(CSID.SC_ShopWeeksPackageRecvReward)
{
    public E_RESULT result;
    public uint productIndex;
    public int lastRecvDay;
    public RewardToInvenResult resultReward;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref productIndex);
        se.Serialize(ref lastRecvDay);
        resultReward.Serialize(se);
    }
}

/// <summary>A part of ultimate equipment has been collected.</summary>
public sealed class SC_ShopUltimateSlotInfo() : Packet(CSID.SC_ShopUltimateSlotInfo)
{
    public E_RESULT result;
    public int ultimateRecvCount;
    public int[] ultimateSlotInfo = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref ultimateRecvCount);
        se.Serialize(ref ultimateSlotInfo, UltimatePackageInformation.MostParts);
    }
}

/// <summary>The server knows which step is next.</summary>
public sealed class CS_ShopUltimatePackageRecvReward() : Packet(CSID.CS_ShopUltimatePackageRecvReward)
{
    public override void SerializeBody(Serializer se) { }
}

public sealed class SC_ShopUltimatePackageRecvReward() : Packet(CSID.SC_ShopUltimatePackageRecvReward)
{
    public E_RESULT result;
    public int recvCount;
    public RewardToInvenResult resultReward;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref recvCount);
        resultReward.Serialize(se);
    }
}

/// <summary>The server knows which step is next.</summary>
public sealed class CS_ShopQuestPackageRecvReward() : Packet(CSID.CS_ShopQuestPackageRecvReward)
{
    public override void SerializeBody(Serializer se) { }
}

public sealed class SC_ShopQuestPackageRecvReward() : Packet(CSID.SC_ShopQuestPackageRecvReward)
{
    public E_RESULT result;
    public int lastRecvQuestIndex;
    public RewardToInvenResult resultReward;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref lastRecvQuestIndex);
        resultReward.Serialize(se);
    }
}
