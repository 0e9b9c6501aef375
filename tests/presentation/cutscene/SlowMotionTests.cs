/*
 * Opens a second slow-motion scope inside a first and disposes the first one first, so the last
 * disposal must bring back scale 1 and the usual step.
 */
using Engine;

namespace Tests.Presentation;

public class SlowMotionTests : HostTest
{
    [Fact]
    public void One_that_begins_within_another_leaves_the_usual_step_behind()
    {
        var step = Clock.FixedStep;
        var slow = new SlowMotionScope(0.08f, null);
        Assert.Equal(step * 0.08f, Clock.FixedStep);
        var inner = new SlowMotionScope(1, null);
        Assert.Equal(step, Clock.FixedStep);
        slow.Dispose();
        inner.Dispose();
        Assert.Equal((1f, step), (Clock.Scale, Clock.FixedStep));
    }
}
