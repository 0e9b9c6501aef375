using Engine;

namespace Tests.UI;

/// <summary>A test with the game's canvas and content, on a screen that nobody sees.</summary>
public abstract class UITest : HostTest
{
    private readonly NoDisplay display;
    private readonly RawInput input;

    protected UITest() : this(new NoDisplay(), new RawInput()) { }

    private UITest(NoDisplay display, RawInput input) : base(new CanvasSystem(display, input), new TweenSystem())
    {
        (this.display, this.input) = (display, input);
        Manager = StartUI();
        Scenes = new SceneObject("Scenes").Add<SceneManager>();
        Scenes.Assume(new SceneData());
        Step();
    }

    protected UIManager Manager { get; }
    protected SceneManager Scenes { get; }
    protected UIPageController Pages => Manager.PageController;

    /// <summary>Opens the game's content and puts its canvas into the scene.</summary>
    public static UIManager StartUI()
    {
        ComponentClass.Register(typeof(SceneObject).Assembly);
        ComponentClass.Register(typeof(UIManager).Assembly);
        ComponentClass.Register(typeof(UITest).Assembly);
        Assets.Open(Assets.FindContentFolder());
        return Templates.Find(nameof(UIManager))!.Copy().Get<UIManager>()!;
    }

    /// <summary>How many seconds each frame takes.</summary>
    protected double FrameSeconds { get; set; } = Frame;

    protected override void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            display.ReadInput(input);
            Host.Step(FrameSeconds);
        }
    }

    protected void Wait(double seconds) => Step((int)(seconds / Frame) + 1);

    /// <summary>Moves the mouse to the middle of an element, pressed or not, and steps.</summary>
    protected void Point(Component target, bool pressed = false)
    {
        var box = Box.Of(target.Owner);
        display.NextInput.Mouse = box.ToScreen(box.Rect.Center);
        display.NextInput.ButtonsDown = pressed ? MouseButtons.Left : 0;
        Step();
    }

    protected void Click(Component target)
    {
        Point(target);
        Point(target, pressed: true);
        Point(target);
    }

    protected void PressBack()
    {
        display.NextInput.KeysPressed[Key.Escape] = true;
        Step();
    }

    public override void Dispose()
    {
        UI_SystemMessage.ClearQueue();
        GameApp.enableBlurBG = false;
        base.Dispose();
        Assets.Open(new ContentIndex([]));
    }
}
