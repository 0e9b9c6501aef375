using Engine;

/// <summary>Places for the sounds of an actor, or of the screens: one for each kind, and one for all other kinds.</summary>
[Addition]
public sealed class AudioSourceGroup : Component
{
    [Record]
    public sealed class AudioSourceInfo
    {
        public SoundManager.OutputType m_Output;
        public SoundSource m_AudioSource;
    }

    [Optional] public AudioSourceInfo[] m_Group = [];
    public SoundSource m_Default;

    /// <summary>The kinds that have a place of their own.</summary>
    public BehaveiorFlag<SoundManager.OutputTypeFlag> OutputFlag { get; } = new();

    public SoundSource GetAudioSource(SoundManager.OutputType type)
    {
        foreach (var info in m_Group)
        {
            if (info.m_Output == type)
                return info.m_AudioSource;
        }
        return m_Default;
    }

    public void StopAll()
    {
        m_Default.Stop();
        foreach (var info in m_Group)
            info.m_AudioSource.Stop();
    }

    protected override void WhenCreated()
    {
        foreach (var info in m_Group)
            OutputFlag.Lock((SoundManager.OutputTypeFlag)(1 << (int)info.m_Output));
    }
}
