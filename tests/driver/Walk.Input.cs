using System.Numerics;
using Engine;

namespace Tests;

// Mouse and keys, as a player uses them: what is covered, switched off or outside the window cannot be pressed.
public sealed partial class Walk
{
    private RawInput Input => Display.Next;

    /// <summary>Waits for a visible widget; of several, the uppermost.</summary>
    /// <param name="name">Its node's name or its caption. Names of nodes around it may go before: "UI_Exit_Popup/m_btnOk".</param>
    public SceneObject Find(string name)
    {
        SceneObject? found = null;
        Await(() => (found = VisibleWidgets.Find(name)).Exists(), $"a widget \"{name}\"", seconds: 20);
        return found!;
    }

    /// <inheritdoc cref="Find"/>
    public bool Sees(string name) => VisibleWidgets.Find(name).Exists();

    /// <inheritdoc cref="Find"/>
    public void Press(string name) => Press(Find(name));

    public void Press(Component widget) => Press(widget.Owner);

    /// <summary>Waits until the widget lies still and free under the mouse, and clicks it.</summary>
    public void Press(SceneObject widget) => Hold(widget, seconds: 0);

    /// <summary>Presses once more before the server has answered.</summary>
    public void PressTwice(SceneObject widget)
    {
        NetworkManager.instance.Enabled = false;
        Press(widget);
        StepSeconds(1);
        Click(Input.Mouse);
        NetworkManager.instance.Enabled = true;
    }

    public void Hold(string name, double seconds) => Hold(Find(name), seconds);

    public void Hold(SceneObject widget, double seconds)
    {
        PointAt(widget);
        Click(Input.Mouse, seconds);
    }

    public void PointAt(SceneObject widget) =>
        Await(() => Reaches(widget), () => $"{widget.Path} usable under the mouse; there is {PathOf(HitUnderMouse())}", seconds: 20);

    /// <param name="pixel">From the lower left corner.</param>
    public void Click(Vector2 pixel, double heldSeconds = 0)
    {
        Input.Mouse = pixel;
        Step();
        Input.ButtonsDown = MouseButtons.Left;
        Step(2);
        StepSeconds(heldSeconds);
        Input.ButtonsDown = MouseButtons.None;
        Step(2);
    }

    /// <summary>Clicks where a place of the world is seen.</summary>
    public void Click(Vector3 place) => Click(Camera.Main!.WorldToScreen(place).AsVector2());

    public void Drag(SceneObject widget, Vector2 by, double heldSeconds = 0)
    {
        PointAt(widget);
        Drag(Input.Mouse, Input.Mouse + by, MouseButtons.Left, heldSeconds);
    }

    /// <param name="heldSeconds">How long the button stays down at the end of the way.</param>
    public void Drag(Vector2 from, Vector2 to, MouseButtons button = MouseButtons.Left, double heldSeconds = 0)
    {
        const int Steps = 10;
        Input.Mouse = from;
        Step();
        Input.ButtonsDown = button;
        for (var i = 0; i <= Steps; i++)
        {
            Input.Mouse = Vector2.Lerp(from, to, (float)i / Steps);
            Step();
        }
        StepSeconds(heldSeconds);
        Input.ButtonsDown = MouseButtons.None;
        Step(2);
    }

    /// <param name="notches">Away from the player.</param>
    public void TurnWheel(float notches)
    {
        Input.Wheel = new(0, notches);
        Step();
    }

    public void Type(string text)
    {
        Input.Typed.AddRange(text);
        Step(2);
    }

    public void Press(Key key) => Hold(key, seconds: 0);

    public void Hold(Key key, double seconds) => Hold(key, () => StepSeconds(seconds));

    /// <summary>Keeps a key down while something else goes on.</summary>
    public void Hold(Key key, Action meanwhile)
    {
        Input.KeysDown[key] = true;
        Input.Press(key);
        Step();
        meanwhile();
        Input.KeysDown[key] = false;
        Step();
    }

    private static string PathOf(SceneObject? node) => node.Exists() ? node.Path : "nothing";

    private SceneObject? HitUnderMouse() => CanvasSystem.Running!.HitAt(Input.Mouse) is var hit && hit.Exists() ? hit.Owner : null;

    private bool Reaches(SceneObject widget)
    {
        if (!widget.Exists() || !widget.IsLive || !CanvasSystem.Running!.Pointers.Enabled)
            return false;

        // A caption stands for its button.
        var control = widget.GetAbove<Control>();
        var box = Box.Of(widget);
        var middle = box.ToScreen(box.Rect.Center);
        var isStill = Vector2.Distance(middle, Input.Mouse) < 1;
        Input.Mouse = middle;
        var hit = HitUnderMouse();
        // A lock of the screen that has just gone still lies under the pointer until the next frame.
        var isFree = CanvasSystem.Running.Pointers.Active.All(pointer => pointer.Hit == hit && !LatePresses.IsLate(pointer));
        return isStill && isFree && (!control.Exists() || control.IsUsable) && hit.Exists() &&
            (hit.IsWithin(widget) || widget.IsWithin(hit) || (control.Exists() && hit.IsWithin(control.Owner)));
    }
}
