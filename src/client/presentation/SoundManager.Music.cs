public partial class SoundManager
{
    /// <summary>Plays the music of the current scene.</summary>
    public void RegisterBGMFromScene() { }

    public void UnregisterBGM(bool isStopping) { }

    public void StopBGM() { }

    public void PlayBGM() { }

    /// <summary>Plays a sound of the tables on a source of the caller's.</summary>
    public void PlayByKey(
        string key, Engine.SoundSource source, float delay, bool oneShot, Action<string, Engine.SceneObject?>? callback, LOAD_PRIORITY priority)
    { }

    public void ClearPool() { }
}
