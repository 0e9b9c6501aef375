/*
 * Draws one scene of effects in a small window, seen from straight above, and compares single
 * pixels of its screenshot with pure colours. Draw sets up the slope, the lights and the effects,
 * lets frames run before it counts allocations, and only then takes the picture that Seen reads.
 * The test method skips without a display and otherwise hands Draw to FreshProcess.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Tests;

public class EffectPictureTests
{
    private const int Side = 200;
    private static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);

    [Fact]
    public void Effects_are_drawn_in_order_on_slopes_and_in_a_canvas_without_allocating()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(Draw);
    }

    private static void Draw()
    {
        using var display = new WindowDisplay(width: Side, height: Side, frameCap: 0, smoothEdges: false);
        using var host = EngineHost.Start(display);
        var loop = new WindowLoop(display, host);
        var camera = new SceneObject("camera") { Position = new(0, 20, 0), LocalAngles = new(90, 0, 0), Tag = Camera.MainTag }.Add<Camera>();
        AddDarkSlope();

        // The slope rises by tan 10°, about 0.18 per unit of x. The ground is thus near −0.88 at x
        // = −5, where the mark is put, and near −0.62 at −3.5, where it is looked at.
        var mark = At(-5, -0.9f, 5).Add<GroundMark>();
        (mark.Width, mark.Color, mark.Loops) = (4, Green, true);
        var lamp = At(5, 2, 5).Add<PointLight>();
        (lamp.Color, lamp.Intensity, lamp.Range) = (Blue, 20, 4);
        AddParticle(At(5, 3, -5), Red, size: 3);
        At(5, 4, -5).Add<MeshVisual>().Show(Primitives.Plane(4, 4), new Material { Shading = Shading.Unlit, Blending = Blending.Transparent, Color = Green });
        AddParticle(At(-5, 0, -5), Red, size: 1).Mesh = ParticleMesh.Rock;
        At(-5, 0, -5).Add<Band>().Loops = true;

        var screen = new SceneObject("screen").Add<Canvas>();
        var inCanvas = new SceneObject("sparks", screen.Owner);
        AddParticle(inCanvas, Red, size: 100);
        inCanvas.Add<CanvasParticles>();

        // Lets 0.4 seconds pass, so that work done only in the first frames is not counted below.
        Step(20);
        Assert.Equal(0, Allocations.Of(() => Step(5)));

        var path = Pictures.PathOf("effects-engine.png");
        // The screenshot is asked for before one more frame runs, and its file is read only after
        // that frame.
        display.SaveScreenshot(path);
        Step(1);
        using var picture = SKBitmap.Decode(path);
        // SkiaSharp's Lime is full green (0, 255, 0), as Green above; its own Green is only about
        // half as bright.
        Assert.True(Seen(-3.5f, -0.6f, 5) == SKColors.Lime, "the uphill end of the mark lies on the slope");
        // The lamp reaches 4. The ground below it is about 1.1 away, the point at x = 0 more than
        // 5, and the scene's other light is black.
        Assert.True(Seen(5, 1, 5) == SKColors.Blue && Seen(0, 0, 5) == SKColors.Black, "the lamp lights what is near it");
        Assert.True(Seen(5, 3, -5) == SKColors.Lime, "a transparent surface covers the particle behind it");
        Assert.True(Seen(0, 0, 0) == SKColors.Red, "the canvas shows its particle");

        void Step(int frames)
        {
            for (var i = 0; i < frames; i++)
                loop.Step(0.02);
        }

        // Screen rows count from the bottom and Skia's from the top, so a height of 150 becomes
        // row 50. The point must lie inside the window.
        SKColor Seen(float x, float y, float z)
        {
            var pixel = camera.WorldToScreen(new(x, y, z));
            return picture.GetPixel((int)pixel.X, Side - (int)pixel.Y);
        }
    }

    private static void AddDarkSlope()
    {
        const int MapLayer = 6;
        Layers.Set(MapLayer, "Map");
        var light = new SceneObject("night").Add<SceneLight>();
        light.Sun = light.Sky = light.Ground = Color.Black;
        var ground = new SceneObject("ground") { LocalAngles = new(0, 0, 10), Layer = MapLayer };
        ground.Add<MeshVisual>().Show(Primitives.Plane(40, 40, cells: 40), new Material());
        // A slab 0.01 thick over the same 40 by 40 as the mesh, so that its surface is within
        // 0.005 of the one drawn.
        ground.Add<BoxCollider>().Size = new(40, 0.01f, 40);
    }

    private static SceneObject At(float x, float y, float z) => new("effect") { Position = new Vector3(x, y, z) };

    private static ParticleEmitter AddParticle(SceneObject item, Color color, float size)
    {
        // One particle, born at once, that stands still and lives for 10 seconds, so its place and
        // colour are known when the picture is taken.
        var emitter = item.Add<ParticleEmitter>();
        (emitter.Burst, emitter.Rate, emitter.Speed, emitter.Lifetime) = (1, 0, 0, 10);
        (emitter.Sprite, emitter.Blending, emitter.Color, emitter.Size) = (Sprite.White, Blending.Transparent, color, size);
        return emitter;
    }
}
