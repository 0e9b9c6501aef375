/// <summary>Designs, items in the making, and the choice on the craft screen.</summary>
public partial class CraftInformation;
