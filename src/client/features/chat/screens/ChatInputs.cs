using Engine;

/// <summary>A field for chat text. Forbidden characters vanish from it.</summary>
public sealed class ChatInputField : Component
{
    private string m_inputFieldText = "";

    public TextInput m_inputField;

    /// <summary>The player changed the text to one that may stay.</summary>
    public Signal<string> OnAccepted = new();

    /// <summary>He pressed Enter on a text. It is ready to be sent, and the field is empty again.</summary>
    public Signal<string> OnLine = new();

    public string Text
    {
        get => m_inputField.Text;
        set => m_inputField.Text = m_inputFieldText = value;
    }

    /// <summary>The text as it is sent.</summary>
    public string Message => UtilCode.ConvertChatMessage(Text.Trim());

    protected override void WhenCreated()
    {
        m_inputField.OnChange.Add(Accept);
        m_inputField.OnSubmit.Add(Submit);
    }

    private void Accept(string text)
    {
        if (text != m_inputFieldText && !UtilCode.CheckForbiddenKeyword(m_inputField))
            OnAccepted.Raise(m_inputFieldText = text);
    }

    private void Submit(string text)
    {
        if (OnLine.Count == 0)
            return;

        var message = Message;
        Text = "";
        if (message != "")
            OnLine.Raise(message);
    }
}

/// <summary>Records while it is held. Letting go beside it drops the recording.</summary>
public sealed class ChatVoiceButton : Button
{
    private bool m_PointDown;

    public override void WhenPressed(Pointer pointer)
    {
        base.WhenPressed(pointer);
        m_PointDown = true;
        ChatManager.instance.StartVoiceRecoding();
    }

    public override void WhenReleased(Pointer pointer)
    {
        base.WhenReleased(pointer);
        End(Box.Of(Owner).IsAt(pointer.Position));
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        End(send: false);
    }

    private void End(bool send)
    {
        if (m_PointDown && ChatManager.instance.Exists())
            ChatManager.instance.SendVoice(send);
        m_PointDown = false;
    }
}
