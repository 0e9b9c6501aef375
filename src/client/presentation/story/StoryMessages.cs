
/// <summary>A character's progress in one chapter; 0 for no episode.</summary>
public partial struct StoryInfo : ISerializer<StoryInfo>
{
    public int chapterIndex;
    public int lastCompleteEpisodeIndex;
    public int lastRecvRewardEpisodeIndex;
    public bool isAlreadyRecvChapterReward;
}

public sealed partial class SC_StoryInit() : Packet(CSID.SC_StoryInit)
{
    public StoryInfo[] storyInfo = [];
}

public sealed partial class CS_StoryComplete() : Packet(CSID.CS_StoryComplete)
{
    public int episodeIdx;

    /// <summary>Pays to read it before its conditions are met.</summary>
    public bool isForce;

    /// <summary>The part of the price that the player has agreed to pay in user cash.</summary>
    public int reqUseUserCash;
}

/// <summary>The amounts are the new totals, also after a free read.</summary>
public sealed partial class SC_StoryComplete() : Packet(CSID.SC_StoryComplete)
{
    public E_RESULT result;
    public int episodeIdx;
    public long retCoin;
    public long retRuby;
    public long retUserCash;
    public long retUserCashBonus;
}

public sealed partial class CS_StoryReward() : Packet(CSID.CS_StoryReward)
{
    public int chapterIdx;

    /// <summary>0 for the chapter's own reward.</summary>
    public int episodeIdx;
}

public sealed partial class SC_StoryReward() : Packet(CSID.SC_StoryReward)
{
    public E_RESULT result;
    public int chapterIdx;
    public int episodeIdx;
    public RewardToInvenResult rewards;
}
