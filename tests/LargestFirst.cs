using System.Reflection;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(Tests.LargestFirst))]

namespace Tests;

/// <summary>
/// The classes with most walks begin first: one that is left for the end of a run keeps all but one core idle. Before them come those
/// without any, which wait for their servers more than they compute: beside them there is room for what else a whole run does at its start.
/// </summary>
public sealed class LargestFirst : ITestCollectionOrderer
{
    /// <summary>How many other tests a walk takes the time of, and how many walks an hour of play.</summary>
    private const int Walk = 20, HourOfPlay = 10;

    /// <summary>What a theory without cases in its attributes may have.</summary>
    private const int UnknownCases = 10;

    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> collections)
        where T : notnull, ITestCollection
    {
        var classes = typeof(LargestFirst).Assembly.GetExportedTypes().ToLookup(CollectionOf);
        return [.. from collection in collections
                   let types = classes[collection.TestCollectionDisplayName.Split(" (id")[0]]
                   orderby types.Any(HasWalks), types.Sum(SizeOf) descending
                   select collection];
    }

    private static string CollectionOf(Type type) =>
        type.GetCustomAttribute<CollectionAttribute>()?.Name ?? $"Test collection for {type.FullName}";

    private static int SizeOf(Type type) => (type == typeof(LongPlayTests) ? HourOfPlay : 1) * (HasWalks(type) ? Walk : 1) * type.GetMethods().Sum(static method => method switch
    {
        _ when method.GetCustomAttribute<FactAttribute>() is null => 0,
        _ when method.GetCustomAttributes<InlineDataAttribute>().Count() is > 0 and var cases => cases,
        _ when method.GetCustomAttribute<TheoryAttribute>() is not null => UnknownCases,
        _ => 1,
    });

    /// <summary>The body of a walk, or of another test in a process of its own, is a static method that returns nothing.</summary>
    private static bool HasWalks(Type type) => type
        .GetMethods(BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        .Any(static method => method.ReturnType == typeof(void) && method.GetParameters().Length <= 1);
}
