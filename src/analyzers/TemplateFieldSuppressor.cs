/*
 * Silences warning CS8618 for fields declared in components and in types marked as records. For
 * each reported diagnostic it goes from the location to the syntax node, then to the nearest
 * enclosing type, and asks the semantic model what that type is.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Analyzers;

/// <summary>Templates fill the fields of components and their records, so no constructor has to.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class TemplateFieldSuppressor : DiagnosticSuppressor
{
    private static readonly SuppressionDescriptor Rule = new("TR0002", "CS8618", "Templates fill the fields of components and their records");

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions => [Rule];

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        // A compilation that does not know the component type gets no suppressions, not even for
        // records.
        if (context.Compilation.GetTypeByMetadataName(EngineTypes.Component) is not { } component)
            return;

        foreach (var diagnostic in context.ReportedDiagnostics)
        {
            if (diagnostic.Location.SourceTree is not { } tree)
                continue;

            var place = tree.GetRoot(context.CancellationToken).FindNode(diagnostic.Location.SourceSpan);
            var declaration = place.FirstAncestorOrSelf<TypeDeclarationSyntax>();
            if (declaration is null)
                continue;

            var type = context.GetSemanticModel(tree).GetDeclaredSymbol(declaration, context.CancellationToken) as ITypeSymbol;
            // The symbol may be null, so IsRecord is only asked when there is one.
            if (type.Is(component) || type is not null && IsRecord(type))
                context.ReportSuppression(Suppression.Create(Rule, diagnostic));
        }
    }

    private static bool IsRecord(ITypeSymbol type)
    {
        // Looks at the attributes on the type itself; GetAttributes does not return those of a
        // base class.
        foreach (var attribute in type.GetAttributes())
        {
            if (attribute.AttributeClass?.ToDisplayString() == EngineTypes.Record)
                return true;
        }
        return false;
    }
}
