public struct MileageProgress : ISerializer<MileageProgress>
{
    public int progressIndex;
    public long progressValue;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref progressIndex);
        se.Serialize(ref progressValue);
    }
}

public sealed class SC_MileageInit() : Packet(CSID.SC_MileageInit)
{
    public int[] doneIndex = [];
    public MileageProgress[] progress = [];

    public override void SerializeBody(Serializer se)
    {
        se.SerializeVector(ref doneIndex);
        se.SerializeVector(ref progress);
    }
}

public sealed class SC_MileageProgress() : Packet(CSID.SC_MileageProgress)
{
    public MileageProgress[] progress = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref progress);
}

public sealed class SC_MileageDone() : Packet(CSID.SC_MileageDone)
{
    public int doneIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref doneIndex);
}
