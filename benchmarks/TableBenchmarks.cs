using BenchmarkDotNet.Attributes;
using Brask.DataTypes;
using MemoryPack;

namespace Benchmarks;

/// <summary>
/// Tables of 200,000 rows in sum, read from their files. They may take twice as long as a general serializer that was made
/// for speed and reads the same rows into the same classes. Code made for each table would read them faster, but making it
/// delays the game's start by half a second: its tables have some hundred rows each, not many thousands.
/// </summary>
[MemoryDiagnoser, MinColumn]
public partial class TableBenchmarks
{
    private const int Levels = 150_000, Things = 50_000;

    private readonly string folder = Directory.CreateTempSubdirectory("tables").FullName;

    /// <summary>Many small rows of numbers.</summary>
    [Table("TBL_BENCHMARK_LEVEL")]
    [MemoryPackable]
    public sealed partial class LevelRow
    {
        [CSVFieldInfo("ID", IsPrimaryKey = true)] public int ID { get; set; }
        [CSVFieldInfo("Class")] public DayOfWeek Class { get; set; }
        [CSVFieldInfo("Level")] public int Level { get; set; }
        [CSVFieldInfo("Experience")] public long Experience { get; set; }
        [CSVFieldInfo("Health")] public float Health { get; set; }
        [CSVFieldInfo("Share", SpecialDataType = SpecialDataTypes.FLOAT_PERCENTAGE)] public float Share { get; set; }
        [CSVFieldInfo("IsLast")] public bool IsLast { get; set; }
    }

    /// <summary>Fewer rows with names and lists.</summary>
    [Table("TBL_BENCHMARK_THING")]
    [MemoryPackable]
    public sealed partial class ThingRow
    {
        [CSVFieldInfo("ID", IsPrimaryKey = true)] public int ID { get; set; }
        [CSVFieldInfo("Name")] public string Name { get; set; } = "";
        [CSVFieldInfo("Icon")] public string Icon { get; set; } = "";
        [CSVFieldInfo("Weight")] public float Weight { get; set; }
        [CSVFieldInfo("Options")] public int[] Options { get; set; } = [];
        [CSVFieldInfo("Price")] public int Price { get; set; }
    }

    private string LevelTable => Path.Combine(folder, "level.bytes");
    private string ThingTable => Path.Combine(folder, "thing.bytes");

    [GlobalSetup]
    public void Write()
    {
        List<LevelRow> levels = [.. Enumerable.Range(1, Levels).Select(static i => new LevelRow
        {
            ID = i, Class = (DayOfWeek)(i % 7), Level = i / 7, Experience = i * 1000L, Health = i * 1.5f, Share = i % 100, IsLast = i == Levels,
        })];
        List<ThingRow> things = [.. Enumerable.Range(1, Things).Select(static i => new ThingRow
        {
            ID = i, Name = $"Thing of the {i}. kind", Icon = $"Icon_Thing_{i % 300}", Weight = i, Options = [i, i + 1, i + 2], Price = i * 3,
        })];
        TableHelper.WriteBinary(LevelTable, levels);
        TableHelper.WriteBinary(ThingTable, things);
        File.WriteAllBytes(LevelTable + ".pack", MemoryPackSerializer.Serialize(levels));
        File.WriteAllBytes(ThingTable + ".pack", MemoryPackSerializer.Serialize(things));
    }

    [GlobalCleanup]
    public void Clean() => Directory.Delete(folder, recursive: true);

    [Benchmark(Baseline = true)]
    public int MemoryPack() =>
        MemoryPackSerializer.Deserialize<List<LevelRow>>(File.ReadAllBytes(LevelTable + ".pack"))!.Count +
        MemoryPackSerializer.Deserialize<List<ThingRow>>(File.ReadAllBytes(ThingTable + ".pack"))!.Count;

    [Benchmark]
    public int Tables()
    {
        TableHelper.ReadBinary(LevelTable, out List<LevelRow> levels);
        TableHelper.ReadBinary(ThingTable, out List<ThingRow> things);
        return levels.Count + things.Count;
    }
}
