using SkiaSharp;

namespace Engine;

/// <summary>Widths of the parts that keep their size when a frame is stretched.</summary>
public readonly record struct Borders(float Left, float Bottom, float Right, float Top)
{
    public bool IsEmpty => this == default;
}

/// <summary>
/// A picture with a name. A drawn one is sharp at every size; one from an image file has the pixels that it has.
/// </summary>
public sealed class Sprite
{
    /// <summary>Draws nothing; stands in for what is missing.</summary>
    public static readonly Sprite Empty = new("Empty", 1, 1, Record(1, 1, static _ => { }));

    /// <summary>A plain surface, for coloured rectangles.</summary>
    public static readonly Sprite White = new("White", 4, 4, Record(4, 4, static canvas => canvas.Clear(SKColors.White)));

    private Texture? alone;

    internal Sprite(string name, float width, float height, SKPicture picture, Borders borders = default)
    {
        (Name, Width, Height, Picture, Borders) = (name, width, height, picture, borders);
    }

    public Sprite(string name, Texture texture, Rect? part = null, Borders borders = default)
    {
        var uv = part ?? new Rect(0, 0, 1, 1);
        (Name, Texture, Uv, Borders) = (name, texture, uv, borders);
        (Width, Height) = (uv.Width * texture.Width, uv.Height * texture.Height);
    }

    public string Name { get; }

    /// <summary>Natural size in the canvas' units.</summary>
    public float Width { get; }
    public float Height { get; }
    public Borders Borders { get; }

    internal SKPicture? Picture { get; }
    internal Texture? Texture { get; }

    /// <summary>The part of the texture, in 0..1 from its top left.</summary>
    internal Rect Uv { get; }

    /// <summary>The sprite alone on a repeating texture, a pixel a unit, for surfaces in the world. Made once.</summary>
    internal Texture AsTexture() => alone ??= SpritePacker.Alone(this);

    internal static SKPicture Record(float width, float height, Action<SKCanvas> draw)
    {
        using var recorder = new SKPictureRecorder();
        draw(recorder.BeginRecording(SKRect.Create(width, height)));
        return recorder.EndRecording();
    }
}
