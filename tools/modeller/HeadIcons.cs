/*
 * Photographs each face and hair model and saves it as a small WebP picture. Draw opens the
 * assets, starts the engine in a window and sets up one light and one camera; Take then puts a
 * head before that camera, takes a screenshot, clears the head away for the next and shrinks the
 * picture.
 */
using SkiaSharp;

namespace Modeller;

/// <summary>Draws each face and hair that players can choose, as the lists show them.</summary>
public static class HeadIcons
{
    private const int Drawn = 640, Saved = 216, Quality = 86;

    public static void Draw(string content)
    {
        Assets.Open(content);
        using var display = new WindowDisplay("Icons", Drawn, Drawn, frameCap: 0);
        using var host = EngineHost.Start(display);
        var loop = new WindowLoop(display, host);
        var sun = new SceneObject("Sun") { LocalAngles = new(24, -28, 0) }.Add<SceneLight>();
        (sun.FogStart, sun.FogEnd) = (0, 0);
        var camera = new SceneObject("Camera") { Tag = Camera.MainTag }.Add<Camera>();
        (camera.Background, camera.FieldOfView, camera.Shadows) = (Look.Hex("2C3140"), 12, false);

        // Models are numbered from 1. Faces are shown with hair 5 and hairs with face 1, so those
        // models must exist for both.
        foreach (var (people, faces, hairs) in ((string, int, int)[])[("Woman", Faces.Women.Length, Hairs.Women.Length), ("Man", Faces.Men.Length, Hairs.Men.Length)])
        {
            // A face is seen from the front and near, hair from the side and whole.
            for (var i = 1; i <= faces; i++)
                Take($"Face_{people}_{i}", $"faces/{people}_{i}", $"hairs/{people}_5", turn: 172, new(0, 1.7f, 0), distance: 1.1f);
            for (var i = 1; i <= hairs; i++)
                Take($"Hair_{people}_{i}", $"faces/{people}_1", $"hairs/{people}_{i}", turn: 142, new(0, 1.695f, 0), distance: 1.6f);
        }

        void Take(string name, string face, string hair, float turn, Vector3 middle, float distance)
        {
            var head = new SceneObject(name) { LocalAngles = new(0, turn, 0) };
            head.Add<ModelVisual>().Model = Assets.Load<ModelData>($"models/heroes/{face}");
            head.Add<ModelVisual>().Model = Assets.Load<ModelData>($"models/heroes/{hair}");
            camera.Owner.Position = middle - Vector3.UnitZ * distance * 1.2f;
            camera.Owner.LookAt(middle);
            loop.Step(0);
            var file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid()}.png");
            display.SaveScreenshot(file);
            // The head stays in the scene for one more step after the screenshot is asked for, and
            // the file is read only after that.
            loop.Step(0);
            head.Destroy();
            loop.Step(0);

            using var large = SKBitmap.Decode(file);
            File.Delete(file);
            // From 640 to 216 is nearly three to one; mipmaps average pixels that a linear filter
            // alone would skip.
            using var small = large.Resize(new SKImageInfo(Saved, Saved), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            // Replaces an older picture. The folder must exist, as File.Create makes none.
            using var saved = File.Create(Path.Combine(content, "sprites", "looks", $"{name}.webp"));
            small.Encode(saved, SKEncodedImageFormat.Webp, Quality);
        }
    }
}
