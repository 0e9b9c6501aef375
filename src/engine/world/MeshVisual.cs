using System.Numerics;

namespace Engine;

/// <summary>Shows a mesh that code made.</summary>
public sealed class MeshVisual : Visual
{
    public Mesh? Mesh { get; private set; }

    /// <param name="materials">By the material numbers of the mesh's parts.</param>
    public void Show(Mesh? mesh, params Material[] materials)
    {
        Mesh = mesh;
        Share(materials);
    }

    internal override (Vector3 Center, float Radius) Reach => Around(Mesh?.Bounds ?? default, Owner.ToWorld);

    internal override void AddTo(DrawList scene)
    {
        if (Mesh is null)
            return;

        for (var part = 0; part < Mesh.Parts.Length; part++)
            Add(scene, Mesh, part, Mesh.Parts[part].Material, Owner.ToWorld);
    }
}
