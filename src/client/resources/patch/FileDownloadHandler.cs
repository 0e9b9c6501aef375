using System.Security.Cryptography;
using Engine;

/// <summary>
/// Takes a download into a file beside its place, and moves it there only if it is exactly what the published list says.
/// Until then whatever was installed stays, whether the line breaks, the disk is full or the program is killed.
/// </summary>
public sealed class FileDownloadHandler(string path, long size, byte[] hash) : WebSink
{
    public const string UnfinishedExtension = ".part";

    /// <summary>Seconds without a byte after which a download is given up.</summary>
    private const float Patience = 3;

    private readonly string unfinished = path + UnfinishedExtension;
    private readonly IncrementalHash digest = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
    private FileStream? file;
    private long received;

    /// <summary>Begins to fetch; the call's error says what was wrong with the file.</summary>
    public static WebCall Fetch(string address, string path, long size, byte[] hash)
    {
        var call = WebCall.Get(address);
        (call.Sink, call.Patience) = (new FileDownloadHandler(path, size, hash), Patience);
        return call.Send();
    }

    public override void Begin(long length)
    {
        if (length >= 0 && length != size)
            throw new InvalidDataException($"{length} bytes where {size} are published");

        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Without a buffer: a full disk is noticed here, not when the file is closed.
        file = File.Create(unfinished, bufferSize: 0);
    }

    public override bool Receive(ReadOnlySpan<byte> data)
    {
        received += data.Length;
        if (received > size)
            throw new InvalidDataException($"more than the {size} bytes that are published");

        digest.AppendData(data);
        file!.Write(data);
        return true;
    }

    public override void End(bool complete)
    {
        using var _ = digest;
        if (file is null)
            return;

        file.Dispose();
        if (complete && received == size && digest.GetHashAndReset().AsSpan().SequenceEqual(hash))
        {
            File.Move(unfinished, path, overwrite: true);
            return;
        }

        File.Delete(unfinished);
        if (complete)
            throw new InvalidDataException("not the file that is published");
    }
}
