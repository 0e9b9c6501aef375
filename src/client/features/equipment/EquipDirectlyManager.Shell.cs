public partial class EquipDirectlyManager
{
    public void ShowCandidate() { }

    public void ValidateCandidates() { }
}
