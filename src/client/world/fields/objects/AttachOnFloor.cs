using System.Numerics;
using Engine;

/// <summary>Keeps its object on the ground of the map.</summary>
public sealed class AttachOnFloor : Component
{
    private const float RayLength = 300;

    /// <summary>Follows the ground in every frame, and not only when it appears.</summary>
    public bool m_isUpdate;

    private bool m_isInit;

    public void Attach()
    {
        var ground = SceneManager.instance.Exists() ? SceneManager.instance.LayerMasks.Map : 1 << Layers.IndexOf("Map");
        if (Physics.CastRay(Owner.Position + Vector3.UnitY * MapObjectManager.GroundRayHeight, -Vector3.UnitY, RayLength, ground, out var hit))
            Owner.Position = hit.Point;
    }

    protected override void WhenEnabled()
    {
        m_isInit = false;
        Attach();
    }

    // Whoever made the object may have moved it since.
    protected override void EachLateFrame()
    {
        if (m_isUpdate || !m_isInit)
            Attach();
        m_isInit = true;
    }
}
