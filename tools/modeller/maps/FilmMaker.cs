/*
 * Plays each shot of a named film in the running engine and gathers its pictures in one list, in
 * the order of the shots. Make opens the assets and the window, then calls Film per shot, which
 * loads the scene, places the cast, lets it settle and moves the camera step by step. For each
 * step Take fetches a picture and Encode shrinks, fades and compresses it. At the end the list
 * becomes either a film with its music or a single sheet of stills.
 */
using SkiaSharp;

namespace Modeller;

/// <summary>Films slow flights over the game's maps. Each begins where the map's main camera stands.</summary>
public static class FilmMaker
{
    /// <summary>
    /// The size of a finished picture. The window is twice as wide and high, so that shrinking
    /// smooths the edges. Quality is that of the WebP pictures.
    /// </summary>
    private const int Width = 480, Height = 270, Quality = 28;
    /// <summary>
    /// A shot of 6 seconds gives 60 pictures, of which about 7 fade at either end. The skip times
    /// noted at the films lie 1.5 seconds before their ends (51.5, 57.5 and 66.5 seconds), so they
    /// shift when a shot changes its length.
    /// </summary>
    private const float FrameRate = 10, FadeSeconds = 0.7f;

    /// <param name="Begin">The camera's first place, to its own right, up and ahead.</param>
    /// <param name="End">Its last one.</param>
    /// <param name="Turn">Degrees by which it turns and nods meanwhile.</param>
    /// <param name="Cast">Templates that stand before the camera, with their places seen from it on the ground, and their direction.</param>
    private sealed record Shot(string Scene, float Seconds, Vector3 Begin, Vector3 End, Vector2 Turn, params (string Template, Vector2 Place, float Angle)[] Cast);

    /// <summary>By the names of their files. A film's music is a score.</summary>
    private static readonly Dictionary<string, Shot[]> Films = new()
    {
        // The two realms, and where they meet. A press on the skip button leads to 50 seconds: to the film's last breath, as in the others.
        ["Prologue"] =
        [
            new("Field_Tarsk_01", 6, new(-3, 1, -2), new(2, 2.5f, 5), new(-6, 2)),
            new("Town_Tarsk", 6, new(2, 0, -2), new(-2, 3, 6), new(8, 2)),
            new("Field_Tarsk_02", 6, new(0, 2, -3), new(3, 1, 8), new(6, 4)),
            new("Field_Hollin_01", 6, new(3, 1, -2), new(-2, 2.5f, 5), new(6, 2)),
            new("Town_Hollin", 6, new(-0.5f, 1.2f, 1), new(2, 3, 7), new(-6, -4)),
            new("Field_Hollin_02", 6, new(0, 0.5f, -2), new(-2, 1.5f, 7), new(-6, 2)),
            new("Preplay_01", 7.5f, new(-3, -2.6f, 0), new(2, -1.4f, 4), new(-5, -12), ("CinderDrake_1", new(0.5f, 15), 180)),
            new("Field_Border_01", 8, new(0, -4, 1), new(0, -3.2f, -3), new(0, -3), ("PrePlay_Warrior", new(-1.3f, 7), 75), ("PrePlay_Blader", new(1.3f, 7), -75)),
        ],
        // Here it leads to 56 seconds, and in the film below to 65.
        ["Tarsk"] =
        [
            new("Town_Tarsk", 8, new(0, -4, 8), new(0, -3.4f, 11), new(0, -8), ("Ursa", new(-2.4f, 17), 150), ("Kern", new(-3.8f, 18.5f), 150)),
            new("Field_Tarsk_01", 8, new(-3, 1, -2), new(2, 2.5f, 5), new(-6, 2)),
            new("Field_Tarsk_01", 8.5f, new(1, -2.4f, 5), new(-0.5f, -2, 7), new(4, -3), ("Ordan", new(-0.8f, 10.5f), 155), ("Garth", new(1.2f, 11), 205)),
            new("Field_Tarsk_02", 8.5f, new(0, 2, -3), new(3, 1, 8), new(6, 4)),
            new("Town_Tarsk", 8, new(2, 0, -2), new(-2, 3, 6), new(8, 2)),
            new("Preplay_01", 8.5f, new(-3, -2.6f, 0), new(2, -1.4f, 4), new(-5, -12), ("CinderDrake_1", new(0.5f, 15), 180)),
            new("Field_Border_01", 8, new(1.5f, -4.4f, 2), new(-0.5f, -4, 0), new(0, 4), ("PrePlay_Warrior", new(0.4f, 6), 200)),
        ],
        ["Hollin"] =
        [
            new("Town_Hollin", 12, new(0, -4, 8), new(0, -3.4f, 11), new(0, -8), ("Penny", new(-2, 21), 150), ("Ash", new(2.4f, 22), 200)),
            new("Field_Hollin_01", 11.5f, new(3, 1, -2), new(-2, 2.5f, 5), new(6, 2)),
            new("Field_Hollin_01", 12, new(1, -2.4f, 5), new(-0.5f, -2, 7), new(4, -3), ("Lin", new(-0.8f, 10.5f), 155), ("Rowan", new(1.2f, 11), 205)),
            new("Field_Hollin_02", 11.5f, new(0, 0.5f, -2), new(-2, 1.5f, 7), new(-6, 2)),
            new("Town_Hollin", 11.5f, new(-0.5f, 1.2f, 1), new(2, 3, 7), new(-6, -4)),
            new("Field_Border_01", 8, new(-1.5f, -4.4f, 2), new(0.5f, -4, 0), new(0, 4), ("PrePlay_Blader", new(-0.4f, 6), 160)),
        ],
    };

