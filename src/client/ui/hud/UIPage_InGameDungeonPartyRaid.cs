/// <summary>The play screen of party raids.</summary>
public partial class UIPage_InGameDungeonPartyRaid : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
