/// <summary>The world map's districts and the portal chosen on it.</summary>
public partial class WorldInformation
{
    public int GetSelectedPortal() => 0;
}
