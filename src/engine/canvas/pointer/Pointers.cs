using System.Numerics;

namespace Engine;

/// <summary>Brings fingers, mouse and keys to what lies on the canvases.</summary>
public sealed class Pointers
{
    /// <summary>How far a pressed pointer moves before it drags, in units of the canvas.</summary>
    public const float DragBegins = 10;

    private readonly CanvasSystem system;
    private readonly List<Pointer> active = [];

    /// <summary>Fingers that press nothing until they have been lifted.</summary>
    private readonly List<int> spent = [];
    private bool isSelecting, wasFocused = true;

    internal Pointers(CanvasSystem system) => this.system = system;

    /// <summary>The switch for all input of all canvases. While it is off, keys are no commands either, and gestures reach nothing.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>The fingers on the screen, and the mouse, pressed or not.</summary>
    public IReadOnlyList<Pointer> Active => active;

    /// <summary>Asked at each press; a yes lets it do nothing.</summary>
    public Func<Pointer, bool>? Ignores { get; set; }

    public SceneObject? Selected { get; private set; }

    /// <summary>The back key went down in this frame; leaving a text field uses it up.</summary>
    public bool BackPressed { get; internal set; }

    /// <summary>Enter was pressed, and no field has taken it.</summary>
    public bool EnterPressed { get; internal set; }

    /// <summary>While a click is told: what was clicked.</summary>
    public SceneObject? Clicked { get; private set; }

    internal Composition Composition { get; } = new();

    /// <summary>Whether a finger began on something that takes hits, so that it is not meant for the world.</summary>
    public bool IsOnCanvas(int finger)
    {
        if (!Enabled || spent.Contains(finger))
            return true;

        foreach (var pointer in active)
        {
            if (pointer.Finger == finger)
                return (pointer.IsDown ? pointer.PressedHit : pointer.Hit) is not null;
        }
        return false;
    }

    /// <summary>Selects an object, or nothing, in place of the one selected before.</summary>
    /// <param name="pointer">The press that did it.</param>
    public void Select(SceneObject? item, Pointer? pointer = null)
    {
        // A deselected object may not choose another successor while it is told.
        if (isSelecting || item == Selected)
            return;

        isSelecting = true;
        var before = Selected;
        Selected = item;
        if (before.Exists())
            Tell<ISelectTarget>(before, null, pointer, static (target, pointer) => target.WhenDeselected(pointer));
        isSelecting = false;
        if (item.Exists() && Selected == item)
            Tell<ISelectTarget>(item, PointerEvent.Select, pointer, static (target, pointer) => target.WhenSelected(pointer));
    }

    /// <summary>Hands a press on, as if the pointer had hit this object.</summary>
    /// <returns>The object that has taken it, which is to be let go.</returns>
    public static SceneObject? PassPress(SceneObject hit, Pointer pointer)
    {
        var pressed = Nearest<IPressTarget>(hit, PointerEvent.Press);
        if (pressed is not null)
            TellPressed(pressed, pointer);
        return pressed;
    }

    public static void PassRelease(SceneObject pressed, Pointer pointer) => TellReleased(pressed, pointer);

    /// <summary>Hands a click on, as if the pointer had hit this object.</summary>
    public static void PassClick(SceneObject hit, Pointer pointer)
    {
        if (Nearest<IClickTarget>(hit, PointerEvent.Click) is { } clicked)
            TellClicked(clicked, pointer);
    }

    /// <summary>Whether an object itself, not one above it, takes an event.</summary>
    public static bool Takes<T>(SceneObject item, PointerEvent kind) where T : class, IPointerTarget
    {
        for (var i = 0; i < item.Components.Count; i++)
        {
            if (item.Components[i] is T target && target.TakesPointer(kind))
                return true;
        }
        return false;
    }

    /// <summary>Lets go of all that is pressed, without a click. The fingers must be lifted before they press anything else.</summary>
    public void DropPresses()
    {
        foreach (var pointer in active)
        {
            if (!pointer.IsDown)
                continue;

            pointer.ToClick = null;
            Release(pointer, pointer.Hit);
            spent.Add(pointer.Finger);
        }
    }

