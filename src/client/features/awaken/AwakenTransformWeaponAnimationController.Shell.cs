/*
 * Takes a parent and animation states without keeping them, so the order of calls has no effect.
 */
using Engine;

public partial class AwakenTransformWeaponAnimationController : Component
{
    public void Init(ControllerCollection parent) { }

    public void SetAwakenTransformWeaponAnimState(AnimState state) { }

    public void Clear() { }
}
