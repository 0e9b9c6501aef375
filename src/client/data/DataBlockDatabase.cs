using System.Reflection;

/// <summary>Tells the table tools which source tables reach the game as blocks.</summary>
public sealed class DataBlockDatabase
{
    private Dictionary<string, Type> m_SourceTableNameToDataBlockTypes = [];
    private Dictionary<string, Type> m_SourceDataNameToDataBlockTypes = [];

    public static DataBlockDatabase Instance { get; } = new();

    public static string ToKeyString(Type type) => string.IsNullOrEmpty(type.Namespace) ? type.Name : $"{type.Namespace}.{type.Name}";

    public bool HasDataBlockClassOf(Type? type) => type is not null && m_SourceDataNameToDataBlockTypes.ContainsKey(ToKeyString(type));

    public bool HasDataBlockClassOfTable(string tableName) => m_SourceTableNameToDataBlockTypes.ContainsKey(tableName);

    /// <summary>Looks through the loaded program. Of two blocks over one source the first one found stays.</summary>
    public void Reload()
    {
        var byTable = new Dictionary<string, Type>();
        var byData = new Dictionary<string, Type>();
        foreach (var type in TableHelper.ProgramTypes())
        {
            if (type.IsAbstract || SourceOf(type) is not { } source || source.GetCustomAttribute<TableAttribute>() is not { } table)
                continue;

            if (!byTable.TryAdd(table.TableName, type) || !byData.TryAdd(ToKeyString(source), type))
                Debug.LogWarning($"duplicated name of SourceData type: {source}");
        }

        // Whoever asks meanwhile gets the old answer.
        (m_SourceTableNameToDataBlockTypes, m_SourceDataNameToDataBlockTypes) = (byTable, byData);
    }

    /// <summary>The row type of a block; near-twins share a base below the common one.</summary>
    private static Type? SourceOf(Type? block)
    {
        for (; block is not null; block = block.BaseType)
        {
            if (block.IsGenericType && block.GetGenericTypeDefinition() == typeof(DataBlockBase<>))
                return block.GetGenericArguments()[0];
        }
        return null;
    }
}
