/*
 * Turns the fingers of a frame into the signals of Gestures. Point feeds each finger, then the
 * right mouse button, through Follow, which keeps a Contact per accepted press and leads on to
 * Press, Swipe or Release. Only afterwards does it look at the pair or the wheel, so both contacts
 * of a pair already hold this frame's positions. The contacts stay in order of arrival: the first
 * is the only one that swipes, and while isPair is set the first two are the pair.
 */
using System.Numerics;

namespace Engine;

/// <summary>Finds gestures in what the fingers do. It stands after the canvas, which has its say first.</summary>
/// <param name="isOnCanvas">Whether a finger came down on a canvas.</param>
public sealed class GestureSystem(InputSystem input, Func<int, bool> isOnCanvas) : HostSystem
{
    private const double LongestTap = 0.5;
    /// <summary>
    /// Degrees that a pair must turn from where it began before it counts as a twist.
    /// </summary>
    private const float LeastTwist = 5;

    /// <summary>Stands among the fingers for a drag with the right button.</summary>
    private const int RightButton = -1;

    /// <summary>Pixels that one notch of the wheel counts for.</summary>
    private const float Notch = 100;

    private readonly List<Contact> contacts = [];
    /// <summary>
    /// From the first finger to the second when the pair began; pinch and twist are measured
    /// against it.
    /// </summary>
    private Vector2 pairBegan;
    private bool isPair, isPinching, isTwisting, isPairSwiping, isWheeling;

    public override void Point()
    {
        foreach (ref readonly var finger in Input.Fingers)
            Follow(finger.Finger, finger.Position, finger.Phase, finger.Taps);
        FollowRightButton();

        if (!Gestures.Enabled)
            Cancel();
        else if (isPair)
            FollowPair();
        else
            Wheel();
    }

    /// <summary>
    /// Gestures is static, so its listeners and switches would otherwise outlast this system.
    /// </summary>
    public override void Close() => Gestures.Reset();

    /// <summary>A drag with the right button leaves the left one free for what lies on the canvas.</summary>
    private void FollowRightButton()
    {
        if (Input.Pressed(MouseButtons.Right) && !Input.Held(MouseButtons.Left) && !isOnCanvas(0))
            Follow(RightButton, Input.Mouse, TouchPhase.Began, 0);
        else if (Find(RightButton) >= 0)
            Follow(RightButton, Input.Mouse, Input.Held(MouseButtons.Right) ? TouchPhase.Moved : TouchPhase.Ended, 0);
    }

    private void Follow(int finger, Vector2 position, TouchPhase phase, int taps)
    {
        if (phase == TouchPhase.Began)
        {
            // A press refused here never enters the list, so its later phases find no contact and
            // are dropped, even if the finger leaves the canvas or gestures are switched on
            // meanwhile.
            if (Gestures.Enabled && (finger < 0 || !isOnCanvas(finger)))
                Press(new Contact(finger, position, position, Clock.RealTime, taps) { Until = Clock.RealTime });
            return;
        }

        var index = Find(finger);
        if (index < 0)
            return;

        var contact = contacts[index];
        // Until stays at the last frame in which the finger was down, so a long frame at the
        // release does not spoil a tap. HasStrayed never goes back: a finger that returns to its
        // start is still no tap.
        contact = contact with
        {
            Position = position,
            Delta = position - contact.Position,
            Until = phase < TouchPhase.Ended ? Clock.RealTime : contact.Until,
            HasStrayed = contact.HasStrayed || Vector2.Distance(position, contact.Start) > input.Slack,
        };
        // Contact is a value, so the copy must be stored before Release, where EndPair reads the
        // list again.
        contacts[index] = contact;
        if (phase >= TouchPhase.Ended)
            Release(index, contact, phase == TouchPhase.Ended);
        else if (index == 0 && !isPair)
            Swipe(contact);
    }

    private void Press(Contact contact)
    {
        contacts.Add(contact);
        Gestures.Pressed.Raise(contact.ToGesture());
        // Whoever clicks while he turns the camera has one mouse, and no two fingers on the screen.
        if (contacts.Count < 2 || Find(RightButton) >= 0)
            return;

        // A swipe by one finger ends before the pair begins, and none of these fingers can tap any
        // more. A third finger ends the pair and starts no new one.
        for (var i = 0; i < contacts.Count; i++)
        {
            EndSwipe(contacts[i]);
            contacts[i] = contacts[i] with { HasStrayed = true, IsSwiping = false };
        }
        EndPair();
        if (contacts.Count > 2)
            return;

        isPair = true;
        pairBegan = contacts[1].Position - contacts[0].Position;
        Gestures.PairPressed.Raise(Pair());
    }

