using Engine;

/// <summary>Those who killed the player.</summary>
[PlainTemplate(false)]
public partial class UI_Revenge : UIBase
{
    public static void FollowRevengeTarget(long characterNum) { }
}
