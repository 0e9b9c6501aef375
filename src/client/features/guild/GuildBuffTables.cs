/// <summary>A level of a buff that guilds activate and their members then buy.</summary>
[Table("TBL_GUILD_BUFF")]
public sealed class GuildBuffData
{
    private string m_buffInfo = "";

    [CSVFieldInfo("idx", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("ref_tab_index")] public int TabIndex { get; set; }
    [CSVFieldInfo("ref_tab_name", Localize = true)] public string TabName { get; set; } = "";
    [CSVFieldInfo("category")] public int Category { get; set; }
    [CSVFieldInfo("buff_name", Localize = true)] public string BuffName { get; set; } = "";

    /// <summary>With <see cref="BuffInfoParams"/> filled in.</summary>
    [CSVFieldInfo("buff_info", Localize = true)]
    public string BuffInfo
    {
        get => StringUtil.StringFormat(m_buffInfo, BuffInfoParams);
        set => m_buffInfo = value;
    }

    /// <summary>Parted by slashes.</summary>
    [CSVFieldInfo("buff_info_params")] public string BuffInfoParams { get; set; } = "";
    [CSVFieldInfo("buff_level")] public int BuffLevel { get; set; }
    [CSVFieldInfo("buff_icon", IsSprite = true)] public string BuffIcon { get; set; } = "";

    /// <summary>The guild's level that this level of the buff needs.</summary>
    [CSVFieldInfo("open_level")] public int OpenLevel { get; set; }
    [CSVFieldInfo("open_need_gold")] public int OpenNeedGold { get; set; }
    [CSVFieldInfo("open_need_relic_piece")] public int OpenNeedRelicPiece { get; set; }
    [CSVFieldInfo("buy_price_guild_mark")] public int BuyPriceGuildMark { get; set; }

    /// <summary>What a buyer gets.</summary>
    [CSVFieldInfo("item_ref_index", FKPath = typeof(ItemRawData))] public int ItemRefIndex { get; set; }
    [CSVFieldInfo("product_type")] public E_GUILD_BUFF_PRODUCT_TYPE ProductType { get; set; }

    /// <summary>The highest level of a character that may buy it. The file's 0 means all.</summary>
    [CSVFieldInfo("limit_level_buy")]
    public int CanBuyLevelBelow { get; set => field = value == 0 ? int.MaxValue : value; } = int.MaxValue;

    /// <summary>The highest level of a character that may be given it. The file's 0 means all.</summary>
    [CSVFieldInfo("limit_level_gift")]
    public int CanGiftLevelBelow { get; set => field = value == 0 ? int.MaxValue : value; } = int.MaxValue;
}

/// <summary>A tab of the buff board.</summary>
public sealed class GuildBuffTabInfo
{
    public int TabIndex { get; init; }
    public string TabName { get; init; } = "";
    public List<int> GuildBuffCategories { get; } = [];
}

public sealed class GuildBuffDataTable : Singleton<GuildBuffDataTable>, ITable
{
    private readonly Dictionary<int, List<GuildBuffData>> m_categories = [];
    private readonly List<GuildBuffTabInfo> m_tabs = [];
    private Dictionary<int, GuildBuffData> m_Items = [];

    public void LoadPool()
    {
        TableHelper.ReadBinary(out List<GuildBuffData> rows, out m_Items);
        m_categories.Clear();
        m_tabs.Clear();
        foreach (var row in rows)
        {
            if (!m_categories.TryGetValue(row.Category, out var levels))
                m_categories.Add(row.Category, levels = []);
            levels.Add(row);

            if (GetGuildBuffTabInfo(row.TabIndex) is not { } tab)
                m_tabs.Add(tab = new() { TabIndex = row.TabIndex, TabName = row.TabName });
            if (!tab.GuildBuffCategories.Contains(row.Category))
                tab.GuildBuffCategories.Add(row.Category);
        }
    }

    public int GetGuildBuffTabCount() => m_tabs.Count;

    public GuildBuffTabInfo? GetGuildBuffTabInfo(int tabIndex) => m_tabs.Find(tab => tab.TabIndex == tabIndex);

    public int? GetFirstCategoryInTab(int tabIndex) => GetGuildBuffTabInfo(tabIndex) is { GuildBuffCategories: [var first, ..] } ? first : null;

    public GuildBuffData? GetData(int buffIndex) => m_Items.GetValueOrDefault(buffIndex);

    public int GetBuffCount() => m_categories.Count;

    public static bool IsBuffUnLock(List<GuildBuffInfo>? buffs, int category, out int buffLevel) => GuildManager.IsBuffUnLock(buffs, category, out buffLevel);

    /// <summary>The level that the guild has; the first one while the buff is not active.</summary>
    public GuildBuffData? GetDataByCategory(int category, List<GuildBuffInfo>? buffs)
    {
        if (LevelsOf(category) is not [var first, ..] levels)
            return null;
        if (!IsBuffUnLock(buffs, category, out var level))
            return first;
        if (levels.Find(row => row.BuffLevel == level) is { } active)
            return active;

        CrashReporter.instance.LogException(new InvalidDataException($"GuildBuff Not Found Data Table (TBL_GUILD_BUFF) BuffLevl={level}"));
        return first;
    }

    /// <summary>As <see cref="GetDataByCategory"/>, but a missing level is no fault.</summary>
    public GuildBuffData? GetBuffDataByCategory(int category, List<GuildBuffInfo>? buffs)
    {
        var levels = LevelsOf(category);
        return IsBuffUnLock(buffs, category, out var level) && levels.Find(row => row.BuffLevel == level) is { } active ? active : levels.FirstOrDefault();
    }

    public bool IsMaxLevel(int category, int buffLevel) => !LevelsOf(category).Exists(row => row.BuffLevel > buffLevel);

    public GuildBuffData? GetNextLevelData(int category, int buffLevel)
    {
        var levels = LevelsOf(category);
        return levels.Find(row => row.BuffLevel == buffLevel + 1) ?? levels.FirstOrDefault();
    }

    /// <summary>The same buff's row at the level that the guild has now.</summary>
    public int RefreshBuffIndex(int buffIndex, List<GuildBuffInfo>? buffs) =>
        GetData(buffIndex) is { } row ? GetBuffDataByCategory(row.Category, buffs)?.Index ?? buffIndex : buffIndex;

    private List<GuildBuffData> LevelsOf(int category) => m_categories.GetValueOrDefault(category) ?? [];
}
