using System.Numerics;

namespace Engine;

/// <summary>A picture that lies on the ground below its object and follows its slopes. The sprite's top points along +z.</summary>
public sealed class GroundMark : ShapeEmitter
{
    private const int MostCells = 12;

    public float Width = 1;

    /// <summary>The same as the width when 0.</summary>
    public float Length;

    /// <summary>Begins at its object and grows along +z only, as a lane does; else it is centred.</summary>
    public bool Ahead;

    private protected override void Build(float part, float alpha)
    {
        var size = new Vector2(Width, Length > 0 ? Length : Width) * (Ahead ? new Vector2(1, SizeAt(part)) : new Vector2(SizeAt(part)));
        var color = Faded(ColorAt(part), alpha);
        var (columns, rows) = (CellsOver(size.X), CellsOver(size.Y));
        Span<MeshVertex> before = stackalloc MeshVertex[columns + 1];
        Span<MeshVertex> here = stackalloc MeshVertex[columns + 1];
        for (var row = 0; row <= rows; row++)
        {
            for (var column = 0; column <= columns; column++)
            {
                var (u, v) = ((float)column / columns, (float)row / rows);
                here[column] = Corner(new((u - 0.5f) * size.X, 0, (Ahead ? v : v - 0.5f) * size.Y), new(u, 1 - v), color, onGround: true);
                if (row > 0 && column > 0)
                    buffer.AddQuad(before[column - 1], before[column], here[column], here[column - 1]);
            }
            here.CopyTo(before);
        }
    }

    private int CellsOver(float length) => Math.Clamp((int)MathF.Ceiling(length * WorldScale), 2, MostCells);
}
