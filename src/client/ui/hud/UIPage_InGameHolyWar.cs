/// <summary>The play screen of holy wars.</summary>
public partial class UIPage_InGameHolyWar : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
