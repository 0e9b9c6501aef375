/*
 * Measures four small paths: calling listeners, borrowing pooled collections, walking a dictionary
 * and receiving a pooled packet. Fill prepares their data before anything is measured. For the
 * packet it registers Move with the pool and writes one into frame, whose bytes each call pushes
 * to the receiver again.
 */
using BenchmarkDotNet.Attributes;
using BNLib;

namespace Benchmarks;

/// <summary>What happens many times a frame all over the game. Once warm, none of it allocates.</summary>
[MemoryDiagnoser]
public class CoreBenchmarks
{
    private readonly XAction<int> changed = new();
    private readonly Dictionary<int, string> names = [];
    private readonly Session session = new();
    private readonly Receiver receiver = new();
    private readonly byte[] frame = new byte[64];
    private int sum;

    [GlobalSetup]
    public void Fill()
    {
        // Each of the ten listeners adds the value it gets, so one Do(1) raises sum by 10.
        for (var i = 0; i < 10; i++)
            changed.Add(value => sum += value);
        for (var i = 0; i < 100; i++)
            names.Add(i, "name");
        PacketPool.RegisterPooledPacket<Move>();
        PacketMaker.Serialize(new Move { place = new(1, 2, 3) }, frame);
    }

    [Benchmark]
    public void Call_ten_listeners() => changed.Do(1);

    [Benchmark]
    public int Borrow_a_list_and_a_stack()
    {
        // The scope ends with the method and covers the list only; the stack has to be released by
        // hand.
        using var scope = new ListPoolScope<int>(out var list);
        var stack = StackPool<int>.Get();
        list.Add(1);
        stack.Push(1);
        StackPool<int>.Release(stack);
        return list.Count;
    }

    [Benchmark]
    public int Walk_a_dictionary()
    {
        // The ids 0 to 99 add 4,950 per call. Returning sum keeps the loop from being optimized
        // away.
        foreach (var (id, _) in names.AsEnumerable())
            sum += id;
        return sum;
    }

    /// <summary>From its bytes to its receiver, as between the thread of the socket and that of the game.</summary>
    [Benchmark]
    public void Receive_a_pooled_message()
    {
        receiver.PushPacket(session, Move.Number, frame);
        receiver.Update();
    }

    private sealed class Move() : Packet(Number)
    {
        public const ushort Number = 10003;

        public Pos3D place;

        public override void SerializeBody(Serializer se) => place.Serialize(se);
    }

    private sealed class Receiver : SessionActor
    {
        /// <summary>
        /// Handing the packet back lets the pool give it out again for a later message.
        /// </summary>
        public Receiver() => RegisterPacketReceiver<Move>(Move.Number, static (_, move) => PacketPool.Return(move));
    }
}
