public partial class UI_GameResult_EternalSanctum : UIBase
{
    /// <summary>
    /// Has an empty body, so a call changes nothing.
    /// </summary>
    public void Init(SC_IndunResult result) { }
}
