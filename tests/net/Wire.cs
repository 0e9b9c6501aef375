namespace Tests.Net;

/// <summary>Bytes as tests write them: "0A 00 FF".</summary>
internal static class Wire
{
    public static byte[] Bytes(string text) => Convert.FromHexString(text.Replace(" ", "", StringComparison.Ordinal));

    public static string Text(ReadOnlySpan<byte> bytes) => string.Join(' ', Convert.ToHexString(bytes).Chunk(2).Select(pair => new string(pair)));

    /// <summary>The whole frame of a message.</summary>
    public static byte[] Frame(Packet packet)
    {
        var buffer = new byte[PacketBuffer.BUFFER_SIZE];
        return buffer[..PacketMaker.Serialize(packet, buffer)];
    }
}
