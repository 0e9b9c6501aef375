/// <summary>The play screen of battlefields.</summary>
public partial class UIPage_InGameBattleField : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
