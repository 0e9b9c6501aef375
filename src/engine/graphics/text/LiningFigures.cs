using System.Buffers.Binary;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Book typefaces have figures that rise and fall like small letters, so that a "1" reads as an "I". This finds the
/// figures of a typeface that stand as tall as its capitals: the OpenType feature "lnum".
/// </summary>
internal static class LiningFigures
{
    private const uint SubstitutionTable = 0x47535542; // "GSUB"
    private const ushort SingleSubstitution = 1, ListedGlyphs = 2;

    /// <returns>The same glyph if the typeface has no other for it.</returns>
    public static ushort Find(SKTypeface typeface, ushort glyph)
    {
        if (!typeface.TryGetTableData(SubstitutionTable, out var table))
            return glyph;

        try
        {
            return Replace(table, glyph);
        }
        catch (ArgumentOutOfRangeException)
        {
            return glyph;
        }
    }

    private static ushort Replace(ReadOnlySpan<byte> table, ushort glyph)
    {
        var features = table[Number(table, 6)..];
        var lookups = table[Number(table, 8)..];
        for (var i = 0; i < Number(features, 0); i++)
        {
            if (!features.Slice(2 + i * 6, 4).SequenceEqual("lnum"u8))
                continue;

            var feature = features[Number(features, 6 + i * 6)..];
            for (var j = 0; j < Number(feature, 2); j++)
            {
                var lookup = lookups[Number(lookups, 2 + Number(feature, 4 + j * 2) * 2)..];
                for (var k = 0; k < Number(lookup, 4) && Number(lookup, 0) == SingleSubstitution; k++)
                {
                    var substitution = lookup[Number(lookup, 6 + k * 2)..];
                    var place = PlaceOf(glyph, substitution[Number(substitution, 2)..]);
                    if (place >= 0)
                        return Number(substitution, 0) == ListedGlyphs ? Number(substitution, 6 + place * 2) : (ushort)(glyph + Number(substitution, 4));
                }
            }
        }
        return glyph;
    }

    /// <summary>A glyph's number in a list of glyphs or of ranges of them, or -1.</summary>
    private static int PlaceOf(ushort glyph, ReadOnlySpan<byte> coverage)
    {
        var hasRanges = Number(coverage, 0) == 2;
        for (var i = 0; i < Number(coverage, 2); i++)
        {
            if (!hasRanges && Number(coverage, 4 + i * 2) == glyph)
                return i;
            if (hasRanges && glyph >= Number(coverage, 4 + i * 6) && glyph <= Number(coverage, 6 + i * 6))
                return Number(coverage, 8 + i * 6) + glyph - Number(coverage, 4 + i * 6);
        }
        return -1;
    }

    private static ushort Number(ReadOnlySpan<byte> data, int at) => BinaryPrimitives.ReadUInt16BigEndian(data[at..]);
}
