using System.Globalization;

/// <summary>A conflict between the realms: where, when and how they fight, and what it takes to win.</summary>
[Table(SystemDefine.TableFileNames.Conflict)]
public sealed class ConflictData
{
    private static readonly TimeSpan Noon = TimeSpan.FromHours(12);

    private RewardInformation? m_RewardInfoWin, m_RewardInfoDefeat;

    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("map_index")] public int MapIndex { get; set; }

    /// <summary>The map × 10000 plus the area's id.</summary>
    [CSVFieldInfo("area_index")] public int AreaIndex { get; set; }
    [CSVFieldInfo("conflict_type")] public E_FIELD_CONFLICT Type { get; set; }
    [CSVFieldInfo("conflict_title", Localize = true)] public string Title { get; set; } = "";

    /// <summary>Separated by slashes. First the seconds that a base takes to fill; see <see cref="GetArg"/>.</summary>
    [CSVFieldInfo("rule_args")] public string Args { get; set; } = "";
    [CSVFieldInfo("max_period")] public int MaxMinutes { get; set; }
    [CSVFieldInfo("clear_point")] public int MaxPoint { get; set; }

    /// <summary>From 0 for Sunday.</summary>
    [CSVFieldInfo("begin_dayofweek")] public int BeginDayOfWeek { get; set; }
    [CSVFieldInfo("begin_hour")] public int BeginHour { get; set; }
    [CSVFieldInfo("begin_minute")] public int BeginMinute { get; set; }
    [CSVFieldInfo("win_buff")] public int WinBuff { get; set; }
    [CSVFieldInfo("reward_type_win")] public E_REWARD_TYPE RewardTypeWin { get; set; }
    [CSVFieldInfo("reward_ref_index_win")] public int RewardRefIndexWin { get; set; }
    [CSVFieldInfo("reward_amount_win")] public int RewardAmountWin { get; set; }

    /// <summary>Field object ids of the realms' turrets; 0 for none.</summary>
    [CSVFieldInfo("turret_tarsk")] public uint TarskTurret { get; set; }
    [CSVFieldInfo("turret_hollin")] public uint HollinTurret { get; set; }

    /// <summary>The rewards by rank, for holy wars.</summary>
    [CSVFieldInfo("field_conflict_reward_set_index")] public int RewardSetIndex { get; set; }
    [CSVFieldInfo("reward_type_defeat")] public E_REWARD_TYPE RewardTypeDefeat { get; set; }
    [CSVFieldInfo("reward_ref_index_defeat")] public int RewardRefIndexDefeat { get; set; }
    [CSVFieldInfo("reward_amount_defeat")] public int RewardAmountDefeat { get; set; }

    /// <summary>Who has completed his realm's quest of these gets no reward any more: "Tarsk's/Hollin's".</summary>
    [CSVFieldInfo("reward_limit_quests")] public string RewardLimitQuestString { get; set; } = "";

    /// <summary>Who has not completed his realm's quest of these hears nothing of the holy war.</summary>
    [CSVFieldInfo("cond_quest")] public string CondQuestString { get; set; } = "";

    /// <summary>The monster that carries the relic of a holy war.</summary>
    [CSVFieldInfo("conflict_object")] public int ConflictObject { get; set; }
    [CSVFieldInfo("reward_dungeon")] public int RewardDungeon { get; set; }

    /// <summary>The field that shows who won the holy war.</summary>
    [CSVFieldInfo("link_field")] public int LinkField { get; set; }
    [CSVFieldInfo("limit_power")] public int LimitPower { get; set; }

    /// <summary>Of a holy war: 1 is the normal one, others are for the elite.</summary>
    [CSVFieldInfo("grade")] public int Grade { get; set; }

    public int[] RewardLimitQuests { get; private set; } = [];
    public int[] CondQuests { get; private set; } = [];

    public RewardInformation RewardInfoWin => m_RewardInfoWin ??= new(RewardTypeWin, RewardRefIndexWin, RewardAmountWin);
    public RewardInformation RewardInfoDefeat => m_RewardInfoDefeat ??= new(RewardTypeDefeat, RewardRefIndexDefeat, RewardAmountDefeat);

    public TimeSpan BeginTime => new(BeginHour, BeginMinute, 0);

    /// <summary>On a dial of twelve hours.</summary>
    public string BeginTimeString => string.Create(
        CultureInfo.InvariantCulture,
        $"{(BeginTime < Noon ? TextEnum.CONFLICT_START_TIME_AM : TextEnum.CONFLICT_START_TIME_PM).Text()} {(BeginHour > 12 ? BeginHour - 12 : BeginHour):00}:{BeginMinute:00}");

    public int GetLimitQuestIndex(E_REALM realm) => RewardLimitQuests.ElementAtOrDefault((int)realm - 1);

    public int GetCondQuestIndex(E_REALM realm) => CondQuests[(int)realm - 1];

    /// <summary>The number at that place of the arguments; null where there is none.</summary>
    public float? GetArg(int place) =>
        Args.Split('/') is var args && place < args.Length && float.TryParse(args[place], CultureInfo.InvariantCulture, out var value) ? value : null;

    /// <summary>The realm's quest in a list such as "100305/200305"; 0 when there is none.</summary>
    public static int ParseQuest(string quests, E_REALM realm) =>
        quests.Split('/') is var all && (int)realm - 1 < all.Length && int.TryParse(all[(int)realm - 1], CultureInfo.InvariantCulture, out var quest) ? quest : 0;

    public void ParseQuests()
    {
        RewardLimitQuests = Parse(RewardLimitQuestString, "RewardLimitQuest");
        CondQuests = Parse(CondQuestString, "CondLimitQuest");
    }

    /// <summary>Whether it is fought at that time, or begins within <paramref name="lead"/>. It never lasts past midnight.</summary>
    public bool IsAt(DateTime time, TimeSpan lead) =>
        (int)time.DayOfWeek == BeginDayOfWeek && time.TimeOfDay >= BeginTime - lead && time.TimeOfDay <= BeginTime + TimeSpan.FromMinutes(MaxMinutes);

    private int[] Parse(string quests, string column) => Array.ConvertAll(quests.Split('/'), quest =>
    {
        if (!int.TryParse(quest, CultureInfo.InvariantCulture, out var index))
            Debug.LogError($"{column} in ConflictData is not valid. ConflictData Index : {Index}, QuestString : {quest}");
        return index;
    });
}

