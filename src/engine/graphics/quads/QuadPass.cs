using System.Numerics;

namespace Engine;

/// <summary>Where a canvas appears.</summary>
/// <param name="ToPicture">From canvas coordinates to the picture, which reaches from −1 to 1.</param>
/// <param name="Target">Drawn into in place of the screen.</param>
/// <param name="InWorld">Hidden by what stands before it in the world drawn last.</param>
public readonly record struct QuadPass(Matrix4x4 ToPicture, RenderTexture? Target = null, bool InWorld = false)
{
    /// <summary>A canvas that covers the whole picture.</summary>
    public static QuadPass Over(float width, float height, RenderTexture? target = null) =>
        new(Matrix4x4.CreateScale(2 / width, 2 / height, 1) * Matrix4x4.CreateTranslation(-1, -1, 0), target);

    /// <summary>A canvas that stands in the world.</summary>
    /// <param name="place">From canvas coordinates to the world.</param>
    public static QuadPass In(View view, in Matrix4x4 place) => new(place * view.WorldToPicture, view.Target, InWorld: true);
}
