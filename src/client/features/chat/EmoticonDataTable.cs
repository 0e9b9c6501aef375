/// <summary>A picture that stands for a keyword in the chat. No keyword should be the beginning of another.</summary>
[Table(SystemDefine.TableFileNames.Emoticon)]
public sealed class EmoticonData
{
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("Keyword")] public string Keyword { get; set; } = "";
    [CSVFieldInfo("Sprite", IsSprite = true)] public string Sprite { get; set; } = "";
}

public sealed class EmoticonDataTable : Singleton<EmoticonDataTable>, ITable
{
    /// <summary>By keyword, in the order of the table.</summary>
    public Dictionary<string, EmoticonData> Pool { get; private set; } = [];

    /// <summary>The characters with which keywords begin.</summary>
    public HashSet<char> InitialPool { get; private set; } = [];
    public EmoticonKeywordFilterNode Filter { get; private set; } = new();

    public void LoadPool()
    {
        (Pool, InitialPool, Filter) = ([], [], new());
        foreach (var row in TableHelper.ReadBinary<EmoticonData>())
        {
            if (row.Keyword == "" || !Pool.TryAdd(row.Keyword, row))
                continue;

            InitialPool.Add(row.Keyword[0]);
            Filter.Insert(row.Keyword, 0);
        }
    }
}

/// <summary>A node of the tree of all keywords, one level for each character.</summary>
public sealed class EmoticonKeywordFilterNode
{
    public bool IsEndNode { get; private set; }
    public Dictionary<char, EmoticonKeywordFilterNode> Children { get; } = [];

    public void Insert(string word, int depth)
    {
        if (depth == word.Length)
        {
            IsEndNode = true;
            return;
        }
        if (!Children.TryGetValue(word[depth], out var child))
            Children.Add(word[depth], child = new());
        child.Insert(word, depth + 1);
    }

    /// <summary>The index of the last character of the longest keyword that begins there; -1 when none does.</summary>
    public int Search(string text, int startIndex)
    {
        if (startIndex >= text.Length || !Children.TryGetValue(text[startIndex], out var child))
            return -1;
        return child.Search(text, startIndex + 1) is >= 0 and var end ? end : child.IsEndNode ? startIndex : -1;
    }
}
