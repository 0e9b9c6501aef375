using BNLib;

/// <summary>
/// What was asked while the line broke is asked again when it is back, or a page that has opened meanwhile would stay empty. Only for
/// requests that change nothing on the server; their names tell them.
/// </summary>
public static class LostQuestions
{
    private static readonly string[] s_endings = ["List", "Info", "Board", "Rank", "RankMine", "Ranker", "Search", "Record", "Detail", "Statistics"];

    private static readonly HashSet<ushort> s_questions =
        [.. Enum.GetValues<CSID>().Where(static id => $"{id}" is var name && name.StartsWith("CS_", StringComparison.Ordinal)
            && s_endings.Any(ending => name.EndsWith(ending, StringComparison.Ordinal))).Select(static id => (ushort)id)];

    /// <summary>In their order, with the id of their reply and the line on which they went out. A page may ask several of a kind, such as for two rankings.</summary>
    private static readonly List<(ushort Reply, Packet Request, int Line)> s_unanswered = [];

    public static void Note(Packet request)
    {
        if (!s_questions.Contains(request.Id) || ReplyIntents.FindReply(request.Id) is not { } reply)
            return;

        // Who gets no answer presses again. And beside what is asked anew on this line, an old question would bring a part that does not fit.
        var line = NetworkManager.instance.Line;
        s_unanswered.RemoveAll(question => question.Reply == reply && (question.Line < line || question.Request.Id == request.Id && Frame(question.Request).SequenceEqual(Frame(request))));
        s_unanswered.Add((reply, request, line));
    }

    public static void OnReply(Packet reply)
    {
        for (var i = 0; i < s_unanswered.Count; i++)
        {
            if (s_unanswered[i].Reply != reply.Id)
                continue;
            s_unanswered.RemoveAt(i);
            return;
        }
    }

    /// <summary>They were another character's.</summary>
    public static void Forget() => s_unanswered.Clear();

    public static void AskAgain()
    {
        // Who has left for the choice of characters would only be refused.
        if (UserDataStorage.AccountInfo.Value.SelectedCharacter is null)
        {
            Forget();
            return;
        }
        foreach (var (_, question, line) in s_unanswered.ToList())
        {
            if (line < NetworkManager.instance.Line)
                NetworkManager.instance.SendToGameServer(question);
        }
    }

    private static byte[] Frame(Packet request)
    {
        var buffer = new byte[PacketBuffer.BUFFER_SIZE];
        return buffer[..PacketMaker.Serialize(request, buffer)];
    }
}
