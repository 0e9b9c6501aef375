/// <summary>A checksum of a window that moves over a file byte by byte.</summary>
public struct RollingChecksum
{
    /// <summary>Makes zeros count.</summary>
    private const ulong BYTE_OFFSET = 1;

    private ulong m_S1, m_S2;

    public RollingChecksum(ReadOnlySpan<byte> buffer) => Update(buffer);

    public ulong Count { get; private set; }

    public readonly int Digest => (int)(m_S2 << 16 | m_S1 & 0xFFFF);

    public void Update(ReadOnlySpan<byte> buffer)
    {
        foreach (var value in buffer)
        {
            m_S1 += value + BYTE_OFFSET;
            m_S2 += m_S1;
        }
        Count += (ulong)buffer.Length;
    }

    /// <summary>Moves the window on by one byte.</summary>
    public void Rotate(byte left, byte entered)
    {
        m_S1 += (ulong)(entered - left);
        m_S2 += m_S1 - Count * (left + BYTE_OFFSET);
    }

    /// <summary>Makes the window shorter by its first byte.</summary>
    public void Rollout(byte left)
    {
        m_S1 -= left + BYTE_OFFSET;
        m_S2 -= Count * (left + BYTE_OFFSET);
        Count--;
    }
}
