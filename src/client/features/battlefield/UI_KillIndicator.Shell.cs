public partial class UI_KillIndicator
{
    /// <summary>
    /// Does nothing with its arguments; null is accepted for both characters.
    /// </summary>
    public static void Show(CharacterObject? killer, CharacterObject? victim, int continuousKillCount) { }
}
