/// <summary>The play screen of dimension raids.</summary>
public partial class UIPage_InGameDimensionRaid : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
