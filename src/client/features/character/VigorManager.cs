/// <summary>Warns of low vigour.</summary>
public partial class VigorManager : GameAppManager;
