/// <summary>The monsters of the current scene, by their number on the map.</summary>
public partial class MonsterManager : SingletonBehaviour<MonsterManager>
{
    public Dictionary<uint, MonsterObject> MonstersByFieldObjectID { get; } = [];

    /// <summary>The names of the people who roam the field.</summary>
    public bool ShowNPCNameTag { get; set; } = true;

    public void OnLevelWasLoaded_FromSceneManager() { }

    public void ClearMonsterPool() { }

    public void ClearMonsterList() { }

    public void DieAllMonster() { }
}
