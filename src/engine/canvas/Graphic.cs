using System.Numerics;

namespace Engine;

/// <summary>What an object shows in its box. One object has one graphic.</summary>
public abstract class Graphic : CanvasPart
{
    private Canvas? shownBy;
    private int shownIn;
    private Rect shownArea;
    private Surroundings shownAs;
    private bool isChanged = true;

    [Stored] public Color Color { get; set => Set(ref field, value); } = Color.White;

    /// <summary>Pointers stop at it. Without a handler on the way up nothing else happens.</summary>
    [Stored] public bool TakesHits { get; set => Set(ref field, value); } = true;

    /// <summary>From 0, as it is, to 1, without any colour.</summary>
    [Stored] public float Greyscale { get; set => Set(ref field, value); }

    /// <summary>Where a band of light is on its way over the picture, from 0 to 1; it is seen at neither end.</summary>
    [Stored] public float Factor { get; set => Set(ref field, value); }

    /// <summary>Multiplied with the colour as it is drawn: controls show by it that they are pressed, fades run over its alpha.</summary>
    public Color Tint { get; set => Set(ref field, value); } = Color.White;

    internal QuadSpan Quads { get; set; }

    /// <summary>Changes the tint step by step, in game time.</summary>
    public void FadeTint(Color to, float seconds)
    {
        if (CanvasSystem.Running is { } system)
            system.Fades.Start(this, to, IsLive ? seconds : 0);
        else
            Tint = to;
    }

    /// <summary>Adds its picture to the canvas.</summary>
    /// <param name="color">Its colour and all that dims it.</param>
    protected internal abstract void Draw(QuadBuffer quads, Rect area, Color color);

    /// <summary>Whether a point of its box belongs to it, in the box's coordinates.</summary>
    protected internal virtual bool Covers(Vector2 point) => true;

    /// <summary>Has it drawn again, if it is seen.</summary>
    protected internal void MarkChanged()
    {
        isChanged = true;
        (Owner.Placement as Box)?.Redraw();
    }

    internal bool IsAsBefore(Canvas canvas, Rect area, in Surroundings around) =>
        !isChanged && shownBy == canvas && shownIn == canvas.Passes - 1 && shownArea == area && shownAs == around;

    internal void Remember(Canvas canvas, Rect area, in Surroundings around, QuadSpan quads)
    {
        (shownBy, shownIn, shownArea, shownAs, Quads, isChanged) = (canvas, canvas.Passes, area, around, quads, false);
    }

    internal void DrawOn(QuadBuffer quads, Rect area, in Surroundings around, bool isSharp)
    {
        (quads.Place, quads.Clip, quads.Round, quads.Sharp) = (around.Place, around.Clip, around.Round, isSharp);
        quads.Grows = shownBy?.Passes == shownIn + 1 && MathF.Abs(SizeOf(around) - SizeOf(shownAs)) > 1e-4f;
        quads.Look = new QuadLook(Greyscale);
        var color = Color * Tint;
        try
        {
            var start = quads.Here;
            Draw(quads, area, color.WithAlpha(color.A * around.Alpha));
            if (Box.Recoloring is { } recoloring)
                quads.Recolor(start, recoloring.ColorAt);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, this);
        }
    }

    private static float SizeOf(in Surroundings around) => new Vector4(around.Place.M11, around.Place.M12, around.Place.M21, around.Place.M22).Length();

    private protected sealed override void Enter(bool enabled)
    {
        if (enabled)
        {
            if (Box.Graphic is { } other && other != this)
                Log.Error($"{Owner.Path} has a {other.GetType().Name} and cannot show a {GetType().Name} too");
            Box.Graphic = this;
        }
        else if (Box.Graphic == this)
        {
            Box.Graphic = null;
        }
    }

    private protected sealed override void WhenSet() => MarkChanged();
}
