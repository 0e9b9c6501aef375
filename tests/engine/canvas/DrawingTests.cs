/*
 * Tests what the canvas hands to the renderer, frame by frame. A Recorder stands where the
 * renderer would and keeps the quad buffers it is given; Draw empties it, steps the host once and
 * turns the new buffers into one text per vertex, so that pictures can be compared as string
 * arrays. The contents are read by reflection from two private fields of QuadBuffer. The recorder
 * keeps references, so a test that compares two frames must take its strings, or its copy of the
 * list, before the next Draw.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Engine;

namespace Tests;

public class DrawingTests : HostTest
{
    /// <summary>
    /// Both fields are found by name: after a rename in QuadBuffer this still compiles, but leaves
    /// null here, and the first read of a buffer fails.
    /// </summary>
    private static readonly FieldInfo Vertices = typeof(QuadBuffer).GetField("vertices", BindingFlags.Instance | BindingFlags.NonPublic)!;
    private static readonly FieldInfo Runs = typeof(QuadBuffer).GetField("runs", BindingFlags.Instance | BindingFlags.NonPublic)!;

    private readonly NoDisplay display;
    private readonly Recorder recorder;
    private readonly SceneObject screen = new("Screen");

    public DrawingTests() : this(new NoDisplay { Renderer = new Recorder() }) { }

    /// <summary>
    /// The display comes in as a parameter because the base constructor needs it before a field of
    /// this class can be used. So the canvas system and the tests share one display.
    /// </summary>
    private DrawingTests(NoDisplay display) : base(new CanvasSystem(display, new RawInput()))
    {
        this.display = display;
        recorder = (Recorder)display.Renderer;
        screen.Add<Canvas>();
    }

    /// <summary>Keeps what a screen would show.</summary>
    private sealed class Recorder : IRenderer
    {
        public List<QuadBuffer> Drawn { get; } = [];
        public bool Draws => true;

        public void DrawQuads(QuadBuffer quads, in QuadPass pass) => Drawn.Add(quads);
        public void DrawWorld(View view, DrawList scene, Daylight light) { }

        /// <summary>The calls that draw the picture, with what changes their pixels.</summary>
        public string[] Calls() => [.. Drawn.SelectMany(static quads => ((IEnumerable)Runs.GetValue(quads)!).Cast<object>().Select(static run => run.ToString()!))];

        /// <summary>
        /// Only the first Triangles * 3 entries are taken, three vertices for each triangle;
        /// whatever lies behind them in the array is not part of the picture.
        /// </summary>
        public string[] Picture() => [.. Drawn.SelectMany(quads =>
            ((Array)Vertices.GetValue(quads)!).Cast<object>().Take(quads.Triangles * 3).Select(Describe))];

        /// <summary>
        /// Joins the public fields with spaces, and a vector prints as "&lt;x, y&gt;" with a space
        /// of its own. Two tests cut this text apart, so they depend on the order of the vertex
        /// fields.
        /// </summary>
        private static string Describe(object vertex) =>
            string.Join(' ', vertex.GetType().GetFields().Select(field => field.GetValue(vertex)));
    }

    private string[] Draw()
    {
        recorder.Drawn.Clear();
        Step();
        return recorder.Picture();
    }

    /// <summary>Pages of labelled buttons, most of them hidden as the game hides: moved away or shrunk to nothing.</summary>
    private Label[] Fill(int pages, int buttons)
    {
        var labels = new List<Label>();
        for (var page = 0; page < pages; page++)
        {
            var box = new SceneObject($"Page {page}", screen).Add<Box>();
            box.Cover();
            // Page 0 stays in view, odd pages are moved away and even ones from 2 on are shrunk.
            // Fill(5, 100) thus shows 100 of its 500 buttons.
            if (page % 2 == 1)
                box.Owner.LocalPosition = new(0, 10000, 0);
            else if (page > 0)
                box.Owner.LocalScale = new(0, 0, 1);
            for (var i = 0; i < buttons; i++)
            {
                var button = new SceneObject("Button", box.Owner).Add<Image>();
                // Ten buttons to a row: i = 25 gives x = 5 * 110 - 500 = 50 and y = 2 * 40 - 300 =
                // -220.
                button.Box.Place = new(i % 10 * 110 - 500, i / 10 * 40 - 300);
                button.Owner.Add<Button>();
                labels.Add(new SceneObject("Label", button.Owner).Add<Label>());
                labels[^1].Text = $"Page {page}, {i}";
            }
        }
        return [.. labels];
    }

    [Fact]
    public void An_unchanged_canvas_allocates_nothing_and_setters_that_change_nothing_mark_nothing()
    {
        var labels = Fill(5, 100);
        Step(30);
        // The recorder is not emptied here, so its list grows with the frames. Room made
        // beforehand keeps that growth out of the count.
        recorder.Drawn.EnsureCapacity(100);
        Assert.Equal(0, Allocations.Of(() =>
        {
            foreach (var label in labels)
            {
                label.Color = Color.White;
                label.Text = label.Text;
                label.Owner.LocalPosition = label.Owner.LocalPosition;
            }
            Step(20);
        }));
    }

    [Fact]
    public void Taken_over_pictures_are_the_same_as_new_ones()
    {
        // Labels 0 to 29 belong to page 0, so the ones changed below are all in view.
        var labels = Fill(3, 30);
        labels[2].Greyscale = 1;
        Draw();
        labels[4].Text = "a longer text than before";
        labels[7].Owner.Parent!.Active = false;
        labels[9].Owner.Parent!.MoveFirst();
        labels[12].Color = Color.Black;
        labels[20].Owner.LocalPosition = new(5, 5, 0);
        labels[22].Owner.Parent!.Destroy();
        // This is "Page 1", which Fill moved away. Back at the origin its 30 labels appear for the
        // first time, in the same frame as the other changes.
        var second = screen.Children[1];
        second.LocalPosition = default;
        var changed = Draw();
        var calls = recorder.Calls();

        // Another scale and back drops everything that was kept.
        display.Resize(640, 360);
        Draw();
        display.Resize(1280, 720);
        // Draw has to run in this line: it refills the recorder with the rebuilt frame, which the
        // next two checks read.
        Assert.Equal(Draw().Length, changed.Length);
        Assert.Equal(recorder.Picture().Select(Shape), changed.Select(Shape));
        Assert.Equal(recorder.Calls(), calls);

        // Where a glyph lies in the texture depends on what was drawn before it.
        static string Shape(string vertex) => vertex[..vertex.IndexOf('>', StringComparison.Ordinal)];
    }

    [Fact]
    public void Canvases_are_drawn_by_layer_then_order()
    {
        SortingLayers.Set("Default", "PAGE", "POPUP");
        var popup = Add("POPUP", 0);
        var late = Add("PAGE", 5);
        var page = Add("PAGE", 0);
        Draw();
        // The Screen canvas has no graphic of its own and adds no buffer. The three come as page,
        // late, popup.
        Assert.Equal(3, recorder.Drawn.Count);
        var order = recorder.Drawn.ToArray();

        (popup.Layer, late.Order) = ("PAGE", -1);
        Draw();
        // All three are now in PAGE: late leads with -1, and popup and page tie at 0, where popup,
        // made earlier, goes first. Comparing the buffers themselves also shows that each canvas
        // keeps its own from frame to frame.
        Assert.Equal([order[1], order[2], order[0]], recorder.Drawn);
        page.Owner.Active = false;
        Draw();
        Assert.Equal([order[1], order[2]], recorder.Drawn);

        Canvas Add(string layer, int number)
        {
            var canvas = new SceneObject(layer, screen).Add<Canvas>();
            (canvas.Layer, canvas.Order) = (layer, number);
            new SceneObject("Image", canvas.Owner).Add<Image>();
            return canvas;
        }
    }

    private sealed class Gradient : Recoloring
    {
        protected override Color ColorAt(Vector2 at, Color color) => Color.Mix(Color.Black, Color.White, at.Y);
    }

    private sealed class Broken : Graphic
    {
        protected override void Draw(QuadBuffer quads, Rect area, Color color) => throw new InvalidOperationException("broken graphic");
    }

    [Fact]
    public void A_gradient_colours_the_corners_and_a_broken_graphic_costs_only_itself()
    {
        new SceneObject("Broken", screen).Add<Broken>();
        new SceneObject("Image", screen).Add<Image>().Owner.Add<Gradient>();
        // The packed colour is the last word but one of a vertex text. Had the broken graphic left
        // vertices behind, a further colour could show up among the distinct ones.
        var colors = Draw().Select(vertex => uint.Parse(vertex.Split(' ')[^2], CultureInfo.InvariantCulture));
        Assert.Equal([Color.Black, Color.White], colors.Distinct().Select(Color.FromRgba32));
        Assert.Contains("Screen/Broken (Broken)", Assert.Single(Logged), StringComparison.Ordinal);
    }
}
