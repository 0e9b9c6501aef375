/*
 * Pins down how messages look as bytes, with real messages and with Sample, which has a field of
 * each interesting kind. Wire turns a message into its frame and the frame into text, while the
 * reader and PacketMaker go the other way. Further checks cover frames that are too short for
 * their content, and the pool that keeps returned messages for reuse.
 */
namespace Tests.Net;

public class MessageTests
{
    /// <summary>
    /// A frame starts with its own length in four bytes, header included, and the id in two, both
    /// little-endian. The last one has 2E, or 46 bytes, and the id 0F 27, or 9999. Its lists begin
    /// with a count in four bytes, its texts with a byte length in two, so "A" is 02 00 41 00.
    /// </summary>
    public static TheoryData<string, Packet> Frames => new()
    {
        { "06 00 00 00 0A 00", new BN_CloseNetwork() },
        { "07 00 00 00 0B 00 01", new SuspendState { isSuspend = true } },
        { "0A 00 00 00 08 00 02 00 00 00", new PacketOnConnectResult { eResult = SessionResult.PassportSuccess } },
        { "0E 00 00 00 DC 50 02 00 01 00 07 01 00 08", new SC_GatheredPacket { buffer = [[7], [8]] } },
        {
            "2E 00 00 00 0F 27 02 02 00 00 00 01 00 00 00 02 00 00 00 01 00 00 00 00 00 "
            + "01 00 00 00 00 00 80 3F 00 00 00 40 00 00 40 40 05 02 00 41 00",
            new Sample { kind = Kind.Second, numbers = [1, 2], names = [""], places = [new Pos3D(1, 2, 3)], market = Market.Five, name = "A" }
        },
    };

    [Theory]
    [MemberData(nameof(Frames))]
    public void A_message_writes_its_frame_and_reads_it_back(string expected, Packet packet)
    {
        var frame = Wire.Frame(packet);
        Assert.Equal(expected, Wire.Text(frame));

        var read = (Packet)Activator.CreateInstance(packet.GetType())!;
        read.Serialize(new SerializerReader(frame));
        Assert.Equal(expected, Wire.Text(Wire.Frame(read)));
    }

    [Fact]
    public void Fields_behind_the_frames_end_are_empty_whatever_the_buffer_still_holds()
    {
        var buffer = new byte[64];
        // The frame ends after 7 bytes, right behind kind. A reader that went on would take 41 41
        // 41 41 for the count of numbers.
        System.Array.Fill(buffer, (byte)0x41);
        Wire.Bytes("07 00 00 00 0F 27 02").CopyTo(buffer, 0);

        var read = PacketMaker.Deserialize<Sample>(buffer);

        Assert.Equal((Kind.Second, "", 0, 0), (read.kind, read.name, read.numbers.Length, read.places.Length));
    }

    /// <summary>
    /// The counts are -1, int.MaxValue, two numbers with room for one, and two places with a single
    /// byte left. The 64 bytes appended let the buffer hold more than the frame, so the frame's
    /// length has to set the limit.
    /// </summary>
    [Theory]
    [InlineData("0B 00 00 00 0F 27 02 FF FF FF FF")]
    [InlineData("0B 00 00 00 0F 27 02 FF FF FF 7F")]
    [InlineData("0F 00 00 00 0F 27 02 02 00 00 00 01 00 00 00")]
    [InlineData("14 00 00 00 0F 27 02 00 00 00 00 00 00 00 00 02 00 00 00 01")]
    public void A_list_that_cannot_be_in_the_frame_is_refused(string frame) =>
        Assert.Throws<InvalidDataException>(() => PacketMaker.Deserialize<Sample>([.. Wire.Bytes(frame), .. new byte[64]]));

    [Fact]
    public void Only_pooled_messages_come_back_oldest_first()
    {
        // Registration has to come first, as the pool keeps only registered types.
        PacketPool.RegisterPooledPacket<Pooled>();
        Pooled first = new(), second = new();
        PacketPool.Return(first);
        PacketPool.Return(second);
        Assert.Same(first, PacketPool.Get<Pooled>());
        Assert.Same(second, PacketPool.Get<Pooled>());
        // Both have been taken out by now, so the pool must supply another instance.
        Assert.NotSame(first, PacketPool.Get<Pooled>());

        var loose = new Sample();
        PacketPool.Return(loose);
        Assert.NotSame(loose, PacketPool.Get<Sample>());
    }

    private sealed class Pooled() : Packet(9998);

    private enum Kind : byte { First, Second = 2 }

    /// <summary>
    /// Based on int, yet written as the single byte 05 because of the attribute, whereas Kind is a
    /// byte by declaration.
    /// </summary>
    [TravelsAsByte]
    private enum Market { Five = 5 }

    private sealed class Sample() : Packet(9999)
    {
        public Kind kind;
        public int[] numbers = [];
        public string[] names = [];
        public Pos3D[] places = [];
        public Market market;
        public string name = "";

        /// <summary>
        /// The order of these calls is the order in the frame, and the expected bytes above depend
        /// on it.
        /// </summary>
        public override void SerializeBody(Serializer se)
        {
            PackHelper.Serialize(se, ref kind);
            se.SerializeVector(ref numbers);
            se.SerializeVector(ref names);
            se.SerializeVector(ref places);
            PackHelper.Serialize(se, ref market);
            se.Serialize(ref name);
        }
    }
}
