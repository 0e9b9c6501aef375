public partial class AchieveManager
{
    public void RebuildIfPropertyChanged() { }
}
