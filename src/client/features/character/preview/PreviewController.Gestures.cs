/*
 * Turns gestures into movement of camera and model. EnableInput adds or removes the handlers,
 * which keep flags for the gesture under way and call Swipe, MouseZoom, Pan or the tap methods.
 * Swipe and zoom first write to the ranges in Style, and Orbit or UpdatePopulate then reads them
 * to pose the scene. After a swipe ends, UpdateRotate goes on turning once a frame until the last
 * step has faded. In the skill view a swipe only turns sideways, and pinch and pan do nothing, as
 * they would disturb the flight.
 */
using System.Numerics;
using Engine;

// A swipe orbits the camera and, beyond its range, turns the model. A pinch or the wheel zooms; a tap plays an emotion.
public sealed partial class PreviewController
{
    private const float DegreesPerScreen = 300;
    private const float ZoomPerScreen = 6;
    private const float PanPixelsPerScreen = 600;
    private const float PanPerPixel = -0.002f;
    private const float Friction = 3;
    private const float Momentum = 4;
    private const float TapPixels = 5;

    private bool m_EventRegisted;
    private bool m_OnPinch;
    private bool m_OnSwipe;
    private bool m_OnTouchCharacter;
    private bool m_IsTouch2Fingers;

    /// <summary>The last swipe step in degrees, which fades when the finger has gone.</summary>
    private float m_RotateXDelta;

    private static float ScreenHeight => Canvas.Pixels.Y;

    public void EnableInput(bool enable)
    {
        // A second call with the same value would add the handlers twice.
        if (m_EventRegisted == enable)
            return;

        m_EventRegisted = enable;
        // The end of a gesture may come after the handlers are gone, so these flags are not
        // carried over.
        m_OnPinch = m_OnSwipe = m_OnTouchCharacter = false;
        Listen(Gestures.Swiped, OnSwipe);
        Listen(Gestures.SwipeBegan, OnSwipeStart);
        Listen(Gestures.SwipeEnded, OnSwipeEnd);
        Listen(Gestures.PairPressed, OnPairDown);
        Listen(Gestures.PairReleased, OnPairUp);
        Listen(Gestures.PairSwiped, OnPairSwipe);
        Listen(Gestures.Pinched, OnPinch);
        Listen(Gestures.PinchEnded, OnPinchEnd);
        Listen(Gestures.Pressed, OnTouchDown);
        Listen(Gestures.Released, OnTouchUp);

        void Listen(Signal<Gesture> signal, Action<Gesture> handler)
        {
            if (enable)
                signal.Add(handler);
            else
                signal.Remove(handler);
        }
    }

    /// <param name="delta">Pixels; above 0 comes closer.</param>
    public void MouseZoom(float delta)
    {
        var old = Style.CameraDistance.Current;
        // On a screen 1080 pixels high, 108 pixels are 0.1 of the height, or 0.6 closer.
        Style.CameraDistance.SetCurrentValue(old - delta / ScreenHeight * ZoomPerScreen);
        // The difference is read back, so only the distance really gained or lost counts. This
        // call also repositions the camera.
        MoveViewCenter(Style.CameraDistance.Current - old);
    }

    /// <param name="delta">Pixels. The shorter way of the two does not count.</param>
    public void Swipe(Vector2 delta)
    {
        if (!PreviewObject.Exists() || !CameraObject.Exists() || !CameraContaier.Exists() || m_IsTouch2Fingers)
            return;

        var size = Vector2.Abs(delta);
        // (30, -10) becomes (30, 0); equal sizes keep both.
        delta = new(size.Y > size.X ? 0 : delta.X, size.X > size.Y ? 0 : delta.Y);
        if (Style.AllowSwipeYWithOneFinger && !OnSkillPreview)
            Pan(delta.Y);

        // Both axes are divided by the height, so the same finger path turns alike in a wide or
        // narrow window: 108 of 1080 pixels are 30 degrees.
        var degrees = delta / ScreenHeight * DegreesPerScreen;
        if (Style.AllowSwipeAngleX)
            Turn(m_RotateXDelta = degrees.X);
        if (OnSkillPreview)
            return;

        if (Style.AllowSwipeAngleY)
            Style.SwipeAngleY.SetCurrentValue(Style.SwipeAngleY.Current - degrees.Y);
        Orbit();
    }

    private static bool Pick(Vector2 pixel, out CastHit hit)
    {
        hit = default;
        if (Camera.Main is var camera && !camera.Exists() || !SceneManager.instance.Exists())
            return false;

        var (origin, direction) = camera.RayThrough(pixel);
        return Physics.CastRay(origin, direction, camera.Far, Masks.Character, out hit);
    }

