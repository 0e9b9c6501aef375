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

public sealed partial class SC_MailList() : Packet(CSID.SC_MailList)
{
    [Count((int)E_MAIL_TYPE.MAX)] public int[] typeCount = new int[(int)E_MAIL_TYPE.MAX];
    public byte count;
    [Count(nameof(count))] public Mail[] mails = [];
}

/// <summary>The reward matters only where the player chooses one from a package.</summary>
public sealed partial class CS_MailRetrieve() : Packet(CSID.CS_MailRetrieve)
{
    public long mailId;
    public Reward retrievedInfo;
}

public sealed partial class SC_MailRetrieve() : Packet(CSID.SC_MailRetrieve)
{
    public long mailId;
    public E_RESULT result;
    public RewardToInvenResult rewards;
}

public sealed partial class CS_MailRetrieveArr() : Packet(CSID.CS_MailRetrieveArr)
{
    public long[] mailIds = [];
}

/// <summary>Names only the mails that were paid.</summary>
public sealed partial class SC_MailRetrieveArr() : Packet(CSID.SC_MailRetrieveArr)
{
    public long[] mailIds = [];
    public E_RESULT result;
    public RewardToInvenResult rewards;
}

public sealed partial class SC_MailArrived() : Packet(CSID.SC_MailArrived)
{
    public E_MAIL_REASON reason;
    public E_MAIL_TYPE mailType;
}

/// <summary>Asks what may be chosen from the package in a mail.</summary>
public sealed partial class CS_MailRewardList() : Packet(CSID.CS_MailRewardList)
{
    public long mailId;
}

public sealed partial class SC_MailRewardList() : Packet(CSID.SC_MailRewardList)
{
    public long mailId;
    public E_RESULT result;
    public int rewardCnt;
    [Count(nameof(rewardCnt))] public Reward[] reward = [];
}

/// <summary>Without numbers the receiver is found by his name.</summary>
public sealed partial class CS_MailSend() : Packet(CSID.CS_MailSend)
{
    public long receiverUserNo;
    public long receiverCharNo;
    public string receiverName = "";
    public short senderImg;
    public string senderName = "";
    public string message = "";
}

public sealed partial class SC_MailSend() : Packet(CSID.SC_MailSend)
{
    public E_RESULT result;
}

public sealed partial class CS_MailDeleteMessages() : Packet(CSID.CS_MailDeleteMessages)
{
    public long[] mailIds = [];
}

public sealed partial class SC_MailDeleteMessages() : Packet(CSID.SC_MailDeleteMessages)
{
    public long[] mailIds = [];
    public E_RESULT result;
}

public sealed partial class CS_MailBoxStatus() : Packet(CSID.CS_MailBoxStatus)
{
    public long charNo;
}

/// <summary>Comes unasked when the character enters the game.</summary>
public sealed partial class SC_MailBoxStatus() : Packet(CSID.SC_MailBoxStatus)
{
    public E_RESULT result;
    public long charNo;
    public bool isHaveMail;
    public long lastMessageMailId;
}
