using System.Numerics;
using Engine;

/// <summary>Hangs a picture as a large curved surface before its object, as a backdrop: as wide as the camera sees that takes it.</summary>
public sealed class SkyboxMesh : Component
{
    public enum Shape
    {
        /// <summary>Everywhere at the same distance.</summary>
        Sphere = 0,
        Cube = 1,
    }

    public float radius = 800;

    /// <summary>Squares on each side.</summary>
    public int segments = 32;
    public Shape shape = Shape.Sphere;
    [Optional] public Texture? skybox;

    /// <summary>Cameras below this object see nothing nearer than this part of the radius.</summary>
    public float nearClipFactor = 1;

    /// <summary>What the last update made.</summary>
    public List<SceneObject> meshes { get; } = [];

    /// <summary>A grid from −1 to 1 at a distance of 1, bent onto a ball of that radius if it is to be a sphere.</summary>
    public static Mesh NewGrid(int segments, Shape shape)
    {
        var side = segments + 1;
        var vertices = new MeshVertex[side * side];
        var indices = new List<int>();
        for (var i = 0; i < vertices.Length; i++)
        {
            var (row, column) = Math.DivRem(i, side);
            var uv = new Vector2(column, row) / segments;
            var position = new Vector3(uv * 2 - Vector2.One, 1);
            if (shape == Shape.Sphere && segments > 1)
                position = Vector3.Normalize(position);
            vertices[i] = new() { Position = position, Normal = -Vector3.UnitZ, Uv = new(uv.X, 1 - uv.Y), Color = uint.MaxValue };
            if (row < segments && column < segments)
                indices.AddRange(i, i + side, i + 1, i + side, i + side + 1, i + 1);
        }
        return new(vertices, [.. indices]) { Name = "Skybox" };
    }

    public void UpdateMesh()
    {
        DestroyAll();
        var cameras = Owner.GetAllBelow<Camera>(inactiveToo: true);
        var reach = cameras.Length == 0 ? 1 : MathF.Tan(cameras[0].FieldOfView * MathF.PI / 360);
        var plane = new SceneObject("_FrontTex", Owner) { Layer = Owner.Layer, LocalScale = new(radius * reach, radius * reach, radius) };
        var visual = plane.Add<MeshVisual>();
        visual.CastsShadow = false;
        visual.Show(NewGrid(segments, shape), new Material { Shading = Shading.Unlit, IsFogged = false, DoubleSided = true, Texture = skybox });
        meshes.Add(plane);
        foreach (var camera in cameras)
            camera.Near = radius * nearClipFactor;
    }

    public void DestroyAll()
    {
        foreach (var item in meshes)
        {
            if (item.Exists())
                item.Destroy();
        }
        meshes.Clear();
    }
}
