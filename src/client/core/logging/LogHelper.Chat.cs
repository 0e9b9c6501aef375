using Engine;

public sealed partial class LogHelper
{
    private readonly List<string> m_ChatLogs = [];

    /// <summary>Shows a line in the chat window and keeps it for <see cref="OnApplicationQuit"/>.</summary>
    public void DebugLogChat(string text)
    {
        if (!GameApp.m_isDebugLog)
            return;

        var line = ChatClass.Create(new Chat
        {
            sender = { charNick = "Log" },
            receiver = { type = ChatReceiverType.FIELD },
            message = { type = ChatMessageType.NORMAL, contentType = ChatMessageContentType.STRING, content = text },
        }, isUnique: false);
        if (line is not null && ChatManager.instance.Exists())
            ChatManager.instance.UpdateMessage(line);
        m_ChatLogs.Add(text);
    }

    /// <summary>Adds the lines that were shown to a file beside the data folder.</summary>
    public void OnApplicationQuit()
    {
        if (!GameApp.m_isDebugLog || m_ChatLogs.Count == 0)
            return;

        var revision = GameResourceManager.instance.LoadTable<Revision>(SystemDefine.REVISION_ASSET);
        var number = revision.Exists() ? revision.RevisionNumber : 0;
        File.AppendAllLines($"{UtilCode.platformDataPath}_ChatLog@r{number}_Log.txt", m_ChatLogs);
    }
}