    /// <param name="stills">Keeps a few pictures of each shot instead, all on one sheet.</param>
    public static void Make(string content, string name, bool stills)
    {
        // Has to come first, since the scenes and templates of the shots are looked up later.
        Assets.Open(content);
        using var display = new WindowDisplay("Film", Width * 2, Height * 2, frameCap: 0);
        var pictures = new List<byte[]>();
        foreach (var shot in Films[name])
        {
            // Stills take a third of the shot as their step: 6 seconds give pictures at 0, 2 and
            // 4.
            Film(display, shot, stills ? shot.Seconds / 3 : 1 / FrameRate, pictures);
            // The list keeps growing, so this is the size of the film so far and not of this shot
            // alone.
            Log.Info($"{shot.Scene}: {pictures.Sum(static picture => picture.Length) / 1024} KB");
        }

        if (stills)
        {
            SaveSheet(pictures, Path.Combine(content, "../build/pictures/film.png"));
            return;
        }
        // The films folder must exist already, as File.Create makes no folders.
        using var file = File.Create(Path.Combine(content, $"films/{name}.film"));
        // Engine is named because Film alone would mean the method below. Each film gets the same
        // score.
        Engine.Film.Write(file, FrameRate, pictures, File.ReadAllBytes(Path.Combine(content, "sound/title/Theme.score")), ".score");
    }

