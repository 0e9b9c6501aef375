using System.Collections;
using System.Collections.Concurrent;

namespace Server;

/// <summary>
/// The game's tables as the client's own row classes. Each is read from its text sources when first asked for; a client in the
/// same process has other rows, so nothing here may go through the client's table singletons.
/// </summary>
/// <param name="today">Which of the rows that come round there are.</param>
internal sealed class Tables(string folder, DateTime today)
{
    /// <summary>
    /// Servers that run in one process, at once or one after the other, share the rows that they read. Whoever changes some
    /// takes the table over first. Those of a new week take the place of the old ones.
    /// </summary>
    private static readonly ConcurrentDictionary<(Type Row, string Sources), (DateTime Week, IList Rows)> Shared = [];

    private readonly ILookup<string, string> sources = TableSources.OfAllTables(folder);
    private readonly Dictionary<(Type Row, string Table), object> lists = [];
    private readonly Dictionary<Type, object> indices = [];

    public IReadOnlyList<T> Rows<T>() => Rows<T>(TableHelper.GetTableName<T>());

    /// <summary>The rows of a table that each map has its own of.</summary>
    public IReadOnlyList<T> Rows<T>(SceneData map) => Rows<T>(NameOf<T>(map));

    public IReadOnlyList<T> Rows<T>(string table)
    {
        if (!lists.TryGetValue((typeof(T), table), out var rows))
            lists.Add((typeof(T), table), rows = Read(typeof(T), sources[table]));
        return (IReadOnlyList<T>)rows;
    }

    /// <summary>Reads a table anew for this server alone. These rows may be changed.</summary>
    public List<T> TakeOver<T>(SceneData? map = null)
    {
        var table = map is null ? TableHelper.GetTableName<T>() : NameOf<T>(map);
        var rows = (List<T>)ReadAnew(typeof(T), sources[table]);
        lists[(typeof(T), table)] = rows;
        indices.Remove(typeof(T));
        return rows;
    }

    /// <summary>The map's active objects of one kind, each with the row that says what it is.</summary>
    public IEnumerable<(MapObjectData Place, T Row)> Placed<T>(SceneData map, MapObjectData.DataType type) where T : class =>
        from place in Rows<MapObjectData>(map)
        where place.Active && place.MapObjectType == type
        select (place, Find<T>(place.ObjectID) ?? throw new InvalidDataException($"Map object {place.ID} is the unknown {type} {place.ObjectID}."));

    /// <summary>The row with that primary key.</summary>
    public T? Find<T>(long key) where T : class => Index<long, T>().GetValueOrDefault(key);

    /// <inheritdoc cref="Find{T}(long)"/>
    public T? Find<T>(string key) where T : class => Index<string, T>().GetValueOrDefault(key);

    /// <summary>A value of the configuration that client and server share; zero or empty when it is not set.</summary>
    public CommonConfigData Config(string key) => Find<CommonConfigData>(key) ?? new();

    private static string NameOf<T>(SceneData map) => map.MapObjectFile + TableHelper.GetType<T>()!.PostFix;

    private IList Read(Type row, IEnumerable<string> files)
    {
        var (week, state) = (RepeatedRows.WeekOf(today), string.Join('|', files.Select(static file => $"{file} {File.GetLastWriteTimeUtc(file).Ticks}")));
        if (!Shared.TryGetValue((row, state), out var known) || known.Week != week)
            Shared[(row, state)] = known = (week, ReadAnew(row, files));
        return known.Rows;
    }

    private IList ReadAnew(Type row, IEnumerable<string> files) => TableHelper.ReadSource(row, files, Languages.Japanese, today);

    private Dictionary<TKey, T> Index<TKey, T>() where TKey : notnull where T : class
    {
        if (!indices.TryGetValue(typeof(T), out var index))
        {
            var key = TableHelper.GetColumns(typeof(T)).First(column => column.Attribute.IsPrimaryKey);
            indices.Add(typeof(T), index = Rows<T>().ToDictionary(row => (TKey)Convert.ChangeType(key.Get(row)!, typeof(TKey))));
        }
        return (Dictionary<TKey, T>)index;
    }
}
