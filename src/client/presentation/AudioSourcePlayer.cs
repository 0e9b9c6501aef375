using Engine;

/// <summary>Plays a sound on its object's source whenever the object appears.</summary>
[Addition]
public sealed class AudioSourcePlayer : Component
{
    public string AudioKey = "";
    public float Delay;

    /// <summary>In place of what the source plays, not beside it.</summary>
    public bool StopAndPlay;

    public void Play()
    {
        if (AudioKey != "" && Owner.Get<SoundSource>() is var source && source.Exists() && SoundManager.instance is var sounds && sounds.Exists())
            sounds.PlayByKey(new AudioKey(AudioKey), source, Delay, !StopAndPlay);
    }

    protected override void WhenEnabled() => Play();
}