    /// <summary>
    /// Each shot has a host of its own, which is disposed at the end, so nothing placed in one shot
    /// reaches the next.
    /// </summary>
    private static void Film(WindowDisplay display, Shot shot, float step, List<byte[]> pictures)
    {
        using var host = EngineHost.Start(display);
        var loop = new WindowLoop(display, host);
        // Steps of no length keep the loop turning until the scene is there, without letting time
        // pass in it.
        for (var load = Scenes.Load(shot.Scene); !load.IsDone;)
            loop.Step(0);
        var camera = Camera.Main!.Owner;
        // Kept from before the flight: each picture is reckoned from these two, so the movements
        // don't add up from picture to picture.
        var (origin, facing) = (camera.Position, camera.Rotation);
        foreach (var (template, place, angle) in shot.Cast)
            Place(template, Ahead(new(place.X, 0, place.Y)), camera.WorldAngles.Y + angle);
        // Runs 120 / 30 = 4 seconds before the first picture, so that the cast, placed just above,
        // has time to settle.
        for (var frame = 0; frame < 120; frame++)
            host.Step(1 / 30.0);

        // Half a step is taken off because time is a sum of rounded floats. With 6 seconds and a
        // step of 0.1 the limit is 5.95, so the last picture is surely the one at 5.9 and no extra
        // one slips in.
        for (var time = 0f; time < shot.Seconds - step / 2; time += step)
        {
            var part = time / shot.Seconds;
            camera.Position = origin + Vector3.Transform(Vector3.Lerp(shot.Begin, shot.End, part), facing);
            // The axes swap places: Turn.X turns about the upright axis and Turn.Y nods, while
            // ToRotation takes the nod first.
            camera.Rotation = facing * Angles.ToRotation(new(shot.Turn.Y * part, shot.Turn.X * part, 0));
            using var picture = Take(display, loop, step);
            // The nearer end of the shot sets the light: 0 at the start, 0.5 after 0.35 seconds, 1
            // from 0.7 seconds on, and down again towards the end.
            pictures.Add(Encode(picture, MathF.Min(1, MathF.Min(time, shot.Seconds - time) / FadeSeconds)));
        }

        // Uses only the camera's turn and not its nod, so that places stay level even if it looks
        // down. It reads the camera as it stands, so the cast must be placed before the flight
        // turns it.
        Vector3 Ahead(Vector3 offset) => origin + Vector3.Transform(offset, Angles.ToRotation(new(0, camera.WorldAngles.Y, 0)));
    }

    /// <summary>
    /// The template must exist. A copy is placed, so the template itself stays as it is. The height
    /// is set to 0, and OnGround is added once the place is known.
    /// </summary>
    private static void Place(string template, Vector3 place, float angle)
    {
        var item = Templates.Find(template)!.Copy();
        (item.Position, item.LocalAngles) = (place with { Y = 0 }, new(0, angle, 0));
        item.Add<OnGround>();
    }

    /// <summary>
    /// The screenshot is asked for before the step and read after it, so the order must stay. The
    /// same step moves the scene on to the next picture. The caller owns the bitmap and disposes
    /// it.
    /// </summary>
    private static SKBitmap Take(WindowDisplay display, WindowLoop loop, float seconds)
    {
        var file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid()}.png");
        display.SaveScreenshot(file);
        loop.Step(seconds);
        var picture = SKBitmap.Decode(file);
        File.Delete(file);
        return picture;
    }

    /// <param name="light">Less than 1 where a shot fades in or out.</param>
    private static byte[] Encode(SKBitmap picture, float light)
    {
        using var small = new SKBitmap(Width, Height);
        // The filter multiplies each channel by light and adds black, which is nothing: 0.5
        // becomes 127 of 255, and 1 leaves the picture as it is. Mipmaps average the larger
        // picture as it shrinks.
        using (var canvas = new SKCanvas(small))
        using (var paint = new SKPaint { ColorFilter = SKColorFilter.CreateLighting(new SKColor((byte)(light * 255), (byte)(light * 255), (byte)(light * 255)), SKColors.Black) })
        using (var image = SKImage.FromBitmap(picture))
            canvas.DrawImage(image, new SKRect(0, 0, Width, Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        // Encoded only after the canvas is closed; ToArray copies the bytes out before their
        // holder is disposed.
        using var encoded = small.Encode(SKEncodedImageFormat.Webp, Quality);
        return encoded.ToArray();
    }

    private static void SaveSheet(List<byte[]> pictures, string path)
    {
        const int Columns = 6;
        // Adding 5 before dividing rounds the rows up: 21 pictures give 26 / 6 = 4 rows. The
        // division must come before the multiplication by Height, or the sheet would end in part
        // of a row.
        using var sheet = new SKBitmap(Columns * Width, (pictures.Count + Columns - 1) / Columns * Height);
        using (var canvas = new SKCanvas(sheet))
        {
            foreach (var (i, picture) in pictures.Index())
            {
                // Decodes the finished WebP, so the sheet shows fades and compression just as the
                // film has them. Picture 8 goes to column 2 of row 1, at 960, 270.
                using var still = SKImage.FromEncodedData(picture);
                canvas.DrawImage(still, i % Columns * Width, i / Columns * Height, SKSamplingOptions.Default);
            }
        }
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var data = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(path, data.ToArray());
    }
}
