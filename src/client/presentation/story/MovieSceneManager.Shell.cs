using System.Collections;

public partial class MovieSceneManager
{
    public bool IsPlaying => false;

    public enum PlayMode
    {
        StopAndPlay = 0,
    }

    public bool PlayMoveScene(int eventIndex, PlayMode mode) => false;

    public void ClearPlayedMovieScene() { }

    public void ShowUp_ConflictFieldBoss(LivingObject boss) { }

    public IEnumerator CO_MapObject_ShowUpSimple(MapObjectData mapObject)
    {
        yield break;
    }
}
