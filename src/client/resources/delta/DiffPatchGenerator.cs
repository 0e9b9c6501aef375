/*
 * Builds a binary patch in two passes. CreateSignatures reads the old file and files its blocks
 * under their rolling checksums; CreateDiffCommands then slides a window over the new file and
 * asks Find for an equal block. A hit becomes a copy command, lengthened by CountEqual, and a byte
 * without one becomes an add command. Both passes share the old file's wrapper, whose position
 * Find and CountEqual move at will, while the new file must stand just behind the window at each
 * turn.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

/// <summary>
/// Compares two files and writes what makes the new one out of the old one. It cuts the old file into blocks, then moves a
/// window over the new file and looks for a block with the window's checksum.
/// </summary>
public sealed class DiffPatchGenerator(int blockSize, bool useDeepSearch)
{
    private const int DEFAULT_BLOCK_SIZE = 8;

    /// <summary>Longer blocks are compared by their digests.</summary>
    private const int STRONG_HASH_SIZE = SHA256.HashSizeInBytes;

    private readonly record struct BlockSignature(long StartPosition, int Length, byte[]? StrongChecksum);

    private readonly int m_BlockSize = Math.Max(DEFAULT_BLOCK_SIZE, blockSize);
    private long m_TotalProgressByte;

    /// <summary>Told how far it is, from 0 to 1.</summary>
    public event Action<float>? OnProgress;

    /// <summary>
    /// Deep search compares bytes whatever the size. Otherwise a block size of 32 still compares
    /// bytes and 33 is the first to use digests, which spares Find a read of the old file.
    /// </summary>
    private bool HasStrongHasher => !useDeepSearch && m_BlockSize > STRONG_HASH_SIZE;

    public void CreateDiffPatch(Stream oldStream, bool bufferOld, Stream newStream, bool bufferNew, Stream patchStream)
    {
        using var oldFile = new StreamWrapper(oldStream, bufferOld);
        using var newFile = new StreamWrapper(newStream, bufferNew);
        using var writer = new BinaryWriter(patchStream, Encoding.UTF8, leaveOpen: true);
        // Set before either pass, because Report divides by it. Two empty files make it 0, but
        // then neither loop runs and Report is not called.
        m_TotalProgressByte = oldFile.m_Length + newFile.m_Length;
        CreateDiffCommands(CreateSignatures(oldFile), oldFile, newFile, new(writer, newFile));
        OnProgress?.Invoke(1);
    }

    /// <summary>The blocks of the old file by checksum; with deep search one begins at every byte.</summary>
    private Dictionary<int, List<BlockSignature>> CreateSignatures(StreamWrapper oldFile)
    {
        var signatures = new Dictionary<int, List<BlockSignature>>();
        var window = new byte[m_BlockSize];
        var length = oldFile.Read(window);
        var checksum = new RollingChecksum(window.AsSpan(0, length));
        for (var start = 0L; length > 0;)
        {
            // One lookup both finds and adds the entry. The reference holds only until the
            // dictionary changes, so it is used up at once.
            ref var sameDigest = ref CollectionsMarshal.GetValueRefOrAddDefault(signatures, checksum.Digest, out _);
            (sameDigest ??= []).Add(new(start, length, StrongChecksum(window.AsSpan(0, length))));
            Report(oldFile.Position);
            // With blocks of 8 and an old file of 10 bytes, deep search gets here with starts 0, 1
            // and 2; otherwise there is a block of 8 at 0 and one of 2 at 8.
            if (oldFile.Position >= oldFile.m_Length)
                break;

            if (useDeepSearch)
            {
                Shift(window, (byte)oldFile.ReadByte(), ref checksum);
                start++;
            }
            else
            {
                start += length;
                length = oldFile.Read(window);
                checksum = new(window.AsSpan(0, length));
            }
        }
        return signatures;
    }

    private void CreateDiffCommands(
        Dictionary<int, List<BlockSignature>> signatures, StreamWrapper oldFile, StreamWrapper newFile, DiffCommandHandler commands)
    {
        var window = new byte[m_BlockSize];
        var length = newFile.Read(window);
        var checksum = new RollingChecksum(window.AsSpan(0, length));
        for (var position = 0L; length > 0;)
        {
            Report(oldFile.m_Length + position);
            if (Find(signatures, checksum.Digest, window.AsSpan(0, length), oldFile) is { } block)
            {
                // The new file stands just behind the window, so counting goes on from the ends of
                // both blocks. It is left at position + matched, where the next window is read.
                var matched = block.Length + CountEqual(oldFile, block.StartPosition + block.Length, newFile);
                commands.SetCopyCommand(block.StartPosition, matched);
                position += matched;
                length = newFile.Read(window);
                checksum = new(window.AsSpan(0, length));
                continue;
            }

            // Only the first byte of the window is given up; the others may still begin a match.
            commands.SetAddCommand(position++, 1);
            if (newFile.ReadByte() is >= 0 and var next)
            {
                Shift(window, (byte)next, ref checksum);
                continue;
            }

            // At the end of the new file the window shrinks instead of moving, so that its tail
            // can still match a short last block. The checksum goes first, as the copy overwrites
            // the byte that leaves.
            checksum.Rollout(window[0]);
            window.AsSpan(1, --length).CopyTo(window);
        }
        commands.EmitCommand();
    }

    private BlockSignature? Find(
        Dictionary<int, List<BlockSignature>> signatures, int digest, ReadOnlySpan<byte> window, StreamWrapper oldFile)
    {
        if (!signatures.TryGetValue(digest, out var candidates))
            return null;

        var strong = StrongChecksum(window);
        var bytes = new byte[strong is null ? window.Length : 0];
        foreach (var block in candidates)
        {
            // Equal checksums do not prove equal lengths, and the old file's last block may be
            // shorter than the rest.
            if (block.Length != window.Length)
                continue;

            if (strong is null)
            {
                oldFile.Seek(block.StartPosition);
                oldFile.Read(bytes);
            }
            if (strong is null ? window.SequenceEqual(bytes) : strong.AsSpan().SequenceEqual(block.StrongChecksum))
                return block;
        }
        return null;
    }

    /// <summary>How far both files go on alike; the new one then stands where they part.</summary>
    private static long CountEqual(StreamWrapper oldFile, long oldPosition, StreamWrapper newFile)
    {
        oldFile.Seek(oldPosition);
        for (var count = 0L; ; count++)
        {
            // Noted before reading, because the byte that differs is consumed by the comparison
            // and must be read again as part of the next window.
            var before = newFile.Position;
            var next = newFile.ReadByte();
            if (next >= 0 && next == oldFile.ReadByte())
                continue;

            newFile.Seek(before);
            return count;
        }
    }

    private static void Shift(byte[] window, byte next, ref RollingChecksum checksum)
    {
        checksum.Rotate(window[0], next);
        window.AsSpan(1).CopyTo(window);
        window[^1] = next;
    }

    private byte[]? StrongChecksum(ReadOnlySpan<byte> block) => HasStrongHasher ? SHA256.HashData(block) : null;

    /// <summary>
    /// The old file counts first, then the new one: with 100 and 300 bytes, position 150 in the new
    /// file gives 250 / 400 = 0.625.
    /// </summary>
    private void Report(long done) => OnProgress?.Invoke((float)done / m_TotalProgressByte);
}
