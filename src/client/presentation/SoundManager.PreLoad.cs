public partial class SoundManager
{
    /// <summary>Has a sound at hand when it is played first; false when there is no such sound.</summary>
    public bool PreLoadSound(string key, LOAD_PRIORITY priority) => false;
}
