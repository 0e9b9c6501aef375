/*
 * Feeds made-up raw input into InputSystem and GestureSystem and checks the fingers, keys and
 * gestures that come out. A test changes Next, the input the fake display hands over, and calls
 * Step, after which Input shows that frame; gestures arrive through signals that Listen writes
 * into told. What is set in Next, such as held buttons and touches, stays until the test changes
 * it. OnCanvas and isTyping stand in for what the rest of a game would tell the two systems.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class InputTests : HostTest
{
    /// <summary>
    /// Static because Systems needs them while the arguments for the base constructor are made,
    /// before there is an instance. The constructor resets them, so that no test inherits them from
    /// another.
    /// </summary>
    private static readonly HashSet<int> OnCanvas = [];
    private static bool isTyping;

    private readonly NoDisplay display;
    private readonly List<string> told = [];

    public InputTests() : this(new NoDisplay()) { }

    /// <summary>
    /// Takes the display as a parameter so that the same one goes to the systems and into the
    /// field.
    /// </summary>
    private InputTests(NoDisplay display) : base(Systems(display))
    {
        this.display = display;
        OnCanvas.Clear();
        isTyping = false;
    }

    private RawInput Next => display.NextInput;

    private static HostSystem[] Systems(NoDisplay display)
    {
        var input = new InputSystem(display, new RawInput()) { IsTyping = static () => isTyping };
        // GestureSystem reads the fingers of the InputSystem, which comes first in the list.
        return [input, new GestureSystem(input, OnCanvas.Contains)];
    }

    /// <summary>Puts fingers 1, 2 … at these places and steps.</summary>
    private void Touch(params Vector2[] places)
    {
        Next.Touches.Clear();
        for (var i = 0; i < places.Length; i++)
            Next.Touches.Add(new RawTouch(i + 1, places[i]));
        Step();
    }

    private void Listen(string name, Signal<Gesture> signal) => signal.Add(_ => told.Add(name));

    /// <summary>
    /// Gives what was told since the last call and forgets it, so each assertion sees only its own
    /// part.
    /// </summary>
    private string Told()
    {
        var text = string.Join(" ", told);
        told.Clear();
        return text;
    }

    private static string Fingers() =>
        string.Join(", ", Input.Fingers.ToArray().Select(touch => $"{touch.Finger} {touch.Phase} {touch.Delta.X:0} taps {touch.Taps}"));

    /// <summary>In each frame: P a press came since the last one, d the button is down now.</summary>
    [Theory]
    [InlineData("Pd,d,-", "d,d,-")]
    [InlineData("P,-,-", "d,-,-")]
    [InlineData("P,d,-", "d,d,-")]
    [InlineData("Pd,P,-,-", "d,-,d,-")]
    [InlineData("Pd,Pd,d,-", "d,-,d,-")]
    public void A_click_between_two_frames_is_seen(string happens, string seen)
    {
        var frame = "";
        var clicks = new QuickClicks(() => frame.Contains('P') ? MouseButtons.Left : 0);
        // The new frame is stored while the argument is worked out, so the callback sees it when
        // Show asks for presses. Select is lazy, and the single Join runs the frames in order.
        var shown = happens.Split(',').Select(now => clicks.Show((frame = now).Contains('d') ? MouseButtons.Left : 0, isHere: true));
        Assert.Equal(seen, string.Join(',', shown.Select(buttons => buttons == 0 ? "-" : "d")));
    }

    [Fact]
    public void A_finger_has_a_phase_in_every_frame_and_the_mouse_is_finger_0()
    {
        Next.Mouse = new(10, 20);
        Next.ButtonsDown = MouseButtons.Left;
        Step();
        Assert.Equal("0 Began 0 taps 1", Fingers());
        Assert.Equal((1, 0), (Input.FingerCount, Input.Touches.Length));
        Assert.True(Input.Pressed(MouseButtons.Left) && Input.AnyPressed);
        Next.Mouse = new(15, 20);
        Step();
        Assert.Equal("0 Moved 5 taps 1", Fingers());
        Step();
        Assert.Equal("0 Still 0 taps 1", Fingers());
        Next.ButtonsDown = 0;
        Step();
        Assert.Equal("0 Ended 0 taps 1", Fingers());
        // A finger that has ended is still listed for this frame but no longer counted.
        Assert.Equal(0, Input.FingerCount);
        Step();
        Assert.Equal("", Fingers());

        // A touch that also moves the mouse is one finger, not two.
        Next.ButtonsDown = MouseButtons.Left;
        Touch(new Vector2(15, 20));
        Assert.Equal("1 Began 0 taps 2", Fingers());
        // The mouse button is still down here, yet no finger 0 comes up after the touch has gone.
        Touch();
        Assert.Equal("1 Ended 0 taps 2", Fingers());
        Step();
        Assert.Equal("", Fingers());
    }

    [Fact]
    public void Keys_go_down_and_up_once_and_are_no_commands_while_a_text_is_written()
    {
        Next.KeysDown[Key.W] = Next.KeysPressed[Key.W] = true;
        // So short that it was never seen down.
        Next.KeysPressed[Key.Space] = true;
        Step();
        // Space was pressed without ever being down, so it counts as pressed and released in the
        // same frame.
        Assert.True(Input.Pressed(Key.W) && Input.Held(Key.W) && Input.Pressed(Key.Space) && Input.Released(Key.Space));
        Assert.Equal((0, 1), (Input.Horizontal, Input.Vertical));
        isTyping = true;
        Step();
        Assert.False(Input.Held(Key.W));
        Assert.Equal(0, Input.Vertical);
        Next.KeysDown[Key.W] = false;
        Step();
        // While typing, the key is no longer held, but its release is still told, for one frame.
        Assert.True(Input.Released(Key.W));
        Step();
        Assert.False(Input.Released(Key.W));

        // The last letter is still held when Enter ends the writing, in the middle of a frame.
        display.IsWriting = true;
        Next.KeysDown[Key.W] = Next.KeysPressed[Key.W] = true;
        Step();
        display.IsWriting = isTyping = false;
        // No Step lies in between: the key must not count at once, nor in the next frame though it
        // is still down. Only a fresh press makes it held again.
        Assert.False(Input.Held(Key.W) || Input.Pressed(Key.W));
        Step();
        Assert.False(Input.Held(Key.W));
        Next.KeysPressed[Key.W] = true;
        Step();
        Assert.True(Input.Held(Key.W) && Input.Pressed(Key.W));
        Next.KeysDown[Key.W] = false;
        Step();

        // Who writes with an input method may press no key for minutes.
        Assert.False(Input.IsUsed);
        Next.Type([], "日本語");
        Step();
        Assert.True(Input.IsUsed);
    }

    /// <summary>
    /// Steady steps of a few pixels count as somebody being there, even right after a jump of 300.
    /// Trembling by one pixel does not, nor do single jumps with rest in between.
    /// </summary>
    [Theory]
    [InlineData("100 104 109 115", true)]
    [InlineData("100 100 400 406 412 418", true)]
    [InlineData("100 101 100 101 100 101", false)]
    [InlineData("100 100 400 400 700 700", false)] // The window has moved under it.
    public void Who_moves_the_mouse_is_there(string places, bool isThere)
    {
        var wasUsed = false;
        foreach (var place in places.Split(' '))
        {
            Next.Mouse = new(int.Parse(place, System.Globalization.CultureInfo.InvariantCulture), 50);
            Step();
            wasUsed |= Input.IsUsed;
        }
        Assert.Equal(isThere, wasUsed);
    }

    [Fact]
    public void One_finger_taps_taps_twice_and_swipes()
    {
        Listen("tap", Gestures.Tapped);
        Listen("double", Gestures.DoubleTapped);
        Listen("begin", Gestures.SwipeBegan);
        Listen("swipe", Gestures.Swiped);
        Listen("end", Gestures.SwipeEnded);
        for (var i = 0; i < 4; i++)
        {
            Touch(new Vector2(100, 100));
            Touch();
        }
        // Four quick taps at one place bring only a single double tap.
        Assert.Equal("tap double tap tap", Told());
        // A pause, so that the next press does not join the earlier taps.
        Step(30);

        // In a long frame nobody knows how short the press was; one that outlasts several is none.
        Touch(new Vector2(100, 100));
        Next.Touches.Clear();
        // One frame of 0.7 seconds still gives a tap, while the press below is spread over some
        // forty frames and gives none.
        Host.Step(0.7);
        Assert.Equal("tap", Told());
        Step(30);
        Touch(new Vector2(100, 100));
        Step(40);
        Touch();
        Assert.Equal("", Told());

        Touch(new Vector2(100, 100));
        Touch(new Vector2(104, 100));
        Touch(new Vector2(130, 100));
        Touch(new Vector2(130, 100));
        Touch(new Vector2(140, 100));
        Touch();
        // Three moves and a frame of rest bring two swipes between one begin and one end, and
        // lifting the finger is no tap.
        Assert.Equal("begin swipe swipe end", Told());

        // Whether a finger belongs to the canvas is settled when it lands. Clearing the set
        // afterwards does not turn its move into a swipe, though Input still counts the finger.
        OnCanvas.Add(1);
        Touch(new Vector2(500, 100));
        OnCanvas.Clear();
        Touch(new Vector2(540, 100));
        Assert.Equal(1, Input.FingerCount);
        Touch();
        Assert.Equal("", Told());
    }

    [Fact]
    public void Two_fingers_pinch_and_twist_and_neither_swipes_nor_taps()
    {
        var (spread, turn) = (0f, 0f);
        Listen("tap", Gestures.Tapped);
        Listen("swipe", Gestures.Swiped);
        Listen("pair", Gestures.PairPressed);
        Listen("pinched", Gestures.PinchEnded);
        Listen("twisted", Gestures.TwistEnded);
        Gestures.Pinched.Add(gesture => spread += gesture.Spread);
        Gestures.Twisted.Add(gesture => turn += gesture.Turn);

        Touch(new(100, 100), new(200, 100));
        Touch(new(100, 100), new(250, 100));
        Touch(new(100, 100), new(260, 100));
        Touch(new Vector2(100, 100));
        Touch();
        Assert.Equal("pair pinched", Told());
        // The distance grows from 100 to 150 and then 160, so the spread adds up to 50 + 10 = 60.
        // The finger that stays behind alone neither swipes nor taps.
        Assert.Equal((60, 0), (spread, turn));

        Gestures.Pinches = false;
        Touch(new(100, 100), new(200, 100));
        Touch(new(100, 100), new(100, 220));
        // Switching gestures off in the middle of a twist still ends it properly in the next
        // frame. The line between the fingers turned from level to upright, 90 degrees; the spread
        // stays 60 because pinching was off.
        Gestures.Enabled = false;
        Step();
        Assert.Equal("pair twisted", Told());
        Assert.Equal((60, 90), (spread, MathF.Round(turn)));
    }

    [Fact]
    public void A_mouse_swipes_with_the_right_button_and_pinches_with_the_wheel()
    {
        Listen("tap", Gestures.Tapped);
        Listen("swipe", Gestures.Swiped);
        Listen("end", Gestures.SwipeEnded);
        Listen("pinch", Gestures.Pinched);
        Listen("pinched", Gestures.PinchEnded);
        Next.ButtonsDown = MouseButtons.Right;
        Step();
        Next.Mouse = new(50, 0);
        Step();
        // A click of the left button in the middle of a right-button swipe is a tap of its own and
        // does not break the swipe.
        Next.ButtonsDown |= MouseButtons.Left;
        Step();
        Next.ButtonsDown = MouseButtons.Right;
        Step();
        Next.Mouse = new(60, 0);
        Step();
        Assert.Equal("swipe tap swipe", Told());
        Next.ButtonsDown = 0;
        Next.Wheel = new(0, 1);
        // One turn of the wheel makes one pinch, which ends by itself within these frames.
        Step(3);
        Assert.Equal("end pinch pinched", Told());
        Assert.Equal(0, Input.FingerCount);
    }
}
