/// <summary>The play screen of genocide dungeons.</summary>
public partial class UIPage_InGameGenocideDungeon : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
