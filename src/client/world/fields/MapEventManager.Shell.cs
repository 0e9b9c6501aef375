/*
 * Answers every event id with null and ignores the monster given, so callers of CreateEventObject
 * must handle null.
 */
using Engine;

public partial class MapEventManager
{
    public SceneObject? CreateEventObject(int eventObjectID) => null;

    public void LoadMonsterMapEvent(MonsterObject monster) { }
}
