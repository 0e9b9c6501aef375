namespace Engine;

/// <summary>Brings a scene's navigation mesh: it is in use as long as this component is on.</summary>
public sealed class NavigationGround : Component
{
    [Optional] public NavigationMesh? Mesh;

    protected internal override void WhenEnabled()
    {
        if (NavigationSystem.Running is { } system)
            system.Mesh = Mesh;
    }

    protected internal override void WhenDisabled()
    {
        if (NavigationSystem.Running is { } system && system.Mesh == Mesh)
            system.Mesh = null;
    }
}
