namespace BNLib;

/// <summary>
/// A message. Its class lists the fields once, in wire order, in <see cref="SerializeBody"/>; writing and reading run
/// the same list. In front of them every frame has its whole length and the message's id.
/// </summary>
public abstract class Packet(ushort id)
{
    public ushort Id = id;

    protected Packet(CSID id) : this((ushort)id)
    {
    }

    /// <summary>Length of the frame that a received message came in.</summary>
    public int Length;

    public static int GetHeaderSize() => sizeof(int) + sizeof(ushort);
    public static int GetHeaderLengthPos() => 0;
    public static int GetHeaderIdPos() => sizeof(int);

    public void Serialize(Serializer se)
    {
        se.Serialize(ref Length);
        se.Serialize(ref Id);
        SerializeBody(se);
    }

    public virtual void SerializeBody(Serializer se)
    {
    }
}
