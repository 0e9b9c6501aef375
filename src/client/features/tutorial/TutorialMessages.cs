using BNLib;

/// <summary>Asks to begin a tutorial, or to strike one off without its reward.</summary>
public sealed partial class CS_TutorialStart() : Packet(CSID.CS_TutorialStart)
{
    public int tutorialIndex;
    public bool notRecvReward;
}

/// <summary>The tutorials that the character has still to do.</summary>
public sealed partial class SC_TutorialList() : Packet(CSID.SC_TutorialList)
{
    public ushort remainedTutorialCounts;
    [Count(nameof(remainedTutorialCounts))] public int[] remainedTutorials = [];
}

/// <summary>Answers <see cref="CS_TutorialStart"/> at once: the tutorial is done for the server, and its rewards are given.</summary>
public sealed partial class SC_TutorialComplete() : Packet(CSID.SC_TutorialComplete)
{
    public const int MAX_REWARD = 2;

    public int tutorialIndex;
    public E_RESULT ifFailThenTheReason;

    /// <summary>To be shown at the end.</summary>
    public RewardToInvenResult resultReward;

    /// <summary>What the script hands out on the way.</summary>
    public RewardToInvenResult resultBackground;
}
