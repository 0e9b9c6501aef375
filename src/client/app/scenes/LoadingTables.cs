/// <summary>A picture for the loading screen, for one map or for any.</summary>
[Table(SystemDefine.LOADINGVIEWINFO_TABLE_FILENAME)]
public sealed class LoadingViewInfoData
{
    private string? m_DescSubstituted;

    /// <summary>0 for a picture that suits any map.</summary>
    [CSVFieldInfo("loading_index")] public int RefMapIndex { get; set; }
    [CSVFieldInfo("image")] public string ImageName { get; set; } = "";

    /// <summary>The corner for the title; see <see cref="UI_LoadScene.AnchorType"/>.</summary>
    [CSVFieldInfo("tilte_anchor")] public byte TitleAnchor { get; set; }
    [CSVFieldInfo("title_pos")] public string TitlePositionText { get; set; } = "";
    [CSVFieldInfo("title_text", Localize = true)] public string TitleText { get; set; } = "";
    [CSVFieldInfo("desc_anchor")] public byte DescAnchor { get; set; }
    [CSVFieldInfo("desc_pos")] public string DescPositionText { get; set; } = "";

    [CSVFieldInfo("desc_text", Localize = true)]
    public string m_DescText
    {
        get;
        set => (field, m_DescSubstituted) = (value, null);
    } = "";

    /// <summary>The groups of tips that fit, between slashes or blanks.</summary>
    [CSVFieldInfo("tooltip_index")] public string ToolTipIndexText { get; set; } = "";

    /// <summary>How often it comes, compared with the others.</summary>
    [CSVFieldInfo("rate")] public int Rate { get; set; }

    public string DescText => m_DescSubstituted ??= NounSubstitutionUtil.instance.Do(m_DescText).text.Replace("\\n", Environment.NewLine);

    /// <summary>Null when no tip fits.</summary>
    public int[]? ToolTipIndexArray
    {
        get
        {
            if (field is null && ToolTipIndexText.Split(['/', ' '], StringSplitOptions.RemoveEmptyEntries) is { Length: > 0 } parts)
                field = System.Array.ConvertAll(parts, Extension.ToInt32);
            return field;
        }
    }

    /// <summary>One of its groups of tips; 0 when it has none.</summary>
    public int ToolTipIndexRandom => ToolTipIndexArray is { } groups ? groups[UtilCode.GetRandom(0, groups.Length)] : 0;
}

public sealed class LoadingViewInfoDataTable : Singleton<LoadingViewInfoDataTable>, ITable
{
    private List<LoadingViewInfoData>? m_Items;

    public void LoadPool()
    {
        m_Items = null;
        PreLoad();
    }

    public void PreLoad() => m_Items ??= TableHelper.ReadBinary<LoadingViewInfoData>();

    public List<LoadingViewInfoData> GetDataByIndex(int mapIndex)
    {
        PreLoad();
        return m_Items!.FindAll(view => view.RefMapIndex == mapIndex);
    }

    /// <summary>A picture of the map, else one that suits any; null when there is neither.</summary>
    public LoadingViewInfoData? GetDataByRandom(int mapIndex)
    {
        var candidates = GetDataByIndex(mapIndex);
        if (candidates.Count == 0)
            candidates = GetDataByIndex(0);
        if (candidates.Count <= 1)
            return candidates.FirstOrDefault();

        var left = UtilCode.GetRandom(0, candidates.Sum(view => view.Rate));
        foreach (var view in candidates)
        {
            if (left < view.Rate)
                return view;
            left -= view.Rate;
        }
        return candidates[UtilCode.GetRandom(0, candidates.Count)];
    }
}

/// <summary>A tip for the loading screen.</summary>
[Table(SystemDefine.LOADINGTOOLTIP_TABLE_FILENAME)]
public sealed class LoadingToolTipData
{
    private string? m_TipSubstituted;

    [CSVFieldInfo("unique_index", IsPrimaryKey = true)] public int UniqueIndex { get; set; }

    /// <summary>Its group, which several tips share.</summary>
    [CSVFieldInfo("tooltip_index")] public int Index { get; set; }
    [CSVFieldInfo("tooltip_title", Localize = true)] public string Title { get; set; } = "";

    [CSVFieldInfo("tooltip_text", Localize = true)]
    public string m_Tip
    {
        get;
        set => (field, m_TipSubstituted) = (value, null);
    } = "";

    [CSVFieldInfo("rate")] public float Rate { get; set; }

    public string Tip => m_TipSubstituted ??= NounSubstitutionUtil.instance.Do(m_Tip).text;
}

public sealed class LoadingToolTipDataTable : Singleton<LoadingToolTipDataTable>, ITable
{
    private static readonly LoadingToolTipData DefaultTip = new();

    private List<LoadingToolTipData>? m_Items;

    public void LoadPool()
    {
        m_Items = null;
        PreLoad();
    }

    public void PreLoad() => m_Items ??= TableHelper.ReadBinary<LoadingToolTipData>();

    /// <summary>Any tip of a group; an empty one when it has none.</summary>
    public LoadingToolTipData GetDataByRandom(int index)
    {
        PreLoad();
        var tips = m_Items!.FindAll(tip => tip.Index == index);
        return tips.Count == 0 ? DefaultTip : tips[UtilCode.GetRandom(0, tips.Count)];
    }
}
