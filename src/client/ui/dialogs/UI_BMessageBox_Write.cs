using Engine;

/// <summary>Writes a mail to another player.</summary>
public sealed class UI_BMessageBox_Write : UIPopup
{
    /// <summary>The mail handed on last: the same one does not go to the same player twice in a row.</summary>
    private static (string Receiver, string Text) last = ("", "");

    private long m_userNo, m_charNo;

    /// <summary>Seen while nothing is written.</summary>
    public Label m_uiTextContents;
    public Label m_uiTextReceiver;
    public Label m_uiTextLength;
    public TextInput m_uiWriteInput;
    public Button m_uiButtonSend;

    /// <summary>Gets the text, the receiver's name and his numbers.</summary>
    public Action<string, string, long, long>? OnOK { get; set; }
    public Action? OnCancel { get; set; }

    /// <summary>The server refused the last mail, so the same one may be written again.</summary>
    public static void ForgetLast() => last = ("", "");

    public override void OnAwake()
    {
        m_uiWriteInput.OnChange.Add(OnChangedInputText);
        OnChangedInputText(m_uiWriteInput.Text);
    }

    public void SetReceiver(string receiver, long userNo, long charNo)
    {
        m_uiTextReceiver.Text = receiver;
        (m_userNo, m_charNo) = (userNo, charNo);
    }

    public void OnChangedInputText(string text)
    {
        m_uiButtonSend.Interactable = !string.IsNullOrWhiteSpace(text);
        m_uiTextLength.Text = text.Length + TextDataTable.instance.GetText(TextEnum.UI_BMESSAGEBOX_WRITE_COUNT_FORMAT);
    }

    public void OnClickOK()
    {
        var mail = (m_uiTextReceiver.Text, m_uiWriteInput.Text);
        if (UI_BMessageBox_Input.IsForbidden(m_uiWriteInput.Text))
            return;
        if (mail == last)
        {
            UI_BMessageBox.Show(TextEnum.UI_BMESSAGEBOX_WRITE_ERROR_DUPLICATE);
            return;
        }

        if (OnOK is not null)
        {
            last = mail;
            OnOK(m_uiWriteInput.Text, m_uiTextReceiver.Text, m_userNo, m_charNo);
        }
        Close();
    }

    public override bool OnDownBackButton()
    {
        OnClickCancel();
        return true;
    }

    public void OnClickCancel()
    {
        OnCancel?.Invoke();
        Close();
    }

    protected override void WhenStarted() => m_uiWriteInput.Select();
}
