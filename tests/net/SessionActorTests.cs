
/*
 * Checks how a SessionActor takes in messages: PushPacket hands it a frame, and Update runs the
 * receivers registered for its kind. Pings are the exception here, since their replies are
 * expected without an Update. Small actors and sessions inside the class record what reaches them.
 * Hooks, receivers registered from another part of a class and pooled packets are covered as well.
 */
namespace Tests.Net;

public partial class SessionActorTests : LoggedTest
{
    private readonly Session session = new();

    [Fact]
    public void A_failing_handler_costs_its_own_message_only()
    {
        RecordingActor actor = new();
        PacketHandler? record = null;
        // The hook takes the place of the receiver and gets the former one through the last
        // argument. It has to call that one itself, or the number isn't recorded.
        Assert.True(actor.InstallPacketReceiverHook(10000, (from, pkt) =>
        {
            if (((Number)pkt).value == 2)
                throw new InvalidOperationException("the second");
            record!(from, pkt);
        }, origin => record = origin));

        Push(actor, 1, 2, 3);
        actor.Update();
        Assert.Equal([1, 3], actor.Numbers);
        Assert.Contains(Logged, text => text.Contains("the second", StringComparison.Ordinal));

        // With the hook gone, the same 2 that failed before is recorded. Kind 10001 had no hook,
        // so removing one there reports false.
        Assert.True(actor.UninstallPacketReceiverHook(10000, record!));
        Push(actor, 2);
        actor.Update();
        Assert.Equal([1, 3, 2], actor.Numbers);
        Assert.False(actor.UninstallPacketReceiverHook(10001, record!));
    }

    [Fact]
    public void A_sleeping_client_says_so_once()
    {
        RecordingActor actor = new();
        SendingSession sending = new();
        void Ping() => actor.PushPacket(sending, 0, Wire.Frame(new PacketPing()));

        Ping();
        actor.SetSuspend();
        Ping();
        Ping();
        actor.SetResume();
        Ping();
        Ping();

        // Five pings give five replies. The first ping after a change is answered with the new
        // state, and the next one gets a plain pong again.
        Assert.Equal(["PacketPong", "SuspendState True", "PacketPong", "SuspendState False", "PacketPong"], sending.Sent);
    }

    [Fact]
    public void Features_add_their_rows_in_files_of_their_own()
    {
        FeatureActor actor = new();
        Push(actor, 4);
        actor.Update();
        Assert.Equal(4, actor.Seen);
    }

    [Fact]
    public void Pooled_messages_cost_nothing_to_receive()
    {
        PacketPool.RegisterPooledPacket<Move>();
        PooledActor actor = new();
        // The frame is built outside the measured part, so its own allocation doesn't count.
        var frame = Wire.Frame(new Move { place = new(1, 2, 3) });

        Assert.Equal(0, Allocations.Of(() =>
        {
            // The messages are pushed in one go before Update hands them back, so up to a hundred
            // can be out of the pool at once.
            for (var i = 0; i < 100; i++)
                actor.PushPacket(session, 10003, frame);
            actor.Update();
        }));
    }

    private void Push(SessionActor actor, params int[] values)
    {
        foreach (var value in values)
            actor.PushPacket(session, 10000, Wire.Frame(new Number { value = value }));
    }

    private sealed class SendingSession : Session
    {
        public readonly List<string> Sent = [];

        public override bool Send(Packet packet)
        {
            Sent.Add(packet is SuspendState state ? $"SuspendState {state.isSuspend}" : packet.GetType().Name);
            return true;
        }
    }

    private sealed partial class FeatureActor : SessionActor
    {
        public int Seen;

        public FeatureActor() => RegisterRows();
    }

    private sealed partial class FeatureActor
    {
        /// <summary>
        /// Nothing calls this method by name; the mark is what lets RegisterRows in the constructor
        /// reach it.
        /// </summary>
        [PacketRows]
        private void NumberRows() => RegisterPacketReceiver<Number>(10000, pkt => Seen = pkt.value);
    }

    private sealed class Move() : Packet(10003)
    {
        public Pos3D place;

        public override void SerializeBody(Serializer se) => place.Serialize(se);
    }

    private sealed class PooledActor : SessionActor
    {
        /// <summary>
        /// Handing the packet back is part of the receiver's job. Without it the pool would run dry
        /// and receiving would allocate.
        /// </summary>
        public PooledActor() => RegisterPacketReceiver<Move>(10003, (_, pkt) => PacketPool.Return(pkt));
    }
}
