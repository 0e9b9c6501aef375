using Engine;

/// <summary>A reply goes on with the intent of its request, however slow the line: what it opens or says is what the player has asked for.</summary>
public static class ReplyIntents
{
    /// <summary>By the request's id, that of its reply: the two share a name, but for "CS" and "SC".</summary>
    private static readonly Dictionary<ushort, ushort> s_replies = Enum.GetValues<CSID>()
        .Where(static id => id.ToString().StartsWith("CS_", StringComparison.Ordinal) && Enum.IsDefined(typeof(CSID), ReplyName(id)))
        .ToDictionary(static id => (ushort)id, static id => (ushort)Enum.Parse<CSID>(ReplyName(id)));

    private static readonly Dictionary<ushort, Intent> s_awaited = [];

    public static void Note(Packet request)
    {
        if (Intent.IsOn && s_replies.TryGetValue(request.Id, out var reply))
            s_awaited[reply] = Intent.Current;
    }

    public static Intent Take(Packet reply) => s_awaited.Remove(reply.Id, out var intent) ? intent : Intent.None;

    private static string ReplyName(CSID request) => $"SC{request.ToString()[2..]}";
}
