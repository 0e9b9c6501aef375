/*
 * Runs the client's side of a connection over loopback TCP: connecting, passport, messages, loss
 * and reconnecting. The first test pairs a Connector with a CipheringListener and its ServerActor,
 * while later ones let a RawServer socket send bytes that the test has chosen. Start merely begins
 * a connection, and what follows reaches the RecordingActor as events and numbers. Tests therefore
 * wait in UpdateUntil for a condition on those records before they assert. Connect is the shared
 * way to the point where the line is accepted and "Success" has been heard.
 */
using System.Net.Sockets;
using Engine;

namespace Tests.Net;

public class SessionTests
{
    private const string Host = "127.0.0.1";

    /// <summary>
    /// One connection is taken through its whole life, because the later stages depend on what the
    /// earlier ones left: the counts of events and numbers keep adding up until the final
    /// comparison.
    /// </summary>
    [Fact]
    public void A_connection_from_passport_to_loss_and_back()
    {
        ServerActor server = new();
        RecordingActor client = new();
        CipheringListener listener = new();
        Connector connector = new();
        // Port 0 lets the system pick a free port, so the client has to ask listener.Port for it
        // after Start.
        Assert.True(listener.Start(Host, 0, server, new PacketReceiver()));
        Assert.True(connector.Start(Host, listener.Port, new Session(), client, new PacketReceiver(), null));

        // The server is handed to UpdateUntil as well, since both ends have to make progress here.
        // The two events awaited are "Success" for the line and "PassportSuccess" for the cipher.
        client.UpdateUntil(() => client.Events.Count == 2 && server.Accepted.Count == 1, server);

        server.Accepted[0].Send(new PacketPing());
        client.UpdateUntil(() => client.Count("PongAck") == 1, server);

        // Three threads send through one session at the same time. A number carries its sender and
        // its place, so 2005 is the sixth number of the third thread.
        Thread[] senders = [.. Enumerable.Range(0, 3).Select(sender => new Thread(() =>
        {
            for (var i = 0; i < 100; i++)
                connector.Session!.Send(new Number { value = sender * 1000 + i });
        }))];
        foreach (var thread in senders)
            thread.Start();
        // The threads are not joined. The arrival of 3 * 100 numbers shows that they are done.
        client.UpdateUntil(() => server.Numbers.Count == 300, server);
        // Threads may interleave in any way, but within one sender the order must hold: value /
        // 1000 picks the sender and value % 1000 must count from 0 to 99.
        Assert.All(server.Numbers.GroupBy(value => value / 1000), sent => Assert.Equal(Enumerable.Range(0, 100), sent.Select(value => value % 1000)));

        // The server both announces the end and drops the line: one loss.
        connector.Session!.SetReconnectInfo(7, "pass");
        server.Accepted[0].Send(new BN_CloseNetwork());
        // The announcement alone must bring the loss about, so it is awaited before the socket is
        // closed. A second report caused by the closing would show up in the final list.
        client.UpdateUntil(() => client.Count("Disconnect") == 1, server);
        server.Accepted[0].Close();

        Assert.True(connector.NewReconnect());
        // A reconnection is already under way, so another request is turned down.
        Assert.False(connector.Reconnect());
        // Key and pass were set before the loss and must still be there for the session that
        // reconnects.
        Assert.Equal((7, "pass"), (connector.Session.ReconnectKey, connector.Session.ReconnectPass));
        client.UpdateUntil(() => client.Count("PassportSuccess") == 2, server);
        connector.Session.Send(new Number { value = 5 });
        // The 300 numbers from before the loss plus the one sent over the new line.
        client.UpdateUntil(() => server.Numbers.Count == 301, server);

        connector.SendDisconnect();
        client.UpdateUntil(() => client.Count("Disconnect") == 2, server);
        // Events are sorted by their rank in the list because their order of arrival is not the
        // point here. A name that is not in the list gets -1, sorts to the front and fails the
        // comparison.
        Assert.Equal(["Success", "Success", "PassportSuccess", "PassportSuccess", "PongAck", "Disconnect", "Disconnect"],
            client.Events.OrderBy(name => System.Array.IndexOf(["Success", "PassportSuccess", "PongAck", "Disconnect"], name)));
        listener.Stop();
    }

