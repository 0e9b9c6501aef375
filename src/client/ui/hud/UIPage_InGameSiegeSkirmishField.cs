/// <summary>The play screen of skirmishes.</summary>
public partial class UIPage_InGameSiegeSkirmishField : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
