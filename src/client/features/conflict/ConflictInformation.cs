/// <summary>The conflicts between the realms, and which of them the player may enter.</summary>
public partial class ConflictInformation;
