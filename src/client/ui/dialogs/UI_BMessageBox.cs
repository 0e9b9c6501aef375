using Engine;

/// <summary>
/// Asks the player, or tells him something that he must confirm. Each opening makes a new box; attach <see cref="OnOK"/>
/// and <see cref="OnCancel"/> after it. The back key answers Cancel. A scene change takes the box without an answer.
/// </summary>
/// <example><code>
/// UI_BMessageBox.ShowOkCancel(title, text).OnOK = Leave;
/// </code></example>
[Optional]
public partial class UI_BMessageBox : UIPopup, IHasDeadline
{
    /// <summary>Given to the listeners of <see cref="OnClosing"/>.</summary>
    public sealed class ClosingEventArgs : EventArgs
    {
        /// <summary>Set it to keep the box open.</summary>
        public bool Cancel { get; set; }
        public DialogResults Result { get; set; }
        public object? Value { get; set; }
    }

    public Label m_uiTextTitle;
    public Label m_uiTextContents;
    public Label m_uiTextBtnOk;
    public Label m_uiTextBtnCancel;
    public SceneObject m_uiButtonCancel;
    public Button m_uiButtonOk;

    /// <summary>Runs first when OK is pressed.</summary>
    public Action? OnOK { get; set; }

    /// <summary>Runs first when Cancel is pressed.</summary>
    public Action? OnCancel { get; set; }

    /// <summary>Told of every answer, after the callbacks.</summary>
    public XAction<ClosingEventArgs> OnClosing { get; } = new();

    /// <summary>Passed on to <see cref="OnClosing"/>.</summary>
    public object? TempValue { get; set; }

    /// <summary>The player cannot go on without an answer.</summary>
    public bool IsUrgent { get; set; }

    /// <summary>Tells the same without a window. The box closes when it would make room, and does not come back.</summary>
    public Action? InPassing { get; set; }

    /// <summary>It leaves the player a choice.</summary>
    public bool IsQuestion => m_uiButtonCancel.Exists() && m_uiButtonCancel.Active;

    /// <summary>It answers by itself when its time is over.</summary>
    public bool IsTimed => m_CountDownTime > 0;

    public bool HasDeadline => IsUrgent || IsTimed;

    public string TextContents => m_uiTextContents.Exists() ? m_uiTextContents.Text : "";

    public void SetOkText(TextEnum key) => SetOkText(TextDataTable.instance.GetText(key));

    public void SetOkText(string text) => m_uiTextBtnOk.Text = text;

    public void SetOKCancelText(string okText, string cancelText)
    {
        m_uiTextBtnOk.Text = okText;
        m_uiTextBtnCancel.Text = cancelText;
    }

    public void OnClickOK()
    {
        CrashReporter.instance.Log(nameof(OnClickOK));
        Answer(DialogResults.Ok, OnOK);
    }

    public void OnClickCancel()
    {
        CrashReporter.instance.Log(nameof(OnClickCancel));
        Answer(DialogResults.Cancel, OnCancel);
    }

    /// <summary>Only tells the listeners, one of whom may close the box.</summary>
    public void OnClickClose()
    {
        CrashReporter.instance.Log(nameof(OnClickClose));
        OnClosing.DoEach(new() { Result = DialogResults.Cancel, Value = TempValue });
    }

    public override void OnStepAside(bool aside)
    {
        if (!aside || InPassing is not { } tell)
            return;

        Close();
        if (!OpeningQueue.IsPlayerDead)
            tell();
    }

    public override bool OnDownBackButton()
    {
        CrashReporter.instance.Log(nameof(OnDownBackButton));
        OnClickCancel();
        return true;
    }

    private void Answer(DialogResults result, Action? callback)
    {
        // A second press in the same frame finds the box on its way out.
        if (Owner.IsLeaving)
            return;

        try
        {
            callback?.Invoke();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }

        var args = new ClosingEventArgs { Result = result, Value = TempValue };
        OnClosing.DoEach(args);
        if (!args.Cancel)
            UIManager.instance.Delete(uiFrame);
    }
}
