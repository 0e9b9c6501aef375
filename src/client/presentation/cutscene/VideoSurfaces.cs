using Engine;

/// <summary>A surface that plays its video in a loop as soon as it is ready.</summary>
public sealed class VideoController : Component
{
    public FilmPlayer video;

    public void LoadVideo(string path)
    {
        video.Path = path;
        video.Prepare();
    }

    protected override void EachFrame()
    {
        if (!video.Exists() || !video.IsPrepared || video.IsPlaying)
            return;

        video.Loops = true;
        video.Play();
    }
}

/// <summary>Tells a video screen how far its video has come.</summary>
public sealed class UI_VideoPlayer : Component
{
    [Optional] public FilmPlayer? videoPlayer;
    [Optional] public SceneObject? VideoRenderTexture;

    public long CurrentFrame { get; private set; }
    public ulong TotalFrame { get; private set; }

    protected override void EachFrame()
    {
        if (videoPlayer.Exists())
            (CurrentFrame, TotalFrame) = (videoPlayer.Frame, (ulong)videoPlayer.FrameCount);
    }
}

/// <summary>Holds the prologue's video of each realm, by its file.</summary>
public sealed class PrologueVideoPlayer : Component
{
    [Optional] public string Hollin = "";
    [Optional] public string Tarsk = "";
    [Optional] public FilmPlayer? videoplayer;
}
