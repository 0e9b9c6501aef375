/// <summary>What testers can change while they play.</summary>
public partial class CheatManager : SingletonBehaviour<CheatManager>
{
    /// <summary>A cheat has cleared the dungeon, so its result leads back to the field.</summary>
    public bool m_DungeonClearSent;

    public void OnCheatSceneLoad_FromSceneManager() { }
}
