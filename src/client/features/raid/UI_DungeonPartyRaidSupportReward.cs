using Engine;

/// <summary>The rewards for those who help in raids.</summary>
[PlainTemplate(false)]
public partial class UI_DungeonPartyRaidSupportReward : UIPopup
{
    public static void DungeonPartyRaidSupportRewardUiOpen(bool isEvent) { }
}
