using BNLib;

/// <summary>Also the only answer to a claim.</summary>
public sealed partial class SC_GrowAssignmentStatus() : Packet(CSID.SC_GrowAssignmentStatus)
{
    /// <summary>-1 after the last chapter.</summary>
    public int currentChapterIdx;
}

/// <summary>All goals of the chapter are reached.</summary>
public sealed partial class SC_GrowAssignmentChapterComplete() : Packet(CSID.SC_GrowAssignmentChapterComplete)
{
    public int completedChapterIdx;
}

/// <summary>Claims the reward of the current chapter.</summary>
public sealed class CS_GrowAssignmentChapterComplete() : Packet(CSID.CS_GrowAssignmentChapterComplete)
{
    public override void SerializeBody(Serializer se) { }
}
