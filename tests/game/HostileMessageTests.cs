/*
 * Sends the client, in one walk, nearly every server message with three kinds of broken body, and
 * checks after each that the client still handles the next message. Deliver does this with a
 * server time that follows the broken message: if the client takes over the new time, it has
 * survived. At the end no screen lock may be left.
 */
using Engine;
using Server;
using Tests.Net;

namespace Tests;

/// <summary>What a broken or hostile server can do to a client in a field.</summary>
public class HostileMessageTests
{
    /// <summary>
    /// The length in bytes of a body filled with 255. A two-byte count read from it is 65535, far
    /// more than the bytes that follow.
    /// </summary>
    private const int ImpossibleCounts = 600;

    /// <summary>
    /// Found by reflection, so a new message is covered without a change here, but it needs a
    /// constructor without parameters.
    /// </summary>
    private static readonly Type[] Messages =
    [
        .. typeof(Packet).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Packet)) && !type.IsAbstract && type.Name.StartsWith("SC_")),
    ];

    [Fact]
    public void A_malformed_message_costs_at_most_itself() => Walk.Run(MalformedMessages);

    private static void MalformedMessages()
    {
        using var walk = Walk.InField();
        // Frames that cannot be read, and a figure that nobody could show.
        walk.Expect(nameof(SessionActor));
        walk.Expect("no template for characters of the class");
        walk.Expect("AccessItems is null");
        var time = NetworkManager.instance.serverTime.LoginEpochTime;
        foreach (var message in Messages.Select(static type => (Packet)Activator.CreateInstance(type)!))
        {
            // Half of them choose a character that there is not, or another server, which ends the game by right.
            if (message is SC_CharacterSelect or SC_ChangeServer)
                continue;

            var body = BodyOf(message);
            Deliver(message, "an empty body", []);
            Deliver(message, "half its body", body[..(body.Length / 2)]);
            Deliver(message, "impossible counts", [.. Enumerable.Repeat(byte.MaxValue, ImpossibleCounts)]);
        }

        walk.StepSeconds(6);
        Assert.Null(Loaded.First<UI_ScreenLock>());
        walk.Keep("After");

        void Deliver(Packet message, string fault, byte[] body)
        {
            // Each delivery gets a time of its own, so an earlier success cannot pass for this
            // one.
            time++;
            walk.Server.Run(world =>
            {
                var player = world.Players[0];
                player.Send(new RawMessage(message.Id, body));
                player.Send(new SC_ServerTime { serverTime = time });
            });
            walk.Step(2);
            Assert.True(NetworkManager.instance.serverTime.LoginEpochTime == time, $"nothing is handled after {message.GetType().Name} with {fault}");
        }
    }

    private static byte[] BodyOf(Packet message)
    {
        message.SerializeBody(new FillingSerializer());
        return Wire.Frame(message)[Packet.GetHeaderSize()..];
    }

    /// <summary>
    /// Carries the id of another message but writes the given bytes as they are, so the body need
    /// not fit the id.
    /// </summary>
    private sealed class RawMessage(ushort id, byte[] body) : Packet(id)
    {
        public override void SerializeBody(Serializer se) => se.Serialize(ref body, body.Length);
    }
}
