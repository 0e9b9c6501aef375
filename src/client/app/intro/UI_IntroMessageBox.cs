using System.Collections;
using Engine;

/// <summary>
/// The message box of the screens that come before the tables and the UI manager. It may lie under any canvas; its own
/// texts ship with the client.
/// </summary>
public sealed class UI_IntroMessageBox : Component
{
    public enum DialogResults
    {
        Ok = 0,
        Cancel = 1,
    }

    public enum MessageBoxButtons
    {
        OK = 0,
        OKCancel = 1,
    }

    public sealed class ClosingEventArgs
    {
        public DialogResults Result { get; set; }
        public object? Value { get; set; }
    }

    private readonly double opened = Clock.RealTime;

    public Label txtMessage;
    public Label txtTitle;
    public Label txtOk;
    public Label txtCancel;
    public Button btnOk;
    public Button btnClose;
    public Button btnCancel;

    /// <summary>The player has answered. Whoever listens takes the box away; without a listener it goes by itself.</summary>
    public event Action<ClosingEventArgs>? Closing;

    public static UI_IntroMessageBox Show(string title, string message, SceneObject parent, MessageBoxButtons buttons)
    {
        var box = IntroScreens.Make<UI_IntroMessageBox>(parent);
        box.UpdateView(title, message, buttons);
        return box;
    }

    /// <summary>Shows a notice; ends when the player has closed it.</summary>
    public static IEnumerator CoShowMessageBox(string message, SceneObject parent) =>
        CoShowMessageBox(new ClosingEventArgs(), message, parent, MessageBoxButtons.OK);

    /// <summary>Shows a notice or a question; ends when the player has answered, with the answer in <paramref name="args"/>.</summary>
    public static IEnumerator CoShowMessageBox(ClosingEventArgs args, string message, SceneObject parent, MessageBoxButtons buttons)
    {
        var box = Show(BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.ZELQO_NOTICE), message, parent, buttons);
        var closed = false;
        box.Closing += Answer;
        try
        {
            while (!closed && box.Exists())
                yield return Wait.Seconds(0.1f);
        }
        finally
        {
            if (box.Exists())
                box.Owner.Destroy();
        }
        yield return null;

        void Answer(ClosingEventArgs e)
        {
            // The box stays for a moment; a second press must not change the answer.
            box.Closing -= Answer;
            args.Result = e.Result;
            closed = true;
        }
    }

    public void UpdateView(string title, string message, MessageBoxButtons buttons)
    {
        CrashReporter.instance.Log("UI_IntroMessageBox:" + message);
        var texts = BuiltInTextDataTable.instance;
        txtTitle.Text = title;
        txtMessage.Text = message;
        txtOk.Text = texts.GetText(BuiltInTextEnum.INTRO_MESSAGE_BOX_OK);
        txtCancel.Text = texts.GetText(BuiltInTextEnum.INTRO_MESSAGE_BOX_CANCEL);
        btnCancel.Owner.Active = buttons == MessageBoxButtons.OKCancel;
    }

    public void PerformClickOk() => Close(DialogResults.Ok);

    /// <summary>Enter says yes, once that can be read.</summary>
    public void TakeEnter()
    {
        if (Clock.RealTime - opened >= UIManager.UnreadSeconds)
            PerformClickOk();
    }

    public void PerformClickCancel() => Close(DialogResults.Cancel);

    protected override void WhenEnabled()
    {
        btnOk.OnClick.Add(PerformClickOk);
        btnClose.OnClick.Add(PerformClickCancel);
        btnCancel.OnClick.Add(PerformClickCancel);
    }

    protected override void WhenDisabled()
    {
        btnOk.OnClick.Clear();
        btnClose.OnClick.Clear();
        btnCancel.OnClick.Clear();
    }

    private void Close(DialogResults result)
    {
        if (Closing is null)
            Owner.Destroy();
        else
            Closing(new ClosingEventArgs { Result = result });
    }
}
