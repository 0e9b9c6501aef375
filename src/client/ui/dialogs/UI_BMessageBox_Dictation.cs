using Engine;

/// <summary>Asks for a word before something that cannot be undone. Whoever opens it compares <see cref="InputText"/>.</summary>
public sealed class UI_BMessageBox_Dictation : UIPopup
{
    public Label m_uiTextTitle;
    public Label m_uiTextContents;
    public TextInput m_uiWriteInput;

    public Action? OnOK { get; set; }
    public string InputText => m_uiWriteInput.Text;

    public void UpdateView(string title, string message) => (m_uiTextTitle.Text, m_uiTextContents.Text) = (title, message);

    public void OnClickOK()
    {
        OnOK?.Invoke();
        Close();
    }

    public void OnClickCancel() => Close();

    protected override void WhenStarted() => m_uiWriteInput.Select();
}
