/*
 * Parses a bundle's header once and hands out single entries later by position. The private
 * constructor reads the table, works out each entry's place by adding up lengths, and insists that
 * the last one ends exactly at the end of the stream. A bundle opened from a path keeps a file
 * handle and fetches an entry's bytes when Read asks; one opened from an array keeps that array
 * and gives views into it. Write must put out the fields in the very order in which the
 * constructor takes them.
 */
using System.Text;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>Something to be put into a bundle.</summary>
public readonly record struct BundleEntry(string Path, byte[] Content, bool IsScene = false);

/// <summary>
/// The form of a bundle's file: a mark, the bundle's name, the names of those that it needs, a table of contents, then
/// the contents one after the other. The same contents always give the same bytes.
/// </summary>
internal sealed class BundleFile : IDisposable
{
    private static readonly byte[] Mark = "TRBUNDLE1"u8.ToArray();

    /// <summary>
    /// Either this or memory is set, and Read goes by which; only a handle needs disposing.
    /// </summary>
    private readonly SafeFileHandle? handle;
    private readonly byte[]? memory;

    private BundleFile(Stream stream, SafeFileHandle? handle, byte[]? memory)
    {
        (this.handle, this.memory) = (handle, memory);
        using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        // ReadBytes gives fewer bytes at the end of a stream, so a file shorter than the mark also
        // fails here as no bundle.
        if (!reader.ReadBytes(Mark.Length).AsSpan().SequenceEqual(Mark))
            throw new InvalidDataException("this is no bundle");

        Name = reader.ReadString();
        Dependencies = new string[Count(reader)];
        for (var i = 0; i < Dependencies.Length; i++)
            Dependencies[i] = reader.ReadString();

        Entries = new Entry[Count(reader)];
        var offset = 0L;
        for (var i = 0; i < Entries.Length; i++)
        {
            // Offsets are not in the file: lengths 10, 0 and 5 give offsets 0, 10 and 10, and a
            // total of 15.
            Entries[i] = new(reader.ReadString(), reader.ReadBoolean(), offset, reader.ReadInt32());
            offset += Entries[i].Length;
        }

        Start = stream.Position;
        // Negative lengths are sought separately, since 15 and -5 would add up like a sound 10.
        // Bytes left over at the end are refused as well as missing ones.
        if (Array.Exists(Entries, static entry => entry.Length < 0) || Start + offset != stream.Length)
            throw new InvalidDataException("the bundle is not complete");
    }

    public string Name { get; }
    public string[] Dependencies { get; }
    public Entry[] Entries { get; }
    private long Start { get; }

    /// <exception cref="InvalidDataException">Not a bundle, or cut off.</exception>
    public static BundleFile Open(string path)
    {
        // Whoever patches may replace the file while it is open.
        using var stream = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
        // The stream serves the header only and closes with this method; the handle stays open for
        // Read.
        var handle = File.OpenHandle(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
        try
        {
            return Guarded(() => new BundleFile(stream, handle, null));
        }
        catch
        {
            // No BundleFile exists yet that could own the handle.
            handle.Dispose();
            throw;
        }
    }

    /// <summary>
    /// The array is not copied, so it must stay unchanged while the bundle or a stream from it is
    /// in use.
    /// </summary>
    public static BundleFile Open(byte[] content) => Guarded(() => new BundleFile(new MemoryStream(content), null, content));

    public static void Write(Stream stream, string name, IEnumerable<string> dependencies, IEnumerable<BundleEntry> entries)
    {
        BundleEntry[] sorted = [.. entries.OrderBy(static entry => entry.Path, StringComparer.Ordinal)];
        string[] needed = [.. dependencies.Order(StringComparer.Ordinal)];
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write(Mark);
        writer.Write(name);
        writer.Write(needed.Length);
        foreach (var dependency in needed)
            writer.Write(dependency);

        writer.Write(sorted.Length);
        foreach (var entry in sorted)
        {
            writer.Write(entry.Path);
            writer.Write(entry.IsScene);
            writer.Write(entry.Content.Length);
        }
        // The same order as in the table, or the offsets worked out from the lengths would point
        // at other entries' bytes.
        foreach (var entry in sorted)
            writer.Write(entry.Content);
    }

    public Stream Read(Entry entry)
    {
        if (memory is not null)
            return new MemoryStream(memory, (int)(Start + entry.Offset), entry.Length, writable: false);

        var content = new byte[entry.Length];
        for (var done = 0; done < content.Length;)
        {
            // One call may give less than asked: 10 bytes may come as 6 and then 4. Zero means
            // that the file has ended early.
            var count = RandomAccess.Read(handle!, content.AsSpan(done), Start + entry.Offset + done);
            done += count > 0 ? count : throw new EndOfStreamException($"{Name}: {entry.Path} is cut off");
        }
        return new MemoryStream(content, writable: false);
    }

    public void Dispose() => handle?.Dispose();

    private static BundleFile Guarded(Func<BundleFile> open)
    {
        try
        {
            return open();
        }
        catch (Exception exception) when (exception is EndOfStreamException or FormatException or ArgumentException)
        {
            throw new InvalidDataException("the bundle's table of contents is damaged", exception);
        }
    }

    /// <summary>
    /// Refuses an absurd count before an array of that size is made; Guarded reports it as damage.
    /// </summary>
    private static int Count(BinaryReader reader)
    {
        var count = reader.ReadInt32();
        return count >= 0 && count <= reader.BaseStream.Length ? count : throw new FormatException();
    }

    internal readonly record struct Entry(string Path, bool IsScene, long Offset, int Length);
}
