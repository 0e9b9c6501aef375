public partial struct MileageProgress : ISerializer<MileageProgress>
{
    public int progressIndex;
    public long progressValue;
}

public sealed partial class SC_MileageInit() : Packet(CSID.SC_MileageInit)
{
    /// <summary>
    /// Starts as an empty array, so a newly made packet can be looped over without a null check.
    /// </summary>
    public int[] doneIndex = [];
    public MileageProgress[] progress = [];
}

public sealed partial class SC_MileageProgress() : Packet(CSID.SC_MileageProgress)
{
    public MileageProgress[] progress = [];
}

public sealed partial class SC_MileageDone() : Packet(CSID.SC_MileageDone)
{
    public int doneIndex;
}