    private void OnSwipe(Gesture swipe) => Swipe(swipe.Delta);

    private void OnSwipeStart(Gesture swipe) => m_OnSwipe = true;

    private void OnSwipeEnd(Gesture swipe) => m_OnSwipe = false;

    private void OnPairDown(Gesture pair) => m_IsTouch2Fingers = true;

    private void OnPairUp(Gesture pair) => m_IsTouch2Fingers = false;

    private void OnPinchEnd(Gesture pinch) => m_OnPinch = false;

    private void OnPairSwipe(Gesture swipe)
    {
        if (Style.InventoryTwoFinger && !OnSkillPreview && MathF.Abs(swipe.Delta.X) <= MathF.Abs(swipe.Delta.Y))
            Pan(swipe.Delta.Y);
    }

    private void OnPinch(Gesture pinch)
    {
        // A pinch signal without two fingers, as from the wheel, must not block the next tap.
        m_OnPinch = Input.FingerCount > 1;
        if (Style.AllowChangeCameraDistance && !OnSkillPreview)
            MouseZoom(pinch.Spread);
    }

    private void OnTouchDown(Gesture touch) =>
        m_OnTouchCharacter = !m_OnPinch && !m_OnSwipe && Style.AllowTouchCharacter && Pick(touch.Position, out _);

    private void OnTouchUp(Gesture touch)
    {
        ResetCountdowns();
        (var wasOnCharacter, m_OnTouchCharacter) = (m_OnTouchCharacter, false);
        // Movement of 5 pixels or more is no tap. Otherwise TapBeside follows if the press began
        // off the model or TapCharacter returns false.
        if (Vector2.Distance(touch.Start, touch.Position) >= TapPixels || wasOnCharacter && TapCharacter(touch.Position))
            return;

        TapBeside();
    }

    private void UpdateRotate()
    {
        if (!Style.AllowSwipeAngleX || m_OnSwipe || m_RotateXDelta == 0)
            return;

        // The steps add up to the last swipe step and Momentum multiplies them, so 10 degrees
        // glide on by up to 40. In a frame of 0.02 seconds the first step is 0.6, a turn of 2.4.
        // The Min keeps a long frame from going past zero.
        var step = m_RotateXDelta * MathF.Min(Clock.Delta * Friction, 1);
        m_RotateXDelta -= step;
        Turn(step * Momentum);
        // Turn only stores the camera's angle; Orbit applies it.
        Orbit();
    }

    /// <summary>The model turns by what the camera's range does not take.</summary>
    private void Turn(float degrees)
    {
        // With a range of -30 to 30, 10 degrees from 25 leave 5 over; the model turns these the
        // other way, which looks like the orbit going on.
        var overflow = MovesCamera ? Style.SwipeAngleX.SetCurrentValue(Style.SwipeAngleX.Current + degrees) : degrees;
        var angles = PreviewObject!.LocalAngles;
        // The remainder in C# keeps the sign, so -10 needs the added 360 to become 350.
        PreviewObject.LocalAngles = angles with { Y = ((angles.Y - overflow) % 360 + 360) % 360 };
    }

    private void Orbit()
    {
        if (MovesCamera && (Style.AllowSwipeAngleX || Style.AllowSwipeAngleY))
        {
            var angles = CameraContaier!.LocalAngles;
            CameraContaier.LocalAngles = new(
                Style.AllowSwipeAngleY ? Style.SwipeAngleY.Current : angles.X, Style.AllowSwipeAngleX ? Style.SwipeAngleX.Current : angles.Y, angles.Z);
        }
        // Runs for a fixed camera too, since the head's target also depends on the model's turn.
        PopulateCamera();
    }

    private void Pan(float pixels) => MoveViewCenter(pixels / ScreenHeight * PanPixelsPerScreen);

    /// <summary>The farther the camera is, the closer the look-at point stays to the middle of its range.</summary>
    private void MoveViewCenter(float amount)
    {
        var distance = Style.CameraDistance;
        // Distance 2.5 in a range of 0.5 to 5 gives 0.44. Equal limits give 0 instead of a
        // division by zero.
        var narrowing = distance.Max > distance.Min ? (distance.Current - distance.Min) / (distance.Max - distance.Min) : 0;
        // HalfViewHeight is 0 for a fixed camera, so pixels then add nothing. At 1.44, an amount
        // of 30 asks for a move of -0.087.
        Style.ViewCenter.SetCurrentValue(Style.ViewCenter.Current + amount * HalfViewHeight * PanPerPixel, narrowing);
        UpdatePopulate();
    }
}
