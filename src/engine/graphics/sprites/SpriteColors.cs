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
        SKColor color;
        if (name.StartsWith('#'))
        {
            if (!SKColor.TryParse(name, out color))
                throw new FormatException($"'{name}' is not a colour");
        }
        else if (own?.Attribute(name)?.Value is { } meaning)
        {
            color = Parse(meaning, null);
        }
        else if (!colors.TryGetValue(name, out color))
        {
            throw new FormatException($"there is no colour '{name}'");
        }
        return slash < 0 ? color : color.WithAlpha((byte)(color.Alpha * float.Parse(text.AsSpan(slash + 1), CultureInfo.InvariantCulture) / 100f));
    }
}
