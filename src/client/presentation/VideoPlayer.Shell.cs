using Engine;

public partial class VideoClip : Asset;

public partial class VideoPlayer : Component
{
    public string Url { get; set; } = "";
    public bool Loops { get; set; }
    public bool IsPrepared => false;
    public bool IsPlaying => false;
    public long Frame => 0;
    public ulong FrameCount => 0;

    public void Prepare() { }

    public void Play() { }
}
