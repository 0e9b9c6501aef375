/// <summary>The paths that the player has drawn for his patrols.</summary>
public partial class PatrolPathInformation
{
    public void Clear() { }
}
