/*
 * Takes the collector's figures and a count of the loaded components by type, and writes each to
 * its own text file in the given folder. Files from an earlier call to the same folder are
 * overwritten, so dumps to be compared need different folders.
 */
using System.Globalization;
using Engine;

/// <summary>Writes down what is in memory, as text files that can be compared.</summary>
public static class HeapDump
{
    public static void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        var heap = GC.GetGCMemoryInfo();
        File.WriteAllLines(Path.Combine(folder, "memory.txt"),
        [
            $"heap {heap.HeapSizeBytes}", $"fragmented {heap.FragmentedBytes}", $"committed {heap.TotalCommittedBytes}", $"collections {GC.CollectionCount(2)}",
        ]);

        List<Component> components = [];
        Loaded.All(components);
        WriteCounts(Path.Combine(folder, "components.txt"), components.Select(static component => component.GetType()));
    }

    /// <summary>
    /// The most numerous type comes first, as a line such as "12 Engine.Label".
    /// </summary>
    private static void WriteCounts(string path, IEnumerable<Type> types) => File.WriteAllLines(path, types
        .CountBy(static type => type.FullName ?? type.Name)
        .OrderByDescending(static pair => pair.Value)
        .Select(static pair => string.Create(CultureInfo.InvariantCulture, $"{pair.Value} {pair.Key}")));
}
