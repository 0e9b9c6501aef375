/// <summary>The play screen of a besieged field.</summary>
public partial class UIPage_InGameSiegeVisitField : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
