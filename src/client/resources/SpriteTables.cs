/*
 * Finds the full path of a sprite from its short name. Build turns the source rows into a block:
 * an array of paths, and a table from each short name to its index there. SpriteDataTable holds
 * the loaded block and answers lookups with a Handle, which reads the path only when asked.
 * LoadPool has to run first, as until then no name is found.
 */
using Engine;

/// <summary>The source of the sprite names.</summary>
[Table("TBL_SPRITE", CSVOnly = true)]
public sealed class SpriteRawData
{
    [CSVFieldInfo("short_filename", IsPrimaryKey = true)] public string ShortFileName { get; set; } = "";
    [CSVFieldInfo("full_filename")] public string FullFileName { get; set; } = "";
}

/// <summary>The paths of all sprites by their short names.</summary>
public sealed class SpriteDataBlock : DataTableBase, IBuiltFrom<SpriteRawData>
{
    public const string ASSET_NAME = nameof(SpriteDataBlock);

    public OffsetTable m_OffsetTable = new();
    public string[] FullFileName = [];

    public static SpriteDataBlock? Load() => LoadBlock<SpriteDataBlock>();

    public bool TryGetValue(string shortName, out Handle handle)
    {
        var found = m_OffsetTable.TryGetValue(shortName, out var offset);
        handle = found ? new Handle(offset, this) : default;
        return found;
    }

    /// <summary>
    /// The index of a row serves as its offset in both collections: the third row has its path in
    /// FullFileName[2] and the value 2 in the table. Reordering one alone would lead names to wrong
    /// paths.
    /// </summary>
    public void Build(List<SpriteRawData> rows)
    {
        FullFileName = [.. rows.Select(row => row.FullFileName)];
        for (var offset = 0; offset < rows.Count; offset++)
            m_OffsetTable.Add(rows[offset].ShortFileName, offset);
    }

    public sealed class OffsetTable : SerializableDictionary<string, int>;

    /// <summary>One sprite's row. The default value stands for none.</summary>
    public struct Handle(int offset, SpriteDataBlock dataBlock)
    {
        private int m_Offset = offset;
        private SpriteDataBlock? m_DataBlock = dataBlock;

        /// <summary>
        /// Offset 0 is also the first row, so test IsNull to tell whether there is a sprite.
        /// </summary>
        public readonly int Offset => m_Offset;
        public readonly bool IsNull => !m_DataBlock.Exists();
        public readonly bool IsNotNull => m_DataBlock.Exists();
        /// <summary>
        /// Only for a handle that is not null; the default one has no block to read from.
        /// </summary>
        public readonly string FullName => m_DataBlock!.FullFileName[m_Offset];

        public void Clear() => this = default;
    }
}

/// <summary>Leads from the short names that screens and tables use to the paths of sprites.</summary>
public sealed class SpriteDataTable : Singleton<SpriteDataTable>
{
    private SpriteDataBlock? m_DataBlock;

    public void LoadPool()
    {
        using var stopwatch = new StopwatchLogger("SpriteDataBlock.Load()");
        m_DataBlock = SpriteDataBlock.Load();
    }

    public bool IsLoaded() => m_DataBlock.Exists();

    public void Clear() => m_DataBlock = null;

    public bool TryGetValue(string spriteName, out SpriteDataBlock.Handle handle)
    {
        // Set first because without a block the lookup below is skipped and would leave the handle
        // unassigned.
        handle = default;
        return m_DataBlock.Exists() && m_DataBlock.TryGetValue(spriteName, out handle);
    }

    /// <summary>Empty for a name that there is not.</summary>
    public string GetSpriteFullName(string spriteName) => TryGetValue(spriteName, out var handle) ? handle.FullName : "";
}
