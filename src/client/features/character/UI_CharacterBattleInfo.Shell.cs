public partial class UI_CharacterBattleInfo : UIBase
{
    /// <summary>
    /// Tells the player that this is not ready, and closes at once.
    /// </summary>
    protected override void WhenStarted()
    {
        ContentLimitManager.ShowNotReady();
        Close();
    }
}
