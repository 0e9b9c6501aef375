using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>The colours that drawings call by name, said once for all of them.</summary>
internal sealed class SpriteColors
{
    private readonly Dictionary<string, SKColor> colors = new(StringComparer.Ordinal);

    public void Read(XElement root)
    {
        foreach (var color in root.Elements("Color"))
            colors[color.Needed("Name")] = Parse(color.Needed("Value"), null);
    }

    /// <summary>A name or "#RRGGBB", and after a slash the opacity in hundredths: "gold/40".</summary>
    /// <param name="own">Names that a sprite gives its own meaning.</param>
    public SKColor Parse(string text, XElement? own)
    {
        var slash = text.IndexOf('/', StringComparison.Ordinal);
        var name = slash < 0 ? text : text[..slash];
        if (own?.Attribute(name)?.Value is { } meaning)
            return Fade(Parse(meaning, null), text, slash);

        if (colors.TryGetValue(name, out var known))
            return Fade(known, text, slash);
        if (name.StartsWith('#') && SKColor.TryParse(name, out var read))
            return Fade(read, text, slash);
        throw new FormatException($"there is no colour '{name}'");
    }

    private static SKColor Fade(SKColor color, string text, int slash) =>
        slash < 0 ? color : color.WithAlpha((byte)(color.Alpha * float.Parse(text.AsSpan(slash + 1), CultureInfo.InvariantCulture) / 100f));
}
