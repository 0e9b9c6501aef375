/*
 * Declares the popup with a ShowReward that does nothing with its row.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Achieve : UIPopup
{
    public void ShowReward(AchieveDataBlock.Handle row) { }
}
