using System.Numerics;
using Engine;
using CODE = KeyboardInput.CODE;
using PHASE = KeyboardInput.PHASE;

/// <summary>The first five are numbered as the engine's <see cref="TouchPhase"/>.</summary>
public enum POINTING_INPUT_PHASE : byte
{
    Began = 0,
    Moved = 1,
    Stationary = 2,
    Ended = 3,
    Canceled = 4,
    None = 5,
}

/// <summary>A finger or the left mouse button in one frame, in pixels from the lower left corner.</summary>
public readonly record struct PointingInput(int fingerId, Vector2 position, Vector2 deltaPosition, int tapCount, POINTING_INPUT_PHASE phase);

/// <summary>A key in one frame. Only held directions carry the steering axes.</summary>
public readonly record struct KeyboardInput(CODE keyCode, PHASE phase, float axisHorizontal = 0, float axisVertical = 0)
{
    public enum CODE
    {
        Left, Right, Up, Down,
        Button0, Button1, Button2, Button3, Button4, Button5, Button6, Button7, Button8, Button9,
    }

    public enum PHASE : byte
    {
        None,
        Down,
        Hold,
        Up,
    }

    public bool IsDirection => keyCode <= CODE.Down;
}

public sealed class InputDeviceMouse
{
    private Vector2 m_prevMousePos;

    /// <summary>The phase is <c>None</c> while the left button is idle.</summary>
    public PointingInput OnUpdate()
    {
        var delta = Input.Pressed(MouseButtons.Left) ? Vector2.Zero : Input.Mouse - m_prevMousePos;
        m_prevMousePos = Input.Mouse;
        return new(0, Input.Mouse, delta, 1, PhaseOf(delta));
    }

    private static POINTING_INPUT_PHASE PhaseOf(Vector2 delta)
    {
        if (Input.Pressed(MouseButtons.Left))
            return POINTING_INPUT_PHASE.Began;
        if (Input.Held(MouseButtons.Left))
            return UtilCode.Equal(delta.Length(), 0) ? POINTING_INPUT_PHASE.Stationary : POINTING_INPUT_PHASE.Moved;
        return Input.Released(MouseButtons.Left) ? POINTING_INPUT_PHASE.Ended : POINTING_INPUT_PHASE.None;
    }
}

public sealed class InputDeviceTouch
{
    private readonly List<PointingInput> m_inputList = [];

    /// <summary>The list is reused by the next call.</summary>
    public List<PointingInput> OnUpdate()
    {
        m_inputList.Clear();
        foreach (ref readonly var touch in Input.Touches)
            m_inputList.Add(new(touch.Finger, touch.Position, touch.Delta, touch.Taps, (POINTING_INPUT_PHASE)touch.Phase));
        return m_inputList;
    }
}

/// <summary>The game's key map.</summary>
public sealed class InputDeviceKeyboard
{
    private static readonly (Key Key, CODE Code)[] Directions =
    [
        (Key.W, CODE.Up), (Key.S, CODE.Down), (Key.A, CODE.Left), (Key.D, CODE.Right),
        (Key.Up, CODE.Up), (Key.Down, CODE.Down), (Key.Left, CODE.Left), (Key.Right, CODE.Right),
    ];

    private static readonly int[] Digits = [1, 2, 3, 4, 5, 6, 7, 9];

    private readonly List<KeyboardInput> m_inputList = [];

    /// <summary>For each direction, as of the last call: a key that is let go while the input is locked comes up after that.</summary>
    private readonly bool[] m_wasHeld = new bool[Directions.Length];

    public static bool IsDirectionHeld => Array.Exists(Directions, static direction => Input.Held(direction.Key));

    public bool IsAltDown { get; private set; }

    /// <summary>The list is reused by the next call.</summary>
    public List<KeyboardInput> OnUpdate()
    {
        m_inputList.Clear();
        IsAltDown = Input.Held(Key.LeftAlt);
        AddAxes(Input.Horizontal, Input.Vertical);
        AddButtons();
        AddDirections();
        return m_inputList;
    }

    private void AddAxes(float horizontal, float vertical)
    {
        if (horizontal != 0)
            m_inputList.Add(new(horizontal < 0 ? CODE.Left : CODE.Right, PHASE.Hold, horizontal, vertical));
        if (vertical != 0)
            m_inputList.Add(new(vertical > 0 ? CODE.Up : CODE.Down, PHASE.Hold, horizontal, vertical));
    }

    private void AddButtons()
    {
        if (IsDown(Key.Space))
            m_inputList.Add(new(CODE.Button0, PHASE.Hold));
        foreach (var digit in Digits)
        {
            if (IsDown(Key.Digit0 + (short)digit) || IsDown(Key.Pad0 + (short)digit))
                m_inputList.Add(new(CODE.Button0 + digit, PHASE.Hold));
        }

        // A tap that began and ended within one slow frame counts too.
        static bool IsDown(Key key) => Input.Held(key) || Input.Pressed(key);
    }

    private void AddDirections()
    {
        for (var i = 0; i < Directions.Length; i++)
        {
            var (key, code) = Directions[i];
            var isHeld = Input.Held(key);
            if (Input.Pressed(key))
                m_inputList.Add(new(code, PHASE.Down));
            if (Input.Released(key) || m_wasHeld[i] && !isHeld)
                m_inputList.Add(new(code, PHASE.Up));
            m_wasHeld[i] = isHeld;
        }
    }
}
