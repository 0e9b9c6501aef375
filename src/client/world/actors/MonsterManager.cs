/// <summary>The monsters of the current scene.</summary>
public partial class MonsterManager : SingletonBehaviour<MonsterManager>
{
    public void OnLevelWasLoaded_FromSceneManager() { }

    public void ClearMonsterPool() { }

    public void ClearMonsterList() { }

    public void DieAllMonster() { }
}