    private void Release(int index, Contact contact, bool mayTap)
    {
        // The pair must end while both contacts are still in the list, since Pair reads the first
        // two.
        if (isPair)
            EndPair();
        contacts.RemoveAt(index);
        EndSwipe(contact);
        Gestures.Released.Raise(contact.ToGesture());
        // The right button comes with 0 taps and so never taps. A third quick tap has a count of 3
        // and is told as a single one.
        if (!mayTap || contact.HasStrayed || contact.Taps == 0 || contact.Until - contact.Since > LongestTap)
            return;

        (contact.Taps == 2 ? Gestures.DoubleTapped : Gestures.Tapped).Raise(contact.ToGesture());
    }

    private void Swipe(Contact contact)
    {
        if (!contact.IsSwiping)
        {
            // With a slack of 10, two moves of 6 pixels begin the swipe at the second. Swiped then
            // tells a Delta of 6, while Position and Start are 12 apart.
            if (Vector2.Distance(contact.Position, contact.Start) <= input.Slack)
                return;

            contacts[0] = contact with { IsSwiping = true };
            Gestures.SwipeBegan.Raise(contact.ToGesture());
        }
        if (contact.Delta != Vector2.Zero)
            Gestures.Swiped.Raise(contact.ToGesture());
    }

    private static void EndSwipe(Contact contact)
    {
        if (contact.IsSwiping)
            Gestures.SwipeEnded.Raise(contact.ToGesture());
    }

    private void FollowPair()
    {
        var now = contacts[1].Position - contacts[0].Position;
        var pair = Pair();
        // Once past its threshold, a movement stays recognised until EndPair, even if the fingers
        // return to where they began.
        isPinching |= Gestures.Pinches && Math.Abs(now.Length() - pairBegan.Length()) > input.Slack;
        isTwisting |= Gestures.Twists && Math.Abs(Turn(pairBegan, now)) > LeastTwist;
        isPairSwiping |= Vector2.Distance(pair.Position, pair.Start) > input.Slack;

        if (isPinching && pair.Spread != 0)
            Gestures.Pinched.Raise(pair);
        if (isTwisting && pair.Turn != 0)
            Gestures.Twisted.Raise(pair);
        if (isPairSwiping && pair.Delta != Vector2.Zero)
            Gestures.PairSwiped.Raise(pair);
    }

    private void EndPair()
    {
        if (!isPair)
            return;

        var pair = Pair();
        if (isPinching)
            Gestures.PinchEnded.Raise(pair);
        if (isTwisting)
            Gestures.TwistEnded.Raise(pair);
        isPair = isPinching = isTwisting = isPairSwiping = false;
        Gestures.PairReleased.Raise(pair);
    }

    private void Wheel()
    {
        var turned = Gestures.Pinches && !isOnCanvas(0) ? Input.Wheel.Y : 0;
        // The wheel has no fingers, so its turn is passed as Spread: one notch gives 100 pixels.
        // The first frame without a turn ends the pinch.
        if (turned != 0)
            Gestures.Pinched.Raise(new Gesture(0, Input.Mouse, Input.Mouse, Vector2.Zero, turned * Notch));
        else if (isWheeling)
            Gestures.PinchEnded.Raise(new Gesture(0, Input.Mouse, Input.Mouse, Vector2.Zero));
        isWheeling = turned != 0;
    }

    private void Cancel()
    {
        // Ends what is under way without raising Released. Fingers still down are forgotten and
        // count again only after a new press.
        EndPair();
        foreach (var contact in contacts)
            EndSwipe(contact);
        contacts.Clear();
    }

    private int Find(int finger)
    {
        for (var i = 0; i < contacts.Count; i++)
        {
            if (contacts[i].Finger == finger)
                return i;
        }
        return -1;
    }

    private Gesture Pair()
    {
        var (first, second) = (contacts[0], contacts[1]);
        var now = second.Position - first.Position;
        // Takes this frame's moves back out: fingers now 110 apart, the second having moved 10
        // outward, were 100 apart, which gives a Spread of 10.
        var before = now - (second.Delta - first.Delta);
        return new Gesture(
            first.Finger,
            (first.Position + second.Position) / 2,
            (first.Start + second.Start) / 2,
            (first.Delta + second.Delta) / 2,
            now.Length() - before.Length(),
            Turn(before, now));
    }

    /// <summary>
    /// Signed angle from −180 to 180: from (1, 0) to (0, 1) the cross product is 1 and the dot
    /// product 0, which gives 90.
    /// </summary>
    private static float Turn(Vector2 from, Vector2 to) =>
        MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to)) * Angles.ToDegrees;

    private readonly record struct Contact(int Finger, Vector2 Start, Vector2 Position, double Since, int Taps)
    {
        public Vector2 Delta { get; init; }
        public bool IsSwiping { get; init; }

        /// <summary>When it was last seen down. The frame in which it went up may have been long.</summary>
        public double Until { get; init; }

        /// <summary>Moved or joined by another finger: no tap any more.</summary>
        public bool HasStrayed { get; init; }

        public Gesture ToGesture() => new(Finger, Position, Start, Delta);
    }
}
