/*
 * Writes a small record to a temporary file and checks that it comes back whole or not at all.
 * Write serializes the fields, encrypts the used part of the buffer and stores it;
 * TryReadBinaryFile undoes this and fills the fields through the same Record method.
 */
using BNLib;

namespace Tests.Core;

[Collection("Host")]
public sealed class LocalFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    private string[] names = ["Boss", "가나"];
    private int version = 7;

    /// <summary>
    /// Hides the class File of System.IO within these tests, which is why that one is written with
    /// its namespace.
    /// </summary>
    private string File => Path.Combine(folder, "record");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_record_comes_back_and_does_not_show_its_content()
    {
        Write();
        // Looks for the name as two-byte characters, with a zero byte after each letter.
        Assert.DoesNotContain("B\0o\0s\0s", System.IO.File.ReadAllText(File), StringComparison.Ordinal);

        (names, version) = ([], 0);
        Assert.True(UtilCode.TryReadBinaryFile(File, Record));
        Assert.Equal(["Boss", "가나"], names);
        Assert.Equal(7, version);
    }

    [Fact]
    public void A_damaged_file_counts_as_absent()
    {
        Write();
        var whole = System.IO.File.ReadAllBytes(File);
        // Tries every shorter length, the empty file included; one byte too many and one flipped
        // bit follow.
        for (var length = 0; length < whole.Length; length++)
            AssertAbsent(whole[..length]);
        AssertAbsent([.. whole, 0]);
        AssertAbsent([(byte)(whole[0] ^ 1), .. whole[1..]]);

        System.IO.File.Delete(File);
        Assert.False(UtilCode.TryReadBinaryFile(File, Record));
    }

    [Fact]
    public void A_failed_write_leaves_the_old_file()
    {
        Write();
        // Asks for 5 bytes out of 4, so the write must throw, and the earlier record must still be
        // readable.
        Assert.ThrowsAny<Exception>(() => UtilCode.WriteBinaryToFile(File, new byte[4], 5));
        Assert.True(UtilCode.TryReadBinaryFile(File, Record));
    }

    [Fact]
    public void Scrambling_chains_the_bytes()
    {
        byte[] data = [0, 0, 0, 9];
        // Only the first 3 bytes are scrambled, so the 9 stays. Decrypt is given no length, hence
        // the cut to those 3 bytes before it.
        UtilCode.Encrypt(data, 3);
        Assert.True(data[0] == data[1] && data[1] == data[2] && data[3] == 9);
        data = data[..3];
        UtilCode.Decrypt(data);
        Assert.Equal(new byte[3], data);
    }

    [Fact]
    public void Each_character_of_each_domain_has_a_file()
    {
        string[] paths =
        [
            UtilCode.GetCharacterFilePath("QuickMsg", false, 1, 1000),
            UtilCode.GetCharacterFilePath("QuickMsg", false, 2, 1000),
            UtilCode.GetCharacterFilePath("QuickMsg", false, 1, 1001),
            UtilCode.GetCharacterFilePath("WhisperList", false, 1, 1000),
        ];
        Assert.Distinct(paths);
        Assert.All(paths, path => Assert.Matches("^[0-9A-F]{8}$", Path.GetFileName(path)));
    }

    /// <summary>
    /// Serves both directions, as the fields go in by reference; their order therefore is the
    /// file's format.
    /// </summary>
    private void Record(Serializer se)
    {
        se.SerializeVector(ref names);
        se.Serialize(ref version);
    }

    private void Write()
    {
        var buffer = new byte[256];
        var writer = new SerializerWriter(buffer);
        Record(writer);
        // The writer's offset is the number of bytes used, so the rest of the 256 is neither
        // encrypted nor stored.
        UtilCode.Encrypt(buffer, writer.GetOffset());
        UtilCode.WriteBinaryToFile(File, buffer, writer.GetOffset());
    }

    private void AssertAbsent(byte[] content)
    {
        System.IO.File.WriteAllBytes(File, content);
        Assert.False(UtilCode.TryReadBinaryFile(File, Record), $"{content.Length} bytes");
    }
}
