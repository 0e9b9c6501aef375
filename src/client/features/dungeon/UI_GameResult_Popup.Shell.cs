public partial class UI_GameResult_Popup
{
    /// <summary>
    /// Belongs to an instance, so the popup must already exist.
    /// </summary>
    public void UpdateReviveButtons() { }
}
