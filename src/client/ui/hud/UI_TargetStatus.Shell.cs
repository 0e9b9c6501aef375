/*
 * Reports the target display as not visible, even right after Show with a target.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_TargetStatus : UIBase
{
    public bool IsVisible => false;

    public void Show(PlayerController controller, LivingObject? target) { }

    public void Hide() { }
}
