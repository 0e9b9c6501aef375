public partial class PlatformAchievement : Singleton<PlatformAchievement>
{
    /// <summary>
    /// The level is not read, so 0 or a repeated level changes nothing.
    /// </summary>
    public void OnCharacterLevelUp(int level) { }

    public void OnQuestDone(int questID) { }
}
