/*
 * Draws a small world with a canvas over it in a window, saves a screenshot and checks chosen
 * pixels against what the scene should show there. The test method only decides whether a display
 * is at hand and hands Draw to a process of its own. Draw fills one DrawList and one QuadBuffer up
 * front, and DrawFrames then draws both again and again without refilling them. The assertions
 * read the decoded file through At, so they depend on the camera, the light and the places given
 * at the start.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Tests;

/// <summary>Draws in a real window and looks at the picture.</summary>
public class PictureTests
{
    private static readonly string Picture = Pictures.PathOf("graphics.png");

    [Fact]
    public void A_window_shows_a_world_with_shadows_and_a_canvas_over_it()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(Draw);
    }

    private static void Draw()
    {
        using var display = new WindowDisplay(width: 640, height: 360, frameCap: 0, smoothEdges: false);
        var renderer = display.Renderer;
        var view = new View { Background = new Color(0.2f, 0.4f, 0.8f) };
        view.LookAt(new(0, 6, -8), new(0, 0.5f, 0));
        view.SetPerspective(40, 640f / 360);
        // The light falls to the right and down, 0.6 sideways for each unit of height, so a box
        // one unit high throws its shadow 0.6 past its right side. The pixels at x 358 and 450
        // below rely on this slope.
        var light = new Daylight { SunDirection = new(0.6f, -1, 0) };
        var scene = new DrawList();
        scene.Add(Primitives.Plane(60, 8), new Material { Color = new Color(0.5f, 0.5f, 0.5f) }, Matrix4x4.Identity);
        scene.Add(Primitives.Box(), new Material { Color = new Color(0.8f, 0.1f, 0.1f) }, Matrix4x4.CreateTranslation(0, 0.5f, 0));
        // A black box in the very place of the red one, told apart only by its layer. The view's
        // mask leaves out bit 5; were the mask ignored, black could cover the red that is checked
        // at (320, 205).
        scene.Add(Primitives.Box(), new Material { Color = Color.Black }, Matrix4x4.CreateTranslation(0, 0.5f, 0)).Layer = 5;
        view.Layers = ~(1u << 5);
        AddSkinned(scene);
        AddEveryKindOfSurface(scene);

        // A small picture of the same world, upper half sky, shown by the canvas.
        var inset = new View { Target = new RenderTexture(64, 64), Background = new Color(0, 1, 0), Shadows = false };
        // Camera and target are both at height 1, so the look is level and the horizon cuts the
        // small picture in half: green above, ground below.
        inset.LookAt(new(0, 1, -8), new(0, 1, 0));

        var quads = new QuadBuffer(new PixelCache());
        quads.Clear();
        quads.AddTexture(inset.Target, new(0, 0, 64, 64), Color.White);
        // The clip stays in force for what is added after it, so it is set back to None before the
        // clock. A radius of 30 on a square of 60 makes a disc around (130, 30); (102, 2) lies
        // about 39.6 from there and is outside.
        quads.Round = new RoundClip(new(100, 0, 60, 60), 30);
        quads.AddRect(new(100, 0, 60, 60), Color.White);
        quads.Round = RoundClip.None;
        // The fill starts at the top and runs clockwise around (230, 30), so a quarter colours
        // only the upper right part: (250, 50) is yellow, (210, 50) and (250, 10) are not.
        quads.AddFilled(Sprite.White, new(200, 0, 60, 60), new Color(1, 1, 0), Fill.Clockwise, 0.25f);
        quads.AddText([new('国', default, 60, new(300, 10), Color.White)], default, Color.White);

        var input = new RawInput();
        // These frames let caches and buffers fill before the count, so the zero below holds for
        // frames that repeat, not for the first ones.
        DrawFrames(50);
        Assert.Equal(0, Allocations.Of(() => DrawFrames(5)));
        // The picture is asked for before one more whole frame, and the file is read only after
        // that frame has ended.
        display.SaveScreenshot(Picture);
        DrawFrames(1);

        using var picture = SKBitmap.Decode(Picture);
        Assert.Equal((640, 360), (picture.Width, picture.Height));
        AssertNear(0x3366CC, 320, 355, "the sky");
        var (lit, dark) = (At(450, 160), At(358, 160));
        Assert.True(lit.Red > dark.Red * 1.5f, $"the box throws a shadow to its right: {lit} beside {dark}");
        Assert.True(At(320, 205) is { Red: > 90, Green: < 60 }, $"the box is red and no black one hides it: {At(320, 205)}");
        // Around the origin a unit is about 51 pixels wide, so three units to the left of the
        // middle is 320 - 155 = 165.
        Assert.True(At(165, 205) is { Red: < 60, Green: > 120 }, $"the bone carries its vertices to the left: {At(165, 205)}");
        AssertNear(0x00FF00, 32, 60, "the sky is above in the small picture");
        Assert.NotEqual(0xFF00FF00, (uint)At(10, 22));
        AssertNear(0xFFFFFF, 130, 30, "the middle of the disc");
        Assert.True(At(102, 2) != SKColors.White, "the disc has no corners");
        AssertNear(0xFFFF00, 250, 50, "the first quarter of the clock");
        Assert.True(At(210, 50) != SKColors.Yellow && At(250, 10) != SKColors.Yellow, "the rest of the clock is empty");
        Assert.True(Enumerable.Range(300, 60).Any(x => At(x, 30) == SKColors.White), "the letter has strokes");

        void DrawFrames(int count)
        {
            for (var i = 0; i < count; i++)
            {
                display.ReadInput(input);
                display.BeginFrame(Color.Black);
                // The inset comes before the quads, because the canvas shows its target as a
                // texture in the same frame.
                renderer.DrawWorld(inset, scene, light);
                renderer.DrawWorld(view, scene, light);
                renderer.DrawQuads(quads, QuadPass.Over(640, 360));
                display.EndFrame();
            }
        }

        // The canvas counts y from the bottom and the bitmap from the top, so y 0 is row 359 of
        // the file.
        SKColor At(int x, int y) => picture.GetPixel(x, 359 - y);

        // Adds up the differences of the three channels and allows less than 12 in all. Against
        // 0x3366CC a pixel of (52, 104, 200) is off by 1 + 2 + 4 = 7 and passes.
        void AssertNear(int expected, int x, int y, string what)
        {
            var color = At(x, y);
            var off = Math.Abs(color.Red - (expected >> 16)) + Math.Abs(color.Green - (expected >> 8 & 255)) + Math.Abs(color.Blue - (expected & 255));
            Assert.True(off < 12, $"{what}: {color}");
        }
    }

    /// <summary>A box at the origin whose only bone stands three to the left.</summary>
    private static void AddSkinned(DrawList scene)
    {
        var box = Primitives.Box();
        var skinned = new Mesh([.. box.Vertices.Select(vertex => vertex with { Bones = 1 })], box.Indices, skinned: true);
        ref var item = ref scene.Add(skinned, new Material { Color = new Color(0, 1, 0) }, Matrix4x4.CreateTranslation(0, 0.5f, 0));
        // Written through the ref, so it reaches the entry in the list. The vertices name bone 1,
        // the second matrix; were they to follow bone 0, the green box would stay at the red one.
        item.Bones = [Matrix4x4.Identity, Matrix4x4.CreateTranslation(-3, 0, 0)];
    }

    /// <summary>Below the ground: nobody sees them, but each shader must compile.</summary>
    private static void AddEveryKindOfSurface(DrawList scene)
    {
        var (box, texture) = (Primitives.Box(), new Texture(1, 1, [255, 255, 255, 255], repeat: true, distant: true));
        // Walks the enums themselves, so a new shading or blending is drawn here without a change
        // to the test.
        foreach (var shading in Enum.GetValues<Shading>())
        {
            foreach (var blending in Enum.GetValues<Blending>())
            {
                var plain = new Material { Shading = shading, Blending = blending };
                var rich = new Material { Shading = shading, Blending = blending, Texture = texture, DoubleSided = true };
                scene.Add(box, plain, Matrix4x4.CreateTranslation(0, -2, 0));
                scene.Add(box, rich, Matrix4x4.CreateTranslation(0, -2, 0));
            }
        }
        var sparks = new ParticleBuffer();
        sparks.Add(new Particle { Position = new(0, -2, 0), Size = 1, Color = Color.White });
        scene.Add(sparks);
    }
}
