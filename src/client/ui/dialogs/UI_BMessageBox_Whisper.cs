using Engine;

/// <summary>Asks to whom the player wants to whisper.</summary>
public sealed class UI_BMessageBox_Whisper : UIPopup
{
    /// <summary>As long as a name may be.</summary>
    public TextInput m_inputField;

    /// <summary>The name can be typed at once.</summary>
    protected override void WhenStarted() => CanvasSystem.Running?.Pointers.Select(m_inputField.Owner);

    public void OnClick_OK()
    {
        var nickname = m_inputField.Text;
        Close();
        if (nickname.Length > 0)
            ChatManager.instance.Send_CS_ChatCharacterSearch(nickname);
    }

    public void OnClick_Cancel() => Close();
}
