/// <summary>What testers can change while they play.</summary>
public partial class CheatManager : SingletonBehaviour<CheatManager>
{
    public void OnCheatSceneLoad_FromSceneManager() { }
}
