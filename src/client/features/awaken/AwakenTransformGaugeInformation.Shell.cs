public partial class AwakenTransformGaugeInformation
{
    public void CalculateDamagedAwakenTransformGauge(float damage) { }

    /// <summary>
    /// False whatever damage or attack was passed to the two Calculate methods.
    /// </summary>
    public bool IsGaugeMax => false;

    public void CalculateAttackAwakenTransformGauge(int skillIndex, AIStateTypes aiState) { }

    public int AwakenTransformBurningEndServerTime { get; set; }
}
