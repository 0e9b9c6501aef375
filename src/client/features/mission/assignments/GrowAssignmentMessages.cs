using BNLib;

/// <summary>Also the only answer to a claim.</summary>
public sealed class SC_GrowAssignmentStatus() : Packet(CSID.SC_GrowAssignmentStatus)
{
    /// <summary>-1 after the last chapter.</summary>
    public int currentChapterIdx;

    public override void SerializeBody(Serializer se) => se.Serialize(ref currentChapterIdx);
}

/// <summary>All goals of the chapter are reached.</summary>
public sealed class SC_GrowAssignmentChapterComplete() : Packet(CSID.SC_GrowAssignmentChapterComplete)
{
    public int completedChapterIdx;

    public override void SerializeBody(Serializer se) => se.Serialize(ref completedChapterIdx);
}

/// <summary>Claims the reward of the current chapter.</summary>
public sealed class CS_GrowAssignmentChapterComplete() : Packet(CSID.CS_GrowAssignmentChapterComplete)
{
    public override void SerializeBody(Serializer se) { }
}
