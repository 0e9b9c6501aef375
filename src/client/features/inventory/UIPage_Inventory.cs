/// <summary>Equipment and bags.</summary>
public partial class UIPage_Inventory : UIPageBase
{
    public UI_HairColor_DYE? UI_HairColorDye { get; private set; }
}
