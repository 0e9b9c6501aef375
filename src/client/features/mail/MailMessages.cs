/// <summary>A mail as the server lists it. Larger ids are newer; sender and message may be text tags.</summary>
public struct Mail : ISerializer<Mail>
{
    public long mailId;
    public E_MAIL_TYPE type;
    public short senderImg;
    public string senderName;
    public int expireAt;
    public Reward reward;
    public string message;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref mailId);
        PackHelper.SerializeAsByte(se, ref type);
        se.Serialize(ref senderImg);
        se.Serialize(ref senderName);
        se.Serialize(ref expireAt);
        reward.Serialize(se);
        se.Serialize(ref message);
    }
}

/// <summary>Asks for the mails that are older than one, or with 0 for the newest.</summary>
public sealed class CS_MailList() : Packet(CSID.CS_MailList)
{
    public E_MAIL_TYPE type;
    public long prevMailId;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.SerializeAsByte(se, ref type);
        se.Serialize(ref prevMailId);
    }
}

public sealed class SC_MailList() : Packet(CSID.SC_MailList)
{
    public int[] typeCount = new int[(int)E_MAIL_TYPE.MAX];
    public byte count;
    public Mail[] mails = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref typeCount, (int)E_MAIL_TYPE.MAX);
        se.Serialize(ref count);
        se.SerializeRecords(ref mails, count);
    }
}

/// <summary>The reward matters only where the player chooses one from a package.</summary>
public sealed class CS_MailRetrieve() : Packet(CSID.CS_MailRetrieve)
{
    public long mailId;
    public Reward retrievedInfo;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref mailId);
        retrievedInfo.Serialize(se);
    }
}

public sealed class SC_MailRetrieve() : Packet(CSID.SC_MailRetrieve)
{
    public long mailId;
    public E_RESULT result;
    public RewardToInvenResult rewards;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref mailId);
        PackHelper.Serialize(se, ref result);
        rewards.Serialize(se);
    }
}

public sealed class CS_MailRetrieveArr() : Packet(CSID.CS_MailRetrieveArr)
{
    public long[] mailIds = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref mailIds);
}

/// <summary>Names only the mails that were paid.</summary>
public sealed class SC_MailRetrieveArr() : Packet(CSID.SC_MailRetrieveArr)
{
    public long[] mailIds = [];
    public E_RESULT result;
    public RewardToInvenResult rewards;

    public override void SerializeBody(Serializer se)
    {
        se.SerializeVector(ref mailIds);
        PackHelper.Serialize(se, ref result);
        rewards.Serialize(se);
    }
}

public sealed class SC_MailArrived() : Packet(CSID.SC_MailArrived)
{
    public E_MAIL_REASON reason;
    public E_MAIL_TYPE mailType;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref reason);
        PackHelper.Serialize(se, ref mailType);
    }
}

/// <summary>Asks what may be chosen from the package in a mail.</summary>
public sealed class CS_MailRewardList() : Packet(CSID.CS_MailRewardList)
{
    public long mailId;

    public override void SerializeBody(Serializer se) => se.Serialize(ref mailId);
}

public sealed class SC_MailRewardList() : Packet(CSID.SC_MailRewardList)
{
    public long mailId;
    public E_RESULT result;
    public int rewardCnt;
    public Reward[] reward = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref mailId);
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref rewardCnt);
        se.SerializeRecords(ref reward, rewardCnt);
    }
}

/// <summary>Without numbers the receiver is found by his name.</summary>
public sealed class CS_MailSend() : Packet(CSID.CS_MailSend)
{
    public long receiverUserNo;
    public long receiverCharNo;
    public string receiverName = "";
    public short senderImg;
    public string senderName = "";
    public string message = "";

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref receiverUserNo);
        se.Serialize(ref receiverCharNo);
        se.Serialize(ref receiverName);
        se.Serialize(ref senderImg);
        se.Serialize(ref senderName);
        se.Serialize(ref message);
    }
}

public sealed class SC_MailSend() : Packet(CSID.SC_MailSend)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}

public sealed class CS_MailDeleteMessages() : Packet(CSID.CS_MailDeleteMessages)
{
    public long[] mailIds = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref mailIds);
}

public sealed class SC_MailDeleteMessages() : Packet(CSID.SC_MailDeleteMessages)
{
    public long[] mailIds = [];
    public E_RESULT result;

    public override void SerializeBody(Serializer se)
    {
        se.SerializeVector(ref mailIds);
        PackHelper.Serialize(se, ref result);
    }
}

public sealed class CS_MailBoxStatus() : Packet(CSID.CS_MailBoxStatus)
{
    public long charNo;

    public override void SerializeBody(Serializer se) => se.Serialize(ref charNo);
}

/// <summary>Comes unasked when the character enters the game.</summary>
public sealed class SC_MailBoxStatus() : Packet(CSID.SC_MailBoxStatus)
{
    public E_RESULT result;
    public long charNo;
    public bool isHaveMail;
    public long lastMessageMailId;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref charNo);
        se.Serialize(ref isHaveMail);
        se.Serialize(ref lastMessageMailId);
    }
}
