/*
 * Keeps the full names by which engine types are looked up in a compilation, and tells whether a
 * type descends from such a type by walking up its base classes.
 */
using Microsoft.CodeAnalysis;

namespace Analyzers;

internal static class EngineTypes
{
    public const string Object = "Engine.EngineObject";
    public const string Component = "Engine.Component";
    public const string Record = "Engine.RecordAttribute";

    /// <summary>Is it, or does it derive from, <paramref name="ancestor"/>? A type parameter is what its constraints say.</summary>
    public static bool Is(this ITypeSymbol? type, INamedTypeSymbol ancestor)
    {
        if (type is ITypeParameterSymbol parameter)
        {
            // A constraint may itself be a type parameter, as in "where T : U", hence the
            // recursion.
            foreach (var constraint in parameter.ConstraintTypes)
            {
                if (constraint.Is(ancestor))
                    return true;
            }
            return false;
        }

        // A null type skips the loop and gives false. Interfaces that a class implements are not
        // looked at.
        for (; type is not null; type = type.BaseType)
        {
            if (SymbolEqualityComparer.Default.Equals(type, ancestor))
                return true;
        }
        return false;
    }
}