public sealed class ConflictDataTable : Singleton<ConflictDataTable>, ITable
{
    private static readonly TimeSpan Lead = TimeSpan.FromMinutes(10);

    private readonly Dictionary<int, ConflictData> m_Items = [];

    private static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);

    public void LoadPool()
    {
        m_Items.Clear();
        foreach (var row in TableHelper.ReadBinary<ConflictData>())
        {
            row.ParseQuests();
            m_Items.Add(row.Index, row);
        }
    }

    public ConflictData? Get(int index) => m_Items.GetValueOrDefault(index);

    public IEnumerable<ConflictData> GetAll() => m_Items.Values;

    /// <summary>From ten minutes before a conflict to its end.</summary>
    /// <param name="mapIndex">0 for any map.</param>
    public bool IsAroundConflictTime(int mapIndex) => IsTimeOfAny(mapIndex, Lead);

    /// <inheritdoc cref="IsAroundConflictTime"/>
    public bool IsConflictTimeNow(int mapIndex) => IsTimeOfAny(mapIndex, TimeSpan.Zero);

    /// <summary>Today's holy war of the lowest grade, or of the highest for the elite.</summary>
    /// <param name="isNearDay">Else the one of another day.</param>
    public ConflictData? GetHolyWarData(bool isElite = false, bool isNearDay = true)
    {
        var wars = m_Items.Values.Where(static row => row.Type == E_FIELD_CONFLICT.HOLY_WAR).ToList();
        var today = wars.FindAll(static row => row.BeginDayOfWeek == (int)Now.DayOfWeek);
        if (today.Count > 0)
            return isElite ? today.MaxBy(static row => row.Grade) : today.MinBy(static row => row.Grade);

        // Of equal grades the last row counts here.
        var lowest = isNearDay ? Enumerable.Reverse(wars).MinBy(static row => row.Grade) : null;
        return !isElite || lowest is null
            ? lowest
            : wars.Where(row => row.BeginDayOfWeek == lowest.BeginDayOfWeek).Prepend(lowest).MaxBy(static row => row.Grade);
    }

    private bool IsTimeOfAny(int mapIndex, TimeSpan lead)
    {
        var now = Now;
        foreach (var row in m_Items.Values)
        {
            if ((mapIndex == 0 || mapIndex == row.MapIndex) && row.IsAt(now, lead))
                return true;
        }
        return false;
    }
}

public enum RewardWinType
{
    Win = 1,
    Defeat = 2,
    length = 3,
}

/// <summary>What one side of a holy war gets for the places of a bracket.</summary>
[Table(SystemDefine.TableFileNames.ConflictRewardSet)]
public sealed class ConflictRewardSetData
{
    private RewardInformation? m_RewardInfo;

    /// <summary>Shared by all brackets of a set.</summary>
    [CSVFieldInfo("index")] public int Index { get; set; }
    [CSVFieldInfo("reward_why")] public RewardWinType RewardWhy { get; set; }
    [CSVFieldInfo("start_num")] public int StartNum { get; set; }
    [CSVFieldInfo("end_num")] public int EndNum { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int Amount { get; set; }

    public RewardInformation RewardInfo => m_RewardInfo ??= new(RewardType, RefIndex, Amount);
}

[LoadedOnDemand]
public sealed class ConflictRewardSetDataTable : Singleton<ConflictRewardSetDataTable>, ITable
{
    private List<ConflictRewardSetData> m_Items = [];

    public void LoadPool() => m_Items = TableHelper.ReadBinary<ConflictRewardSetData>();

    /// <summary>In the order of the file.</summary>
    public List<ConflictRewardSetData> GetSetGroups(int index)
    {
        if (m_Items.Count == 0)
            LoadPool();
        return m_Items.FindAll(row => row.Index == index);
    }
}
