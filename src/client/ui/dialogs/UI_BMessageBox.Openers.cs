/*
 * Opens message boxes with a title, a text and a choice of buttons. The short forms turn text keys
 * into strings and fill in defaults until they reach the Show with four parameters, which sets the
 * buttons. Boxes are made by Create, mostly by way of CreateLogged, which leaves a line in the
 * crash log first; the openers for prices and chat use the same two.
 */
using Engine;

// The ways to open a box. What comes back is missing while there is no UI manager.
public partial class UI_BMessageBox
{
    private const string WarningTemplate = "UI_BMessageBox_Warning";

    public static UI_BMessageBox Show(TextEnum message) => Show(TextEnum.MSG_TITLE_NOTICE, message);

    public static UI_BMessageBox Show(string message) => Show(TextEnum.MSG_TITLE_NOTICE.Text(), message);

    public static UI_BMessageBox Show(TextEnum title, TextEnum message) => Show(title.Text(), message.Text());

    public static UI_BMessageBox Show(string title, string message) => Show(title, message, useOkButton: true, useCancelButton: false);

    /// <param name="useOkButton">Without it OK is seen but cannot be pressed.</param>
    public static UI_BMessageBox Show(string title, string message, bool useOkButton, bool useCancelButton)
    {
        var box = CreateLogged("ShowMessageBox", title, message);
        if (!box.Exists())
            return box;

        // The two flags work differently: OK stays visible and only stops reacting, while Cancel
        // is shown or hidden.
        box.m_uiButtonOk.Interactable = useOkButton;
        box.m_uiButtonCancel.Active = useCancelButton;
        return box;
    }

    public static UI_BMessageBox ShowOkCancel(TextEnum message) => ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, message);

    public static UI_BMessageBox ShowOkCancel(TextEnum title, TextEnum message) => ShowOkCancel(title.Text(), message.Text());

    public static UI_BMessageBox ShowOkCancel(string title, string message) =>
        Show(title, message, useOkButton: true, useCancelButton: true);

    /// <summary>
    /// OK is still seen, but Cancel is the only one that reacts.
    /// </summary>
    public static UI_BMessageBox ShowCancel(string title, string message) =>
        Show(title, message, useOkButton: false, useCancelButton: true);

    /// <summary>A box that the player cannot answer; whoever opens it closes it.</summary>
    public static UI_BMessageBox ShowDisableButton(string title, string message) =>
        Show(title, message, useOkButton: false, useCancelButton: false);

    /// <summary>
    /// Uses a template of its own and leaves its Cancel button as the template has it.
    /// </summary>
    public static UI_BMessageBox ShowWarning(string title, string message)
    {
        var box = CreateLogged("ShowMessageBox", title, message, WarningTemplate);
        if (box.Exists())
            box.m_uiButtonOk.Interactable = true;
        return box;
    }

    /// <summary>
    /// Logs before it creates, so the attempt is on record even when no box comes back.
    /// </summary>
    private static UI_BMessageBox CreateLogged(string breadcrumb, string title, string message, string? template = null)
    {
        CrashReporter.instance.Log($"{breadcrumb} : {title}/{message}");
        return Create(title, message, template);
    }

    /// <summary>
    /// Returns null without a UI manager although the type does not say so, and the compiler will
    /// not warn; test the result with Exists before use.
    /// </summary>
    private static UI_BMessageBox Create(string title, string message, string? template = null)
    {
        if (!UIManager.instance.Exists())
            return null!;

        var box = UIManager.instance.New<UI_BMessageBox>(template);
        box.m_uiTextTitle.Text = title;
        box.m_uiTextContents.Text = message;
        return box;
    }
}
