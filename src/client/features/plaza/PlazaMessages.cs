/// <summary>The character that news or a rumour is about.</summary>
public struct PlazaSubjectChar : ISerializer<PlazaSubjectChar>
{
    public long userNo;
    public long charNo;
    public string charNick;
    public uint charIndex;
    public E_REALM realm;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref userNo);
        se.Serialize(ref charNo);
        se.Serialize(ref charNick);
        se.Serialize(ref charIndex);
        PackHelper.Serialize(se, ref realm);
    }
}

/// <summary>One of yesterday's records.</summary>
public struct PlazaRumorEntry : ISerializer<PlazaRumorEntry>
{
    public int rumorIndex;
    public long value;
    public PlazaSubjectChar subject;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref rumorIndex);
        se.Serialize(ref value);
        subject.Serialize(se);
    }
}

/// <summary>A notable deed, and how many readers have taken its reward.</summary>
public struct PlazaNewsEntry : ISerializer<PlazaNewsEntry>
{
    public int newsIndex;
    public long newsUid;
    public PlazaSubjectChar[] subjectChars;
    public int timestamp;
    public long congratsCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref newsIndex);
        se.Serialize(ref newsUid);
        se.SerializeVector(ref subjectChars);
        se.Serialize(ref timestamp);
        se.Serialize(ref congratsCount);
    }
}

public sealed class CS_PlazaFeastBuy() : Packet(CSID.CS_PlazaFeastBuy)
{
    public int feastIndex;
    public string buyingMsg = "";
    public int userCashToUse;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref feastIndex);
        se.Serialize(ref buyingMsg);
        se.Serialize(ref userCashToUse);
    }
}

/// <summary>Carries no balances: the client subtracts the price itself.</summary>
public sealed class SC_PlazaFeastBuy() : Packet(CSID.SC_PlazaFeastBuy)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}

public sealed class SC_PlazaFeastOffered() : Packet(CSID.SC_PlazaFeastOffered)
{
    public int feastIndex;
    public int expireEpoch;
    public string buyingCharNick = "";
    public string buyingMsg = "";

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref feastIndex);
        se.Serialize(ref expireEpoch);
        se.Serialize(ref buyingCharNick);
        se.Serialize(ref buyingMsg);
    }
}

public sealed class SC_PlazaRumorList() : Packet(CSID.SC_PlazaRumorList)
{
    public PlazaRumorEntry[] rumors = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref rumors);
}

public sealed class CS_PlazaNewsListRequest() : Packet(CSID.CS_PlazaNewsListRequest);

public sealed class SC_PlazaNewsList() : Packet(CSID.SC_PlazaNewsList)
{
    public PlazaNewsEntry[] newsList = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref newsList);
}

public sealed class SC_PlazaNewsReceivedRewardList() : Packet(CSID.SC_PlazaNewsReceivedRewardList)
{
    public long[] uidList = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref uidList);
}

public sealed class SC_PlazaNewsAdded() : Packet(CSID.SC_PlazaNewsAdded)
{
    public PlazaNewsEntry news;

    public override void SerializeBody(Serializer se) => news.Serialize(se);
}

public sealed class CS_PlazaNewsReceiveReward() : Packet(CSID.CS_PlazaNewsReceiveReward)
{
    public long newsUid;

    public override void SerializeBody(Serializer se) => se.Serialize(ref newsUid);
}

public sealed class SC_PlazaNewsReceiveReward() : Packet(CSID.SC_PlazaNewsReceiveReward)
{
    public long newsUid;
    public E_RESULT result;
    public RewardToInvenResult rewardResult;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref newsUid);
        PackHelper.Serialize(se, ref result);
        rewardResult.Serialize(se);
    }
}
