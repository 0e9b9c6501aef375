public partial class UI_SpecialAchieve_Popup : UIPopup
{
    public void UpdateView() { }

    /// <summary>
    /// Ignores the row, so an empty handle is accepted as well.
    /// </summary>
    public void ShowReward(AchieveDataBlock.Handle row) { }
}
