/*
 * Checks the bytes that Pack writes and reads against hex strings, which Wire.Text and Wire.Bytes
 * convert. Writes run through the table Written, whose rows share a buffer size of 16 bytes. Reads
 * start from bytes given in the test, or set Offset back to 0 and read what was just pushed. The
 * last test covers the byte fields of BCCConvert, which need no Pack.
 */
namespace Tests.Net;

public class PackTests
{
    /// <summary>
    /// Numbers go out with the low byte first, and a text gets a two-byte length counted in bytes,
    /// so "AB" starts with 04 00. A count above the array's length, or 17 bytes for a buffer of 16,
    /// leaves nothing behind, not even a partial write.
    /// </summary>
    public static TheoryData<string, Action<Pack>> Written => new()
    {
        { "01", pack => pack.Push(true) },
        { "FF", pack => pack.Push((sbyte)-1) },
        { "41 00", pack => pack.Push('A') },
        { "DC 50", pack => pack.Push((ushort)20700) },
        { "01 00 00 00", pack => pack.Push(1) },
        { "FE FF FF FF FF FF FF FF", pack => pack.Push(-2L) },
        { "00 00 80 3F", pack => pack.Push(1f) },
        { "01 00 02 00", pack => pack.Push((short[])[1, 2, 3], 2) },
        { "00 01", pack => pack.Push([false, true], 2) },
        { "", pack => pack.Push((int[])[1], 2) },
        { "", pack => pack.Push(new byte[17], 17) },
        { "04 00 41 00 42 00", pack => pack.Push("AB") },
        { "00 00", pack => pack.Push(null) },
        { "41 42 43 00 00", pack => pack.PushStringA("ABC", 5) },
        { "41 42", pack => pack.PushStringA("ABC", 2) },
        { "3F 00", pack => pack.PushStringA("é", 2) },
    };

    [Theory]
    [MemberData(nameof(Written))]
    public void Values_are_written_in_wire_order_or_not_at_all(string expected, Action<Pack> write)
    {
        var pack = new Pack(new byte[16]);
        write(pack);
        Assert.Equal(expected, Wire.Text(pack.Buffer.AsSpan(0, pack.Offset)));
    }

    [Fact]
    public void What_lies_beyond_the_end_reads_as_zero()
    {
        var pack = new Pack([1, 2]);
        int number = 7;
        var text = "old";
        long[] longs = [7];

        pack.Pop(ref number);
        pack.Pop(ref text);
        pack.Pop(ref longs, 2);

        // Offset moves on past the two bytes there are: 4 for the int, 2 for the text's length and
        // 2 × 8 for the longs.
        Assert.Equal((0, "", 4 + 2 + 16), (number, text, pack.Offset));
        Assert.Equal([0, 0], longs);
    }

    [Fact]
    public void Texts_lose_the_zeros_at_their_end_only()
    {
        var pack = new Pack(Wire.Bytes("08 00 41 00 00 00 42 00 00 00 41 00 42 00 00"));
        string wide = "", narrow = "";
        pack.Pop(ref wide);
        pack.PopStringA(ref narrow, 5);
        Assert.Equal(("A\0B", "A\0B"), (wide, narrow));
    }

    [Fact]
    public void A_text_too_long_for_its_count_is_cut_at_a_whole_character()
    {
        var pack = new Pack(new byte[PacketBuffer.BUFFER_SIZE]);
        // The letters take 65532 bytes and a two-byte length reaches 65535, so one more UTF-16
        // unit would fit. The emoji needs two, and half of it must not go out.
        pack.Push(new string('a', 32766) + "😀 and more");
        pack.Push((byte)7);

        pack.Offset = 0;
        var text = "";
        byte next = 0;
        pack.Pop(ref text);
        pack.Pop(ref next);
        Assert.Equal((new string('a', 32766), 7), (text, next));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    public void An_absurd_count_is_refused_before_anything_is_allocated(int count)
    {
        var array = Array.Empty<int>();
        Assert.Throws<InvalidDataException>(() => new Pack(new byte[16]).Pop(ref array, count));
    }

    [Fact]
    public void Nested_messages_begin_with_their_size_and_kind()
    {
        // With the flag the size field holds the body alone, 44 of 50 bytes. Without it the field
        // holds the whole message, 8 bytes including the 6 in front.
        var withBodySize = new Pack(1, 44, true);
        Assert.Equal((50, 6, "2C 00 00 00 01 00"), (withBodySize.Buffer.Length, withBodySize.Offset, Wire.Text(withBodySize.Buffer.AsSpan(0, 6))));
        Assert.Equal("08 00 00 00 01 00 00 00", Wire.Text(new Pack(1, 8).Buffer));
    }

    [Fact]
    public void Texts_in_byte_fields_end_at_the_first_zero()
    {
        Assert.Equal("AB", BCCConvert.MultiByteToString(Wire.Bytes("41 42 00 43")));
        Assert.Equal("A", BCCConvert.UnicodeToString(Wire.Bytes("41 00 00 00 42 00")));
        // The odd third byte is dropped, and 00 01 is U+0100.
        Assert.Equal("Ā", BCCConvert.UnicodeToString(Wire.Bytes("00 01 42")));
        Assert.Equal("41 42 43", Wire.Text(BCCConvert.StringToByteArray("ABCD", 3)));
        Assert.Equal("41 00 42 00 00 00", Wire.Text(BCCConvert.StringToByteArray_Unicode("AB", 6)));
    }
}
