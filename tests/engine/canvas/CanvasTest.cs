using System.Numerics;
using Engine;

namespace Tests;

/// <summary>A screen of 1280 × 720 that nobody sees, with a canvas and a mouse.</summary>
public abstract class CanvasTest : HostTest
{
    private readonly RawInput input;

    protected CanvasTest() : this(new NoDisplay(), new RawInput()) { }

    private CanvasTest(NoDisplay display, RawInput input) : base(new CanvasSystem(display, input))
    {
        (Display, this.input) = (display, input);
        Screen = new SceneObject("Screen");
        Screen.Add<Canvas>();
    }

    protected NoDisplay Display { get; }
    protected SceneObject Screen { get; }
    protected static Pointers Pointers => CanvasSystem.Running!.Pointers;

    protected override void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            Display.ReadInput(input);
            Host.Step(Frame);
        }
    }

    /// <summary>Makes an object with a component; its middle lies x, y from the middle of what is above it.</summary>
    protected T Make<T>(float x = 0, float y = 0, float width = 100, float height = 50, Component? below = null)
        where T : Component
    {
        var made = new SceneObject(typeof(T).Name, below.Exists() ? below.Owner : Screen);
        var box = made.Add<Box>();
        (box.Place, box.ExtraSize) = (new(x, y), new(width, height));
        return typeof(T) == typeof(Box) ? (T)(Component)box : made.Add<T>();
    }

    /// <summary>Moves the mouse to a point counted from the middle of the screen, pressed or not, and steps.</summary>
    protected void Mouse(float x, float y, bool pressed = false)
    {
        Display.NextInput.Mouse = new Vector2(640 + x, 360 + y);
        Display.NextInput.ButtonsDown = pressed ? MouseButtons.Left : 0;
        Step();
    }

    protected void ClickAt(float x, float y)
    {
        Mouse(x, y);
        Mouse(x, y, pressed: true);
        Mouse(x, y);
    }

    protected void Type(string text, params Key[] keys)
    {
        Display.NextInput.Typed.AddRange(text);
        foreach (var key in keys)
            Display.NextInput.Press(key);
        Step();
    }

    protected static void Near(Vector2 expected, Vector2 actual, float by = 0.01f) =>
        Assert.True((expected - actual).Length() <= by, $"expected {expected}, got {actual}");
}
