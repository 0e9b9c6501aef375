public partial class AwakenTransformGaugeInformation
{
    public void CalculateDamagedAwakenTransformGauge(float damage) { }
}
