[Table("TBL_FORBIDDEN_KEYWORD")]
public sealed class ForbiddenKeywordData
{
    /// <summary>1 for nicknames, 2 for chat.</summary>
    [CSVFieldInfo("filter_type")] public int FilterType { get; set; }
    [CSVFieldInfo("keyword")] public string Keyword { get; set; } = "";

    /// <summary>For nicknames: 1 forbids the word as the whole name, 2 anywhere in it.</summary>
    [CSVFieldInfo("match_type")] public int MatchType { get; set; }
}

/// <summary>The words that players may not call themselves, and those that are masked in their chat.</summary>
public sealed class ForbiddenKeywordDataTable : Singleton<ForbiddenKeywordDataTable>, ITable
{
    private readonly List<ForbiddenKeywordData> m_dataForNickname = [];
    private readonly List<ForbiddenKeywordData> m_dataForChat = [];
    private ChatKeyword m_chatKeyword = new();

    public void LoadPool() => Fill(TableHelper.ReadBinary<ForbiddenKeywordData>());

    public void Fill(List<ForbiddenKeywordData> rows)
    {
        m_dataForNickname.Clear();
        m_dataForChat.Clear();
        m_chatKeyword = new ChatKeyword();
        foreach (var row in rows)
        {
            // An empty word would be found everywhere.
            if (row.Keyword == "")
                continue;

            switch (row.FilterType)
            {
                case 1:
                    m_dataForNickname.Add(row);
                    break;
                case 2:
                    m_dataForChat.Add(row);
                    m_chatKeyword.Add(row.Keyword.ToLowerInvariant());
                    break;
                default:
                    CrashReporter.instance.LogException(
                        new InvalidDataException($"Unknown filter type in forbidden keywords : {row.FilterType} | {row.Keyword}"));
                    break;
            }
        }
    }

    public List<string> HasForbiddenWordInNickname(string TextForCheck) => [.. m_dataForNickname
        .Where(row => row.MatchType switch
        {
            1 => TextForCheck == row.Keyword,
            2 => TextForCheck.Contains(row.Keyword),
            _ => false,
        })
        .Select(row => row.Keyword)];

    public List<string> HasForbiddenWordInChat(string TextForCheck) =>
        [.. m_dataForChat.Where(row => TextForCheck.Contains(row.Keyword)).Select(row => row.Keyword)];

    /// <summary>The last place of the longest forbidden word that begins here, in any letter case; −1 without one.</summary>
    public int FindForbiddenWordInChat(string TextForCheck, int pos) => m_chatKeyword.Find(TextForCheck, pos);

    /// <summary>A letter on the way to forbidden words; the root stands before their first.</summary>
    public sealed class ChatKeyword
    {
        public Dictionary<char, ChatKeyword>? children;

        /// <summary>A word ends here.</summary>
        public bool IsLeaf;

        public void Add(string key)
        {
            var node = this;
            foreach (var letter in key)
                node = (node.children ??= []).AddIfNotContained(letter);
            node.IsLeaf = true;
        }

        public int Find(string data, int pos)
        {
            var last = -1;
            var node = this;
            while (pos < data.Length && node.children?.GetValueOrDefault(char.ToLowerInvariant(data[pos])) is { } next)
            {
                node = next;
                if (node.IsLeaf)
                    last = pos;
                pos++;
            }
            return last;
        }
    }
}
