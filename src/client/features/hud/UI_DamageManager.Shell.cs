/*
 * Defines the effect kinds, numbered 0 to 8, that callers pass to ShowDamage along with a hit;
 * ShowDamage itself has an empty body.
 */
using Engine;

[PlainTemplate(false)]
public sealed class UI_Damage : UIBase
{
    public enum EffectType
    {
        NONE = 0,
        BLOCK = 1,
        EVASION = 2,
        CRITICAL = 3,
        IMMUNE = 4,
        Slow = 5,
        Heal = 6,
        Resist = 7,
        Miss = 8,
    }
}

[PlainTemplate(false)]
public sealed class UI_DamageManager : UIBase
{
    public void ShowDamage(float damage, LivingObject? attacker, LivingObject target, SceneObject? linkNode, UI_Damage.EffectType kind) { }
}
