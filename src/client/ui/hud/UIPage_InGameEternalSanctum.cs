/// <summary>The play screen of the eternal sanctum.</summary>
public partial class UIPage_InGameEternalSanctum : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
