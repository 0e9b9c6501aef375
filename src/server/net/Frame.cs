using BNLib;

namespace Server;

/// <summary>A message that is serialized already: it no longer changes, and may go to any number of connections.</summary>
internal sealed class Frame : Packet
{
    [ThreadStatic] private static byte[]? scratch;

    private byte[] body;

    private Frame(ushort id, byte[] body) : base(id) => this.body = body;

    public int BodySize => body.Length;

    public static Frame Of(Packet message)
    {
        if (message is Frame frame)
            return frame;
        scratch ??= new byte[PacketBuffer.BUFFER_SIZE];
        return new Frame(message.Id, scratch[GetHeaderSize()..PacketMaker.Serialize(message, scratch)]);
    }

    public override void SerializeBody(Serializer se) => se.Serialize(ref body, body.Length);
}
