using Engine;

/// <summary>As <see cref="UIAudioSourcePlayer"/>, with a sound for each class of character.</summary>
[Addition]
public sealed class UIAudioSourcePlayerExt : Component
{
    [Record]
    public sealed class AudioKeyPair
    {
        public int m_CharacterIndex;
        public string m_AudioKey = "";
        public float m_Delay;
        public bool m_StopAndPlay;
    }

    [Optional] public AudioKeyPair[] AudioPair = [];

    /// <summary>That of the player's class; of several the last, and the first of all when there is none.</summary>
    public AudioKeyPair? CurrentPair { get; private set; }

    public void Play()
    {
        if (CurrentPair is { m_AudioKey: not "" } pair && SoundManager.instance is var sounds && sounds.Exists())
            sounds.PlayUISoundByKey(pair.m_AudioKey, pair.m_Delay, !pair.m_StopAndPlay);
    }

    protected override void WhenCreated()
    {
        var player = CharacterManager.instance is var characters && characters.Exists() ? characters.Player : null;
        var character = player.Exists() ? player.CharacterData.CharacterTableIndex : (int?)null;
        CurrentPair = System.Array.FindLast(AudioPair, pair => pair.m_CharacterIndex == character) ?? AudioPair.FirstOrDefault();
    }

    protected override void WhenEnabled() => Play();
}
