/// <summary>What can be boarded on the map.</summary>
public partial class ControllableObjectManager : SingletonBehaviour<ControllableObjectManager>
{
    public void OnLevelWasLoaded_FromSceneManager() { }

    public void Clear() { }
}
