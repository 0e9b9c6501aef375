using System.Numerics;

namespace Engine;

/// <summary>
/// Shows the world from where its object stands, looking along +z. The first one that is on and carries the tag
/// <see cref="MainTag"/> is the main one, through which canvases in the world are seen.
/// </summary>
public sealed class Camera : Component
{
    public const string MainTag = "MainCamera";

    /// <summary>Another camera became the main one, or none is left. Told once a frame, before the canvases are laid out.</summary>
    public static readonly Signal<Camera?> MainChanged = new();

    /// <summary>From top to bottom, in degrees.</summary>
    public float FieldOfView = 50;
    public float Near = 0.3f;
    public float Far = 600;

    /// <summary>A bit for each layer that it sees. With 0 it draws nothing, as behind a screen that covers the world.</summary>
    public int SeenLayers = -1;

    /// <summary>Fills its picture first; without it the world is drawn over what lower cameras drew.</summary>
    [Optional] public Color? Background;

    /// <summary>Higher ones draw later.</summary>
    public int Order;

    /// <summary>The part of the screen or target that it covers, in 0..1 from the lower left.</summary>
    public Rect Area = new(0, 0, 1, 1);
    public bool Shadows = true;

    /// <summary>A bit for each layer whose objects open where they would hide <see cref="Subject"/>.</summary>
    [Optional] public int OpenLayers;

    private readonly View view = new();
    private (float FieldOfView, float Aspect, float Near, float Far) lens;
    private int placeVersion = -1;

    /// <summary>Told just before each camera draws, when all that moves is in its place: the moment for pictures that this one will need.</summary>
    public static readonly Signal<Camera> WillDraw = new();

    public static Camera? Main => WorldSystem.Running?.FindMain();

    /// <summary>For each layer, how far away its objects are drawn; 0 for as far as it sees. What the main camera leaves out, nobody draws.</summary>
    public float[] LayerCullDistances { get; } = new float[Layers.Count];

    /// <summary>What it draws into; the screen when missing.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>Receives what it sees before transparent surfaces are drawn.</summary>
    public RenderTexture? Behind { get; set; }

    internal List<ICameraEffect> Effects { get; } = [];

    /// <summary>The point that it must not lose sight of; counts with <see cref="OpenLayers"/>.</summary>
    public Vector3 Subject { get; set; }

    /// <summary>Width by height of its picture.</summary>
    public float Aspect => Pixels.X * Area.Width / Math.Max(1, Pixels.Y * Area.Height);

    /// <summary>As it stands now, also when it was moved a moment ago.</summary>
    public View View
    {
        get
        {
            (view.Target, view.Area, view.Background) = (Target, Area, Background);
            (view.Layers, view.Shadows) = ((uint)SeenLayers, Shadows);
            (view.OpenLayers, view.Subject, view.Behind, view.CullDistances) = ((uint)OpenLayers, Subject, Behind, LayerCullDistances);
            var asked = (FieldOfView, Aspect, Near, Far);
            if (lens != asked)
            {
                lens = asked;
                view.SetPerspective(lens.FieldOfView, lens.Aspect, lens.Near, lens.Far);
            }
            if (placeVersion != Owner.PlaceVersion)
            {
                placeVersion = Owner.PlaceVersion;
                view.Place(Owner.Position, Owner.Rotation);
            }
            return view;
        }
    }

    private static Vector2 ScreenPixels => WorldSystem.Running?.ScreenSize ?? Canvas.Reference;

    private Vector2 Pixels => Target is null ? ScreenPixels : new(Target.Width, Target.Height);

    /// <summary>0, 0 at the lower left of its picture to 1, 1; z is the distance in front of it, below 0 behind it.</summary>
    public Vector3 WorldToViewport(Vector3 point) => View.WorldToViewport(point);

    /// <summary>
    /// In pixels of the screen from its lower left, also when the picture has fewer and is stretched over it; z is the distance
    /// in front of the camera.
    /// </summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var seen = View.WorldToViewport(point);
        var pixel = (Area.Min + new Vector2(seen.X, seen.Y) * Area.Size) * ScreenPixels;
        return new(pixel, seen.Z);
    }

    public Vector3 ScreenToWorld(Vector3 point) => View.ViewportToWorld(new(ToViewport(new(point.X, point.Y)), point.Z));

    /// <summary>The line of sight through a pixel of the screen.</summary>
    public (Vector3 Origin, Vector3 Direction) RayThrough(Vector2 pixel) => View.RayThrough(ToViewport(pixel));

    /// <summary>Its picture goes through one effect after the other. Not without a background: then it draws over other pictures.</summary>
    public void Add(ICameraEffect effect)
    {
        if (!Effects.Contains(effect))
            Effects.Add(effect);
    }

    public void Remove(ICameraEffect effect) => Effects.Remove(effect);

    /// <summary>Draws the world at once, whether or not it is enabled: for pictures that are not needed in every frame.</summary>
    public void DrawNow() => WorldSystem.Running?.Draw(this);

    protected internal override void WhenEnabled() => WorldSystem.Running?.Add(this);

    protected internal override void WhenDisabled() => WorldSystem.Running?.Remove(this);

    private Vector2 ToViewport(Vector2 pixel) => (pixel / ScreenPixels - Area.Min) / Area.Size;
}
