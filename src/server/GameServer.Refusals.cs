using BNLib;
using Engine;

namespace Server;

// Requests of features that this server does not have. A client that waits for the reply must not wait in vain.
internal sealed partial class GameServer
{
    private const string RequestPrefix = "CS_", ReplyPrefix = "SC_";

    private readonly HashSet<CSID> reported = [];

    private void AnswerUnknownRequests()
    {
        foreach (var id in Enum.GetValues<CSID>())
        {
            if (id.ToString().StartsWith(RequestPrefix, StringComparison.Ordinal))
                RegisterPacketReceiver<UnreadRequest>(id, (session, _) => AnswerUnknown(session, id));
        }
    }

    private void AnswerUnknown(Session session, CSID id)
    {
        if (reported.Add(id))
            Log.Info($"{id} is not known to this server");
        Refuse(session, id);
    }

    /// <summary>A reply bears its request's name.</summary>
    private static void Refuse(Session session, CSID request)
    {
        if (Enum.TryParse<CSID>(ReplyPrefix + request.ToString()[RequestPrefix.Length..], out var reply))
            session.Send(new EmptyReply(reply));
    }

    private sealed class UnreadRequest() : Packet(default(ushort));

    /// <summary>What a client does not find in a message it reads as zero; as a result, that is a failure.</summary>
    private sealed class EmptyReply(CSID id) : Packet(id);
}
