/// <summary>Counts what the character gains while nobody touches the device.</summary>
public partial class BreakTimeCollectManager : GameAppManager;
