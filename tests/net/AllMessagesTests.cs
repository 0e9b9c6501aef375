/*
 * Finds the concrete Packet subclasses of the client by reflection and puts them all through the
 * same checks. New creates each instance, so a message needs a public parameterless constructor.
 * The checks compare ids with names, read back what was written, and bound the memory that a body
 * with absurd counts may take.
 */
using System.Runtime.InteropServices;

namespace Tests.Net;

/// <summary>Every message class of the client, whichever feature it belongs to.</summary>
public class AllMessagesTests
{
    private static readonly Type[] Messages =
        [.. typeof(Packet).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Packet)) && !type.IsAbstract)];

    [Fact]
    public void Each_message_has_the_id_of_its_name() =>
        Assert.All(Messages.Select(New).Where(packet => packet.Id > (ushort)PredefineCommand.PredefinedMax),
            packet => Assert.Equal(packet.GetType().Name, ((CSID)packet.Id).ToString()));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_message_reads_what_it_wrote(bool filled) => Assert.All(Messages, type =>
    {
        var packet = New(type);
        if (filled)
            packet.SerializeBody(new FillingSerializer());
        var frame = Wire.Frame(packet);

        var read = New(type);
        SerializerReader reader = new(frame);
        read.Serialize(reader);

        Assert.Equal(frame.Length, reader.GetOffset());
        Assert.Equal(frame, Wire.Frame(read));
    });

    [Theory]
    [InlineData(16, 64 << 10)]
    [InlineData(PacketBuffer.BUFFER_SIZE - 2, 8 << 20)]
    public void A_message_whose_counts_lie_takes_little_memory(int size, int most) => Assert.All(Messages, type =>
    {
        foreach (var lie in (uint[])[0x00010000, 0x01010101, 0x00000100, uint.MaxValue])
        {
            var body = new byte[size];
            // The lie fills whole groups of four bytes. 0x01010101 and uint.MaxValue read the same
            // from any offset, the other two change with the alignment of the count.
            MemoryMarshal.Cast<byte, uint>(body.AsSpan(0, size & ~3)).Fill(lie);
            // Refusing the body by an exception is as good as reading it, so only the allocations
            // are judged.
            Assert.InRange(Allocations.Of(() => Record.Exception(() => New(type).SerializeBody(new SerializerReader(body))), times: 2), 0, most);
        }
    });

    private static Packet New(Type type) => (Packet)Activator.CreateInstance(type)!;
}
