namespace BNLib;

/// <summary>
/// A message: a partial class whose fields stand in wire order. <see cref="SerializeBody"/>, which both writes and reads
/// them, is generated; only a message that travels otherwise has its own. In front of the fields every frame has its
/// whole length and the message's id.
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
