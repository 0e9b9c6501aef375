public partial class UI_Shop_Omake : BComponent
{
    public void ShowAchieveReward() { }
}

public partial class UI_ShopTierInfo_Popup : UIPopup
{
    public void Show(int mileageIndex) { }

    public void UpdateTierInfo(ShopDisplayData displayData) { }
}

public partial class MileageGuage : BComponent
{
    public void StartAnimateSlider(float start, float target, float duration) { }

    public void StartAnimation(int textStart, int textEnd, int goal, float duration) { }

    public void AnimateTextUI() { }
}

public partial class MileageDataTable : Singleton<MileageDataTable>
{
    /// <summary>
    /// Gives 0 for any index, so a caller that divides by the goal must check for it first.
    /// </summary>
    public int GetGoal(int index) => 0;
}

public partial class MileageInformation
{
    /// <summary>
    /// No lookup takes place: an unknown index gives 0 like any other, and nothing is thrown.
    /// </summary>
    public int GetMileage(int mileageIndex) => 0;
}
