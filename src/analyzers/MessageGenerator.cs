/*
 * Writes the serializing methods of messages and their records into one generated source,
 * Messages.g.cs. Two pipelines start from the same test, IsMessage, which looks at syntax alone.
 * In the first, WriteMethod turns each partial declaration into a method with one statement per
 * field, and the results are collected and joined. The second reports TR0004 on declarations that
 * are not partial, since no generated half can be joined to them.
 */
using System.Collections.Immutable;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Analyzers;

/// <summary>
/// Writes what a message or a record inside messages does with its fields: in the order of their declaration, each in
/// the way of its type. One that travels otherwise has a method of its own.
/// </summary>
[Generator(LanguageNames.CSharp)]
public sealed class MessageGenerator : IIncrementalGenerator
{
    private static readonly DiagnosticDescriptor NotPartial = new(
        "TR0004", "A message must be partial", "'{0}' has fields that do not travel: make it partial, or write its {1}",
        "Messages", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var methods = context.SyntaxProvider.CreateSyntaxProvider(static (node, _) => IsMessage(node), WriteMethod);
        // WriteMethod returns an empty string for a type that is not partial; these are dropped
        // before the rest is collected.
        context.RegisterSourceOutput(methods.Where(static method => method != "").Collect(), static (output, methods) =>
        {
            if (methods.Length > 0)
                output.AddSource("Messages.g.cs", "using BNLib;\n\n" + string.Join("\n", methods));
        });

        var forgotten = context.SyntaxProvider.CreateSyntaxProvider(
            static (node, _) => IsMessage(node) && !((TypeDeclarationSyntax)node).Modifiers.Any(SyntaxKind.PartialKeyword),
            static (found, _) => (TypeDeclarationSyntax)found.Node);
        context.RegisterSourceOutput(forgotten, static (output, type) =>
            output.ReportDiagnostic(Diagnostic.Create(NotPartial, type.Identifier.GetLocation(), type.Identifier.Text, MethodOf(type))));
    }

    /// <summary>Whether it has fields, and no method that tells how they travel.</summary>
    private static bool IsMessage(SyntaxNode node) =>
        node is TypeDeclarationSyntax { BaseList: { } bases } type
        && bases.Types[0].Type is IdentifierNameSyntax { Identifier.Text: "Packet" } or GenericNameSyntax { Identifier.Text: "ISerializer" }
        && FieldsOf(type).Any()
        && !type.Members.OfType<MethodDeclarationSyntax>().Any(method => method.Identifier.Text == MethodOf(type));

    /// <summary>
    /// A class overrides SerializeBody; structs and record structs get a plain Serialize. The check
    /// for a handwritten method, the diagnostic and the generated code all take the name from here,
    /// so they agree.
    /// </summary>
    private static string MethodOf(TypeDeclarationSyntax type) => type is ClassDeclarationSyntax ? "SerializeBody" : "Serialize";

    /// <summary>
    /// Reads one declaration only: fields in another part of a partial type are not seen. One field
    /// declaration may still hold several variables, which WriteMethod splits.
    /// </summary>
    private static IEnumerable<FieldDeclarationSyntax> FieldsOf(TypeDeclarationSyntax type) =>
        type.Members.OfType<FieldDeclarationSyntax>().Where(static field =>
            !field.Modifiers.Any(SyntaxKind.StaticKeyword) && !field.Modifiers.Any(SyntaxKind.ConstKeyword));

    private static string WriteMethod(GeneratorSyntaxContext context, CancellationToken token)
    {
        var type = (TypeDeclarationSyntax)context.Node;
        if (!type.Modifiers.Any(SyntaxKind.PartialKeyword))
            return "";

        var source = new StringBuilder();
        var space = context.SemanticModel.GetDeclaredSymbol(type, token)!.ContainingNamespace;
        // A type in the global namespace gets no namespace block, so the closing text at the end
        // has one brace fewer in that case.
        if (!space.IsGlobalNamespace)
            source.Append($"namespace {space.ToDisplayString()}\n{{\n");
        source.Append($"partial {(type is RecordDeclarationSyntax ? "record struct" : type.Keyword.Text)} {type.Identifier.Text}\n{{\n");
        source.Append($"    public {(type is ClassDeclarationSyntax ? "override " : "")}void {MethodOf(type)}(Serializer se)\n    {{\n");
        foreach (var name in FieldsOf(type).SelectMany(static field => field.Declaration.Variables))
        {
            if (context.SemanticModel.GetDeclaredSymbol(name, token) is IFieldSymbol field)
                source.Append($"        {Statement(field)};\n");
        }
        return source.Append(space.IsGlobalNamespace ? "    }\n}\n" : "    }\n}\n}\n").ToString();
    }

    /// <summary>
    /// The first matching case wins. For example, "[Count(5)] ushort[] pForm" gives
    /// "se.Serialize(ref pForm, (int)5)", and an array without Count gives "se.SerializeVector(ref
    /// slotInfo)". Enums are tested before IsPlain because their SpecialType is None, and they
    /// would otherwise get a call to a Serialize method of their own.
    /// </summary>
    private static string Statement(IFieldSymbol field) => field.Type switch
    {
        IArrayTypeSymbol { ElementType: var element } => CountOf(field) is not { } count ? $"se.SerializeVector(ref {field.Name})"
            : element.TypeKind == TypeKind.Enum ? $"PackHelper.Serialize(se, ref {field.Name}, {count})"
            : $"se.{(IsPlain(element) ? "Serialize" : "SerializeRecords")}(ref {field.Name}, {count})",
        { TypeKind: TypeKind.Enum } => $"PackHelper.Serialize(se, ref {field.Name})",
        var type => IsPlain(type) ? $"se.Serialize(ref {field.Name})" : $"{field.Name}.Serialize(se)",
    };

    /// <summary>
    /// The compiler gives built-in types such as int, bool and string a SpecialType; structs and
    /// enums declared in the program have None.
    /// </summary>
    private static bool IsPlain(ITypeSymbol type) => type.SpecialType != SpecialType.None;

    /// <returns>How many elements a list has that travels without its count: a number, or an earlier field.</returns>
    private static string? CountOf(IFieldSymbol field) =>
        field.GetAttributes().FirstOrDefault(static found => found.AttributeClass?.Name == "CountAttribute") is { } attribute
            ? $"(int){attribute.ConstructorArguments[0].Value}"
            : null;
}
