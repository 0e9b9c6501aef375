/*
 * Ends cut-scenes and dungeon runs; completion finishes at once, whatever its arguments.
 */
using System.Collections;

public partial class MovieSceneManager
{
    public void OnLevelWasLoaded_FromSceneManager() { }

    public void ForceEnd() { }

    public void Stop() => StopRoutines();

    public IEnumerator CO_DungeonComplete(bool showResult, bool playDirection)
    {
        yield break;
    }

    public IEnumerator CO_SpecialDungeonFail(int playerDeadCount)
    {
        // Runs when the routine is first advanced, not at the call.
        SceneManager.instance.Start_DungeonAbort();
        yield break;
    }
}
