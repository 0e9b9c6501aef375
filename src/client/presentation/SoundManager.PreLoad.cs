using Engine;

// Recordings that are on their way before someone plays them.
public partial class SoundManager
{
    private readonly HashSet<string> loadingAudio = [];

    public bool IsSoundLoading => loadingAudio.Count > 0;

    /// <summary>Tells whether there is such a sound.</summary>
    public static bool IsExistedKey(string? key) => Find(new AudioKey(key)).IsValid;

    /// <inheritdoc cref="PreLoadSound(AudioKey, LOAD_PRIORITY)"/>
    public bool PreLoadSound(string? key, LOAD_PRIORITY priority) => PreLoadSound(new AudioKey(key), priority);

    /// <summary>Has a sound at hand when it is played first; false when there is no such sound.</summary>
    public bool PreLoadSound(AudioKey key, LOAD_PRIORITY priority) =>
        Container is var container && container.Exists() && container.PreLoadSound(key, priority, loadingAudio);
}
