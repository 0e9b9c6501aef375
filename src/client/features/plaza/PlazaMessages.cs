/// <summary>The character that news or a rumour is about.</summary>
public partial struct PlazaSubjectChar : ISerializer<PlazaSubjectChar>
{
    public long userNo;
    public long charNo;
    public string charNick;
    public uint charIndex;
    public E_REALM realm;
}

/// <summary>One of yesterday's records.</summary>
public partial struct PlazaRumorEntry : ISerializer<PlazaRumorEntry>
{
    public int rumorIndex;
    public long value;
    public PlazaSubjectChar subject;
}

/// <summary>A notable deed, and how many readers have taken its reward.</summary>
public partial struct PlazaNewsEntry : ISerializer<PlazaNewsEntry>
{
    public int newsIndex;
    public long newsUid;
    public PlazaSubjectChar[] subjectChars;
    public int timestamp;
    public long congratsCount;
}

public sealed partial class CS_PlazaFeastBuy() : Packet(CSID.CS_PlazaFeastBuy)
{
    public int feastIndex;
    public string buyingMsg = "";
    public int userCashToUse;
}

/// <summary>Carries no balances: the client subtracts the price itself.</summary>
public sealed partial class SC_PlazaFeastBuy() : Packet(CSID.SC_PlazaFeastBuy)
{
    public E_RESULT result;
}

public sealed partial class SC_PlazaFeastOffered() : Packet(CSID.SC_PlazaFeastOffered)
{
    public int feastIndex;
    public int expireEpoch;
    public string buyingCharNick = "";
    public string buyingMsg = "";
}

public sealed partial class SC_PlazaRumorList() : Packet(CSID.SC_PlazaRumorList)
{
    public PlazaRumorEntry[] rumors = [];
}

public sealed class CS_PlazaNewsListRequest() : Packet(CSID.CS_PlazaNewsListRequest);

public sealed partial class SC_PlazaNewsList() : Packet(CSID.SC_PlazaNewsList)
{
    public PlazaNewsEntry[] newsList = [];
}

public sealed partial class SC_PlazaNewsReceivedRewardList() : Packet(CSID.SC_PlazaNewsReceivedRewardList)
{
    public long[] uidList = [];
}

public sealed partial class SC_PlazaNewsAdded() : Packet(CSID.SC_PlazaNewsAdded)
{
    public PlazaNewsEntry news;
}

public sealed partial class CS_PlazaNewsReceiveReward() : Packet(CSID.CS_PlazaNewsReceiveReward)
{
    public long newsUid;
}

public sealed partial class SC_PlazaNewsReceiveReward() : Packet(CSID.SC_PlazaNewsReceiveReward)
{
    public long newsUid;
    public E_RESULT result;
    public RewardToInvenResult rewardResult;
}
