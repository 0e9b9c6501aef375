/*
 * Declares a popup whose UpdateView takes an outcome and ignores it.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_EternalSanctum_Reward : UIPopup
{
    public void UpdateView(RaidOutcome outcome) { }
}
