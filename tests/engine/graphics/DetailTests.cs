/*
 * Draws one person at two distances, each time with the usual choice of mesh level and with one
 * pushed towards the full mesh, and compares the pictures pixel by pixel. Each picture goes
 * through the same file, so it is decoded before the next one is drawn.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Tests;

/// <summary>Models have fewer triangles where they are small in the picture.</summary>
public class DetailTests
{
    private static readonly string Picture = Pictures.PathOf("detail.png");

    [Fact]
    public void Distant_people_have_fewer_triangles_and_nobody_sees_it()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(Draw);
    }

    private static void Draw()
    {
        var mesh = ModelFile.Read(Path.Combine(Assets.FindContentFolder(), "models/npcs/Ordan.glb")).Parts[0].Mesh;
        // Index counts with the full mesh first, then its levels; the last must have less than an
        // eighth of the first.
        var triangles = mesh.Levels.Select(static level => level.Indices.Length).Prepend(mesh.Indices.Length).ToArray();
        Assert.True(triangles[^1] * 8 < triangles[0], $"indices of its levels: {string.Join(", ", triangles)}");

        using var display = new WindowDisplay(width: 640, height: 360, frameCap: 0, smoothEdges: false);
        // Near by, the two pictures must be the same to the last pixel.
        Assert.Equal(0, Difference(distance: 3));
        Assert.InRange(Difference(distance: 25), 0.1, 8);

        // On average for each pixel that shows him, in steps of 255.
        double Difference(float distance)
        {
            var (usual, whole) = (PixelsAt(distance, detail: 1), PixelsAt(distance, detail: 1000));
            var seen = whole.Count(static pixel => pixel != SKColors.Black);
            // The sum is divided by this count, so he must cover enough pixels for the average to
            // mean something.
            Assert.InRange(seen, 100, 100_000);
            // A pixel that is off by 30 in each of its three channels adds 90, which counts as 30
            // after the division by 3.
            return usual.Zip(whole, static (one, other) => Math.Abs(one.Red - other.Red) + Math.Abs(one.Green - other.Green) + Math.Abs(one.Blue - other.Blue)).Sum() / 3.0 / seen;
        }

        SKColor[] PixelsAt(float distance, float detail)
        {
            WorldSystem.Detail = detail;
            // Black behind him, so that every pixel of another colour counts as his.
            var view = new View { Background = Color.Black, Shadows = false };
            view.LookAt(new(0, 1.5f, -distance), new(0, 1, 0));
            var scene = new DrawList();
            for (var part = 0; part < mesh.Parts.Length; part++)
                scene.Add(mesh, new Material(), Matrix4x4.Identity, part);
            display.BeginFrame(Color.Black);
            display.Renderer.DrawWorld(view, scene, new Daylight { FogEnd = 0 });
            display.SaveScreenshot(Picture);
            display.EndFrame();
            using var picture = SKBitmap.Decode(Picture);
            return picture.Pixels;
        }
    }
}
