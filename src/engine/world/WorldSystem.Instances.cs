using System.Numerics;

namespace Engine;

public sealed partial class WorldSystem
{
    private readonly List<DrawItem> instances = [];

    /// <summary>Draws a mesh in many places by one call, in this frame only. It throws no shadow.</summary>
    /// <param name="places">Read when the frame is drawn, not now.</param>
    public void DrawInstances(Mesh mesh, Material material, ShaderValues values, Matrix4x4[] places, int count, int layer) =>
        instances.Add(new() { Mesh = mesh, Material = material, Values = values, Places = places, PlaceCount = count, Layer = layer, Color = Color.White });
}
