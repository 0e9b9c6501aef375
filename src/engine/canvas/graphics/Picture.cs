namespace Engine;

/// <summary>Shows a texture as it is: a photograph, a preview that a camera draws. Without one nothing is seen.</summary>
public class Picture : Graphic
{
    [Stored] public Texture? Texture { get; set => Set(ref field, value); }

    /// <summary>The part that is shown, in 0..1 from the texture's top left.</summary>
    [Stored] public Rect Part { get; set => Set(ref field, value); } = new(0, 0, 1, 1);

    protected internal override void Draw(QuadBuffer quads, Rect area, Color color)
    {
        if (Texture is not null && color.A > 0)
            quads.AddTexture(Texture, area, color, Part);
    }
}
