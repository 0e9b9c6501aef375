
/// <summary>A character's progress in one chapter; 0 for no episode.</summary>
public struct StoryInfo : ISerializer<StoryInfo>
{
    public int chapterIndex;
    public int lastCompleteEpisodeIndex;
    public int lastRecvRewardEpisodeIndex;
    public bool isAlreadyRecvChapterReward;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref chapterIndex);
        se.Serialize(ref lastCompleteEpisodeIndex);
        se.Serialize(ref lastRecvRewardEpisodeIndex);
        se.Serialize(ref isAlreadyRecvChapterReward);
    }
}

public sealed class SC_StoryInit() : Packet(CSID.SC_StoryInit)
{
    public StoryInfo[] storyInfo = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref storyInfo);
}

public sealed class CS_StoryComplete() : Packet(CSID.CS_StoryComplete)
{
    public int episodeIdx;

    /// <summary>Pays to read it before its conditions are met.</summary>
    public bool isForce;

    /// <summary>The part of the price that the player has agreed to pay in user cash.</summary>
    public int reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref episodeIdx);
        se.Serialize(ref isForce);
        se.Serialize(ref reqUseUserCash);
    }
}

/// <summary>The amounts are the new totals, also after a free read.</summary>
public sealed class SC_StoryComplete() : Packet(CSID.SC_StoryComplete)
{
    public E_RESULT result;
    public int episodeIdx;
    public long retCoin;
    public long retRuby;
    public long retUserCash;
    public long retUserCashBonus;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref episodeIdx);
        se.Serialize(ref retCoin);
        se.Serialize(ref retRuby);
        se.Serialize(ref retUserCash);
        se.Serialize(ref retUserCashBonus);
    }
}

public sealed class CS_StoryReward() : Packet(CSID.CS_StoryReward)
{
    public int chapterIdx;

    /// <summary>0 for the chapter's own reward.</summary>
    public int episodeIdx;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref chapterIdx);
        se.Serialize(ref episodeIdx);
    }
}

public sealed class SC_StoryReward() : Packet(CSID.SC_StoryReward)
{
    public E_RESULT result;
    public int chapterIdx;
    public int episodeIdx;
    public RewardToInvenResult rewards;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref chapterIdx);
        se.Serialize(ref episodeIdx);
        rewards.Serialize(se);
    }
}
