public partial class UI_GameResult_Popup
{
    /// <summary>Asks to be revived nearby as soon as that is allowed.</summary>
    public void TryReviveNearRepeating() { }
}
