using Engine;

/// <summary>Plays a sound for the screens whenever its object appears.</summary>
[Addition]
public sealed class UIAudioSourcePlayer : Component
{
    private AudioKey m_audioKey;

    public string AudioKey = "";
    public float Delay;

    /// <summary>In place of what the screens play of its kind, not beside it.</summary>
    public bool StopAndPlay;

    public void Play()
    {
        if (SoundManager.instance is var sounds && sounds.Exists())
            sounds.PlayUISoundByKey(m_audioKey, Delay, !StopAndPlay);
    }

    protected override void WhenCreated() => m_audioKey = new(AudioKey);

    protected override void WhenEnabled() => Play();
}
