/// <summary>Plays all sounds and mixes them for what is on the screen.</summary>
public partial class SoundManager : SingletonBehaviour<SoundManager>
{
    public enum SnapshotType
    {
        Default = 0,
        Menu = 3,
        MovieScene = 4,
    }

    public enum ApplyType
    {
        Change = 0,

        /// <summary>Takes the place of all others.</summary>
        Force = 1,
    }

    public void StartMode(SnapshotType type, float seconds, ApplyType apply) { }

    public void EndMode(SnapshotType type, ApplyType apply) { }

    public void PlayUISoundByKey(
        string key, float delay, bool oneShot, Action<string, Engine.SceneObject?>? callback, LOAD_PRIORITY priority)
    { }
}
