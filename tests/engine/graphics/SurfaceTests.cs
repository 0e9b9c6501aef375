/*
 * Renders small scenes to a picture and compares pixels to see that hair, bending air, ribbons,
 * layered ground, dyed cloth and mirroring water react to their shader values. Draw runs in a
 * process of its own and goes through the surfaces one after another. For most of them Show draws
 * the scene once plain and once after a value was set or something was added, and the two bitmaps
 * are compared. Materials, meshes and the global shader values live on between these steps, so the
 * order of the steps counts.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Tests;

/// <summary>Surfaces through which light or a picture comes.</summary>
public class SurfaceTests
{
    private const int Size = 200;
    private static readonly string Picture = Pictures.PathOf("surfaces.png");

    [Fact]
    public void Hair_lets_light_through_and_hot_air_bends_what_lies_behind()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(Draw);
    }

    private static void Draw()
    {
        using var display = new WindowDisplay(width: Size, height: Size, frameCap: 0, smoothEdges: false);
        var hair = new Material { Color = new(0.4f, 0.3f, 0.2f) };
        var ball = new DrawList();
        // The camera of Show stands 4 away with a field of 60 degrees, so a unit at the origin is
        // about 43 pixels. The ball thus reaches from about 55 to 145, and the columns 57 and 145
        // lie at its rims.
        ball.Add(Primitives.Capsule(1, 2), hair, Matrix4x4.Identity);
        using var plain = Show(ball);
        // The material is already in the list, so changing it is enough for the next Show to draw
        // the same ball differently.
        hair.Set("_DiffuseScatteringCol", new Color(0.9f, 0.6f, 0.4f));
        hair.Set("_DiffuseScatteringBias", 0.3f);
        using var soft = Show(ball);
        // The sun shines from the right: nothing changes there, nor far round on the left.
        Assert.True(Brightness(soft, 100) > Brightness(plain, 100) + 15, $"{Brightness(soft, 100)} after {Brightness(plain, 100)}");
        Assert.InRange(Brightness(soft, 145) - Brightness(plain, 145), 0, 8);
        Assert.Equal(Brightness(plain, 57), Brightness(soft, 57));

        // Its lower half is a white wall, of which the air shows less.
        var wall = new DrawList();
        // The wall reaches from y -10 up to 0, so its upper edge runs through the middle of the
        // picture and row 104 lies just below it.
        wall.Add(Primitives.Box(), new Material { Shading = Shading.Unlit }, Matrix4x4.CreateScale(10, 10, 1) * Matrix4x4.CreateTranslation(0, -5, 1));
        using var still = Show(wall);
        var air = new ParticleBuffer { Material = new() { Shading = Shading.Unlit, Blending = Blending.Transparent, Bend = 0.5f } };
        air.Add(new Particle { Size = 2, Color = Color.White, Uv = new(0, 0, 1, 1) });
        wall.Add(air);
        using var bent = Show(wall);
        Assert.Equal((SKColors.White, SKColors.White), (still.GetPixel(100, 104), still.GetPixel(20, 104)));
        // The particle covers about columns 57 to 143. Inside it, row 104 now shows the black from
        // above the edge; column 20 lies outside and stays white.
        Assert.Equal((SKColors.Black, SKColors.White), (bent.GetPixel(100, 104), bent.GetPixel(20, 104)));

        // A ribbon of which the second quarter is seen.
        var ribbon = new DrawList();
        var stuff = new Material { Shading = Shading.Unlit, DoubleSided = true };
        ribbon.Add(new Mesh([Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(1, -1)], [0, 1, 2, 0, 2, 3]), stuff, Matrix4x4.Identity);
        using var whole = Show(ribbon);
        stuff.Set("_uvOffset", -0.5f);
        stuff.Set("_uvOffsetDisappear", 0.25f);
        using var part = Show(ribbon);
        Assert.Equal([255, 255, 255, 255], Along(whole));
        // Just one of the four quarters may stay lit, and the next line asks that it be one of the
        // two in the middle.
        Assert.Equal([0, 0, 0, 255], Along(part).Order());
        Assert.Contains(255, Along(part)[1..3]);

        // Ground whose corners count from the first layer to the fourth, each brighter than the one before it.
        var ground = new DrawList();
        var square = new Mesh([Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(1, -1)], [0, 1, 2, 0, 2, 3]);
        // Stretches u from 0..1 to 0..3, so it runs through the four layers from left to right,
        // and turns the normals to the camera. The mesh has not been drawn yet, so no Refresh is
        // called here.
        for (var i = 0; i < 4; i++)
            (square.Vertices[i].Uv.X, square.Vertices[i].Normal) = (square.Vertices[i].Uv.X * 3, -Vector3.UnitZ);
        ground.Add(square, new Material { Shading = Shading.Layered, DoubleSided = true }, Matrix4x4.Identity);
        using var bare = Show(ground);
        // Without the layer textures the ground has the same brightness all along, which shows
        // that the steps seen later come from them.
        Assert.Single(Along(bare).Distinct());
        // One grey pixel for each of the four layers, from 0 to 90. These values are global and
        // nothing here takes them back, so they also hold for the scenes below.
        ShaderValues.Global.Set("_LayerTex", new TextureArray(new Texture(1, 4, [.. new byte[] { 0, 30, 60, 90 }.SelectMany(static grey => new[] { grey, grey, grey, byte.MaxValue })])));
        ShaderValues.Global.Set("_LayerTileScale", Vector4.One);
        ShaderValues.Global.Set("_LayerPower", Vector4.One);
        using var layered = Show(ground);
        // Equal to its own sorted and distinct values means strictly rising from left to right;
        // two equal neighbours would fail.
        Assert.Equal(Along(layered).Order().Distinct(), Along(layered));

        // A cloth whose left half has the first dye and whose right half the third.
        square.Vertices[0].Uv.X = square.Vertices[1].Uv.X = 1;
        square.Refresh();
        var dress = new Material { Shading = Shading.Dyed, DoubleSided = true };
        dress.Set("_MaskColorA", new Color(1, 0, 0));
        dress.Set("_MaskColorC", new Color(0, 0, 1));
        var cloth = new DrawList();
        cloth.Add(square, dress, Matrix4x4.Identity);
        using var dyed = Show(cloth);
        // The dyes blend between the corners, so each side may hold some of the other colour,
        // below 80, but no green, which neither dye has.
        Assert.True(dyed.GetPixel(68, 100) is { Red: > 60, Green: 0 } and { Blue: var left } && left < 80, $"{dyed.GetPixel(68, 100)}");
        Assert.True(dyed.GetPixel(132, 100) is { Blue: > 60, Green: 0 } and { Red: var right } && right < 80, $"{dyed.GetPixel(132, 100)}");

        // Water under a red sky over blue ground.
        var mirrored = new ShaderValues();
        mirrored.Set("_ReflectionTex", new Texture(1, 2, [255, 0, 0, 255, 0, 0, 255, 255]));
        var pool = new DrawList();
        // The values go with this one item of the list, unlike the global ones of the ground.
        pool.Add(square, new Material { Shading = Shading.MirrorWater, DoubleSided = true }, Matrix4x4.Identity).Values = mirrored;
        using var water = Show(pool);
        var (upper, lower) = (water.GetPixel(100, 68), water.GetPixel(100, 132));
        Assert.True(upper.Red > upper.Blue + 50 && lower.Blue > lower.Red + 50, $"the water shows {upper} above {lower}");

        // For a square from -1 to 1 these columns lie near the middles of its four quarters:
        // column 68 is x -0.74, so u 0.13, and the others are near 0.37, 0.63 and 0.87.
        static int[] Along(SKBitmap picture) => [Brightness(picture, 68), Brightness(picture, 89), Brightness(picture, 111), Brightness(picture, 132)];

        static MeshVertex Corner(float x, float y) => new() { Position = new(x, y, 0), Uv = new((x + 1) / 2, (y + 1) / 2), Color = uint.MaxValue };

        // Draws the scene into a texture, lays that over the window and reads the screenshot back.
        // Each call overwrites the same file, so the bitmap is decoded before returning; the
        // caller has to dispose of it.
        SKBitmap Show(DrawList scene)
        {
            var view = new View { Background = Color.Black, Shadows = false, Target = new(Size, Size), Behind = new(Size, Size, hasDepth: false) };
            view.LookAt(new(0, 0, -4), Vector3.Zero);
            view.SetPerspective(60, 1);
            var quads = new QuadBuffer(new PixelCache());
            quads.Clear();
            quads.AddTexture(view.Target, new(0, 0, Size, Size), Color.White);
            display.BeginFrame(Color.Black);
            display.Renderer.DrawWorld(view, scene, new Daylight { FogEnd = 0, SunDirection = -Vector3.UnitX, Sun = Color.White });
            display.Renderer.DrawQuads(quads, QuadPass.Over(Size, Size));
            display.SaveScreenshot(Picture);
            display.EndFrame();
            return SKBitmap.Decode(Picture);
        }

        // Reads the middle row and takes red alone, which is enough for greys and for comparing
        // the same hair with itself.
        static int Brightness(SKBitmap picture, int x) => picture.GetPixel(x, Size / 2).Red;
    }
}
