/// <summary>
/// What was asked while the line broke is asked again when it is back, or a page that has opened meanwhile would stay empty. Only for
/// requests that change nothing on the server; their names tell them.
/// </summary>
public static class LostQuestions
{
    private static readonly string[] s_endings = ["List", "Info", "Board", "Rank", "RankMine", "Ranker", "Search", "Record", "Detail", "Statistics"];

    private static readonly HashSet<ushort> s_questions =
        [.. Enum.GetValues<CSID>().Where(static id => $"{id}" is var name && name.StartsWith("CS_", StringComparison.Ordinal) && s_endings.Any(ending => name.EndsWith(ending, StringComparison.Ordinal))).Select(static id => (ushort)id)];

    /// <summary>The last question of each kind, by the id of its reply, and the line on which it went out.</summary>
    private static readonly Dictionary<ushort, (Packet Question, int Line)> s_unanswered = [];

    public static void Note(Packet request)
    {
        if (s_questions.Contains(request.Id) && ReplyIntents.FindReply(request.Id) is { } reply)
            s_unanswered[reply] = (request, NetworkManager.instance.Line);
    }

    public static void OnReply(Packet reply) => s_unanswered.Remove(reply.Id);

    /// <summary>They were another character's.</summary>
    public static void Forget() => s_unanswered.Clear();

    /// <summary>But for what somebody has asked anew on this line: an old question beside it would bring a part that does not fit.</summary>
    public static void AskAgain()
    {
        // Who has left for the choice of characters would only be refused.
        if (UserDataStorage.AccountInfo.Value.SelectedCharacter is null)
        {
            Forget();
            return;
        }
        foreach (var (question, line) in s_unanswered.Values.ToList())
        {
            if (line < NetworkManager.instance.Line)
                NetworkManager.instance.SendToGameServer(question);
        }
    }
}
