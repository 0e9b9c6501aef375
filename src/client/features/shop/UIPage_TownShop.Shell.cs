public partial class UIPage_TownShop : UIPageBase
{
    /// <summary>
    /// The key is NONE whatever state the page is in.
    /// </summary>
    public override TextEnum GetTitleTextKey() => TextEnum.NONE;
}
