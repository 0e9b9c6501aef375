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
            colors[color.Needed("Name")] = Parse(color.Needed("Value"), color);
    }

    /// <summary>A name or "#RRGGBB", and after a slash the opacity in hundredths: "gold/40".</summary>
    /// <param name="asker">Named when it is wrong.</param>
    /// <param name="own">Sprites that give names a meaning of their own; the first counts.</param>
    public SKColor Parse(string text, XElement asker, params ReadOnlySpan<XElement> own)
    {
        var slash = text.IndexOf('/', StringComparison.Ordinal);
        var name = slash < 0 ? text : text[..slash];
        SKColor color;
        if (name.StartsWith('#'))
        {
            if (!SKColor.TryParse(name, out color))
                throw asker.Bad($"'{name}' is not a colour");
        }
        else if (MeaningOf(name, own) is { } meaning)
        {
            color = Parse(meaning, asker);
        }
        else if (!colors.TryGetValue(name, out color))
        {
            throw asker.Bad($"there is no colour '{name}'");
        }
        if (slash < 0)
            return color;
        if (!float.TryParse(text.AsSpan(slash + 1), CultureInfo.InvariantCulture, out var opacity) || opacity is not (>= 0 and <= 100))
            throw asker.Bad($"'{text}': the opacity runs from 0 to 100");
        return color.WithAlpha((byte)(color.Alpha * opacity / 100f));
    }

    private static string? MeaningOf(string name, ReadOnlySpan<XElement> own)
    {
        foreach (var element in own)
        {
            if (element.Attribute(name) is { } meaning)
                return meaning.Value;
        }
        return null;
    }
}
