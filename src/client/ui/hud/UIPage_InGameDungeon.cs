/// <summary>The play screen of dungeons.</summary>
public partial class UIPage_InGameDungeon : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
