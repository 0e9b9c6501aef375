using Brask.Downloader;
using Engine;

/// <summary>
/// How far the download of missing content is: over the whole screen before the game, as a line beside the prologue, or
/// hidden while the player plays. The downloads run on it and end with it.
/// </summary>
public partial class UI_DownloadProcess : UIPopup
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

    public PropertyCollection_ModeControls m_FullModeControls = new();
    public PropertyCollection_ModeControls m_SimpleModeControls = new();
    public TableDownloader m_tableDownloader;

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
        ViewMode = mode;
        m_FullModeControls.Parent.Active = mode == ViewModes.Full;
        m_SimpleModeControls.Parent.Active = mode == ViewModes.Simple;
    }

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

    /// <summary>The key goes to what lies below.</summary>
    public override bool OnDownBackButton() => false;
}
