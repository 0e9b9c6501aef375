/*
 * Generates the other half of each struct whose name ends in KeyMaker: overlapping fields that
 * show parts of the key, and a pair of MakeKey and ExtractKey for each way to split it. Write
 * reads size and sign from the struct's name alone, takes the splits from Layouts and names the
 * fields through View. The generated half uses m_Key and field offsets without declaring the key
 * or a StructLayout, so the handwritten partial struct in Brask.DataTypes must bring both.
 */
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Analyzers;

/// <summary>Fills the structs named …KeyMaker with a view of the key for each narrower field, and with what packs and unpacks them.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class KeyMakerGenerator : IIncrementalGenerator
{
    /// <summary>
    /// Keyed by width in bytes. Both tables need the same widths, as Rows takes them from this one
    /// for unsigned keys too.
    /// </summary>
    private static readonly Dictionary<int, string> SignedTypes = new() { [1] = "sbyte", [2] = "short", [4] = "int" };
    private static readonly Dictionary<int, string> UnsignedTypes = new() { [1] = "byte", [2] = "ushort", [4] = "uint" };

    /// <summary>
    /// Only the name is passed on, so edits inside the struct do not cause new output. It also
    /// names the source, which must be unique: a KeyMaker may have only one declaration.
    /// </summary>
    public void Initialize(IncrementalGeneratorInitializationContext context) => context.RegisterSourceOutput(
        context.SyntaxProvider.CreateSyntaxProvider(
            static (node, _) => node is StructDeclarationSyntax type && type.Identifier.Text.EndsWith("KeyMaker", StringComparison.Ordinal),
            static (found, _) => ((StructDeclarationSyntax)found.Node).Identifier.Text),
        static (output, name) => output.AddSource($"{name}.g.cs", Write(name)));

    private static string Write(string name)
    {
        // "64" anywhere in the name means 8 bytes, otherwise 4; a leading capital U means
        // unsigned. U64KeyMaker would get a ulong key.
        var (size, isSigned) = (name.Contains("64") ? 8 : 4, !name.StartsWith("U", StringComparison.Ordinal));
        var types = isSigned ? SignedTypes : UnsignedTypes;
        var keyType = (size, isSigned) switch { (8, true) => "long", (8, false) => "ulong", (_, true) => "int", _ => "uint" };

        var source = new StringBuilder($"using System.Runtime.InteropServices;\n\nnamespace Brask.DataTypes;\n\npartial struct {name}\n{{\n");
        // A view starts at every byte where it still fits, aligned or not. A key of 4 bytes gets
        // four views of 1 byte and three of 2; one of 8 bytes gets 8, 7 and 5.
        foreach (var width in types.Keys.Where(width => width < size))
        {
            for (var place = 0; place <= size - width; place++)
                source.Append($"    [FieldOffset({place})] public {types[width]} {View(place, types[width])};\n");
        }

        foreach (var layout in Layouts(size))
        {
            // Each field starts where the last one ended: widths 1, 2, 1 give places 0, 1 and 3.
            var fields = new List<(int Place, string Type)>();
            var place = 0;
            foreach (var width in layout)
            {
                fields.Add((place, types[width]));
                place += width;
            }

            // A layout covers every byte of the key, so MakeKey leaves nothing of an earlier key
            // behind. Layouts differ in their row of types, which keeps the overloads apart.
            source.Append($$"""

                    public {{keyType}} MakeKey({{string.Join(", ", fields.Select(static field => $"{field.Type} offset{field.Place}{field.Type}"))}})
                    {
                {{string.Concat(fields.Select(static field => $"        {View(field.Place, field.Type)} = offset{field.Place}{field.Type};\n"))}}        return m_Key;
                    }

                    public void ExtractKey({{keyType}} key, {{string.Join(", ", fields.Select(static field => $"out {field.Type} out{field.Place}{field.Type}"))}})
                    {
                        m_Key = key;
                {{string.Concat(fields.Select(static field => $"        out{field.Place}{field.Type} = {View(field.Place, field.Type)};\n"))}}    }

                """);
        }
        return source.Append("}\n").ToString();
    }

    /// <summary>
    /// The fields and both methods must agree on this name, such as m_Offset3SByte. Types with two
    /// capitals are spelled out; the rest only get their first letter raised.
    /// </summary>
    private static string View(int place, string type) => $"m_Offset{place}{type switch
    {
        "sbyte" => "SByte",
        "ushort" => "UShort",
        "uint" => "UInt",
        _ => char.ToUpperInvariant(type[0]) + type.Substring(1),
    }}";

    /// <summary>All rows of widths that fill the key; a key of 32 bits has no layout of 2, 1 and 1 bytes, nor one of a single field.</summary>
    private static IEnumerable<int[]> Layouts(int size) => size == 4
        ? [[1, 1, 1, 1], [1, 1, 2], [1, 2, 1], [2, 2]]
        : Rows(size);

    /// <summary>
    /// Puts each width that fits before every row for the remaining bytes: size 2 gives [1, 1] and
    /// [2], size 8 gives 55 rows. Size 0 must yield one empty row, not none, or no row would ever
    /// be completed.
    /// </summary>
    private static IEnumerable<int[]> Rows(int size) => size == 0
        ? [[]]
        : SignedTypes.Keys.Where(width => width <= size).SelectMany(width => Rows(size - width).Select(rest => (int[])[width, .. rest]));
}
