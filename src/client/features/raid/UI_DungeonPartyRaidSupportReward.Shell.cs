/*
 * Declares a popup whose opening method does nothing when called.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_DungeonPartyRaidSupportReward : UIPopup
{
    public static void DungeonPartyRaidSupportRewardUiOpen(bool isEvent) { }
}
