/// <summary>The play screen of the colosseum.</summary>
public partial class UIPage_InGameArenaColosseum : UIPageBase
{
    public override UIFadeType OpenFade => UIFadeType.None;
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
