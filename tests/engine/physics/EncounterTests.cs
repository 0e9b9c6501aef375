/*
 * Records which colliders are told of entering, leaving and touching, and compares the calls,
 * order included, with an expected line of text. Make gives each object a Witness that writes into
 * the shared list Calls; AfterStep runs one physics step, returns what was written and empties the
 * list. Changes made between two steps are told in the next one, so each AfterStep covers what
 * happened since the last.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class EncounterTests : HostTest
{
    /// <summary>
    /// Static because the witnesses write here without knowing the test. It outlives a test, so the
    /// constructor clears it.
    /// </summary>
    private static readonly List<string> Calls = [];

    /// <summary>
    /// Read before the constructor's body sets another step, so that Dispose can put the old value
    /// back for other tests.
    /// </summary>
    private readonly float fixedStep = Clock.FixedStep;

    public EncounterTests() : base(new PhysicsSystem())
    {
        Calls.Clear();
        Clock.FixedStep = 1 / 60f;
    }

    public override void Dispose()
    {
        Clock.FixedStep = fixedStep;
        base.Dispose();
    }

    /// <summary>
    /// Writes who is told, a sign and the other: "zone+walker" means that zone heard of walker
    /// entering. Minus stands for leaving, an exclamation mark for touching.
    /// </summary>
    private sealed class Witness : Component, ITriggerListener, ITouchListener
    {
        public Action<Collider>? OnEntered;

        public void WhenEntered(Collider other)
        {
            Calls.Add($"{Name}+{other.Name}");
            // Runs after the call is written down, so a listener that throws still shows in the
            // text.
            OnEntered?.Invoke(other);
        }

        public void WhenLeft(Collider other) => Calls.Add($"{Name}-{other.Name}");

        public void WhenTouched(Collider other) => Calls.Add($"{Name}!{other.Name}");
    }

    private static T Make<T>(string name, Vector3 position, bool trigger = false, SceneObject? parent = null) where T : Collider
    {
        var item = new SceneObject(name, parent) { Position = position };
        item.Add<Witness>();
        var collider = item.Add<T>();
        collider.IsTrigger = trigger;
        return collider;
    }

    private string AfterStep()
    {
        // A little more than a fixed step, so that rounding cannot leave the frame just short of
        // one.
        Host.Step(Clock.FixedStep * 1.001);
        var told = string.Join(" ", Calls);
        Calls.Clear();
        return told;
    }

    [Fact]
    public void A_trigger_tells_both_sides_who_enters_and_leaves()
    {
        var zone = Make<BoxCollider>("zone", Vector3.Zero, trigger: true);
        zone.Size = new(10);
        var walker = Make<CapsuleCollider>("walker", new(20, 0, 0));
        var eye = Make<SphereCollider>("eye", new(20, 0, 0), trigger: true, walker.Owner);
        Make<BoxCollider>("wall", new(0, 0, 4));
        // The eye is a child of the walker and stands in the same place, so these two meet
        // although neither is near the zone. The wall at z = 4 lies within the zone's reach of 5.
        Assert.Equal("zone+wall wall+zone walker+eye eye+walker", AfterStep());

        walker.Owner.Position = Vector3.Zero;
        Assert.Empty(Calls);
        // The walker takes the eye along into the zone. The two of them still overlap and are not
        // told again.
        Assert.Equal("zone+walker walker+zone zone+eye eye+zone", AfterStep());
        walker.Owner.Position = Vector3.UnitX;
        Assert.Equal("", AfterStep());
        eye.Center = new(0, 500, 0);
        Assert.Equal("zone-eye eye-zone walker-eye eye-walker", AfterStep());
    }

    [Fact]
    public void Switched_off_leaves_silently_and_on_again_enters_anew()
    {
        var zone = Make<SphereCollider>("zone", Vector3.Zero, trigger: true);
        var walker = Make<CapsuleCollider>("walker", Vector3.Zero);
        AfterStep();

        // Off and on between two steps loses the memory of the meeting without a word of leaving,
        // so the next step tells of entering again. MeetAgain does the same for an enabled
        // collider.
        walker.Enabled = false;
        walker.Enabled = true;
        Assert.Empty(Calls);
        Assert.Equal("zone+walker walker+zone", AfterStep());

        walker.MeetAgain();
        Assert.Equal("zone+walker walker+zone", AfterStep());
        walker.MeetAgain();
        // Moved out before the promised new meeting: only the leaving is told.
        walker.Owner.Position = new(20, 0, 0);
        Assert.Equal("zone-walker walker-zone", AfterStep());
        walker.Owner.Position = Vector3.Zero;
        Assert.Equal("zone+walker walker+zone", AfterStep());

        zone.Owner.Active = false;
        Assert.Equal("", AfterStep());
        zone.Owner.Active = true;
        Assert.Equal("zone+walker walker+zone", AfterStep());

        // Changing the kind of collider, unlike switching it off, does tell of leaving before
        // entering anew.
        zone.IsTrigger = false;
        zone.IsTrigger = true;
        Assert.Equal("zone-walker walker-zone zone+walker walker+zone", AfterStep());

        zone.Owner.Destroy();
        Assert.Equal("", AfterStep());
        Assert.Equal("", AfterStep());
    }

    [Fact]
    public void A_listener_may_switch_off_what_is_still_to_be_told()
    {
        var first = Make<SphereCollider>("first", Vector3.Zero, trigger: true);
        var second = Make<SphereCollider>("second", Vector3.Zero);
        Make<SphereCollider>("third", Vector3.Zero);
        // The first call disables its own collider, which must silence the answer to second and
        // the meeting with third. The exception follows for any collider; it must end up as a
        // single log entry and not stop the step.
        first.Owner.Get<Witness>()!.OnEntered = other =>
        {
            if (other == second)
                first.Enabled = false;
            throw new InvalidOperationException("broken listener");
        };
        Assert.Equal("first+second", AfterStep());
        Assert.Contains("first (Witness)", Assert.Single(Logged), StringComparison.Ordinal);
    }

    [Fact]
    public void Bodies_report_what_they_touch_and_fall_until_something_holds_them()
    {
        Make<BoxCollider>("floor", new(0, -1, 0)).Size = new(100, 2, 100);
        Make<BoxCollider>("wall", new(5, 0, 0)).Size = new(2, 20, 20);
        var ball = Make<SphereCollider>("ball", new(0, 3, 0));
        var body = ball.Owner.Add<Body>();
        // A body is driven at first: it neither falls nor touches anything here.
        Assert.Equal("", AfterStep());

        body.IsDriven = false;
        body.Velocity = new(3, 0, 0);
        for (var i = 0; i < 150; i++)
            Host.Step(Clock.FixedStep);
        // The wall's face is at x = 4 and the floor's at y = 0. The ball, 0.5 in radius, comes to
        // rest 0.01 before each, at 3.49 and 0.51.
        Assert.Equal(3.49f, ball.Owner.Position.X, 0.02f);
        Assert.Equal(0.51f, ball.Owner.Position.Y, 0.02f);

        body.IsDriven = true;
        ball.Owner.Position = new(0, 0.4f, 0);
        // Calls was not emptied after the loop, so this also demands that nothing was told while
        // the body moved by itself. Now the ball is set 0.1 deep into the floor.
        Assert.Equal("floor!ball ball!floor", AfterStep());
    }
}
