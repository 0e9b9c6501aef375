/*
 * The constructor starts the engine, loads the map and prepares a still stage; Draw then lays the
 * files out on sheets and calls Play for each. Play aims the camera, takes a picture of the empty
 * stage, and steps a copy of the effect through the moments while comparing its pictures with that
 * one. Problems do not stop the run but gather in Faults, to be read after Draw. Game time moves
 * only through the window loop, so effects play one after another on the same stage.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Tests;

/// <summary>Plays effects in a field, around a figure of a hero's size, and keeps a few moments of each on contact sheets.</summary>
public sealed class EffectGallery : IDisposable
{
    /// <summary>
    /// A full sheet holds 7 rows of 2 effects with 4 moments each: 1920 by 1260 pixels.
    /// </summary>
    private const int Width = 240, Height = 180, PerRow = 2, PerSheet = 14;
    private const float Frame = 1 / 60f;
    /// <summary>
    /// Must ascend, because Play can only step forward from one moment to the next.
    /// </summary>
    private static readonly float[] Moments = [0.07f, 0.18f, 0.4f, 0.8f];
    private static readonly Vector3 Spot = new(0, 0, -30);

    private readonly ScriptedDisplay display = new(new WindowDisplay(width: Width, height: Height, frameCap: 0));
    private readonly Host host;
    private readonly WindowLoop loop;
    private readonly Vector3 ground;

    public EffectGallery(string map)
    {
        Assets.Open(Assets.FindContentFolder());
        host = EngineHost.Start(display);
        loop = new WindowLoop(display, host);
        var isLoaded = false;
        // Subscribed before Load, so the event cannot be missed; the loop below then steps frames
        // until it comes.
        Scenes.Loaded += _ => isLoaded = true;
        Scenes.Load(map);
        while (!isLoaded)
            loop.Step(Frame);

        // The map's own emitters are switched off, since anything else that moves would make an
        // invisible effect count as seen.
        var ambient = new List<Emitter>();
        Loaded.All(ambient);
        ambient.ForEach(emitter => emitter.Enabled = false);
        Camera.Main!.Behind = new RenderTexture(Width, Height, isBright: true, hasDepth: false);
        // Looks from height 100 down to -100 and accepts only the Map layer, which gives the
        // height everything is placed on.
        Physics.CastRay(Spot with { Y = 100 }, -Vector3.UnitY, 200, 1 << Layers.IndexOf("Map"), out CastHit hit);
        ground = hit.Point;
        // Raised by half of its height of 1.8, so that the capsule stands on the ground.
        var figure = new SceneObject("Figure") { Position = ground + new Vector3(0, 0.9f, 0) };
        figure.Add<MeshVisual>().Show(Primitives.Capsule(0.3f, 1.8f), new Material { Color = new Color(0.3f, 0.35f, 0.5f) });
    }

    /// <summary>Effects that show nothing, or that would be taken back while they still play.</summary>
    public List<string> Faults { get; } = [];

    /// <param name="files">Below the folder of effects: "hits/FX_Hit".</param>
    public void Draw(IEnumerable<string> files, Func<int, string> pathOfSheet)
    {
        using var font = new SKFont(SKTypeface.Default, 15);
        using var paint = new SKPaint { Color = SKColors.White };
        foreach (var (number, chunk) in files.Chunk(PerSheet).Index())
        {
            var path = pathOfSheet(number + 1);
            // The row count is rounded up, so 3 effects get (3 + 1) / 2 = 2 rows.
            using var sheet = new SKBitmap(Width * Moments.Length * PerRow, Height * ((chunk.Length + PerRow - 1) / PerRow));
            using var canvas = new SKCanvas(sheet);
            foreach (var (place, file) in chunk.Index())
            {
                // Place 3, for example, is the right half of the second row: x = 1 * 4 * 240 =
                // 960, y = 180.
                var corner = new SKPoint(place % PerRow * Moments.Length * Width, place / PerRow * Height);
                // The sheet's own path serves as scratch file for the single pictures, until the
                // finished sheet overwrites it below.
                Play(file, canvas, corner, path);
                canvas.DrawText(Path.GetFileName(file), corner.X + 4, corner.Y + Height - 6, SKTextAlign.Left, font, paint);
            }
            using var data = sheet.Encode(SKEncodedImageFormat.Png, 100);
            File.WriteAllBytes(path, data.ToArray());
        }
    }

    public void Dispose()
    {
        // The host was started on the display, so it goes first.
        host.Dispose();
        display.Dispose();
    }

    private void Play(string file, SKCanvas canvas, SKPoint corner, string scratch)
    {
        // The first matching arm decides, so arms for file names must stay above those for whole
        // folders: "hits/FX_Blood" would get lift 0, not the 1 of "hits".
        var (lift, distance, speed) = StagingOf(file);
        var camera = Camera.Main!.Owner;
        // The wide views, at 6.5 and 9, look further along z, the direction in which projectiles
        // fly.
        var middle = ground + new Vector3(0, 1, distance > 6 ? 1.5f : 0.3f);
        camera.Position = middle + new Vector3(0.4f, 0.5f, -0.77f) * distance;
        camera.LookAt(middle);
        // Taken after the camera is placed and before the effect exists, so that only the effect
        // can make a difference.
        using var empty = Shoot(scratch);

        // Plays a copy, so that destroying it at the end leaves the loaded template alone.
        var effect = Assets.Load<Effect>("effect/" + file)!.Owner.Copy().Get<Effect>()!;
        effect.Owner.Position = ground + new Vector3(0, lift, 0);
        // StepTo advances this time across its calls, so the moments count from the start of the
        // effect and not from each other.
        var (time, isSeen) = (0f, false);
        foreach (var (column, moment) in Moments.Index())
        {
            StepTo(moment);
            using var picture = Shoot(scratch);
            using var image = SKImage.FromBitmap(picture);
            canvas.DrawImage(image, corner.X + column * Width, corner.Y, SKSamplingOptions.Default);
            // One differing byte at any of the moments is enough.
            isSeen |= !picture.Bytes.SequenceEqual(empty.Bytes);
        }
        if (!isSeen)
            Faults.Add($"{file} shows nothing");
        // Loops have no end to check, and effects of 5 seconds or more are left out. With a length
        // of 1 it steps to about 1.03, two frames of grace; a length below the last moment needs
        // no more steps.
        if (effect.m_type == EffectType.Once && effect.m_length < 5)
        {
            StepTo(effect.m_length + Frame * 2);
            if (effect.Emitters.Any(emitter => emitter.IsAlive))
                Faults.Add($"{file} plays longer than its length");
        }
        // Must be gone before the next effect takes its empty picture.
        effect.Owner.DestroyNow();

        void StepTo(float end)
        {
            for (; time < end; time += Frame)
            {
                effect.Owner.Position += new Vector3(0, 0, speed * Frame);
                loop.Step(Frame);
            }
        }
    }

    /// <summary>How high above the ground it plays, how far away the camera is, and how fast it flies.</summary>
    private static (float Lift, float Distance, float Speed) StagingOf(string file) => file.Split('/') switch
    {
        ["states", var name] when name.StartsWith("FX_Begin", StringComparison.Ordinal) => (1.9f, 4.5f, 0),
        [_, "FX_State_Stun" or "FX_PlayUserCatchMark" or "FX_Coin"] => (1.9f, 4.5f, 0),
        [_, "FX_Dash_01" or "FX_Blood"] => (0, 5, 0),
        [_, "FX_LevelUp" or "FX_Revive"] or ["areas", _] => (0, 9, 0),
        [_, "FX_State_Burn" or "FX_State_Poison" or "FX_State_Bleed" or "FX_State_Guard" or "fx_targeting_billboard"] => (1, 4.5f, 0),
        ["blows" or "hits", _] => (1, 5, 0),
        [_, "FX_FlightTrail"] => (0, 6.5f, 10),
        ["projectiles", _] => (1.2f, 6.5f, 10),
        _ => (0, 4.5f, 0),
    };

    private SKBitmap Shoot(string scratch)
    {
        // Steps by zero seconds, which draws a frame without moving the effect on. The caller
        // disposes the bitmap.
        display.Capture(scratch, () => loop.Step(0));
        return SKBitmap.Decode(scratch);
    }
}