    internal void Update()
    {
        var input = system.Input;
        BackPressed = Enabled && input.KeysPressed[Key.Escape];
        EnterPressed = Enabled && input.Typed.Contains(RawInput.Enter);

        // The window reports all that is held as let go then, but the player did not do it.
        if (wasFocused && !system.Display.Focused)
            DropPresses();
        wasFocused = system.Display.Focused;
        ForgetSpent(input);
        if (Selected is not null && (!Selected.Exists() || !Selected.IsLive))
            Select(null);

        foreach (var pointer in active)
            pointer.IsSeen = false;
        if (Enabled && input.Touches.Count > 0)
        {
            foreach (var touch in input.Touches)
                Update(Find(touch.Finger, touch.Position), touch.Position, true, Vector2.Zero);
        }
        else if (Enabled)
        {
            Update(Find(0, input.Mouse), input.Mouse, (input.ButtonsDown & MouseButtons.Left) != 0, input.Wheel);
        }

        for (var i = active.Count - 1; i >= 0; i--)
        {
            if (!active[i].IsSeen)
                Leave(active[i]);
        }

        if (Enabled && Selected?.Get<TextInput>() is { } field)
            field.Type(input, this);
    }

    /// <summary>What goes down while no input is taken counts only from its next press on.</summary>
    private void ForgetSpent(RawInput input)
    {
        if (Enabled)
        {
            for (var i = spent.Count - 1; i >= 0; i--)
            {
                if (!IsDown(input, spent[i]))
                    spent.RemoveAt(i);
            }
            return;
        }

        spent.Clear();
        if ((input.ButtonsDown & MouseButtons.Left) != 0)
            spent.Add(0);
        foreach (var touch in input.Touches)
            spent.Add(touch.Finger);
    }

    private static bool IsDown(RawInput input, int finger)
    {
        foreach (var touch in input.Touches)
        {
            if (touch.Finger == finger)
                return true;
        }
        return finger == 0 && (input.ButtonsDown & MouseButtons.Left) != 0;
    }

    private Pointer Find(int finger, Vector2 position)
    {
        foreach (var pointer in active)
        {
            if (pointer.Finger == finger)
                return pointer;
        }
        var made = new Pointer(finger) { Position = position };
        active.Add(made);
        return made;
    }

    private void Update(Pointer pointer, Vector2 position, bool isDown, Vector2 wheel)
    {
        pointer.Delta = position - pointer.Position;
        pointer.IsSeen = true;
        pointer.Position = position;
        pointer.Wheel = wheel;
        pointer.Hit = system.HitAt(position)?.Owner;
        Hover(pointer, pointer.Hit);

        isDown &= !spent.Contains(pointer.Finger);
        if (isDown && !pointer.IsDown && Ignores?.Invoke(pointer) == true)
        {
            spent.Add(pointer.Finger);
            isDown = false;
        }
        if (isDown && !pointer.IsDown)
            Press(pointer);
        else if (pointer.IsDown && (isDown || pointer.IsDragging))
            Drag(pointer);
        // In a long frame the player has let go and moved on to the next button: what counts is where the pointer was last seen down.
        if (!isDown && pointer.IsDown)
            Release(pointer, system.HitAt(position - pointer.Delta)?.Owner);
        if (wheel != Vector2.Zero && Nearest<IWheelTarget>(pointer.Hit, PointerEvent.Wheel) is { } target)
            Tell<IWheelTarget>(target, PointerEvent.Wheel, pointer, static (target, pointer) => target.WhenWheeled(pointer!));
    }

    private void Press(Pointer pointer)
    {
        pointer.IsDown = true;
        pointer.HasMoved = false;
        pointer.PressedAt = pointer.Position;
        pointer.PressedHit = pointer.Hit;
        if (Nearest<ISelectTarget>(pointer.Hit, PointerEvent.Select) is var next && next != Selected)
            Select(next, pointer);

        pointer.Pressed = Nearest<IPressTarget>(pointer.Hit, PointerEvent.Press);
        pointer.ToClick = Nearest<IClickTarget>(pointer.Hit, PointerEvent.Click);
        pointer.ToDrag = Nearest<IDragTarget>(pointer.Hit, PointerEvent.Drag);
        if (pointer.Pressed is not null)
            TellPressed(pointer.Pressed, pointer);
        if (pointer.ToDrag is not null)
            Tell<IDragTarget>(pointer.ToDrag, PointerEvent.Drag, pointer, static (target, pointer) => target.WhenDragPossible(pointer!));
    }

