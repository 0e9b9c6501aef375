/// <summary>What can be gathered on the map.</summary>
public partial class HarvestManager : SingletonBehaviour<HarvestManager>
{
    public bool ShowNameTag { get; set; } = true;

    public void OnLevelWasLoaded_FromSceneManager() { }

    public void Clear() { }
}
