using SkiaSharp;

namespace Modeller;

/// <summary>
/// The grain of the ground, as pictures that repeat. They only lighten and darken the colours of a map: each is grey on average.
/// A set has one for sand, earth, grass and rock, in the order in which they lie beside each other.
/// </summary>
public static class GroundLayers
{
    public const string Path = "maps/layers/Ground";
    public const float Sand = 0, Earth = 1, Grass = 2, Rock = 3;

    /// <summary>Of halls, in their own set.</summary>
    public const float Flags = 0, Cobbles = 1, Dust = 2;
    private const int Size = 256;

    private static readonly Action<Brush>[] All =
    [
        // Temperate.
        static brush => Ripples(brush, 26), static brush => Pebbles(brush, 60, 7), static brush => Blades(brush, 900, 26, SKColors.Khaki), Slabs,
        // Winter: drifts, and frozen earth.
        static brush => Ripples(brush, 14), static brush => Pebbles(brush, 90, 6), static brush => Ripples(brush, 9), Slabs,
        // Dry.
        static brush => Cracks(brush, 60), static brush => Pebbles(brush, 34, 9), static brush => Cracks(brush, 26), Slabs,
        // Wet: moss and mud.
        static brush => Pebbles(brush, 120, 4), static brush => Pebbles(brush, 16, 16), static brush => Blades(brush, 1500, 11, SKColors.Aquamarine), Slabs,
        // Halls: large flagstones, small ones, dust, and rock.
        static brush => Flagstones(brush, 4, 52), static brush => Flagstones(brush, 8, 26), static brush => Ripples(brush, 20), Slabs,
    ];

    /// <summary>The grain of a corner between several: from one to the next it passes what lies between them.</summary>
    public static float Mix(float sand, float earth, float rock) => MathF.Round(float.Lerp(float.Lerp(float.Lerp(Grass, Rock, rock), Sand, sand), Earth, earth), 2);

    public static void Save(string content)
    {
        using var strip = new SKBitmap(Size, Size * All.Length);
        foreach (var (i, paint) in All.Index())
        {
            using var layer = new SKBitmap(Size, Size);
            using var canvas = new SKCanvas(layer);
            canvas.Clear(new(128, 128, 128));
            paint(new(canvas, new(i * 7 + 3)));
            CopyEven(layer, strip, i * Size);
        }
        var file = System.IO.Path.Combine(content, $"{Path}.webp");
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
        using var stream = File.Create(file);
        strip.Encode(stream, SKEncodedImageFormat.Webp, 80);
    }

    /// <summary>Moves its mean to the middle, so that from afar the map has its own colour.</summary>
    private static void CopyEven(SKBitmap layer, SKBitmap strip, int top)
    {
        var mean = layer.Pixels.Aggregate(Vector3.Zero, static (sum, pixel) => sum + ToVector(pixel)) / (Size * Size);
        for (var i = 0; i < Size * Size; i++)
        {
            var color = Vector3.Clamp(ToVector(layer.GetPixel(i % Size, i / Size)) - mean + new Vector3(128), Vector3.Zero, new(255));
            strip.SetPixel(i % Size, top + i / Size, new((byte)color.X, (byte)color.Y, (byte)color.Z));
        }

        static Vector3 ToVector(SKColor color) => new(color.Red, color.Green, color.Blue);
    }

    /// <summary>Tufts of bent strokes that part from one root.</summary>
    private static void Blades(Brush brush, int count, float length, SKColor hue)
    {
        for (var i = 0; i < count / 5; i++)
        {
            var (x, y, lean) = (brush.Next(Size), brush.Next(Size), brush.Next(1) - 0.5f);
            for (var blade = 0; blade < 5; blade++)
            {
                var (angle, reach) = (lean + brush.Next(1.5f) - 0.75f, length * (0.3f + brush.Next(0.4f)));
                var color = Tone(brush.Next(1) < 0.5f ? 0.34f : 0.68f, brush.Next(1) < 0.25f ? hue : SKColors.Gray).WithAlpha(120);
                var (bendX, bendY) = (x + MathF.Sin(angle) * reach, y - MathF.Cos(angle) * reach);
                brush.Line(x, y, bendX, bendY, 2.4f, color);
                brush.Line(bendX, bendY, bendX + MathF.Sin(angle * 1.9f) * reach * 0.7f, bendY - MathF.Cos(angle * 1.9f) * reach * 0.7f, 1.5f, color);
            }
        }
    }

