/// <summary>The gauge of the awakened form, and its times.</summary>
public partial class AwakenTransformGaugeInformation;
