using System.Numerics;

namespace Engine;

/// <summary>
/// Takes one snapshot of the devices at the beginning of each frame. The canvas reads the same one; all other code asks
/// <see cref="Input"/>.
/// </summary>
public sealed class InputSystem : HostSystem<InputSystem>
{
    /// <summary>Longest pause between the touches of a double tap.</summary>
    private const double TapPause = 0.3;

    private readonly IDisplay display;
    private readonly List<Touch> fingers = [];
    private readonly KeySet written = new();
    private MouseButtons buttonsBefore;
    private bool isTouched;
    private double tapEnded = double.NegativeInfinity;
    private (int Count, Vector2 Position) tap;
    private Vector2 mouseBefore, mouseSetOut;
    private bool wasMouseMoving;

    public InputSystem(IDisplay display, RawInput snapshot)
    {
        this.display = display;
        Snapshot = snapshot;
    }

    /// <summary>Someone is writing a text, or no input is taken: keys are no commands then.</summary>
    public Func<bool> IsTyping { get; init; } = static () => false;

    internal RawInput Snapshot { get; }

    /// <summary>What wants the player to use the screen and no keys.</summary>
    internal List<Component> KeyKeepers { get; } = [];

    /// <summary>The fingers on the screen in the order in which they came; else the mouse while its left button is down.</summary>
    internal List<Touch> Fingers => fingers;

    /// <summary>The fingers come from a touch screen.</summary>
    internal bool IsTouched => isTouched;

    /// <summary>A hand moves the mouse: it has come further than a table that was bumped moves it.</summary>
    internal bool IsMouseMoved { get; private set; }

    /// <summary>How far a finger may stray and still tap.</summary>
    internal float Slack => 10 * Math.Max(1, display.Height / 720f);

    public override void Begin()
    {
        KeyKeepers.RemoveAll(static keeper => !keeper.Exists());
        buttonsBefore = Snapshot.ButtonsDown;
        display.ReadInput(Snapshot);
        // A key that went down in a text belongs to it until it is let go, though Enter may end the writing before that.
        for (var key = Key.None; key <= Key.Menu; key++)
            written[key] = Snapshot.KeysPressed[key] ? display.IsWriting : written[key] && Snapshot.KeysDown[key];
        FollowMouse();

        fingers.RemoveAll(static finger => !finger.IsDown);
        // Some systems move the mouse with the finger: it counts again once both are up.
        if (Snapshot.Touches.Count > 0)
            isTouched = true;
        else if (fingers.Count == 0 && Snapshot.ButtonsDown == 0)
            isTouched = false;

        for (var i = 0; i < fingers.Count; i++)
            fingers[i] = Find(fingers[i].Finger) is { } position ? Move(fingers[i], position) : End(fingers[i]);

        foreach (var touch in Snapshot.Touches)
            BeginTouch(touch.Finger, touch.Position);
        if (Find(0) is { } mouse)
            BeginTouch(0, mouse);
    }

    internal bool IsKept(Key key)
    {
        if (written[key])
            return true;

        foreach (var keeper in KeyKeepers)
        {
            if (keeper.IsLive && (keeper as IKeyFilter)?.LetsPass(key) != true)
                return true;
        }
        return false;
    }

    internal bool WasDown(Key key) => Snapshot.KeysBefore[key];

    internal bool WasDown(MouseButtons button) => (buttonsBefore & button) != 0;

    /// <summary>A hand moves it on from frame to frame. A window that moves or changes its size under the pointer makes a single leap.</summary>
    private void FollowMouse()
    {
        var isMoving = display.Focused && Snapshot.Mouse != mouseBefore;
        if (!isMoving || !wasMouseMoving)
            mouseSetOut = Snapshot.Mouse;
        (mouseBefore, wasMouseMoving) = (Snapshot.Mouse, isMoving);
        IsMouseMoved = Vector2.Distance(mouseSetOut, Snapshot.Mouse) > Slack;
    }

    /// <summary>Where a finger is now; missing when it is up.</summary>
    private Vector2? Find(int finger)
    {
        foreach (var touch in Snapshot.Touches)
        {
            if (touch.Finger == finger)
                return touch.Position;
        }
        return !isTouched && finger == 0 && (Snapshot.ButtonsDown & MouseButtons.Left) != 0 ? Snapshot.Mouse : null;
    }

    private void BeginTouch(int finger, Vector2 position)
    {
        foreach (var known in fingers)
        {
            if (known.Finger == finger && known.IsDown)
                return;
        }

        var isNext = Clock.RealTime - tapEnded <= TapPause && Vector2.Distance(position, tap.Position) <= Slack * 3;
        tap = (isNext ? tap.Count + 1 : 1, position);
        fingers.Add(new Touch(finger, position, Vector2.Zero, tap.Count, TouchPhase.Began));
    }

    private static Touch Move(Touch finger, Vector2 position)
    {
        var delta = position - finger.Position;
        return finger with { Position = position, Delta = delta, Phase = delta == Vector2.Zero ? TouchPhase.Still : TouchPhase.Moved };
    }

    private Touch End(Touch finger)
    {
        tapEnded = Clock.RealTime;
        return finger with { Delta = Vector2.Zero, Phase = display.Focused ? TouchPhase.Ended : TouchPhase.Cancelled };
    }
}
