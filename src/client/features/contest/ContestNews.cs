/// <summary>
/// What the hours of the contests bring is told on the screen once in a few minutes, however many of them begin together. The chat
/// has all of it.
/// </summary>
public static class ContestNews
{
    private const float MessageSeconds = 5;

    /// <summary>A conflict is announced twice five minutes apart, and its last notice a minute before.</summary>
    private static readonly TimeSpan Quiet = TimeSpan.FromMinutes(4.5);

    private static DateTime s_lastTold;

    public static void Tell(string message, string soundKey = "")
    {
        ChatManager.instance.Recv_SC_ChatMessage_System(message);
        if ((NetworkManager.ServerNow - s_lastTold).Duration() < Quiet)
            return;

        NoteTold();
        UI_SystemMessage.Show(message, soundKey, useQueue: true, MessageSeconds);
    }

    /// <summary>A banner has told something in place of a message.</summary>
    public static void NoteTold() => s_lastTold = NetworkManager.ServerNow;
}
