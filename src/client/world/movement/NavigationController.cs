using System.Numerics;

/// <summary>Leads an actor along a path.</summary>
public partial class NavigationController
{
    public void SetPosition(Vector3 position) { }
}
