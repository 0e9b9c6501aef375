using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

[StructLayout(LayoutKind.Sequential)]
internal struct QuadVertex
{
    public Vector2 Position;
    public Vector2 Uv;
    public uint Color;
    public uint Look;
}

/// <summary>Triangles that one call draws.</summary>
/// <param name="HasLook">Some of its pixels are changed, see <see cref="QuadLook"/>.</param>
internal readonly record struct QuadRun(Texture Texture, RoundClip Round, int First, int Count, bool HasLook);

/// <summary>Shows only what lies within a rectangle with round corners: with half its width as the radius, a disc.</summary>
public readonly record struct RoundClip(Rect Area, float Radius)
{
    public static readonly RoundClip None;

    public bool IsNone => Area.IsEmpty;
}

/// <summary>How the pixels of a picture are changed, each from 0 to 1.</summary>
/// <param name="Greyscale">Takes the colours away.</param>
/// <param name="Flat">Shows the shape in the given colour only.</param>
/// <param name="Additive">Adds light in place of covering what is behind.</param>
public readonly record struct QuadLook(float Greyscale = 0, float Flat = 0, float Additive = 0)
{
    internal uint ToBytes() => new Color(Greyscale, Flat, Additive, 0).ToRgba32();
}

/// <summary>
/// The pictures of a canvas as triangles, in drawing order. The canvas fills it when something has changed and hands it
/// to <see cref="IRenderer.DrawQuads"/> in every frame. Coordinates are the canvas' own, with 0, 0 at the lower left.
/// What is set first (<see cref="Place"/>, <see cref="Clip"/>, <see cref="Round"/>, <see cref="Look"/>) counts for what is added next.
/// </summary>
public sealed partial class QuadBuffer(PixelCache pixels)
{
    private static readonly Rect Everything = new(-1e6f, -1e6f, 2e6f, 2e6f);

    private readonly List<QuadRun> runs = [];
    private QuadVertex[] vertices = new QuadVertex[384];
    private int count;
    private int generation = -1;
    private uint look;

    /// <summary>From the coordinates of what is added to those of the canvas.</summary>
    public Matrix3x2 Place { get; set; } = Matrix3x2.Identity;

    /// <summary>In canvas coordinates; costs no draw call.</summary>
    public Rect Clip { get; set; } = Everything;
    public RoundClip Round { get; set; }

    public QuadLook Look
    {
        get;
        set
        {
            field = value;
            look = value.ToBytes();
        }
    }

    /// <summary>Puts upright edges on whole pixels. Off while something glides slowly.</summary>
    public bool Sharp { get; set; } = true;

    /// <summary>What is added next has another scale in each frame.</summary>
    public bool Grows { get; set; }

    /// <summary>The window's scale changed or old glyphs were dropped: fill the buffer again.</summary>
    public bool IsOutdated => generation != pixels.Generation;

    public int DrawCalls => runs.Count;
    public int Triangles => count / 3;

    internal ReadOnlySpan<QuadVertex> Vertices => vertices.AsSpan(0, count);
    internal ReadOnlySpan<QuadRun> Runs => CollectionsMarshal.AsSpan(runs);

    private bool IsUpright => Place.M12 == 0 && Place.M21 == 0;

    /// <summary>The renderer's own: what of this is on the graphics card.</summary>
    internal uint Array { get; set; }
    internal uint VertexBuffer { get; set; }
    internal int Capacity { get; set; }
    internal bool IsUploaded { get; set; }

    public void Clear()
    {
        runs.Clear();
        count = 0;
        generation = pixels.Generation;
        Place = Matrix3x2.Identity;
        Clip = Everything;
        Round = default;
        Look = default;
        Sharp = true;
        Grows = false;
        IsUploaded = false;
    }

