using System.Reflection;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(Tests.LargestFirst))]

namespace Tests;

/// <summary>The classes with most tests begin first: one that is left for the end of a run keeps all but one core idle.</summary>
public sealed class LargestFirst : ITestCollectionOrderer
{
    /// <summary>How many tests its one test takes the time of.</summary>
    private const int HourOfPlay = 10;

    /// <summary>What a theory without cases in its attributes may have.</summary>
    private const int UnknownCases = 10;

    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> collections)
        where T : notnull, ITestCollection
    {
        var sizes = typeof(LargestFirst).Assembly.GetExportedTypes().ToLookup(CollectionOf, SizeOf);
        return [.. collections.OrderByDescending(collection => sizes[collection.TestCollectionDisplayName.Split(" (id")[0]].Sum())];
    }

    private static string CollectionOf(Type type) =>
        type.GetCustomAttribute<CollectionAttribute>()?.Name ?? $"Test collection for {type.FullName}";

    private static int SizeOf(Type type) => type == typeof(LongPlayTests) ? HourOfPlay : type.GetMethods().Sum(static method => method switch
    {
        _ when method.GetCustomAttribute<FactAttribute>() is null => 0,
        _ when method.GetCustomAttributes<InlineDataAttribute>().Count() is > 0 and var cases => cases,
        _ when method.GetCustomAttribute<TheoryAttribute>() is not null => UnknownCases,
        _ => 1,
    });
}
