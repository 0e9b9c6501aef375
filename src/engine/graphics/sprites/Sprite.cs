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
    public static readonly Sprite Empty = new("Empty", 1, 1, static () => Record(1, 1, static _ => { }));

    /// <summary>A plain surface, for coloured rectangles.</summary>
    public static readonly Sprite White = new("White", 4, 4, static () => Record(4, 4, static canvas => canvas.Clear(SKColors.White)));

    private readonly Func<SKPicture>? draw;
    private SKPicture? picture;
    private Texture? alone;

    /// <param name="draw">Called when the picture is needed for the first time; most sprites are seen in few games.</param>
    internal Sprite(string name, float width, float height, Func<SKPicture> draw, Borders borders = default)
    {
        (Name, Width, Height, this.draw, Borders) = (name, width, height, draw, borders);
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

    internal SKPicture? Picture
    {
        get
        {
            try
            {
                return picture ??= draw?.Invoke();
            }
            catch (Exception exception) when (exception is FormatException or IOException)
            {
                Log.Error($"The sprite {Name} cannot be drawn: {exception.Message}");
                return picture = Empty.Picture;
            }
        }
    }
    internal Texture? Texture { get; }

    /// <summary>The part of the texture, in 0..1 from its top left.</summary>
    internal Rect Uv { get; }

    /// <summary>The sprite alone on a repeating texture, a pixel a unit, for surfaces in the world. Made once.</summary>
    internal Texture AsTexture() => alone ??= SpritePacker.Alone(this);

    /// <summary>Draws it at once, and throws if that fails.</summary>
    internal Sprite Drawn()
    {
        picture = draw?.Invoke();
        return this;
    }

    internal static SKPicture Record(float width, float height, Action<SKCanvas> draw)
    {
        using var recorder = new SKPictureRecorder();
        draw(recorder.BeginRecording(SKRect.Create(width, height)));
        return recorder.EndRecording();
    }
}
