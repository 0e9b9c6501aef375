/// <summary>Offers to put on what the player has just found.</summary>
public partial class EquipDirectlyManager : SingletonBehaviour<EquipDirectlyManager>
{
    public void OnSceneLoaded(SceneData scene) { }

    public void ClearCandidates() { }
}
