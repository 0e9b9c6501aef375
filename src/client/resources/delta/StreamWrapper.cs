/// <summary>A file to be read at any place, from the disk or held whole in memory. The stream itself stays open.</summary>
public sealed class StreamWrapper : IDisposable
{
    /// <summary>The most that is moved at once.</summary>
    private const int STREAM_IO_CHUNK_SIZE = 32768;

    private readonly byte[] chunk = new byte[STREAM_IO_CHUNK_SIZE];
    private Stream? m_Stream;
    private byte[]? m_Buffer;
    private long m_Position;

    public StreamWrapper(Stream stream, bool buffered)
    {
        m_Length = stream.Length;
        m_Stream = stream;
        if (!buffered)
            return;

        var before = stream.Position;
        stream.Position = 0;
        m_Buffer = new byte[m_Length];
        stream.ReadExactly(m_Buffer);
        stream.Position = before;
        m_Stream = null;
    }

    public long m_Length { get; }
    public long Position => m_Position;

    public int Read(Span<byte> target)
    {
        var count = (int)Math.Clamp(m_Length - m_Position, 0, target.Length);
        if (m_Buffer is not null)
        {
            m_Buffer.AsSpan((int)m_Position, count).CopyTo(target);
        }
        else
        {
            m_Stream!.Position = m_Position;
            count = m_Stream.ReadAtLeast(target[..count], count, throwOnEndOfStream: false);
        }
        m_Position += count;
        return count;
    }

    /// <summary>−1 at the end.</summary>
    public int ReadByte()
    {
        if (m_Buffer is not null)
            return m_Position < m_Length ? m_Buffer[m_Position++] : -1;

        Span<byte> one = stackalloc byte[1];
        return Read(one) == 1 ? one[0] : -1;
    }

    public long Seek(long position) => m_Position = Math.Clamp(position, 0, m_Length);

    /// <summary>Writes as many of the bytes as there are, and stays behind them.</summary>
    public long WriteTo(long position, Stream target, long count)
    {
        Seek(position);
        var left = count;
        while (left > 0 && Read(chunk.AsSpan(0, (int)Math.Min(left, chunk.Length))) is > 0 and var moved)
        {
            target.Write(chunk, 0, moved);
            left -= moved;
        }
        return count - left;
    }

    /// <summary>As <see cref="WriteTo"/>, and returns to where it was.</summary>
    public void CopyTo(long position, Stream target, long count)
    {
        var before = m_Position;
        WriteTo(position, target, count);
        m_Position = before;
    }

    public void Dispose() => (m_Stream, m_Buffer) = (null, null);
}
