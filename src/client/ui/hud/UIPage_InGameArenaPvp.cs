/// <summary>The play screen of a duel.</summary>
public partial class UIPage_InGameArenaPvp : UIPageBase
{
    public override UIFadeType OpenFade => UIFadeType.None;
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
