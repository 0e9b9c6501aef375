using Brask.DataTypes;

/// <summary>Something that a character says when it kills a player, or is killed.</summary>
[Table("TBL_PK_MESSAGE")]
public sealed class PkMessageData
{
    public enum MessageType
    {
        Kill = 0,
        Dead = 1,
        Count = 2,
    }

    /// <summary>The first class of the line.</summary>
    [CSVFieldInfo("character_index")] public int CharacterIndex { get; set; }
    [CSVFieldInfo("type")] public MessageType Type { get; set; }
    [CSVFieldInfo("message")] public int Message { get; set; }
}

/// <summary>What each class can say; players choose by the place in the list.</summary>
public sealed class PkMessageDataTable : Singleton<PkMessageDataTable>, ITable
{
    private readonly Dictionary<int, List<PkMessageData>[]> m_Items = [];

    public void LoadPool()
    {
        m_Items.Clear();
        foreach (var row in TableHelper.ReadBinary<PkMessageData>())
        {
            if (!m_Items.TryGetValue(row.CharacterIndex, out var lists))
                m_Items.Add(row.CharacterIndex, lists = [[], []]);
            lists[(int)row.Type].Add(row);
        }
    }

    /// <summary>Null for a class that says nothing.</summary>
    public List<PkMessageData>? GetMessageListByType(int characterIndex, PkMessageData.MessageType type) =>
        m_Items.TryGetValue(CharacterDataTable.instance.GetRootCharacterIndex(characterIndex), out var lists) ? lists[(int)type] : null;

    public string GetMessage(int characterIndex, PkMessageData.MessageType type, int index) =>
        GetMessageListByType(characterIndex, type) is { Count: > 0 } list ? GetMessage(list[index >= 0 && index < list.Count ? index : 0]) : "";

    public string GetMessage(PkMessageData? data) => data is null ? "" : TextDataTable.instance.GetText(data.Message);
}
