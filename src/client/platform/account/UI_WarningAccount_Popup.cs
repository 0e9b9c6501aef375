/// <summary>Warns of what cannot be undone: an account or its characters go.</summary>
public sealed class UI_WarningAccount_Popup : UI_BMessageBox
{
    public new UI_WarningAccount_Popup Show(string title, string message, bool useOkButton, bool useCancelButton)
    {
        CrashReporter.instance.Log($"ShowMessageBox : {title}/{message}");
        (m_uiTextTitle.Text, m_uiTextContents.Text) = (title, message);
        m_uiButtonOk.Interactable = useOkButton;
        m_uiButtonCancel.Active = useCancelButton;
        return this;
    }
}
