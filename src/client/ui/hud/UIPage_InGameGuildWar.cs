/// <summary>The play screen of guild wars.</summary>
public partial class UIPage_InGameGuildWar : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
