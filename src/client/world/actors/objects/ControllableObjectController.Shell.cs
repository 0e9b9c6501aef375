public partial class ControllableObjectController : BController
{
    public LivingObject? ManualTarget => null;

    public XAction<LivingObject?> AutoTargetChangedEvent { get; } = new();

    /// <summary>
    /// Constant false, in step with ManualTarget, which stays null because ManualTargeting and
    /// ClearManualTarget have empty bodies.
    /// </summary>
    public bool IsManualTargetExist() => false;

    public void ManualTargeting(LivingObject? target) { }

    public void ClearManualTarget() { }

    public void UpdateTopGaugeUI() { }
}
