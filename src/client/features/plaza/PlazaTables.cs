using Engine;

/// <summary>Whom a feast reaches.</summary>
public enum ApplyTargetTypes
{
    None = -1,
    GUILD = 0,
    REALM = 1,
    DOMAIN = 2,
}

/// <summary>A buff that one player buys for many. It lasts as long as its state's row says.</summary>
[Table(SystemDefine.TableFileNames.PlazaFesta)]
public sealed class PlazaFeastData
{
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("PriceType")] public E_PRICE_TYPE PriceType { get; set; }
    [CSVFieldInfo("Price")] public int Price { get; set; }
    [CSVFieldInfo("ApplyTarget")] public ApplyTargetTypes ApplyTarget { get; set; }
    [CSVFieldInfo("StateIndex", FKPath = typeof(StateData))] public int StateIndex { get; set; }
    [CSVFieldInfo("Title", Localize = true)] public string Title { get; set; } = "";
    [CSVFieldInfo("Desc", Localize = true)] public string Desc { get; set; } = "";

    /// <summary>The part of the price that is paid with the account's cash.</summary>
    public int GetNeedUserCash(long characterCash) => PriceType switch
    {
        E_PRICE_TYPE.CASH => (int)Math.Max(Price - characterCash, 0),
        E_PRICE_TYPE.USER_CASH => Price,
        _ => 0,
    };
}

/// <summary>A kind of news: the goal that makes it, its sentence, and what a reader of the same realm gets.</summary>
[Table(SystemDefine.TableFileNames.PlazaNews)]
public sealed class PlazaNewsData
{
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("desc", Localize = true)] public string desc { get; set; } = "";

    /// <summary>Parted by slashes.</summary>
    [CSVFieldInfo("DescriptionParams")] public string DescriptionParams { get; set; } = "";
    [CSVFieldInfo("Grade")] public int Grade { get; set; }
    [CSVFieldInfo("GoalAction")] public CONTENTS_ACTION GoalAction { get; set; }
    [CSVFieldInfo("GoalRef")] public int[] GoalRef { get; set; } = [];
    [CSVFieldInfo("GoalCount")] public int GoalCount { get; set; }
    [CSVFieldInfo("ReaderRewardType")] public E_REWARD_TYPE ReaderRewardType { get; set; }
    [CSVFieldInfo("ReaderRewardRefIndex")] public int ReaderRewardRefIndex { get; set; }
    [CSVFieldInfo("ReaderRewardAmount")] public int ReaderRewardAmount { get; set; }

    public string Desc => field ??= Compose(NounSubstitutionUtil.instance.Do(desc).text);
    public RewardInformation ReaderRewardInfo => field ??= new(ReaderRewardType, ReaderRewardRefIndex, ReaderRewardAmount);

    private string Compose(string template)
    {
        try
        {
            return StringUtil.StringFormat(template, DescriptionParams);
        }
        catch (FormatException)
        {
            Debug.LogWarning($"The parameters of the news {Index} do not fit its sentence.");
            return template;
        }
    }
}

/// <summary>A record of the day: who did the most of something.</summary>
[Table(SystemDefine.TableFileNames.PlazaYesterdayRumor)]
public sealed class PlazaYesterdayNewsData
{
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("desc", Localize = true)] public string desc { get; set; } = "";
    [CSVFieldInfo("triggerType")] public int triggerType { get; set; }
    [CSVFieldInfo("grade")] public int grade { get; set; }
    [CSVFieldInfo("goalAction")] public CONTENTS_ACTION goalAction { get; set; }
    [CSVFieldInfo("goalRef")] public int goalRef { get; set; }
    [CSVFieldInfo("isActive")] public int isActive { get; set; }
}

/// <summary>Rows in the order of their file, and by their index.</summary>
public abstract class PlazaTable<TSelf, TRow> : Singleton<TSelf>, ITable where TSelf : PlazaTable<TSelf, TRow>, new() where TRow : class, new()
{
    private List<TRow> m_List = [];
    private Dictionary<int, TRow> m_Dictionary = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_List, out m_Dictionary);

    public TRow? GetItemFromPool(int index) => m_Dictionary.GetValueOrDefault(index);

    public IReadOnlyList<TRow> GetList() => m_List;
}

public sealed class PlazaFeastDataTable : PlazaTable<PlazaFeastDataTable, PlazaFeastData>
{
    /// <summary>Leaves the image as it is when the feast's state is unknown.</summary>
    public static void ShowBuffIcon(Image image, PlazaFeastData feast)
    {
        if (StateDataTable.instance.GetItemFromPool(feast.StateIndex) is { } state)
            image.Sprite = GameResourceManager.instance.GetSpriteFromPool(state.IconName);
    }

    public IReadOnlyList<PlazaFeastData> GetPlazaFeastList() => GetList();
}

public sealed class PlazaNewsDataTable : PlazaTable<PlazaNewsDataTable, PlazaNewsData>
{
    public static Color GetGradeColor(int grade) => Color.FromRgb(grade switch
    {
        2 => 0x78F050,
        3 => 0x508CFF,
        4 => 0xE646E6,
        5 => 0xFF3214,
        6 => 0xFADC0A,
        7 => 0xFF9900,
        _ => 0xDCDCA0,
    });
}

public sealed class PlazaYesterdayNewsDataTable : PlazaTable<PlazaYesterdayNewsDataTable, PlazaYesterdayNewsData>;
