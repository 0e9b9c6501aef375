public partial class UI_SpecialAchieve_Popup : UIPopup
{
    public void UpdateView() { }
}
