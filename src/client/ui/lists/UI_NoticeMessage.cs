using System.Numerics;
using Engine;

/// <summary>A strip through which the server's notices run, one after the other. It hides when there are none left.</summary>
[PlainTemplate(false)]
public class UI_NoticeMessage : UIBase
{
    private readonly Queue<ChatClass> m_Chats = [];

    /// <summary>On their way, the foremost first.</summary>
    private readonly List<TextChat> m_Texts = [];
    private readonly Stack<TextChat> m_PendingTexts = [];

    public TextChat m_TextBoxProto;

    /// <summary>Units a second.</summary>
    public float m_Speed = 100;

    /// <summary>Room between two notices, at least.</summary>
    public float m_Gap = 100;

    public static void Show(ChatClass chat) => UIManager.instance.GetOrNewAsync<UI_NoticeMessage>((_, screen) =>
    {
        var strip = (UI_NoticeMessage)screen;
        strip.SetActiveObject(true);
        strip.AddMessage(chat);
    });

    public void AddMessage(ChatClass chat) => m_Chats.Enqueue(chat);

    /// <summary>Sends the next notice on its way; false when none waits.</summary>
    public bool AddText()
    {
        if (!m_Chats.TryDequeue(out var chat))
            return false;

        var text = GetTextChat();
        text.SetText(text.GetTextChatContents(chat.textChat, false), null);
        m_Texts.Add(text);
        return true;
    }

    /// <summary>Puts the foremost one by.</summary>
    public void RemoveText()
    {
        var text = m_Texts[0];
        m_Texts.RemoveAt(0);
        text.Owner.Active = false;
        m_PendingTexts.Push(text);
    }

    /// <summary>An idle text, at the right edge.</summary>
    public TextChat GetTextChat()
    {
        var text = m_PendingTexts.TryPop(out var idle) ? idle : m_TextBoxProto.Owner.Copy(Owner).Get<TextChat>()!;
        text.Box.Place = text.Box.Place with { X = rectTransform.Width };
        text.Owner.Active = true;
        return text;
    }

    public override void OnAwake() => m_TextBoxProto.Owner.Active = false;

    protected override void EachFrame()
    {
        if (m_Texts.Count == 0)
        {
            if (!AddText())
                SetActiveObject(false);
            return;
        }

        foreach (var text in m_Texts)
            text.Box.Place -= new Vector2(m_Speed * Clock.Delta, 0);

        if (EndOf(m_Texts[0]) < 0)
            RemoveText();
        if (m_Texts.Count > 0 && EndOf(m_Texts[^1]) + m_Gap < rectTransform.Width)
            AddText();
    }

    private static float EndOf(TextChat text) => text.Box.Place.X + text.Box.Width;
}