    /// <summary>Stones with a shadow below and light on top, in patches of trodden earth.</summary>
    private static void Pebbles(Brush brush, int count, float size)
    {
        for (var i = 0; i < 26; i++)
            brush.Oval(brush.Next(Size), brush.Next(Size), 24 + brush.Next(30), 14 + brush.Next(18), Tone(i % 2 == 0 ? 0.42f : 0.58f, SKColors.Gray).WithAlpha(90));
        for (var i = 0; i < count; i++)
        {
            var (x, y, wide) = (brush.Next(Size), brush.Next(Size), size * (0.4f + brush.Next(0.8f)));
            brush.Oval(x + 1, y + wide * 0.3f, wide * 1.1f, wide * 0.75f, Tone(0.25f, SKColors.Gray).WithAlpha(150));
            brush.Oval(x, y, wide, wide * 0.7f, Tone(0.52f + brush.Next(0.12f), SKColors.Gray));
            brush.Oval(x - wide * 0.2f, y - wide * 0.2f, wide * 0.55f, wide * 0.3f, Tone(0.72f, SKColors.Gray).WithAlpha(150));
        }
    }

    /// <summary>Layers of rock with broken edges.</summary>
    private static void Slabs(Brush brush)
    {
        for (var row = 0; row < 8; row++)
        {
            for (float x = 0, wide; x < Size; x += wide)
            {
                wide = 30 + brush.Next(50);
                var y = row * 32 + brush.Next(8);
                brush.Box(x, y, wide, 32, Tone(0.4f + brush.Next(0.2f), SKColors.Gray).WithAlpha(170));
                brush.Line(x, y, x + wide, y + brush.Next(6) - 3, 3, Tone(0.72f, SKColors.Gray).WithAlpha(160));
                brush.Line(x + wide, y, x + wide - 3, y + 30, 2.4f, Tone(0.22f, SKColors.Gray).WithAlpha(150));
                brush.Line(x, y + 31, x + wide, y + 31, 3, Tone(0.22f, SKColors.Gray).WithAlpha(130));
            }
        }
    }

    /// <summary>Rows of cut stones, each worn in its own way; dust lies in their joints.</summary>
    private static void Flagstones(Brush brush, int rows, float length)
    {
        var height = Size / rows;
        for (var row = 0; row < rows; row++)
        {
            var count = (int)MathF.Round(Size / length);
            var ends = Enumerable.Range(0, count).Select(i => (i + row % 2 * 0.5f + brush.Next(0.3f)) * Size / count).ToArray();
            for (var i = 0; i < count; i++)
            {
                var (x, y, wide) = (ends[i], row * height, (i + 1 < count ? ends[i + 1] : ends[0] + Size) - ends[i]);
                brush.Box(x, y, wide, height, Tone(0.3f, SKColors.Gray));
                brush.Box(x + 1.5f, y + 1.5f, wide - 3, height - 3, Tone(0.46f + brush.Next(0.1f), SKColors.Gray));
                brush.Line(x + 4, y + 3, x + wide - 5, y + 3, 1.6f, Tone(0.66f, SKColors.Gray).WithAlpha(130));
                brush.Line(x + 4, y + height - 3, x + wide - 4, y + height - 3, 2, Tone(0.36f, SKColors.Gray).WithAlpha(130));
                for (var chip = 0; chip < 5; chip++)
                    brush.Oval(x + 6 + brush.Next(wide - 12), y + 6 + brush.Next(height - 12), 2 + brush.Next(wide / 7), 1 + brush.Next(height / 12f), Tone(chip % 2 == 0 ? 0.42f : 0.58f, SKColors.Gray).WithAlpha(80));
                if (brush.Next(1) < 0.22f)
                    brush.Line(x + brush.Next(wide), y + 2, x + brush.Next(wide), y + height - 2, 1.4f, Tone(0.3f, SKColors.Gray).WithAlpha(170));
            }
        }
    }

