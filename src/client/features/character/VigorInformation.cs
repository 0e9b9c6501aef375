/// <summary>Vigor points, how often they were reset, and the condition they give.</summary>
public partial class VigorInformation;
