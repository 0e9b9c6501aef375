/// <summary>The play screen of fields and towns.</summary>
public partial class UIPage_InGameField : UIPageBase
{
    public override UIFadeType OpenFade => UIFadeType.None;
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