    /// <summary>One picture, already in canvas coordinates and upright.</summary>
    private void AddUpright(Texture texture, Vector2 min, Vector2 max, Vector2 uvMin, Vector2 uvMax, uint color)
    {
        var (low, high) = (Vector2.Max(min, Clip.Min), Vector2.Min(max, Clip.Max));
        if (low.X >= high.X || low.Y >= high.Y)
            return;

        var perUnit = (uvMax - uvMin) / (max - min);
        var (uvLow, uvHigh) = (uvMin + (low - min) * perUnit, uvMin + (high - min) * perUnit);
        var next = Reserve(texture, 6);
        next[0] = Vertex(low, uvLow, color);
        next[1] = Vertex(new(high.X, low.Y), new(uvHigh.X, uvLow.Y), color);
        next[2] = Vertex(high, uvHigh, color);
        next[3] = next[0];
        next[4] = next[2];
        next[5] = Vertex(new(low.X, high.Y), new(uvLow.X, uvHigh.Y), color);
    }

    /// <summary>A polygon without dents in canvas coordinates; what the clip cuts off never reaches the graphics card.</summary>
    private void AddPolygon(Texture texture, ReadOnlySpan<Corner> corners, uint color)
    {
        Span<Corner> first = stackalloc Corner[16];
        Span<Corner> second = stackalloc Corner[16];
        corners.CopyTo(first);
        var left = corners.Length;
        for (var side = 0; side < 4 && left > 0; side++)
        {
            left = Cut(first[..left], second, side);
            var swap = first;
            first = second;
            second = swap;
        }
        if (left < 3)
            return;

        var next = Reserve(texture, (left - 2) * 3);
        for (var i = 2; i < left; i++)
        {
            next[i * 3 - 6] = Vertex(first[0].Position, first[0].Uv, color);
            next[i * 3 - 5] = Vertex(first[i - 1].Position, first[i - 1].Uv, color);
            next[i * 3 - 4] = Vertex(first[i].Position, first[i].Uv, color);
        }
    }

    private int Cut(ReadOnlySpan<Corner> corners, Span<Corner> kept, int side)
    {
        var count = 0;
        var previous = corners[^1];
        var before = Inside(previous.Position, side);
        foreach (var corner in corners)
        {
            var here = Inside(corner.Position, side);
            if (here >= 0 != before >= 0)
                kept[count++] = Corner.Mix(previous, corner, before / (before - here));
            if (here >= 0)
                kept[count++] = corner;
            (previous, before) = (corner, here);
        }
        return count;
    }

    private float Inside(Vector2 point, int side) => side switch
    {
        0 => point.X - Clip.X,
        1 => Clip.Right - point.X,
        2 => point.Y - Clip.Y,
        _ => Clip.Top - point.Y,
    };

    private Span<QuadVertex> Reserve(Texture texture, int more, bool hasLook = false)
    {
        hasLook |= look != 0;
        if (count + more > vertices.Length)
            System.Array.Resize(ref vertices, Math.Max(vertices.Length * 2, count + more));

        var all = CollectionsMarshal.AsSpan(runs);
        if (all.Length > 0 && all[^1].Texture == texture && all[^1].Round == Round)
            all[^1] = all[^1] with { Count = all[^1].Count + more, HasLook = all[^1].HasLook || hasLook };
        else
            runs.Add(new QuadRun(texture, Round, count, more, hasLook));
        count += more;
        return vertices.AsSpan(count - more, more);
    }

    private QuadVertex Vertex(Vector2 position, Vector2 uv, uint color) =>
        new() { Position = position, Uv = uv, Color = color, Look = look };

    ~QuadBuffer()
    {
        Leftovers.Add(LeftoverKind.VertexArray, Array);
        Leftovers.Add(LeftoverKind.VertexBuffer, VertexBuffer);
    }

    private readonly record struct Corner(Vector2 Position, Vector2 Uv)
    {
        public static Corner Mix(in Corner from, in Corner to, float t) =>
            new(Vector2.Lerp(from.Position, to.Position, t), Vector2.Lerp(from.Uv, to.Uv, t));
    }
}
