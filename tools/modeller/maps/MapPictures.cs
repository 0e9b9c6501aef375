/*
 * Runs the game on one map in a window, takes screenshots and writes them as Loading.webp and
 * Minimap.webp into the map's folder. Draw leads: it loads the scene, lets it play, takes the
 * loading picture through the main camera, and then turns that same camera downwards for the map
 * picture. This order matters, because LookDown changes the camera and the fog and does not put
 * them back.
 */
using SkiaSharp;

namespace Modeller;

/// <summary>Draws a map's loading picture, as its main camera sees it, and its map picture, from straight above.</summary>
public static class MapPictures
{
    private const int Width = 1600, MapHeight = 960, LoadingHeight = 900, Quality = 72;

    /// <summary>So high that the view is as good as parallel.</summary>
    private const float Altitude = 2000;

    private static readonly SKColor Ink = new(24, 22, 32), Line = new(255, 240, 205, 150);

    public static void Draw(string content, string name)
    {
        Assets.Open(content);
        using var display = new WindowDisplay(name, Width, MapHeight, frameCap: 0);
        using var host = EngineHost.Start(display);
        var loop = new WindowLoop(display, host);
        for (var load = Scenes.Load(name); !load.IsDone;)
            loop.Step(0);
        (Configuration.SavePrefs, Configuration.EffectLevel) = (false, Configuration.BasicOption.HIGH);
        // Plays 240 steps of 1/30 s, which is 8 seconds of game time, so that the picture does not
        // show the scene's first instant.
        for (var frame = 0; frame < 240; frame++)
            host.Step(1 / 30.0);

        var folder = Path.Combine(content, "maps", name);
        using var view = Take(display, loop);
        using var loading = new SKBitmap();
        // Cuts (960 - 900) / 2 = 30 rows off the top and the bottom. The subset shares view's
        // pixels, so view is kept until loading is saved.
        view.ExtractSubset(loading, SKRectI.Create(0, (MapHeight - LoadingHeight) / 2, Width, LoadingHeight));
        Save(loading, Path.Combine(folder, "Loading.webp"));
        // A dungeon has no map picture.
        if (!Lands.All.ContainsKey(name))
            return;

        var (low, high) = (Loaded.Object("Point_A")!.Position, Loaded.Object("Point_B")!.Position);
        LookDown(low, high);
        using var map = Take(display, loop);
        FadeSurroundings(map, Lands.All[name](), low, high);
        Save(map, Path.Combine(folder, "Minimap.webp"));
    }

    private static void LookDown(Vector3 low, Vector3 high)
    {
        var camera = Camera.Main!;
        (camera.Owner.Position, camera.Owner.Rotation) = ((low + high) / 2 + Vector3.UnitY * Altitude, Angles.ToRotation(new(90, 0, 0)));
        (camera.Near, camera.Far, camera.Shadows) = (Altitude - 60, Altitude + 20, false);
        // The picture's height spans low.Z to high.Z: 108 between them gives 2 * atan(54 / 2000),
        // about 3.1 degrees. The width follows from 1600 to 960, so the two points must lie 5 to 3
        // apart, as 180 by 108, for FadeSurroundings to match the picture.
        camera.FieldOfView = 2 * MathF.Atan((high.Z - low.Z) / 2 / Altitude) * Angles.ToDegrees;
        Loaded.Object("RealTime Directional Light")!.Get<SceneLight>()!.FogEnd = 0;
    }

    /// <summary>Outlines the land that people can get to, and lets the rest sink into the dark.</summary>
    private static void FadeSurroundings(SKBitmap map, Land land, Vector3 low, Vector3 high)
    {
        var pixels = map.Pixels;
        for (var i = 0; i < pixels.Length; i++)
        {
            var outside = land.Outside(new(float.Lerp(low.X, high.X, i % Width / (float)Width), float.Lerp(high.Z, low.Z, i / Width / (float)MapHeight)));
            // Begins at 45 percent ink just past the edge and is all ink from 17.6 outside, as
            // 0.45 + 17.6 / 32 = 1.
            if (outside > 0)
                pixels[i] = Mix(pixels[i], Ink, 0.45f + outside / 32);
            pixels[i] = Mix(pixels[i], Line, (1 - MathF.Abs(outside) / 0.3f) * Line.Alpha / 255);
        }
        map.Pixels = pixels;

        static SKColor Mix(SKColor from, SKColor to, float part)
        {
            // Both callers rely on this: the ink's part grows above 1 far outside, and the line's
            // part falls below 0 beyond 0.3 from the edge, where the pixel must stay as it is.
            part = Math.Clamp(part, 0, 1);
            return new((byte)float.Lerp(from.Red, to.Red, part), (byte)float.Lerp(from.Green, to.Green, part), (byte)float.Lerp(from.Blue, to.Blue, part));
        }
    }

    private static SKBitmap Take(WindowDisplay display, WindowLoop loop)
    {
        var file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid()}.png");
        loop.Step(0);
        display.SaveScreenshot(file);
        loop.Step(0);
        var picture = SKBitmap.Decode(file);
        File.Delete(file);
        return picture;
    }

    private static void Save(SKBitmap picture, string path)
    {
        using var file = File.Create(path);
        picture.Encode(file, SKEncodedImageFormat.Webp, Quality);
    }
}
