using Engine;

/// <summary>Who made the game, with music of its own. It ends by itself, or by a touch.</summary>
public sealed class UI_GameStaffRoll : UIPopup
{
    private const float FadeSeconds = 0.5f;
    private const float MixSeconds = 1;

    private bool isEnding;

    public SoundSource m_audioSource;
    public string m_audioKey = "";

    /// <summary>Seconds until it ends by itself.</summary>
    public float m_duration = 180;

    public override void OnAwake()
    {
        var sounds = SoundManager.instance;
        sounds.StopBGM();
        m_audioSource.Loops = true;
        sounds.PlayByKey(new AudioKey(m_audioKey), m_audioSource, oneShot: false, callback: (_, _) =>
        {
            m_audioSource.Volume = 0;
            if (!isEnding)
                m_audioSource.FadeTo(1, FadeSeconds);
        });
        sounds.StartMode(SoundManager.SnapshotType.MovieScene, MixSeconds, SoundManager.ApplyType.Change);
        After(m_duration, OnClick);
    }

    public void OnClick()
    {
        if (isEnding)
            return;

        isEnding = true;
        m_audioSource.FadeTo(0, FadeSeconds);
        After(FadeSeconds, Close);
        SoundManager.instance.PlayBGM();
    }

    public override bool OnDownBackButton()
    {
        OnClick();
        return true;
    }

    /// <summary>Another scene may take it away.</summary>
    protected override void WhenDestroyed()
    {
        if (SoundManager.instance is var sounds && sounds.Exists())
            sounds.EndMode(SoundManager.SnapshotType.MovieScene, SoundManager.ApplyType.Change);
    }
}
