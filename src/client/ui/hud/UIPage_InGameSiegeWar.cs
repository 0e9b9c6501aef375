/// <summary>The play screen of sieges.</summary>
public partial class UIPage_InGameSiegeWar : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
