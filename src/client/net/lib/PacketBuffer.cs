namespace BNLib;

/// <summary>The fixed room that a session sends from and receives into.</summary>
public sealed class PacketBuffer
{
    public const int BUFFER_SIZE = 131072;
    public const int BUFFER_MASK = BUFFER_SIZE - 1;

    public byte[] Buffer { get; } = new byte[BUFFER_SIZE];

    /// <summary>How far the buffer is filled.</summary>
    public int Offset { get; set; }

    public int LeftBufferSize => BUFFER_SIZE - Offset;

    public void Reset() => Offset = 0;
}
