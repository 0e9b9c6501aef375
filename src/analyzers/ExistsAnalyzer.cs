/*
 * Reports an error wherever code tests an engine object for null by an operator or a pattern. At
 * the start of a compilation it looks up the engine's base type, then has each operation of six
 * kinds checked. TestedForNull finds the type that is tested, Is compares it with the base type,
 * and Form words the message.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Analyzers;

/// <summary>
/// A destroyed object is missing, but not null. Whoever tests an engine object for null in any of the language's ways
/// is told to ask Exists().
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class ExistsAnalyzer : DiagnosticAnalyzer
{
    public const string Id = "TR0001";

    /// <summary>
    /// Form fills the placeholder, as in "'?.' overlooks that the object may be destroyed".
    /// </summary>
    private static readonly DiagnosticDescriptor Rule = new(
        Id,
        "Ask .Exists()",
        "'{0}' overlooks that the object may be destroyed: ask .Exists()",
        "Engine",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    /// <summary>
    /// Roslyn rejects a diagnostic whose descriptor is not listed here, so a new rule must be added
    /// too.
    /// </summary>
    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        // Callbacks may run at the same time. They share only engineObject, which does not change;
        // keep it so.
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(static start =>
        {
            // A compilation that does not know the engine registers nothing and costs no further
            // work. The lookup is done once here, not for each operation.
            if (start.Compilation.GetTypeByMetadataName(EngineTypes.Object) is not { } engineObject)
                return;

            start.RegisterOperationAction(
                operation =>
                {
                    // TestedForNull gives null for an operation that tests nothing, such as a + b,
                    // and Is answers false to that, so no report is made.
                    if (TestedForNull(operation.Operation).Is(engineObject))
                        operation.ReportDiagnostic(Diagnostic.Create(Rule, operation.Operation.Syntax.GetLocation(), Form(operation.Operation)));
                },
                OperationKind.Binary,
                OperationKind.ConditionalAccess,
                OperationKind.Coalesce,
                OperationKind.CoalesceAssignment,
                OperationKind.ConstantPattern,
                OperationKind.RecursivePattern);
        });
    }

    /// <summary>The type of what the operation compares with null; null when it does no such thing.</summary>
    private static ITypeSymbol? TestedForNull(IOperation operation) => operation switch
    {
        IBinaryOperation { OperatorKind: BinaryOperatorKind.Equals or BinaryOperatorKind.NotEquals } comparison =>
            IsNull(comparison.RightOperand) ? TypeOf(comparison.LeftOperand)
            : IsNull(comparison.LeftOperand) ? TypeOf(comparison.RightOperand)
            : null,
        IConditionalAccessOperation access => access.Operation.Type,
        ICoalesceOperation coalesce => coalesce.Value.Type,
        ICoalesceAssignmentOperation assignment => assignment.Target.Type,
        IConstantPatternOperation constant when IsNull(constant.Value) => constant.InputType,
        IRecursivePatternOperation { Syntax: RecursivePatternSyntax { Type: null } } pattern => pattern.InputType,
        _ => null,
    };

    /// <summary>
    /// HasValue tells a constant that is null from an operand that is no constant at all; both have
    /// a null Value.
    /// </summary>
    private static bool IsNull(IOperation operand) => operand.ConstantValue is { HasValue: true, Value: null };

    /// <summary>Without the conversion to object that a comparison may add.</summary>
    private static ITypeSymbol? TypeOf(IOperation operand) =>
        operand is IConversionOperation { IsImplicit: true } conversion ? TypeOf(conversion.Operand) : operand.Type;

    /// <summary>
    /// Only operations that TestedForNull accepted get here, so a binary one that is not Equals
    /// must be NotEquals. "x is not null" holds a constant pattern inside its negation and is
    /// therefore reported as "is null".
    /// </summary>
    private static string Form(IOperation operation) => operation switch
    {
        IBinaryOperation { OperatorKind: BinaryOperatorKind.Equals } => "== null",
        IBinaryOperation => "!= null",
        IConditionalAccessOperation => "?.",
        ICoalesceOperation => "??",
        ICoalesceAssignmentOperation => "??=",
        IConstantPatternOperation => "is null",
        _ => "is { }",
    };
}
