/*
 * Gives the boss display static entry points whose calls change nothing; IsUIShowing stays false
 * even after Show, while OnTargetChanged is one list shared by all subscribers.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_BossStatus : UIBase
{
    public static void Show(MonsterObject monster, bool isRaid, float remainTimeToFury, float remainTimeToExpire) { }

    public static void Stop() { }

    public static void Hide() { }

    public static XAction<LivingObject?> OnTargetChanged { get; } = new();
    public static bool IsUIShowing() => false;
}
