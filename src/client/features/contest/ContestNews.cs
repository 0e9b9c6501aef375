/// <summary>
/// What the hours of the contests bring is told on the screen once in a few minutes, however many of them begin together, and only in
/// the fields. The chat has all of it.
/// </summary>
public static class ContestNews
{
    private const float MessageSeconds = 5;

    /// <summary>A conflict is announced twice five minutes apart, and its last notice a minute before.</summary>
    private static readonly TimeSpan Quiet = TimeSpan.FromMinutes(4.5);

    private static DateTime s_lastTold;

    /// <summary>The next map tells again what the last one has told.</summary>
    private static (string Text, DateTime Time) s_lastLine = ("", DateTime.MinValue);

    public static void Tell(string message, string soundKey = "")
    {
        var now = NetworkManager.ServerNow;
        if (message == s_lastLine.Text && (now - s_lastLine.Time).Duration() < TimeSpan.FromMinutes(1))
            return;

        s_lastLine = (message, now);
        ChatManager.instance.Recv_SC_ChatMessage_System(message);
        if ((now - s_lastTold).Duration() < Quiet || !SceneManager.instance.IsFieldScene())
            return;

        NoteTold();
        UI_SystemMessage.Show(message, soundKey, useQueue: true, MessageSeconds);
    }

    /// <summary>A banner has told something in place of a message.</summary>
    public static void NoteTold() => s_lastTold = NetworkManager.ServerNow;
}
