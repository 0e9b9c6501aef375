/// <summary>Tells what the fallen brought.</summary>
public partial class KillReceiveManager : Singleton<KillReceiveManager>
{
    public void Clear() { }

    public void OnSceneLoaded(SceneData scene) { }
}
