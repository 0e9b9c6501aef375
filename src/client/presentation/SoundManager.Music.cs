public partial class SoundManager
{
    /// <summary>Plays the music of the current scene.</summary>
    public void RegisterBGMFromScene() { }

    public void UnregisterBGM(bool isStopping) { }

    public void ClearPool() { }
}
