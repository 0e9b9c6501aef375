/// <summary>The current step of an accepted group.</summary>
public partial struct QuestInfo : ISerializer<QuestInfo>
{
    public uint dwQuestIndex;
    public uint dwProgressCount;

    /// <summary>When the group's time is up; 0 without a limit.</summary>
    public int questGroupLimitServerTime;
}

public sealed partial class CS_NpcClick() : Packet(CSID.CS_NpcClick)
{
    public uint fieldObjIndex;
}

public sealed partial class CS_NpcQuestAnswer() : Packet(CSID.CS_NpcQuestAnswer)
{
    public const uint Refuse = 0, Accept = 1;

    public uint fieldObjIndex;
    public uint questIndex;
    public uint answer;
}

public sealed class CS_QuestInfos() : Packet(CSID.CS_QuestInfos);

/// <summary>Replaces all that the client knows of the character's quests, the completed groups too.</summary>
public sealed partial class SC_QuestInfos() : Packet(CSID.SC_QuestInfos)
{
    public bool byReconnect;

    /// <summary>The last completed main group.</summary>
    public uint completeQuestGrp;
    public byte infoCnt;
    [Count(nameof(infoCnt))] public QuestInfo[] infos = [];
}

public sealed partial class CS_QuestCancel() : Packet(CSID.CS_QuestCancel)
{
    public uint questIndex;
}

public sealed partial class SC_QuestCancel() : Packet(CSID.SC_QuestCancel)
{
    public uint questIndex;
    public QUEST_CANCEL_REASON cancelReason;
}

public sealed partial class CS_QuestAccept() : Packet(CSID.CS_QuestAccept)
{
    /// <summary>The group's first step.</summary>
    public uint questIndex;
}

public sealed partial class SC_QuestAccept() : Packet(CSID.SC_QuestAccept)
{
    public QuestInfo stFieldQuestInfo;
    public E_RESULT ifFailThenTheReason;
}

/// <summary>For the steps that only the client can see happen.</summary>
public sealed partial class CS_QuestProgress() : Packet(CSID.CS_QuestProgress)
{
    public QuestInfo stFieldQuestInfo;
}

public sealed partial class SC_QuestProgress() : Packet(CSID.SC_QuestProgress)
{
    public QuestInfo stFieldQuestInfo;
}

/// <summary>A step is done, or by force whole groups. The client accepts the next step by itself.</summary>
public sealed partial class SC_QuestComplete() : Packet(CSID.SC_QuestComplete)
{
    public bool isForceComplete;
    public uint dwQuestIndex;
    public uint completeGroupCount;
    [Count(nameof(completeGroupCount))] public uint[] completeGroupArr = [];
    public uint nextQuestIndex;
}

/// <summary>Follows the <see cref="SC_QuestComplete"/> that ends a group.</summary>
public sealed partial class SC_QuestCompleteReward() : Packet(CSID.SC_QuestCompleteReward)
{
    public bool isForceComplete;
    public E_RESULT eResult;
    public RewardToInvenResult invenResult;
    public uint completeGroupCount;
    [Count(nameof(completeGroupCount))] public uint[] completeGroupArr = [];
    public bool isAddEventHotTimeItemBonus;
}

/// <summary>All completed groups, as ranges that include both ends.</summary>
public sealed class SC_QuestCompleted() : Packet(CSID.SC_QuestCompleted)
{
    public long charNo;
    public uint completeCount;
    public uint[] completeBegin = [];
    public uint[] completeEnd = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref completeCount);

        // On the wire the two arrays alternate.
        uint[] ends = [.. completeBegin.Zip(completeEnd).SelectMany(range => (uint[])[range.First, range.Second])];
        se.Serialize(ref ends, (int)Math.Min(completeCount * 2L, int.MaxValue));
        completeBegin = [.. ends.Where((_, i) => i % 2 == 0)];
        completeEnd = [.. ends.Where((_, i) => i % 2 == 1)];
    }
}

public sealed partial class SC_QuestAcceptableEvent() : Packet(CSID.SC_QuestAcceptableEvent)
{
    public uint groupCnount;
    [Count(nameof(groupCnount))] public uint[] groupArr = [];
}

/// <summary>Pays for a new list of daily quests.</summary>
public sealed partial class CS_QuestAcceptableDaily() : Packet(CSID.CS_QuestAcceptableDaily)
{
    public int reqUseCharCash;
    public int reqUseUserCash;
}

/// <summary>Today's daily quests that are not done yet.</summary>
public sealed class SC_QuestAcceptableDaily() : Packet(CSID.SC_QuestAcceptableDaily)
{
    public E_RESULT eResult;
    public int renewalSeq;
    public int renewalCash;
    public int receiveToday;
    public long remainCharCash;
    public int expireTime;
    public uint groupCnount;
    public uint[] groupArr = [];
    public long remainUserCash;
    public long remainUserCashBonus;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        if (eResult != E_RESULT.SUCCESSED)
            return;

        se.Serialize(ref renewalSeq);
        se.Serialize(ref renewalCash);
        se.Serialize(ref receiveToday);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref expireTime);
        se.Serialize(ref groupCnount);
        se.Serialize(ref groupArr, (int)groupCnount);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
    }
}

/// <summary>Names the bot of an escort.</summary>
public sealed class SC_QuestHint() : Packet(CSID.SC_QuestHint)
{
    public uint questIndex;
    public QUEST_TARGET targetType;
    public uint actorId;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref questIndex);
        PackHelper.Serialize(se, ref targetType);
        if (targetType is >= QUEST_TARGET.ESCORT and <= QUEST_TARGET.ESCORT_END or QUEST_TARGET.ESCORT_EVENT)
            se.Serialize(ref actorId);
    }
}

/// <summary>Finishes all listed daily quests for tickets; answered by a forced <see cref="SC_QuestComplete"/>.</summary>
public sealed class CS_DailyQuestClear() : Packet(CSID.CS_DailyQuestClear);
