/*
 * Checks tweens by running them on a host that steps 60 frames to the second and looking at one
 * scene object, whose height is the usual measure. Callbacks write into a shared list, so a test
 * can compare which of them came and in what order. Heights turns a run into one value for each
 * second, which makes loops and sequences readable as a short text. The cases go from the bare
 * easing curves through loops, stopping and sequences to clocks, turns, paths and allocations.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class TweenTests : HostTest
{
    private readonly SceneObject item;
    private readonly List<string> calls = [];

    /// <summary>
    /// The base constructor sets up the host first, and only then is the item made in it.
    /// </summary>
    public TweenTests() : base(new TweenSystem()) => item = new SceneObject("item");

    /// <summary>What a sequence of whole seconds shows: the height after each.</summary>
    private string Heights(int seconds)
    {
        var heights = new List<int>();
        for (var i = 0; i < seconds; i++)
        {
            Step(60);
            heights.Add((int)MathF.Round(item.LocalPosition.Y));
        }
        return string.Join(" ", heights);
    }

    [Fact]
    public void The_numbers_and_ends_of_the_eases()
    {
        // Pins the numbers behind the names, so an ease inserted in the middle of the enum fails
        // here.
        Assert.Equal((2, 6, 31, 35), ((int)Ease.InSine, (int)Ease.OutQuad, (int)Ease.InOutBounce, (int)Ease.InOutFlash));
        foreach (var ease in Enum.GetValues<Ease>())
        {
            // Compared without tolerance: each curve has to hit both ends exactly.
            Assert.Equal((0f, 1f), (ease.At(0), ease.At(1)));
            // No jump anywhere: a broken piece of a formula shows as one.
            for (var i = 0; i < 1000; i++)
                Assert.True(MathF.Abs(ease.At(i / 1000f) - ease.At((i + 1) / 1000f)) < 0.07f, $"{ease} jumps at {i}");
        }
        Assert.Equal(0.25f, Ease.InQuad.At(0.5f));
        Assert.Equal(0.75f, Ease.OutQuad.At(0.5f));
        Assert.Equal(0.875f, Ease.InOutQuad.At(0.75f));
    }

    /// <summary>
    /// The tween climbs 10 in two seconds, so 5 in each. At the turn after two seconds Restart
    /// already shows the start of the next round, but the last round rests at its end. Incremental
    /// starts each round where the one before ended.
    /// </summary>
    [Theory]
    [InlineData(1, LoopKind.Restart, "5 10 10 10 10")]
    [InlineData(2, LoopKind.Restart, "5 0 5 10 10")]
    [InlineData(2, LoopKind.BackAndForth, "5 10 5 0 0")]
    [InlineData(2, LoopKind.Incremental, "5 10 15 20 20")]
    [InlineData(Tween.Endless, LoopKind.BackAndForth, "5 10 5 0 5")]
    public void Loops(int times, LoopKind kind, string heights)
    {
        item.RaiseTo(10, 2).Eased(Ease.Linear).Looped(times, kind);
        Assert.Equal(heights, Heights(5));
    }

    [Fact]
    public void Calls_come_in_order_and_the_start_value_is_read_after_the_delay()
    {
        item.RaiseTo(10, 1).Eased(Ease.Linear).Delayed(1)
            .WhenStarted(() => calls.Add("started")).WhenComplete(() => calls.Add("complete")).WhenEnded(() => calls.Add("ended"));
        Step(30);
        Assert.Empty(calls);
        // Moved during the delay: the tween must go from 8 to 10 and be at 9 half-way. Had it read
        // the start when it was made, it would be at 5.
        item.LocalPosition = new(0, 8, 0);
        Step(60);
        Assert.Equal(9, item.LocalPosition.Y, 0.1f);
        Step(30);
        Assert.Equal(["started", "complete", "ended"], calls);
        Assert.Equal(10, item.LocalPosition.Y);
    }

    [Fact]
    public void Stopping_by_target_or_tag_with_or_without_completion()
    {
        Tween Up(object tag) => item.RaiseTo(10, 1).Tagged(tag).WhenComplete(() => calls.Add($"{tag}")).WhenEnded(() => calls.Add("ended"));

        var cut = Up("cut");
        Step(10);
        // The item is the target here and not the tag, so this must stop nothing.
        Tweens.StopTagged(item);
        Assert.True(cut.IsPlaying);
        // Builds a new string at run time, so the tag is found only if tags are compared by value
        // and not by reference.
        Tweens.StopTagged(string.Concat("c", "ut"));
        Assert.False(cut.IsPlaying);
        Assert.InRange(item.LocalPosition.Y, 0.1f, 9.9f);
        Assert.Equal(["ended"], calls);

        Up("whole");
        var endless = Up("endless").Looped();
        Tweens.StopOn(item, complete: true);
        // Completing moves the first tween to its end and calls both its callbacks. The endless
        // one has no end to go to, so it is only told that it ended.
        Assert.Equal(["ended", "whole", "ended", "ended"], calls);
        Assert.Equal(10, item.LocalPosition.Y);
        Assert.False(endless.IsPlaying);
    }

    [Fact]
    public void A_destroyed_target_ends_it_silently_and_a_broken_setter_costs_only_itself()
    {
        var other = new SceneObject("other");
        // The callbacks that add "never" hang on tweens of the destroyed item, one of them through
        // a sequence, and none may come, not even WhenEnded.
        item.ScaleTo(new(2), 0.1f).WhenEnded(() => calls.Add("never"));
        Tweens.Sequence().Append(item.ScaleTo(new(2), 0.1f)).WhenComplete(() => calls.Add("never"));
        // The setter throws, yet the tween still completes, and the failure is logged once, with
        // the name of its target.
        Tweens.Value(0, 1, 0.1f, _ => throw new InvalidOperationException("broken")).On(other).WhenComplete(() => calls.Add("broken"));
        other.ScaleTo(new(2), 0.1f).WhenComplete(() => calls.Add("other"));
        item.DestroyNow();
        Step(10);
        Assert.Equal(["broken", "other"], calls);
        Assert.Contains("other", Assert.Single(Logged), StringComparison.Ordinal);
    }

    [Fact]
    public void A_sequence_plays_again_from_the_start_values_that_it_found()
    {
        item.LocalPosition = new(0, 2, 0);
        // Timeline: up from 0 to 1, pause to 2, the call at 2, down to 3. The inserted scaling
        // runs beside it from 0 to 2 and does not lengthen the whole.
        var sequence = Tweens.Sequence()
            .Append(item.RaiseTo(4, 1).Eased(Ease.Linear))
            .AppendPause(1)
            .AppendCall(() => calls.Add("paused"))
            .Append(item.RaiseTo(0, 1).Eased(Ease.Linear))
            .Insert(0, item.ScaleTo(new(3), 2));
        sequence.WhenComplete(() => calls.Add("complete"));
        Assert.Equal(3, sequence.Duration, 0.001);

        Assert.Equal("4 4 0 0", Heights(4));
        Assert.Equal(["paused", "complete"], calls);
        Assert.Equal(3, item.LocalScale.X);

        sequence.Play();
        // Playing again puts back the height 2 and the scale 1 found in the first run, not the
        // values it ended with.
        Assert.Equal((2, 1), (item.LocalPosition.Y, item.LocalScale.X));
        sequence.Pause();
        Step(100);
        Assert.Equal(2, item.LocalPosition.Y);
        sequence.Looped(Tween.Endless, LoopKind.BackAndForth).Play();
        // Forward 4 4 0, backward 4 4 2, then forward again. The call at second 2 comes once only,
        // since it is skipped on the way back, and an endless sequence never completes.
        Assert.Equal("4 4 0 4 4 2 4", Heights(7));
        Assert.Equal(["paused", "complete", "paused"], calls);
    }

    [Fact]
    public void An_empty_sequence_completes_and_an_endless_part_never_does()
    {
        Tweens.Sequence().WhenComplete(() => calls.Add("empty"));
        Tweens.Sequence().Append(item.RaiseTo(10, 1).Eased(Ease.Linear).Looped(Tween.Endless, LoopKind.BackAndForth))
            .WhenComplete(() => calls.Add("endless"));
        Assert.Equal("10 0 10", Heights(3));
        Assert.Equal(["empty"], calls);
    }

    [Fact]
    public void Each_clock_has_its_own_time()
    {
        var heights = new float[3];
        // The number of the clock is the place in heights. At half speed the first and third show
        // 0.25 after 30 frames, while the second ignores the scale. The third is given more
        // tolerance.
        foreach (var clock in Enum.GetValues<TweenClock>())
            Tweens.Value(0, 1, 1, value => heights[(int)clock] = value).Eased(Ease.Linear).Timed(clock);
        Clock.Scale = 0.5f;
        Step(30);
        Assert.Equal(0.25f, heights[0], 0.01f);
        Assert.Equal(0.5f, heights[1], 0.01f);
        Assert.Equal(0.25f, heights[2], 0.03f);
    }

    [Fact]
    public void Turns_and_paths()
    {
        item.LocalAngles = new(0, 0, 350);
        item.TurnLocalTo(new(0, 0, 10), 1).Eased(Ease.Linear);
        // From 350 to 10 the short way leads through 360, so half-way the angle may read as just
        // above 0 or just below 360.
        Step(30);
        Assert.True(item.LocalAngles.Z is < 0.1f or > 359.9f);
        Step(30);
        item.TurnLocalTo(new(0, 90, 0), 1, Turn.AddLocal);
        Step(60);
        Assert.True((Angles.Of(Angles.ToRotation(new(0, 0, 10)) * Angles.ToRotation(new(0, 90, 0))) - item.LocalAngles).Length() < 0.01f);

        item.Follow([new(1, 0, 0), new(1, 3, 0)], 1, isCurved: false).Eased(Ease.Linear);
        // The way is 1 + 3 = 4 long, and half of it ends at (1, 1, 0): speed is even along the
        // length, not for each point.
        Step(30);
        Assert.True((new Vector3(1, 1, 0) - item.LocalPosition).Length() < 0.01f);
        item.Follow([new(2, 3, 0), new(3, 0, 0), new(0, 0, 0)], 1);
        Step(60);
        Assert.Equal(Vector3.Zero, item.LocalPosition);
    }

    [Fact]
    public void Running_tweens_allocate_nothing()
    {
        item.RaiseTo(10, 1).Looped();
        item.TurnTo(new(0, 90, 0), 1).Looped().Timed(TweenClock.Fixed);
        Tweens.Sequence().Append(item.ScaleTo(new(2), 0.1f)).AppendPause(0.1f).Looped();
        // Lets everything start, and the sequence of 0.2 s go round once, before counting. The 50
        // counted frames then include the turn of the one-second loops.
        Step(20);
        Assert.Equal(0, Allocations.Of(() => Step(50)));
    }
}
