public partial class EquipDirectlyManager : SingletonBehaviour<EquipDirectlyManager>
{
    /// <summary>
    /// Neither keeps nor reads the scene.
    /// </summary>
    public void OnSceneLoaded(SceneData scene) { }

    public void ClearCandidates() { }

    public void ShowCandidate() { }

    public void ValidateCandidates() { }

    public enum RewardType
    {
        Unknown = 0,
        Field = 1,
        Quest = 2,
        Dungeon = 3,
        Mail = 4,
    }

    /// <summary>
    /// Both arguments are ignored, so an empty array makes no difference, whatever the type.
    /// </summary>
    public void OnItemReceived(RewardType type, InvenItemClient[] newItems) { }
}
