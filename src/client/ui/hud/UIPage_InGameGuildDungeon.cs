/// <summary>The play screen of guild dungeons.</summary>
public partial class UIPage_InGameGuildDungeon : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
