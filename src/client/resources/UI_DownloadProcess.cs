using Engine;

/// <summary>How far the download of missing content is.</summary>
[PlainTemplate(false)]
public partial class UI_DownloadProcess : UIBase
{
    public enum ViewModes
    {
        Full = 0,
        Simple = 1,
        Hide = 2,
    }

    public ViewModes ViewMode { get; private set; }

    public void ChangeMode(ViewModes mode) => ViewMode = mode;
}
