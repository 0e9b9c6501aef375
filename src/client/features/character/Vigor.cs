/// <summary>Warns of low vigor.</summary>
public partial class VigorManager : GameAppManager;

/// <summary>Vigor points, how often they were reset, and the condition they give.</summary>
public partial class VigorInformation;
