/// <summary>The play screen of a guild's eternal sanctum: that of a party raid.</summary>
public partial class UIPage_InGameEternalSanctum_Guild : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;
}
