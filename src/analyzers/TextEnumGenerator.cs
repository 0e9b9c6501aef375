/*
 * Builds the source of TextEnum from those additional files whose names are in SourceNames.
 * Generate feeds the rows of all of them through AddName into one dictionary, so a name must be
 * unique across the files. A faulty row is reported at its place in the text file and left out,
 * while the others still become members.
 */
using System.Collections.Immutable;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;

namespace Analyzers;

/// <summary>Generates the enumeration TextEnum from the first two columns of the text files: a text's id and its name.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class TextEnumGenerator : IIncrementalGenerator
{
    private static readonly string[] SourceNames = ["TBL_TEXT.txt", "reserved-texts.txt"];

    private static readonly DiagnosticDescriptor BadName = new(
        "TR0003", "A text needs a name of its own", "{0}", "Texts", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public void Initialize(IncrementalGeneratorInitializationContext context) => context.RegisterSourceOutput(
        context.AdditionalTextsProvider.Where(static file => SourceNames.Contains(Path.GetFileName(file.Path))).Collect(),
        Generate);

    private static void Generate(SourceProductionContext context, ImmutableArray<AdditionalText> files)
    {
        if (files.IsEmpty)
            return;

        // NONE is taken from the start, so a row "5|NONE|" is refused as already being the name of
        // text 0.
        var ids = new Dictionary<string, int> { ["NONE"] = 0 };
        foreach (var file in files)
        {
            foreach (var line in file.GetText(context.CancellationToken)?.Lines ?? Enumerable.Empty<TextLine>())
            {
                // At most three parts, so further bars stay in the last one: "12|HELLO|a|b" gives
                // "12", "HELLO" and "a|b".
                if (AddName(line.ToString().Split(['|'], 3), ids) is not { } fault)
                    continue;

                var place = Location.Create(file.Path, line.Span, line.Text!.Lines.GetLinePositionSpan(line.Span));
                context.ReportDiagnostic(Diagnostic.Create(BadName, place, fault));
            }
        }

        var source = new StringBuilder("/// <summary>The texts that have a name; the number is the text's id.</summary>\npublic enum TextEnum\n{\n");
        foreach (var text in ids.OrderBy(static text => text.Value))
            source.Append($"    {text.Key} = {text.Value},\n");
        context.AddSource("TextEnum.g.cs", source.Append("}\n").ToString());
    }

    /// <returns>What is wrong with the row; null when nothing is.</returns>
    private static string? AddName(string[] row, Dictionary<string, int> ids)
    {
        // Rows without a name or a numeric id are passed over silently, not reported.
        if (row.Length < 2 || row[1] == "" || !int.TryParse(row[0], out var id))
            return null;

        var name = row[1];
        if (!SyntaxFacts.IsValidIdentifier(name))
            return $"'{name}' cannot be a name in code";
        // The same name with the same id may come twice. Two names for one id are also accepted
        // and become two members of equal value.
        if (ids.TryGetValue(name, out var known) && known != id)
            return $"'{name}' is already the name of text {known}";

        ids[name] = id;
        return null;
    }
}
