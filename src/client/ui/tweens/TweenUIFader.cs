using Engine;

/// <summary>A flash: up to a colour, back to clear, and gone.</summary>
public sealed class TweenUIFader : BComponent
{
    private const float Overlap = 1.2f;

    private Color m_color = Color.Black;

    public TweenParam_Color OpenParam;
    public TweenParam_Color CloseParam;
    public Image flashImage;
    public bool autoPlay = true;
    public bool dontDestroy;

    /// <summary>Called once, when the flash begins to rise.</summary>
    public Action? OnPlayOpen { get; set; }

    public Color Color
    {
        get => m_color;
        set => flashImage.Color = m_color = value;
    }

    /// <summary>A new one that covers a rectangle and plays by itself.</summary>
    public static TweenUIFader Open(Box target)
    {
        var item = new SceneObject(nameof(TweenUIFader), target.Owner) { LocalScale = new(Overlap, Overlap, 1) };
        Box.Of(item).Cover();
        var image = item.Add<Image>();
        image.TakesHits = false;
        item.Add<UINoSafeArea>();
        var fader = item.Add<TweenUIFader>();
        fader.flashImage = image;
        return fader;
    }

    public void Play() => Open();

    public void DoOnce() => Open();

    public void DoOnceClose() => Close();

    /// <summary>Keeps it from playing by itself.</summary>
    public void Stop() => autoPlay = false;

    public void Open()
    {
        Tweens.StopOn(flashImage, complete: true);
        flashImage.Color = OpenParam.duration != 0 ? Color.Clear : m_color;
        flashImage.ColorTo(m_color, OpenParam.duration).Delayed(OpenParam.delay).WhenStarted(OnPlayOpen).WhenComplete(() =>
        {
            OnPlayOpen = null;
            Close();
        });
    }

    public void Close() => flashImage.ColorTo(Color.Clear, CloseParam.duration).Delayed(CloseParam.delay).WhenComplete(() =>
    {
        if (!dontDestroy)
            DestroyOwnObject();
    });

    protected override void WhenStarted()
    {
        if (autoPlay)
            Open();
    }
}
