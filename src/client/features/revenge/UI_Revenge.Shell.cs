/*
 * Gives UI_Revenge a FollowRevengeTarget that does nothing when called.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Revenge : UIBase
{
    public static void FollowRevengeTarget(long characterNum) { }
}
