/*
 * Tests the binary patches that turn an old file into a new one, and the rolling checksum. Patch
 * runs DiffPatchGenerator over two byte arrays; Apply runs Patcher on the old bytes and the patch
 * and has to give back the new bytes. Patcher hands back an exception as its result when a patch
 * is bad, so Apply returns it beside the bytes.
 */
using System.Text;

namespace Tests;

public sealed class DeltaTests
{
    private static byte[] Patch(byte[] before, byte[] after, int blockSize = 8, bool deep = false, bool buffered = true)
    {
        using var patch = new MemoryStream();
        new DiffPatchGenerator(blockSize, deep).CreateDiffPatch(new MemoryStream(before), buffered, new MemoryStream(after), buffered, patch);
        return patch.ToArray();
    }

    private static (byte[] Result, Exception? Failure) Apply(byte[] before, byte[] patch)
    {
        using var after = new MemoryStream();
        var failure = Patcher.ApplyPatch(new MemoryStream(before), new MemoryStream(patch), after);
        return (after.ToArray(), failure);
    }

    /// <summary>
    /// Noise hardly repeats itself, so a small patch has to come from copying out of the old file.
    /// The seed gives the same bytes in each run.
    /// </summary>
    private static byte[] Noise(int length, int seed)
    {
        var bytes = new byte[length];
        new System.Random(seed).NextBytes(bytes);
        return bytes;
    }

    [Fact]
    public void Any_file_becomes_any_other_and_what_both_have_costs_little()
    {
        var map = Noise(100_000, 1);
        var words = Encoding.UTF8.GetBytes(string.Join('\n', Enumerable.Range(0, 400).Select(i => $"<Label Text=\"Line {i}\"/>")));
        (byte[] Before, byte[] After, int MostBytes)[] cases =
        [
            ([], [], 0),
            (map, [], 0),
            ([], [1, 2, 3], 4),
            (map, map, 1 + 1 + 4),
            (map, [.. map, .. Noise(300, 2)], 320),
            (map, [.. map[..50_000], 7, .. map[50_000..]], 40),
            (map, [.. map[70_000..], .. map[..70_000]], 40),
            (map, map[^5..], 20),
            (words, [.. "<!-- new -->"u8, .. words[..4000], .. "other"u8, .. words[4100..]], 60),
            ([1, 2, 3], [1, 2, 3], 3),
        ];
        foreach (var (before, after, mostBytes) in cases)
        {
            foreach (var (blockSize, deep, buffered) in ((int, bool, bool)[])[(8, false, true), (32, false, true), (64, false, false), (16, true, true)])
            {
                // The deep search is left to the small inputs, of which words is the largest with
                // about 9,900 bytes.
                if (before.Length > 20_000 && deep)
                    continue;

                var patch = Patch(before, after, blockSize, deep, buffered);
                var (result, failure) = Apply(before, patch);
                Assert.Null(failure);
                Assert.Equal(after, result);
                // The allowance grows with the block size: for one byte inserted into map it is 40
                // + 2 * 8 = 56 bytes at blocks of 8.
                Assert.InRange(patch.Length, 0, mostBytes + blockSize * 2);
            }
        }
    }

    /// <summary>Published patches must stay readable, so their bytes are fixed here.</summary>
    [Fact]
    public void A_patch_has_these_bytes()
    {
        var before = Noise(70_000, 3);
        var literal = Noise(220, 4);
        Assert.Equal([219, .. literal[..219]], Patch([], literal[..219]));
        // Above, 219 was command and length in one byte. At 220 literal bytes the length takes a
        // byte of its own after the command.
        Assert.Equal([220, 220, .. literal], Patch([], literal));
        // A copy: the offset 0x0200 = 512 in two bytes, low byte first, then the length 200 in
        // one.
        Assert.Equal([234, 0x00, 0x02, 200], Patch(before, before[512..712]));
        // Here the offset 0 takes one byte and the length four: 0x00011170 = 70,000.
        Assert.Equal([230 + 2, 0, 0x70, 0x11, 1, 0], Patch(before, before));
        Assert.Equal(before[300..305], Apply(before, [234, 0x2C, 0x01, 5]).Result);
    }

    /// <summary>
    /// The old file has three bytes. The row 5, 1, 2 promises five literal bytes and brings two.
    /// </summary>
    [Theory]
    [InlineData(224)]
    [InlineData(229)]
    [InlineData(246)]
    [InlineData(5, 1, 2)]
    [InlineData(222, 255, 255, 255, 127, 1)]
    [InlineData(223, 255, 255, 255, 255, 255, 255, 255, 255)]
    [InlineData(231, 0)]
    public void A_damaged_patch_fails_without_a_throw(params int[] patch) =>
        Assert.NotNull(Apply([1, 2, 3], [.. patch.Select(value => (byte)value)]).Failure);

    [Fact]
    public void A_rolling_checksum_is_that_of_its_window()
    {
        var bytes = Noise(64, 5);
        var rolling = new RollingChecksum(bytes.AsSpan(0, 16));
        // Byte start - 1 leaves and byte start + 15 enters. At 48 the window ends on byte 63, the
        // last one.
        for (var start = 1; start <= 48; start++)
        {
            rolling.Rotate(bytes[start - 1], bytes[start + 15]);
            Assert.Equal(new RollingChecksum(bytes.AsSpan(start, 16)).Digest, rolling.Digest);
        }
        // Nothing enters here, so the window shrinks to the 15 bytes from 49 on.
        rolling.Rollout(bytes[48]);
        Assert.Equal(new RollingChecksum(bytes.AsSpan(49)).Digest, rolling.Digest);
    }
}