    private void Drag(Pointer pointer)
    {
        pointer.HasMoved |= (pointer.Position - pointer.PressedAt).Length() >= DragBegins * Canvas.Scale;
        if (pointer.ToDrag is not { } dragged || !pointer.HasMoved)
            return;

        if (!pointer.IsDragging)
        {
            pointer.IsDragging = true;
            pointer.ToClick = null;
            if (pointer.Pressed != dragged)
                Let(pointer);
            Tell<IDragTarget>(dragged, PointerEvent.Drag, pointer, static (target, pointer) => target.WhenDragBegan(pointer!));
        }
        if (pointer.Delta != Vector2.Zero)
            Tell<IDragTarget>(dragged, PointerEvent.Drag, pointer, static (target, pointer) => target.WhenDragged(pointer!));
    }

    private void Release(Pointer pointer, SceneObject? hit)
    {
        pointer.IsDown = false;
        var clicked = pointer.ToClick;
        Let(pointer);
        if (clicked is not null && Nearest<IClickTarget>(hit, PointerEvent.Click) == clicked)
        {
            Clicked = clicked;
            TellClicked(clicked, pointer);
            Clicked = null;
        }
        if (pointer.IsDragging)
            Tell<IDragTarget>(pointer.ToDrag!, PointerEvent.Drag, pointer, static (target, pointer) => target.WhenDragEnded(pointer!));
        pointer.IsDragging = false;
        pointer.ToClick = pointer.ToDrag = pointer.PressedHit = null;
    }

    private void Let(Pointer pointer)
    {
        if (pointer.Pressed is { } pressed)
            TellReleased(pressed, pointer);
        pointer.Pressed = null;
    }

    /// <summary>A finger left the screen, or all input was switched off.</summary>
    private void Leave(Pointer pointer)
    {
        if (pointer.IsDown)
        {
            if (!Enabled)
                pointer.ToClick = null;
            Release(pointer, pointer.Hit);
        }
        Hover(pointer, null);
        pointer.Hit = null;
        active.Remove(pointer);
    }

    private static void Hover(Pointer pointer, SceneObject? hit)
    {
        if (pointer.Entered.Count > 0 ? pointer.Entered[0] == hit : hit is null)
            return;

        (pointer.Entered, pointer.LastEntered) = (pointer.LastEntered, pointer.Entered);
        pointer.Entered.Clear();
        for (var node = hit; node is not null; node = node.Parent)
            pointer.Entered.Add(node);

        foreach (var node in pointer.LastEntered)
        {
            if (!pointer.Entered.Contains(node))
                Tell<IHoverTarget>(node, PointerEvent.Hover, pointer, static (target, pointer) => target.WhenLeft(pointer!));
        }
        foreach (var node in pointer.Entered)
        {
            if (!pointer.LastEntered.Contains(node))
                Tell<IHoverTarget>(node, PointerEvent.Hover, pointer, static (target, pointer) => target.WhenEntered(pointer!));
        }
        pointer.LastEntered.Clear();
    }

    /// <summary>The first object from the hit one up with a component that takes the event.</summary>
    internal static SceneObject? Nearest<T>(SceneObject? hit, PointerEvent kind) where T : class, IPointerTarget
    {
        for (var node = hit; node is not null; node = node.Parent)
        {
            if (Takes<T>(node, kind))
                return node;
        }
        return null;
    }

    private static void TellPressed(SceneObject item, Pointer pointer) =>
        Tell<IPressTarget>(item, PointerEvent.Press, pointer, static (target, pointer) => target.WhenPressed(pointer!));

    private static void TellReleased(SceneObject item, Pointer pointer) =>
        Tell<IPressTarget>(item, PointerEvent.Press, pointer, static (target, pointer) => target.WhenReleased(pointer!));

    private static void TellClicked(SceneObject item, Pointer pointer) =>
        Tell<IClickTarget>(item, PointerEvent.Click, pointer, static (target, pointer) => target.WhenClicked(pointer!));

    /// <param name="kind">Missing for the end of something: who may not be used any more hears of it, too.</param>
    private static void Tell<T>(SceneObject item, PointerEvent? kind, Pointer? pointer, Action<T, Pointer?> what)
        where T : class, IPointerTarget
    {
        // Who takes a click may hide its object by it. The others, such as the button's sound, hear of the click all the same.
        for (var i = 0; item.Exists() && (item.IsLive || i > 0 && kind == PointerEvent.Click) && i < item.Components.Count; i++)
        {
            if (item.Components[i] is not T target || kind is { } taken && !target.TakesPointer(taken))
                continue;

            try
            {
                what(target, pointer);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, (Component)(object)target);
            }
        }
    }
}
