/*
 * Counts the draw calls for a wood of 40 and of 400 trees and for a field of grass, in a real
 * window. CallsFor draws a scene, saves its picture and returns the count; GreenPixels then reads
 * that same file, so it speaks of the scene that was drawn last.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Tests;

/// <summary>Scenery and grass take as many draw calls as there are kinds of them.</summary>
public class InstancingTests
{
    private static readonly string Picture = Pictures.PathOf("grass.png");

    [Fact]
    public void Ten_times_the_trees_take_no_more_draw_calls()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(Draw);
    }

    private static void Draw()
    {
        using var display = new WindowDisplay(width: 320, height: 180, frameCap: 0, smoothEdges: false);
        var view = new View { Background = Color.Black };
        view.LookAt(new(0, 5, -20), new(0, 0, 0));
        var (few, many) = (CallsFor(Wood(40)), CallsFor(Wood(400)));
        Assert.Equal(few, many);
        Assert.InRange(few, 1, 12);

        var grass = new DrawList();
        // Spreads 500 places over a grid: x is i % 25 - 12, from -12 to 12, and z is i / 25 - 10,
        // from -10 to 9. Number 30 stands at (-7, -9).
        var item = Grass(Enumerable.Range(0, 500).Select(static i => Matrix4x4.CreateTranslation(i % 25 - 12, 0, i / 25 - 10)));
        grass.Add(item);
        Assert.Equal(1, CallsFor(grass));
        Assert.True(GreenPixels() > 2000, $"{GreenPixels()} pixels of grass");

        // At 0 the grass must have vanished from the picture, though its item is still in the
        // list.
        item.Values!.Set("_CrossFadeValue", 0);
        // Called for the new picture alone; the count doesn't matter here.
        CallsFor(grass);
        Assert.Equal(0, GreenPixels());

        int CallsFor(DrawList scene)
        {
            display.BeginFrame(Color.Black);
            display.Renderer.DrawWorld(view, scene, new Daylight { FogEnd = 0 });
            display.SaveScreenshot(Picture);
            display.EndFrame();
            return display.Renderer.DrawCalls;
        }
    }

    /// <summary>Trees of two kinds, with their shadows, some near and some far.</summary>
    private static DrawList Wood(int trees)
    {
        // The fixed seed gives the same places in every run.
        var (wood, chance) = (new DrawList(), new Random(1));
        (Mesh, Material)[] kinds = [(Primitives.Box(), new()), (Primitives.Capsule(0.5f, 3), new())];
        for (var i = 0; i < trees; i++)
        {
            // The kinds take turns and all trees of a kind share one mesh and one material, so the
            // number of kinds stays at two however many trees there are.
            var (mesh, material) = kinds[i % kinds.Length];
            wood.Add(mesh, material, Matrix4x4.CreateTranslation(chance.NextSingle() * 20 - 10, 0, chance.NextSingle() * 40 - 10));
        }
        return wood;
    }

    private static DrawItem Grass(IEnumerable<Matrix4x4> places)
    {
        // A single white pixel serves for both textures.
        var white = new Texture(1, 1, [255, 255, 255, 255]);
        var values = new ShaderValues();
        values.Set("_PigmentTex", white);
        values.Set("_WindVectorTex", white);
        values.Set("_CrossFadeValue", 0.9f);
        var all = places.ToArray();
        return new()
        {
            Mesh = Primitives.Box(),
            Material = new() { Shading = Shading.Foliage, Color = new(0, 1, 0) },
            Values = values,
            Places = all,
            PlaceCount = all.Length,
            Color = Color.White,
        };
    }

    private static int GreenPixels()
    {
        using var picture = SKBitmap.Decode(Picture);
        // The background is black, so a green above 60 can only come from the grass.
        return picture.Pixels.Count(static pixel => pixel.Green > 60);
    }
}
