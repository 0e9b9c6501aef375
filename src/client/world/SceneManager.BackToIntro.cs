public partial class SceneManager : SingletonBehaviour<SceneManager>
{
    /// <summary>Leaves the game server and starts over.</summary>
    public void BackToIntro(bool isSkipServerSelect) { }
}
