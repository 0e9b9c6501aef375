/*
 * Checks the numeric promises of Damping and Noise by calling them directly, without a host.
 * Damping carries its velocity from call to call through a ref argument, so each run needs a
 * variable of its own.
 */
using Engine;

namespace Tests;

public class SmoothingTests
{
    [Theory]
    [InlineData(0f)]
    [InlineData(500f)]
    public void A_damped_value_never_passes_its_target(float velocity)
    {
        var value = 0f;
        // 60 frames are two seconds, ten times the smoothing time of 0.2 s. The result is assigned
        // inside the check, so each frame goes on from the value just tested; the start velocity
        // of 500 would otherwise shoot far past 10.
        for (var frame = 0; frame < 60; frame++)
            Assert.InRange(value = Damping.Step(value, 10, ref velocity, 0.2f, 1 / 30f), 0, 10);
        Assert.Equal(10, value, 0.01f);
    }

    [Fact]
    public void A_damped_value_rests_at_its_target_whatever_its_velocity_was()
    {
        var velocity = 500f;
        Assert.Equal(10, Damping.Step(10, 10, ref velocity, 0.2f, 1 / 30f));
    }

    [Fact]
    public void Damping_does_not_depend_on_the_frame_rate()
    {
        var (fast, fastVelocity, slowVelocity) = (0f, 0f, 0f);
        // Four steps of 0.025 s must land where a single step of 0.1 s does.
        for (var frame = 0; frame < 4; frame++)
            fast = Damping.Step(fast, 10, ref fastVelocity, 0.2f, 0.025f);
        Assert.Equal(Damping.Step(0, 10, ref slowVelocity, 0.2f, 0.1f), fast, 0.001f);
    }

    [Fact]
    public void Noise_varies_without_jumps_and_stays_in_its_range()
    {
        // The 2000 points lie close together and reach from negative to positive coordinates.
        // Neighbours may differ by 0.03 at most, and the spread demanded below rules out a
        // constant.
        var values = Enumerable.Range(-1000, 2000).Select(step => Noise.At(step * 0.01f, step * 0.007f)).ToArray();
        Assert.All(values, value => Assert.InRange(value, 0, 1));
        Assert.All(values.Zip(values.Skip(1)), pair => Assert.Equal(pair.First, pair.Second, 0.03f));
        Assert.True(values.Max() - values.Min() > 0.4f);
    }
}