    /// <summary>What a client makes of a stream: the numbers that reach it, and whether it gives the connection up.</summary>
    [Theory]
    [InlineData("two in one piece", "0A000000 1027 01000000 0A000000 1027 02000000", "1 2", false)]
    [InlineData("cut anywhere", "0A0000 | 00 1027 010000 | 00 0A000000 1027 02000000", "1 2", false)]
    [InlineData("unknown message", "06000000 1127 0A000000 1027 01000000", "1", false)]
    [InlineData("body missing, next frame behind it", "06000000 1027 0A000000 1027 01000000", "0 1", false)]
    [InlineData("unreadable: a list that cannot be there", "0A000000 1227 FFFFFF7F 0A000000 1027 01000000", "1", false)]
    [InlineData("gathered, one cut short, one unreadable", "2C000000 DC50 0400 0A00 0A000000 1027 01000000 0300 010203 0A00 0A000000 1227 FFFFFFFF 0500 0600000010 0A000000 1027 02000000", "1 2", false)]
    [InlineData("no length", "0A000000 1027 01000000 00000000 1027", "1", true)]
    [InlineData("shorter than a header", "05000000 1027", "", true)]
    [InlineData("negative", "FFFFFFFF 1027", "", true)]
    [InlineData("too long", "FFFF0100 1027", "", true)]
    [InlineData("a result that only we may report", "0A000000 0800 00000000 0A000000 1027 01000000", "1", false)]
    [InlineData("closed by the server", "06000000 0A00", "", true)]
    public void Streams_are_cut_into_frames(string name, string pieces, string numbers, bool isLost)
    {
        // Sockets are read on threads that belong to no test.
        var isLogged = false;
        // Log.Written is static and may carry lines of others, so the handler looks for the id of
        // Numbers, the message that the unreadable rows send.
        void Hear(LogLevel level, string text, Exception? failure) => isLogged |= text.Contains("message 10002", StringComparison.Ordinal);
        Log.Written += Hear;

        using RawServer server = new();
        RecordingActor client = new();
        // A gathered packet is a wrapper: its inner frames go to their own receivers, and a
        // receiver for the wrapper itself must not be called.
        client.RegisterPacketReceiver<SC_GatheredPacket>(CSID.SC_GatheredPacket, (_, _) => Assert.Fail("Only its frames count"));
        // Numbers has to be known to the client. Otherwise its frames would be skipped as unknown,
        // like 1127, and their bodies would not be read.
        client.RegisterPacketReceiver<Numbers>(10002, (_, _) => { });
        using var line = Connect(server, client);

        foreach (var piece in pieces.Split('|'))
        {
            // A frame is a little-endian length that counts its own four bytes, a two-byte id and
            // the body: 0A000000 1027 01000000 is 10 bytes, message 10000, value 1. The gathered
            // row has 2C000000, or 44 bytes, holding four pieces of 10, 3, 10 and 5 bytes, each
            // behind a two-byte size.
            line.Send(Wire.Bytes(piece));
            // The pause gives the client time to read one piece before the next arrives, so that a
            // frame really is seen in parts.
            Thread.Sleep(5);
        }
        // TCP keeps the order, so once -1 has arrived, whatever was sent before it has been dealt
        // with. It also proves that the client still reads after a bad frame. Where the connection
        // is given up, nothing could arrive any more, and "Disconnect" is awaited instead.
        if (!isLost)
            line.Send(Wire.Frame(new Number { value = -1 }));

        client.UpdateUntil(() => isLost ? client.Count("Disconnect") > 0 : client.Numbers.Contains(-1));
        Assert.Equal(numbers, string.Join(' ', client.Numbers.Where(value => value >= 0)));
        Assert.Equal(isLost ? ["Disconnect", "Success"] : ["Success"], client.Events.Order(StringComparer.Ordinal));
        Log.Written -= Hear;
        // The row's name is part of the test: rows with "unreadable" in it must log a complaint,
        // and the others must not.
        Assert.Equal(name.Contains("unreadable", StringComparison.Ordinal), isLogged);
    }

