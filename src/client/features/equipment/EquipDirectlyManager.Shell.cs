public partial class EquipDirectlyManager : SingletonBehaviour<EquipDirectlyManager>
{
    public void OnSceneLoaded(SceneData scene) { }

    public void ClearCandidates() { }

    public void ShowCandidate() { }

    public void ValidateCandidates() { }
}