    /// <summary>What wind or water has drawn.</summary>
    private static void Ripples(Brush brush, int count)
    {
        for (var i = 0; i < count * 4; i++)
        {
            var (x, y) = (brush.Next(Size), MathF.Round(brush.Next(count)) * Size / count);
            var reach = 40 + brush.Next(70);
            brush.Line(x, y, x + reach, y + brush.Next(8) - 4, Size / count * 0.35f, Tone(i % 2 == 0 ? 0.42f : 0.6f, SKColors.Gray).WithAlpha(90));
        }
        for (var i = 0; i < 160; i++)
            brush.Oval(brush.Next(Size), brush.Next(Size), 1.2f, 1.2f, Tone(i % 3 == 0 ? 0.3f : 0.75f, SKColors.Gray).WithAlpha(150));
    }

    /// <summary>Plates of dried mud: each pixel belongs to the nearest of some points, and is dark where two are as near.</summary>
    private static void Cracks(Brush brush, int plates)
    {
        var points = Enumerable.Range(0, plates).Select(_ => (Place: new Vector2(brush.Next(Size), brush.Next(Size)), Light: 0.44f + brush.Next(0.12f))).ToArray();
        for (var i = 0; i < Size * Size; i++)
        {
            var here = new Vector2(i % Size, i / Size);
            var (first, second, light) = (float.MaxValue, float.MaxValue, 0f);
            foreach (var point in points)
            {
                var way = Vector2.Abs(point.Place - here);
                var away = Vector2.Min(way, new Vector2(Size) - way).Length();
                if (away < first)
                    (first, second, light) = (away, first, point.Light);
                else
                    second = MathF.Min(second, away);
            }
            var edge = Math.Clamp((second - first) / 5, 0, 1);
            brush.Dot(i % Size, i / Size, Tone(float.Lerp(0.2f, light, edge) + (edge is > 0.5f and < 1 ? 0.1f : 0), SKColors.Gray));
        }
    }

    /// <param name="light">0.5 leaves the ground as it is.</param>
    private static SKColor Tone(float light, SKColor hue)
    {
        var strength = light * 2;
        return new(Part(hue.Red), Part(hue.Green), Part(hue.Blue));

        byte Part(byte value) => (byte)Math.Clamp(float.Lerp(value, 128, 0.6f) * strength, 0, 255);
    }

    /// <summary>Draws over the edges too, so that the picture can be laid beside itself.</summary>
    private sealed class Brush(SKCanvas canvas, Random chance)
    {
        public float Next(float most) => chance.NextSingle() * most;

        public void Line(float fromX, float fromY, float toX, float toY, float width, SKColor color) => Draw(color, width, paint => canvas.DrawLine(fromX, fromY, toX, toY, paint));

        public void Oval(float x, float y, float width, float height, SKColor color) => Draw(color, 0, paint => canvas.DrawOval(x, y, width, height, paint));

        public void Box(float x, float y, float width, float height, SKColor color) => Draw(color, 0, paint => canvas.DrawRect(x, y, width, height, paint));

        public void Dot(int x, int y, SKColor color) => canvas.DrawPoint(x, y, color);

        private void Draw(SKColor color, float stroke, Action<SKPaint> draw)
        {
            using var paint = new SKPaint { Color = color, IsAntialias = true, IsStroke = stroke > 0, StrokeWidth = stroke, StrokeCap = SKStrokeCap.Round };
            for (var shift = 0; shift < 9; shift++)
            {
                canvas.Save();
                canvas.Translate((shift % 3 - 1) * Size, (shift / 3 - 1) * Size);
                draw(paint);
                canvas.Restore();
            }
        }
    }
}