    /// <summary>
    /// The switch to the cipher has to happen exactly behind the passport's frame, even when
    /// ciphered bytes were read in the same go.
    /// </summary>
    [Fact]
    public void What_arrives_together_with_the_passport_is_deciphered()
    {
        using RawServer server = new();
        RecordingActor client = new();
        using var line = Connect(server, client);

        SN_Passport passport = new();
        NewXorEncryption cipher = new();
        // Keys the test's own cipher and fills the passport with what the client needs to build
        // its counterpart.
        cipher.MakeKeyPassport(out passport.cipher, out passport.data);
        var first = Wire.Frame(new Number { value = 1 });
        var second = Wire.Frame(new Number { value = 2 });
        cipher.Encrypt(first, 0, first.Length);
        cipher.Encrypt(second, 0, second.Length);
        // The passport goes out in clear with the first number and 3 bytes of the second behind
        // it. That is less than the four bytes of a length, so the rest of the second frame must
        // be deciphered from where the first read ended.
        line.Send([.. Wire.Frame(passport), .. first, .. second[..3]]);
        line.Send(second[3..]);

        client.UpdateUntil(() => client.Numbers.Count == 2);
        Assert.Equal([1, 2], client.Numbers);
    }

    [Fact]
    public void A_cipher_that_nobody_knows_is_a_failed_connection()
    {
        using RawServer server = new();
        RecordingActor client = new();
        using var line = Connect(server, client);
        // The data has its proper length, so the kind of cipher is what the client stumbles over.
        line.Send(Wire.Frame(new SN_Passport { cipher = (EncryptionType)3, data = new byte[SN_Passport.DataLength] }));
        client.UpdateUntil(() => client.Count("Failed") == 1);
        Assert.Equal(["Success", "Failed"], client.Events);
    }

    [Fact]
    public void Reconnections_without_a_passport_count_as_failed_once_each()
    {
        using RawServer server = new();
        RecordingActor client = new();
        Connector connector = new();
        using var line = Connect(server, client, connector);
        // Reconnecting needs a key and a pass. The server here never sends any, so the test sets
        // them itself.
        connector.Session!.SetReconnectInfo(7, "pass");

        // One is given up for the next, one is dropped by the server.
        Assert.True(connector.NewReconnect());
        // This line is accepted and held open without a passport, so the attempt neither succeeds
        // nor breaks off until the next NewReconnect gives it up.
        using var slow = server.Accept();
        client.UpdateUntil(() => client.Count("Success") == 2);
        Assert.True(connector.NewReconnect());
        using var dropped = server.Accept();
        // "Success" tells of the line and not of the passport: one for the first connection and
        // one for each attempt.
        client.UpdateUntil(() => client.Count("Success") == 3);
        dropped.Close();

        // One failure belongs to the attempt given up and one to the line dropped. Neither counts
        // as "Disconnect", since no passport had completed them.
        client.UpdateUntil(() => client.Count("Failed") == 2);
        Assert.False(connector.Session!.IsReconnecting);
        Assert.Equal(0, client.Count("Disconnect"));
    }

    [Fact]
    public void A_refused_connection_reports_once_and_an_unknown_host_at_once()
    {
        int port;
        // The server is disposed at once to get a port on which nobody listens any more.
        using (RawServer closed = new())
            port = closed.Port;
        RecordingActor client = new();
        // Start returns true because the refusal comes later, as an event. A host that cannot be
        // resolved makes Start itself return false.
        Assert.True(new Connector().Start(Host, port, new Session(), client, new PacketReceiver(), null));
        client.UpdateUntil(() => client.Events.Count > 0);
        Assert.Equal(["Failed"], client.Events);

        Assert.False(new Connector().Start("no such host", port, new Session(), client, new PacketReceiver(), null));
    }

    /// <summary>
    /// Returns the server's end of the line, which the caller disposes. A test passes its own
    /// connector when it has to reconnect with it later.
    /// </summary>
    private static Socket Connect(RawServer server, RecordingActor client, Connector? connector = null)
    {
        Assert.True((connector ?? new Connector()).Start(Host, server.Port, new Session(), client, new PacketReceiver(), null));
        var line = server.Accept();
        // Without this, small pieces could be held back and merged, and the cuts that a test makes
        // would be lost.
        line.NoDelay = true;
        client.UpdateUntil(() => client.Count("Success") == 1);
        return line;
    }

    /// <summary>
    /// Id 10002 is 0x2712 and reads 1227 in the streams. The body begins with the count of the
    /// list, so FFFFFF7F claims 2147483647 values in a frame that ends right there.
    /// </summary>
    private sealed class Numbers() : Packet(10002)
    {
        public int[] values = [];

        public override void SerializeBody(Serializer se) => se.SerializeVector(ref values);
    }
}
