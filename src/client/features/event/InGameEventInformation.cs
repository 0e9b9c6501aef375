/// <summary>The events that run now.</summary>
public partial class InGameEventInformation;
