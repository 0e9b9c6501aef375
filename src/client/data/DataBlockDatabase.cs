using System.Reflection;

/// <summary>Tells the table tools which source tables reach the game as blocks.</summary>
public sealed class DataBlockDatabase
{
    private readonly Dictionary<string, Type> m_SourceTableNameToDataBlockTypes = [];
    private readonly Dictionary<string, Type> m_SourceDataNameToDataBlockTypes = [];

    public static DataBlockDatabase Instance { get; } = new();

    public static string ToKeyString(Type type) => string.IsNullOrEmpty(type.Namespace) ? type.Name : $"{type.Namespace}.{type.Name}";

    public bool HasDataBlockClassOf(Type? type) => type is not null && m_SourceDataNameToDataBlockTypes.ContainsKey(ToKeyString(type));

    public bool HasDataBlockClassOfTable(string tableName) => m_SourceTableNameToDataBlockTypes.ContainsKey(tableName);

    /// <summary>Looks through the loaded program. Of two blocks over one source the first one found stays.</summary>
    public void Reload()
    {
        m_SourceTableNameToDataBlockTypes.Clear();
        m_SourceDataNameToDataBlockTypes.Clear();
        foreach (var type in TableHelper.ProgramTypes())
        {
            if (type.BaseType is not { IsGenericType: true } generic || generic.GetGenericTypeDefinition() != typeof(DataBlockBase<>))
                continue;

            var source = generic.GetGenericArguments()[0];
            if (source.GetCustomAttribute<TableAttribute>() is not { } table)
                continue;

            if (!m_SourceTableNameToDataBlockTypes.TryAdd(table.TableName, type) || !m_SourceDataNameToDataBlockTypes.TryAdd(ToKeyString(source), type))
                Debug.LogWarning($"duplicated name of SourceData type: {source}");
        }
    }
}
