/*
 * Plays the test field in a process of its own, with a renderer that accepts everything and paints
 * nothing, and counts what 60 idle frames allocate.
 */
using Engine;

namespace Tests;

public class SteadyFieldTests
{
    [Fact]
    public void A_frame_in_which_nothing_new_happens_allocates_nothing() => FreshProcess.Run(Measure);

    private static void Measure()
    {
        using var display = new ScriptedDisplay(new NoDisplay { Renderer = new Unseen() }) { IsWatched = true };
        using var field = new FieldPlay(display);
        // Ten seconds of play, 300 frames of 1/30 s, let first-time work settle before counting.
        field.Step(300);
        Assert.Equal(0, Allocations.Of(() => field.Step(60)));
    }

    /// <summary>Has everything prepared as for a screen.</summary>
    private sealed class Unseen : IRenderer
    {
        public bool Draws => true;

        public void DrawWorld(View view, DrawList scene, Daylight light) { }

        public void DrawQuads(QuadBuffer quads, in QuadPass pass) { }
    }
}
