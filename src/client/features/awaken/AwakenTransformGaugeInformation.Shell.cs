public partial class AwakenTransformGaugeInformation
{
    public void CalculateDamagedAwakenTransformGauge(float damage) { }

    public bool IsGaugeMax => false;
}
