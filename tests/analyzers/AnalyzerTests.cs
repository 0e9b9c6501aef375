/*
 * Compiles small snippets in memory with the analyzer and the suppressor attached, then compares
 * the ids of the errors that remain. Method wraps an expression in a class, and Errors compiles
 * and filters. The expected lists are exact, so an unrelated compile error in a snippet fails its
 * test too.
 */
using System.Collections.Immutable;
using Analyzers;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Tests;

public class AnalyzerTests
{
    /// <summary>
    /// The runtime's own list of the assemblies this process can load, so snippets can name Engine
    /// types without any paths being kept here.
    /// </summary>
    private static readonly MetadataReference[] References =
    [
        .. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator).Select(path => MetadataReference.CreateFromFile(path)),
    ];

    /// <summary>
    /// Each case must give exactly one error, also for a type parameter constrained to Component
    /// and for a null nested in a tuple pattern.
    /// </summary>
    [Theory]
    [InlineData("item == null")]
    [InlineData("null != item")]
    [InlineData("item is null")]
    [InlineData("item is not null")]
    [InlineData("item is { }")]
    [InlineData("item is { Name: \"a\" }")]
    [InlineData("item?.Name")]
    [InlineData("item ?? other")]
    [InlineData("item ??= other")]
    [InlineData("any == null")]
    [InlineData("(item, 1) is (null, 1)")]
    [InlineData("item switch { null => 1, _ => 2 }")]
    public async Task Testing_an_engine_object_for_null_is_an_error(string expression) =>
        Assert.Equal([ExistsAnalyzer.Id], await Errors(Method(expression)));

    [Theory]
    [InlineData("item.Exists()")]
    [InlineData("item == other")]
    [InlineData("item is Engine.SceneObject found ? found.Name : text")]
    [InlineData("text == null")]
    [InlineData("text?.Length ?? 0")]
    public async Task Other_tests_are_free(string expression) => Assert.Empty(await Errors(Method(expression)));

    /// <summary>
    /// An unset non-nullable field gives CS8618. With object as ancestor it remains; with Component
    /// the suppressor removes it and the list is empty.
    /// </summary>
    [Theory]
    [InlineData("Engine.Component", new string[0])]
    [InlineData("object", new[] { "CS8618" })]
    public async Task Only_components_may_leave_fields_unset(string ancestor, string[] errors) =>
        Assert.Equal(errors, await Errors($"public class Screen : {ancestor} {{ public string Title; }}"));

    /// <summary>
    /// The return type object? accepts whatever an expression yields, be it bool, int or string.
    /// </summary>
    private static string Method(string expression) =>
        $$"""
        using Engine;
        class Snippet
        {
            object? Run<T>(EngineObject? item, EngineObject other, T? any, string? text) where T : Component => {{expression}};
        }
        """;

    /// <summary>What the build would report for the source, with warnings as errors.</summary>
    private static async Task<IEnumerable<string>> Errors(string source)
    {
        // CS8618 is a warning by default and would not pass the severity filter below without
        // being raised to an error.
        var options = new CSharpCompilationOptions(
            OutputKind.DynamicallyLinkedLibrary,
            nullableContextOptions: NullableContextOptions.Enable,
            generalDiagnosticOption: ReportDiagnostic.Error);
        var tree = CSharpSyntaxTree.ParseText(source);
        ImmutableArray<DiagnosticAnalyzer> analyzers = [new ExistsAnalyzer(), new TemplateFieldSuppressor()];
        var diagnostics = await CSharpCompilation.Create("Snippet", [tree], References, options)
            .WithAnalyzers(analyzers)
            .GetAllDiagnosticsAsync();
        return diagnostics.Where(diagnostic => diagnostic is { IsSuppressed: false, Severity: DiagnosticSeverity.Error }).Select(diagnostic => diagnostic.Id);
    }
}
