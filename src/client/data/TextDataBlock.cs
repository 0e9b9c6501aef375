using Engine;

/// <summary>The source of the texts. A text is told from others by its id; code names some of them.</summary>
[Table("TBL_TEXT", CSVOnly = true)]
public sealed class TextRawData
{
    [CSVFieldInfo("text_index", IsPrimaryKey = true)] public int TextID { get; set; }
    [CSVFieldInfo("text_enum")] public string TextEnum { get; set; } = "";
    [CSVFieldInfo("kr", SpecialDataType = SpecialDataTypes.STRING_MULTI_LINE, Localize = true)] public string Text { get; set; } = "";
    [CSVFieldInfo("sound_key")] public string SoundKey { get; set; } = "";
}

/// <summary>All texts of one language.</summary>
public sealed class TextDataBlock : DataTableBase, IBuiltFrom<TextRawData>
{
    public const string ASSET_NAME = nameof(TextDataBlock);

    public OffsetTable m_OffsetTable = new();
    public string[] Text = [];
    public SoundKeyTable SoundKey = new();

    /// <summary>The texts whose words change with a number in them.</summary>
    public FlagTable IsPluralParsing = new();

    /// <summary>The texts that name things by tags, and so read differently with the player and the other tables.</summary>
    public FlagTable HasNounTag = new();

    public static TextDataBlock? Load() => LoadBlock<TextDataBlock>();

    public bool TryGetValue(int index, out Handle handle)
    {
        var found = m_OffsetTable.TryGetValue(index, out var offset);
        handle = found ? new Handle(offset, this) : default;
        return found;
    }

    public void Build(List<TextRawData> rows)
    {
        Text = [.. rows.Select(row => row.Text)];
        for (var offset = 0; offset < rows.Count; offset++)
        {
            m_OffsetTable.Add(rows[offset].TextID, offset);
            if (rows[offset].SoundKey != "")
                SoundKey.Add(offset, rows[offset].SoundKey);
            if (NounSubstitutionUtil.HasPluralTag(Text[offset]))
                IsPluralParsing.Add(offset);
            if (NounSubstitutionUtil.HasNounTag(Text[offset]))
                HasNounTag.Add(offset);
        }
    }

    public sealed class OffsetTable : SerializableDictionary<int, int>;

    public sealed class SoundKeyTable : SerializableDictionary<int, string>;

    public sealed class FlagTable : SerializableHashSet<int>;

    /// <summary>One text. The default value stands for none.</summary>
    public struct Handle(int offset, TextDataBlock dataBlock)
    {
        private int m_Offset = offset;
        private TextDataBlock? m_DataBlock = dataBlock;

        public readonly int Offset => m_Offset;
        public readonly bool IsNull => !m_DataBlock.Exists();
        public readonly bool IsNotNull => m_DataBlock.Exists();

        public readonly string Text
        {
            get
            {
                var text = m_DataBlock!.Text[m_Offset];
                return m_DataBlock.HasNounTag.Contains(m_Offset) ? Singleton<NounSubstitutionUtil>.instance.Do(text).text : text;
            }
        }

        public readonly string? SoundKey => m_DataBlock!.SoundKey[m_Offset];
        public readonly bool IsPluralParsing => m_DataBlock!.IsPluralParsing.Contains(m_Offset);

        public void Clear() => this = default;
    }
}
