/*
 * Draws a small scene with a camera effect whose shader splits the screen into quarters, and
 * checks single pixels of each. The effect hands the shader the camera's colours and depth, the
 * picture behind glass, and a mirror view that is drawn before the camera. The test then inverts
 * the shader by a switch, and last turns the effect off, which must bring the plain picture back
 * to the screen.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Tests;

/// <summary>Full-screen passes over the picture of a camera, in a real window.</summary>
public class PassTests
{
    private static readonly string Picture = Pictures.PathOf("passes.png");

    /// <summary>Four looks at one picture: what is brighter than white, what is near, what lies behind glass, and the mirror.</summary>
    private static readonly PassShader Quarters = new("quarters", """
        uniform sampler2D depth;
        uniform sampler2D behind;
        uniform sampler2D mirror;
        uniform float limit;
        """, """
        void main()
        {
            vec2 place = fract(at * 2.0);
            vec4 here = texture(picture, place);
            if (at.y < 0.5)
                pixel = vec4(at.x < 0.5 ? step(limit, here.rgb) : vec3(1.0 - step(0.99, texture(depth, place).r)), 1.0);
            else
                pixel = at.x < 0.5 ? texture(behind, place) : texture(mirror, place);
        #ifdef INVERTED
            pixel.rgb = 1.0 - pixel.rgb;
        #endif
        }
        """);

    /// <summary>
    /// The flag is passed as text, since it goes on as an argument to another process, where Draw
    /// parses it.
    /// </summary>
    [Theory]
    [InlineData("false")]
    [InlineData("true")]
    public void Passes_read_the_colours_and_the_depth_of_a_camera_what_is_behind_glass_and_a_mirror(string smoothEdges)
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(Draw, smoothEdges);
    }

    private static void Draw(string smoothEdges)
    {
        using var display = new WindowDisplay(width: 640, height: 360, frameCap: 0, smoothEdges: bool.Parse(smoothEdges));
        using var host = EngineHost.Start(display);
        var loop = new WindowLoop(display, host);
        var camera = new SceneObject("camera") { Tag = Camera.MainTag, Position = new(0, 2, -8) }.Add<Camera>();
        camera.Background = new Color(0, 0, 0.5f);
        camera.Far = 40;
        // A lamp high on the left, a green box on the right with red glass before it, and a yellow one under water.
        Add(new(-3, 4, 0), 1, new Color(1, 1, 1)).Set("Emission", new Color(2, 2, 2));
        Add(new(3, 2, 0), 2, new Color(0, 1, 0));
        // An alpha of 0.5 makes Add choose transparent blending, so this box counts as glass.
        Add(new(3, 2, -2), 1, new Color(1, 0, 0, 0.5f));
        // The box reaches from y = -3 to -1 and so lies wholly below the mirror's plane at 0.
        Add(new(0, -2, 0), 2, new Color(1, 1, 0));

        var effect = new Effect(camera);
        camera.Add(effect);
        loop.Step(0.02);
        using (var picture = Keep())
        {
            // Each quarter shows a whole picture at half size, so (100, 45) looks at (200, 90),
            // where the lamp is. Its emission of 2 is over the limit of 1.5, which works only if
            // the picture keeps values above 1.
            Assert.Equal(SKColors.White, picture.GetPixel(100, 45));
            // This looks at (460, 180), the box behind the glass, where no channel reaches the
            // limit.
            Assert.Equal(SKColors.Black, picture.GetPixel(230, 90));
            // The depth quarter is white where something is near, here the boxes at (460, 180),
            // and black where nothing was drawn, here the sky at (320, 40).
            Assert.Equal((SKColors.White, SKColors.Black), (picture.GetPixel(550, 90), picture.GetPixel(480, 20)));
            // The same spot (460, 180) in the picture behind: green without the red of the glass.
            Assert.True(picture.GetPixel(230, 270) is { Red: < 20, Green: > 200 }, $"the glass is not in the picture behind it: {picture.GetPixel(230, 270)}");
            Assert.True(picture.GetPixel(540, 350) is { Red: < 20, Green: > 200 }, $"the mirror shows the box below: {picture.GetPixel(540, 350)}");
            // The middle of the mirror. The yellow box would bring red and green, while the
            // background has only blue.
            Assert.True(picture.GetPixel(480, 270) is { Red: 0, Green: 0 }, $"what lies under water is not in the mirror: {picture.GetPixel(480, 270)}");
        }

        // The switch takes effect in the next frame, and the pixel of the lamp turns from white to
        // black.
        effect.Material.Switch("INVERTED", true);
        loop.Step(0.02);
        using (var picture = Keep())
            Assert.Equal(SKColors.Black, picture.GetPixel(100, 45));

        effect.IsNeeded = false;
        loop.Step(0.02);
        // Now the pixel is the camera's own background, whose blue of 0.5 is about 127 of 255.
        using (var picture = Keep())
            Assert.True(picture.GetPixel(320, 20) is { Red: 0, Blue: > 120 }, $"without effects the camera draws to the screen: {picture.GetPixel(320, 20)}");

        MeshVisual Add(Vector3 place, float size, Color color)
        {
            var visual = new SceneObject("thing") { Position = place, LocalScale = new(size) }.Add<MeshVisual>();
            visual.Show(Primitives.Box(), new Material { Shading = Shading.Unlit, Color = color, IsFogged = false, Blending = color.A < 1 ? Blending.Transparent : Blending.Opaque });
            return visual;
        }

        // Asks for the screenshot between two frames and steps once more before it reads the file.
        // Each call overwrites the picture of the last one, so the caller gets it decoded and
        // disposes of it.
        SKBitmap Keep()
        {
            display.SaveScreenshot(Picture);
            loop.Step(0.02);
            return SKBitmap.Decode(Picture);
        }
    }

    private sealed class Effect : ICameraEffect
    {
        private readonly RenderTexture behind = new(320, 180, hasDepth: false);
        private readonly View mirror = new() { Target = new(320, 180), Background = new Color(0, 0, 0.5f) };

        public Effect(Camera camera)
        {
            camera.Behind = behind;
            // Told before a camera draws, so the mirror is ready when the effect reads it. It
            // follows the camera's view, reflected in the plane y = 0.
            Camera.WillDraw.Add(_ =>
            {
                mirror.Follow(camera.View, new Plane(Vector3.UnitY, 0), mirrored: true);
                WorldSystem.Running!.Draw(mirror);
            });
            // Lies between plain white, 1, and the lamp's emission, 2. These three values are set
            // once, as the textures stay the same objects.
            Material.Set("limit", 1.5f);
            Material.Set("behind", behind);
            Material.Set("mirror", mirror.Target);
        }

        public PassMaterial Material { get; } = new(Quarters);
        public bool IsNeeded { get; set; } = true;

        public void Apply(RenderTexture picture, Texture depth, in PassTarget target)
        {
            // The depth is handed in with each call, so it is set anew before each draw.
            Material.Set("depth", depth);
            Material.Draw(picture, target);
        }
    }
}
