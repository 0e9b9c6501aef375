using System.Collections;
using Brask.Downloader;
using Engine;

/// <summary>
/// How far the download of missing content is: over the whole screen before the game, as a line beside the prologue, or
/// hidden while the player plays. The downloads run on it and end with it.
/// </summary>
[PlainTemplate(false)]
public sealed class UI_DownloadProcess : UIPopup
{
    public enum ViewModes
    {
        Full = 0,
        Simple = 1,
        Hide = 2,
    }

    [Record]
    public sealed class PropertyCollection_ModeControls
    {
        public SceneObject Parent;
        public Image ImageProgress;
        public Label TextProgress;
    }

    private bool hasStarted;

    /// <summary>Pictures to look at meanwhile, with a point for each.</summary>
    public TweenUI_PlayerList m_BackgroundImageSlider;
    public UI_ImageListPoint m_ListPoint;

    public PropertyCollection_ModeControls m_FullModeControls = new();
    public PropertyCollection_ModeControls m_SimpleModeControls = new();
    public TableDownloader m_tableDownloader;

    /// <summary>The intro's canvas, which has message boxes of its own; missing in the game.</summary>
    [Optional] public SceneObject? m_CanvasTransform;

    public ViewModes ViewMode { get; private set; }
    public TableDownloader TableDownloader => m_tableDownloader;

    private PropertyCollection_ModeControls? Controls => ViewMode switch
    {
        ViewModes.Full => m_FullModeControls,
        ViewModes.Simple => m_SimpleModeControls,
        _ => null,
    };

    public void ChangeMode(ViewModes mode)
    {
        if (hasStarted && mode == ViewMode)
            return;

        ViewMode = mode;
        m_FullModeControls.Parent.Active = mode == ViewModes.Full;
        m_SimpleModeControls.Parent.Active = mode == ViewModes.Simple;
        if (hasStarted)
            StartSlideShow();
    }

    public void btnNext_Click() => m_BackgroundImageSlider.NextPlay();

    public void btnPrev_Click() => m_BackgroundImageSlider.PrevPlay();

    public void PlayOpenEvent(int index) => m_ListPoint.TogglePointAlert(index);

    /// <param name="ratio">From 0 to 1.</param>
    public void SetProcessRatio(float ratio)
    {
        if (Controls is { } controls)
            controls.ImageProgress.Amount = ratio;
    }

    public void SetProcessText(string text)
    {
        if (Controls is { } controls)
            controls.TextProgress.Text = text;
    }

    /// <summary>Shows a notice; ends when the player has closed it.</summary>
    public IEnumerator CoShowMessageBox(string message) =>
        CoShowMessageBox(new(), message, UI_IntroMessageBox.MessageBoxButtons.OK);

    /// <summary>Shows a notice or a question; ends when the player has answered, with the answer in <paramref name="args"/>.</summary>
    public IEnumerator CoShowMessageBox(
        UI_IntroMessageBox.ClosingEventArgs args, string message, UI_IntroMessageBox.MessageBoxButtons buttons)
    {
        if (m_CanvasTransform.Exists())
        {
            yield return UI_IntroMessageBox.CoShowMessageBox(args, message, m_CanvasTransform, buttons);
            yield break;
        }

        // A scene change may take the box without an answer.
        args.Result = UI_IntroMessageBox.DialogResults.Cancel;
        var title = BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.ZELQO_NOTICE);
        var box = buttons == UI_IntroMessageBox.MessageBoxButtons.OKCancel
            ? UI_BMessageBox.ShowOkCancel(title, message)
            : UI_BMessageBox.Show(title, message);
        box.OnClosing.Add(closing => args.Result = closing.Result == DialogResults.Ok
            ? UI_IntroMessageBox.DialogResults.Ok
            : UI_IntroMessageBox.DialogResults.Cancel);
        while (box.Exists())
            yield return null;
    }

    protected override void WhenStarted()
    {
        hasStarted = true;
        StartSlideShow();
    }

    private void StartSlideShow()
    {
        if (ViewMode != ViewModes.Full)
            return;

        m_BackgroundImageSlider.Init();
        m_ListPoint.SetListPoints(m_BackgroundImageSlider.DisplayImageCount);
        m_BackgroundImageSlider.Play();
    }

    /// <summary>The key goes to what lies below.</summary>
    public override bool OnDownBackButton() => false;
}
