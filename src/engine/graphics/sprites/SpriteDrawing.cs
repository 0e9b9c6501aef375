/*
 * Turns the XML elements of sprites into Sprite objects whose shapes are recorded only when asked
 * for. Draw reads size and borders at once and gives the Sprite a Record function, which runs when
 * Picture is first read or Drawn is called; mistakes in the shapes show only then. Record walks
 * the elements through DrawAll and DrawShape, which build a path for most shapes and hand it to
 * Paint. The fields drawn and depth are shared by all recordings of one instance, so one recording
 * must end before the next begins.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>Draws sprites from their description, which content/sprites/README.md explains.</summary>
internal sealed class SpriteDrawing(SpriteColors colors, XElement[] files)
{
    /// <summary>
    /// When several elements have the same name, the last in file order is the one that Like and
    /// Use find.
    /// </summary>
    private readonly Dictionary<string, XElement> byName = files
        .SelectMany(file => file.Elements("Sprite"))
        .GroupBy(element => element.Needed("Name"), StringComparer.Ordinal)
        .ToDictionary(group => group.Key, group => group.Last(), StringComparer.Ordinal);

    /// <summary>The sprite being drawn, those that it is like, and those in use right now.</summary>
    private XElement[] drawn = [];
    /// <summary>
    /// How many Use shapes are open inside each other, not how many there were.
    /// </summary>
    private int depth;

    public Sprite Draw(XElement element)
    {
        // The sprite itself comes first, so its own Size and Border win over inherited ones. The
        // whole chain is walked here, so an unknown or circular Like throws before anything is
        // recorded.
        XElement[] likes = [.. AndThoseItIsLike(element)];
        var size = First("Size") ?? throw element.Bad("a sprite needs a Size");
        var (width, height) = size is [var x, var y] ? (x, y) : throw element.Bad("Size takes 2 numbers");
        // Two numbers mean the sides, then bottom and top: "4 2" gives Left 4, Bottom 2, Right 4,
        // Top 2.
        return new Sprite(element.Needed("Name"), width, height, Record, First("Border") switch
        {
            null => default,
            [var all] => new Borders(all, all, all, all),
            [var side, var end] => new Borders(side, end, side, end),
            [var left, var bottom, var right, var top] => new Borders(left, bottom, right, top),
            _ => throw element.Bad("Border takes 1, 2 or 4 numbers"),
        });

        SKPicture Record() => Sprite.Record(width, height, canvas =>
        {
            (drawn, depth) = (likes, 0);
            // Backwards, from the most distant ancestor to the sprite itself, so that its own
            // shapes lie on top of the inherited ones.
            for (var i = likes.Length - 1; i >= 0; i--)
                DrawAll(canvas, likes[i], SKRect.Create(width, height));
        });

        float[]? First(string name) => likes.Select(one => one.Numbers(name)).FirstOrDefault(numbers => numbers is not null);
    }

    private IEnumerable<XElement> AndThoseItIsLike(XElement element)
    {
        var seen = new HashSet<XElement>();
        for (var next = element; ; next = Named(next, next.Needed("Like")))
        {
            // Elements are compared by identity. If A is like B and B is like A, the third step
            // meets A again and throws; without this the loop would not end.
            if (!seen.Add(next))
                throw element.Bad("this sprite is like itself");
            yield return next;
            if (next.Attribute("Like") is null)
                yield break;
        }
    }

    private void DrawAll(SKCanvas canvas, XElement parent, SKRect area)
    {
        foreach (var shape in parent.Elements())
        {
            // What a Group or Use does to the canvas ends with that shape and does not move its
            // neighbours.
            canvas.Save();
            DrawShape(canvas, shape, area);
            canvas.Restore();
        }
    }

    private void DrawShape(SKCanvas canvas, XElement shape, SKRect area)
    {
        switch (shape.Name.LocalName)
        {
            case "Frame":
                using (var path = FramePath(shape, area))
                    Paint(canvas, shape, path);
                break;
            case "Circle":
                using (var path = CirclePath(shape))
                    Paint(canvas, shape, path);
                break;
            case "Path":
                // Skia answers null for path data that it cannot read.
                using (var path = SKPath.ParseSvgPathData(shape.Needed("D")) ?? throw shape.Bad("D is not a path"))
                    Paint(canvas, shape, path);
                break;
            case "Text":
                using (var path = TextPath(shape, area))
                    Paint(canvas, shape, path);
                break;
            case "Picture":
                // File is relative to the folder of the XML file, known from BaseUri, so the
                // document must be loaded with SetBaseUri. The image is stretched over the whole
                // area.
                using (var image = SKImage.FromEncodedData(Path.Combine(Path.GetDirectoryName(new Uri(shape.BaseUri).LocalPath)!, shape.Needed("File"))))
                    canvas.DrawImage(image ?? throw shape.Bad("there is no such picture"), area, new SKSamplingOptions(SKCubicResampler.Mitchell));
                break;
            case "Group":
                Place(canvas, shape);
                DrawAll(canvas, shape, area);
                break;
            case "Use":
                // Eight levels are allowed and the ninth throws, which stops a sprite that uses
                // itself before the stack runs out.
                if (++depth > 8)
                    throw shape.Bad("sprites use each other in a circle");
                Place(canvas, shape);
                var user = drawn;
                // The user's elements stay in front because colour names take their first meaning:
                // an attribute on the using sprite recolours the used one.
                drawn = [.. user, .. AndThoseItIsLike(Named(shape, shape.Needed("Name")))];
                // Draws only the elements just added; those before user.Length serve for colours
                // alone. The area is still the user's, so the used sprite's Size plays no part.
                for (var i = drawn.Length - 1; i >= user.Length; i--)
                    DrawAll(canvas, drawn[i], area);
                (drawn, depth) = (user, depth - 1);
                break;
            default:
                throw shape.Bad($"there is no shape '{shape.Name.LocalName}'");
        }
    }

    /// <summary>
    /// Each canvas call acts inside the one before, so a point is scaled first, then turned, then
    /// moved. A single Scale number serves both directions, being first and last at once.
    /// </summary>
    private static void Place(SKCanvas canvas, XElement shape)
    {
        if (shape.Numbers("Move", 2) is [var x, var y])
            canvas.Translate(x, y);
        if (shape.Numbers("Turn") is [var angle, var aboutX, var aboutY])
            canvas.RotateDegrees(angle, aboutX, aboutY);
        if (shape.Numbers("Scale") is { } scale)
            canvas.Scale(scale[0], scale[^1]);
    }

    /// <summary>Covers the sprite but for Inset; Radius rounds the corners, Cut takes them off.</summary>
    private static SKPath FramePath(XElement shape, SKRect area)
    {
        if (shape.Numbers("Area", 4) is [var x, var y, var width, var height])
            area = SKRect.Create(x, y, width, height);
        var inset = shape.Number("Inset");
        // Every side moves in by the inset: 100 by 40 with Inset 2 becomes 96 by 36.
        area.Inflate(-inset, -inset);

        using var builder = new SKPathBuilder();
        var cut = shape.Number("Cut");
        // A Cut above zero wins, and Radius is then not read. In an area of 100 by 40 with Cut 10
        // the outline runs from 10,0 to 90,0, on to 100,10 and round to 0,10.
        if (cut > 0)
        {
            builder.MoveTo(area.Left + cut, area.Top);
            builder.LineTo(area.Right - cut, area.Top);
            builder.LineTo(area.Right, area.Top + cut);
            builder.LineTo(area.Right, area.Bottom - cut);
            builder.LineTo(area.Right - cut, area.Bottom);
            builder.LineTo(area.Left + cut, area.Bottom);
            builder.LineTo(area.Left, area.Bottom - cut);
            builder.LineTo(area.Left, area.Top + cut);
            builder.Close();
        }
        else
        {
            var radius = shape.Number("Radius");
            builder.AddRoundRect(new SKRoundRect(area, radius));
        }
        return builder.Detach();
    }

    private static SKPath CirclePath(XElement shape)
    {
        using var builder = new SKPathBuilder();
        if (shape.Numbers("At", 2) is not [var x, var y])
            throw shape.Bad("a circle needs At");
        builder.AddCircle(x, y, shape.Number("Radius"));
        return builder.Detach();
    }

    /// <summary>One bold line in the middle of the sprite.</summary>
    private static SKPath TextPath(XElement shape, SKRect area)
    {
        var (words, size, style) = (shape.Needed("Words"), shape.Number("Size"), new FontStyle(Bold: true));
        // Y grows downwards, so the baseline lies below the middle. With an ascent of 0.9, a
        // descent of 0.2 and size 20 it is 7 units below.
        var (x, y) = (area.MidX - Fonts.Measure(style, words, size) / 2, area.MidY + (Fonts.Ascent - Fonts.Descent) / 2 * size);
        using var builder = new SKPathBuilder();
        // Runes rather than chars, so that a character made of two surrogates is looked up as one
        // glyph.
        foreach (var letter in words.EnumerateRunes())
        {
            var glyph = Fonts.Find(style, letter.Value);
            glyph.AddOutline(builder, x, y, size);
            x += glyph.Advance * size;
        }
        return builder.Detach();
    }

    /// <summary>
    /// Paints from bottom to top: shadow, fill, inner shade, stroke. Each is left out when its
    /// attribute is missing.
    /// </summary>
    private void Paint(SKCanvas canvas, XElement shape, SKPath path)
    {
        var bounds = path.Bounds;
        // Colour, reach and an optional shift downwards: "black/40 6 2" is blurred with reach 6
        // and lies 2 lower. The filled path casts it, even if the shape has only a stroke.
        if (shape.Attribute("Shadow")?.Value.Split(' ') is [var shadow, var reach, ..] parts)
        {
            using var paint = new SKPaint { IsAntialias = true, Color = colors.Parse(shadow, shape, drawn) };
            using var blur = Soft(Number(reach));
            paint.MaskFilter = blur;
            canvas.Save();
            canvas.Translate(0, parts.Length > 2 ? Number(parts[2]) : 0);
            canvas.DrawPath(path, paint);
            canvas.Restore();
        }

        using var softness = shape.Number("Blur") > 0 ? Soft(shape.Number("Blur")) : null;
        if (shape.Attribute("Fill") is { } fill)
        {
            using var paint = new SKPaint { IsAntialias = true, MaskFilter = softness };
            using var shader = Color(paint, fill.Value, shape, bounds);
            canvas.DrawPath(path, paint);
        }
        if (shape.Attribute("Inner")?.Value.Split(' ') is [var inner, var depth])
        {
            using var paint = new SKPaint
            {
                IsAntialias = true,
                Color = colors.Parse(inner, shape, drawn),
                Style = SKPaintStyle.Stroke,
                StrokeWidth = Number(depth) * 1.5f,
            };
            using var blur = Soft(Number(depth));
            paint.MaskFilter = blur;
            canvas.Save();
            canvas.ClipPath(path, SKClipOperation.Intersect, true);
            canvas.DrawPath(path, paint);
            canvas.Restore();
        }
        // Drawn after the clip is restored, so half of its width lies outside the path. Width is
        // checked for absence because Number would give 0, which Skia draws as a hairline.
        if (shape.Attribute("Stroke") is { } stroke)
        {
            using var paint = new SKPaint
            {
                IsAntialias = true,
                MaskFilter = softness,
                Style = SKPaintStyle.Stroke,
                StrokeWidth = shape.Attribute("Width") is null ? 1 : shape.Number("Width"),
                StrokeCap = shape.Attribute("Ends")?.Value == "flat" ? SKStrokeCap.Butt : SKStrokeCap.Round,
                StrokeJoin = shape.Attribute("Ends")?.Value == "flat" ? SKStrokeJoin.Miter : SKStrokeJoin.Round,
            };
            using var shader = Color(paint, stroke.Value, shape, bounds);
            canvas.DrawPath(path, paint);
        }
    }

    /// <summary>
    /// Sets up the paint and returns the shader only so that the caller can dispose of it; a single
    /// colour needs none and gives null.
    /// </summary>
    private SKShader? Color(SKPaint paint, string text, XElement shape, SKRect area)
    {
        var steps = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => colors.Parse(name, shape, drawn)).ToArray();
        paint.Color = steps.Length > 0 ? steps[0] : throw shape.Bad("a colour is missing");
        if (steps.Length == 1)
            return null;

        // The paint's opacity multiplies the shader's, so a translucent first colour left here
        // would thin the whole gradient.
        paint.Color = SKColors.White;
        return paint.Shader = shape.Attribute("Toward")?.Value switch
        {
            "right" => SKShader.CreateLinearGradient(new(area.Left, 0), new(area.Right, 0), steps, SKShaderTileMode.Clamp),
            "out" => SKShader.CreateRadialGradient(new(area.MidX, area.MidY), Math.Max(area.Width, area.Height) / 2, steps, SKShaderTileMode.Clamp),
            _ => SKShader.CreateLinearGradient(new(0, area.Top), new(0, area.Bottom), steps, SKShaderTileMode.Clamp),
        };
    }

    private XElement Named(XElement asker, string name) =>
        byName.GetValueOrDefault(name) ?? throw asker.Bad($"there is no sprite '{name}'");

    /// <summary>
    /// Blur takes a sigma, here half the reach: 6 gives 3. The lower limit keeps it above zero,
    /// where Skia would make no filter.
    /// </summary>
    private static SKMaskFilter Soft(float reach) => SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Math.Max(0.1f, reach / 2));

    /// <summary>
    /// Throws FormatException on bad text, which Sprite.Picture and SpriteAtlas both catch.
    /// </summary>
    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}

/// <summary>Reading attributes, with the line in every complaint.</summary>
internal static class SpriteElements
{
    public static string Needed(this XElement element, string name) =>
        element.Attribute(name)?.Value ?? throw element.Bad($"{element.Name.LocalName} needs {name}");

    /// <summary>
    /// A missing attribute counts as 0, but one with two numbers throws.
    /// </summary>
    public static float Number(this XElement element, string name) => element.Numbers(name, 1)?[0] ?? 0;

    /// <summary>
    /// Null means only that the attribute is missing. Otherwise there is at least one number, each
    /// finite, so callers may take the first and last without checking.
    /// </summary>
    public static float[]? Numbers(this XElement element, string name, int? count = null)
    {
        if (element.Attribute(name)?.Value is not { } text)
            return null;

        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]) || !float.IsFinite(numbers[i]))
                throw element.Bad($"{name}: '{parts[i]}' is not a number");
        }
        return numbers.Length > 0 && (count is null || count == numbers.Length)
            ? numbers
            : throw element.Bad($"{name} takes {count} numbers");
    }

    /// <summary>
    /// Returns the exception for the caller to throw, so it fits behind ??. The line is known only
    /// if the document was loaded with SetLineInfo.
    /// </summary>
    public static FormatException Bad(this XElement element, string what) => new($"line {((IXmlLineInfo)element).LineNumber}: {what}");
}
