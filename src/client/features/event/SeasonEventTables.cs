/*
 * Loads two tables and answers lookups from them: seasons by their index, and bingo boards by
 * season and board number. Each LoadPool must run before its table is asked; until then the
 * lookups return null, false or nothing. Loading the seasons also turns their text days and
 * separate hours and minutes into DateTime values, through Update and DumpDate. Loading the bingo
 * rows spreads them over one array per board, in which the number of a place is its index.
 */
using System.Globalization;
using Engine;

/// <summary>The game of a season. Only the bingo has a board.</summary>
public enum SeasonEventType : byte
{
    NONE = 0,
    COIN_COLLECTOR = 1,
    BINGO = 2,
    OXGMAE = 3,
    BOARD_GAME = 4,
}

/// <summary>A season: its game, coin, ranking and shop, and the times of the event and of its rewards. Days are yyyyMMdd, by the server's clock.</summary>
[Table("TBL_SEASON_EVENT")]
public sealed class SeasonEventData
{
    /// <summary>
    /// The number by which GetDataFromPool is asked; the SeasonIndex of a bingo row refers to it.
    /// </summary>
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("EventGameType")] public SeasonEventType EventGameType { get; set; }

    /// <summary>The item that players collect.</summary>
    [CSVFieldInfo("RankItemIndex", FKPath = typeof(ItemRawData))] public int RankItemIndex { get; set; }
    [CSVFieldInfo("EventRankIndex", FKPath = typeof(RankData))] public E_RANK_INDEX EventRankIndex { get; set; }
    [CSVFieldInfo("GameTabName", Localize = true)] public string GameTabName { get; set; } = "";
    [CSVFieldInfo("GameTabDesc", Localize = true)] public string GameTabDesc { get; set; } = "";
    [CSVFieldInfo("RankTabName", Localize = true)] public string RankTabName { get; set; } = "";
    [CSVFieldInfo("RankTabDesc", Localize = true)] public string RankTabDesc { get; set; } = "";
    [CSVFieldInfo("refShopTablndex")] public int refShopTablndex { get; set; }
    [CSVFieldInfo("ShopDesc", Localize = true)] public string ShopDesc { get; set; } = "";
    [CSVFieldInfo("EventImage", IsSprite = true)] public string EventImage { get; set; } = "";
    [CSVFieldInfo("EventStartDate")] public string EventStartDate { get; set; } = "";
    [CSVFieldInfo("EventStartTimeHour")] public int EventStartTimeHour { get; set; }
    [CSVFieldInfo("EventStartTimeMin")] public int EventStartTimeMin { get; set; }
    [CSVFieldInfo("EventEndDate")] public string EventEndDate { get; set; } = "";
    [CSVFieldInfo("EventEndTimeHour")] public int EventEndTimeHour { get; set; }
    [CSVFieldInfo("EventEndTimeMin")] public int EventEndTimeMin { get; set; }
    [CSVFieldInfo("RewardStartDate")] public string RewardStartDate { get; set; } = "";
    [CSVFieldInfo("RewardStartTimehour")] public int RewardStartTimehour { get; set; }
    [CSVFieldInfo("RewardStartTimeMin")] public int RewardStartTimeMin { get; set; }
    [CSVFieldInfo("RewardEndDate")] public string RewardEndDate { get; set; } = "";
    [CSVFieldInfo("RewardEndTimeHour")] public int RewardEndTimeHour { get; set; }
    [CSVFieldInfo("RewardEndTimeMin")] public int RewardEndTimeMin { get; set; }
    [CSVFieldInfo("HomeTapName", Localize = true)] public string HomeTapName { get; set; } = "";
    [CSVFieldInfo("HomeTapDesc1", Localize = true)] public string HomeTapDesc1 { get; set; } = "";
    [CSVFieldInfo("HomeTapDesc2", Localize = true)] public string HomeTapDesc2 { get; set; } = "";
    [CSVFieldInfo("HomeBaanerImageName", IsSprite = true)] public string HomeBaanerImageName { get; set; } = "";
    [CSVFieldInfo("RegionIndex")] public int RegionIndex { get; set; }

    /// <summary>
    /// These four hold the default DateTime until Update has run, which LoadPool does for each row.
    /// They don't follow later changes of the text and hour properties.
    /// </summary>
    public DateTime m_EventStartDate { get; private set; }
    public DateTime m_EventEndDate { get; private set; }
    public DateTime m_RewardStartDate { get; private set; }
    public DateTime m_RewardEndDate { get; private set; }

    /// <summary>Reads the four times; a day or an hour that is none throws.</summary>
    public SeasonEventData Update()
    {
        m_EventStartDate = SeasonEventDataTable.DumpDate(EventStartDate, EventStartTimeHour, EventStartTimeMin);
        m_EventEndDate = SeasonEventDataTable.DumpDate(EventEndDate, EventEndTimeHour, EventEndTimeMin);
        m_RewardStartDate = SeasonEventDataTable.DumpDate(RewardStartDate, RewardStartTimehour, RewardStartTimeMin);
        m_RewardEndDate = SeasonEventDataTable.DumpDate(RewardEndDate, RewardEndTimeHour, RewardEndTimeMin);
        return this;
    }
}

public sealed class SeasonEventDataTable : Singleton<SeasonEventDataTable>, ITable
{
    private Dictionary<int, SeasonEventData> m_Items = [];

    /// <summary>
    /// Day "20240315" with hour 9 and minute 30 gives 15 March 2024, 09:30. The hour must be 0 to
    /// 23 and the minute 0 to 59, so an end at midnight is written as hour 0 of the following day.
    /// The result carries no time zone, so compare it only with a time on the same clock.
    /// </summary>
    public static DateTime DumpDate(string date, int hour, int min) =>
        DateOnly.ParseExact(date, "yyyyMMdd", CultureInfo.InvariantCulture).ToDateTime(new(hour, min));

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_Items);
        // The rows are converted here once, so that readers get ready times. A row that can't be
        // read throws out of LoadPool and leaves the rows after it unconverted.
        foreach (var row in m_Items.Values)
            row.Update();
    }

    /// <summary>
    /// Null for an index that no season has, so callers must check.
    /// </summary>
    public SeasonEventData? GetDataFromPool(int Index) => m_Items.GetValueOrDefault(Index);

    /// <summary>
    /// This is the dictionary's own collection of values, not a copy, in no promised order.
    /// </summary>
    public IEnumerable<SeasonEventData> GetAll() => m_Items.Values;
}

/// <summary>The places of a bingo board: nine cells, and the lines that they make.</summary>
public enum BingoSlotType
{
    None = 0,
    Slot1 = 1,
    Slot2 = 2,
    Slot3 = 3,
    Slot4 = 4,
    Slot5 = 5,
    Slot6 = 6,
    Slot7 = 7,
    Slot8 = 8,
    Slot9 = 9,
    /// <summary>
    /// From here on the places are lines, named by their first and last cell: three rows, three
    /// columns and two diagonals of a board of three by three. Bingo1_9, for instance, is the
    /// diagonal 1, 5, 9.
    /// </summary>
    Bingo1_3 = 10,
    Bingo4_6 = 11,
    Bingo7_9 = 12,
    Bingo1_9 = 13,
    Bingo3_9 = 14,
    Bingo2_8 = 15,
    Bingo1_7 = 16,
    Bingo3_7 = 17,
    /// <summary>
    /// The place for the full board, and the highest number that LoadPool accepts.
    /// </summary>
    AllBingo = 18,
    /// <summary>
    /// Not a place but the length of a board's array, with indexes 0 to 18, of which 0 stays empty.
    /// A new place must come before it, and this number must grow along.
    /// </summary>
    Max = 19,
}

/// <summary>A place of a board, and the achievement behind it.</summary>
[Table("TBL_EVENT_BINGO")]
public sealed class EventBingoData
{
    [CSVFieldInfo("SeasonIndex", FKPath = typeof(SeasonEventData))] public int SeasonIndex { get; set; }

    /// <summary>Of the whole board; that of its first place counts.</summary>
    [CSVFieldInfo("Repeatable")] public bool Repeatable { get; set; }
    /// <summary>
    /// Together with SeasonIndex it makes the key of the board, so rows that share both land in the
    /// same array.
    /// </summary>
    [CSVFieldInfo("BingoBoardNo")] public int BingoBoardNo { get; set; }
    [CSVFieldInfo("BingoSlotNo")] public int BingoSlotNo { get; set; }
    [CSVFieldInfo("AchieveIndex", FKPath = typeof(AchieveRawData))] public int AchieveIndex { get; set; }
    [CSVFieldInfo("BingoBoardNameIndex", FKPath = typeof(TextRawData))] public int BingoBoardNameIndex { get; set; }

    /// <summary>
    /// A bare cast without a range check; LoadPool rejects numbers outside the places before it
    /// uses them as an index.
    /// </summary>
    public BingoSlotType BingoSlotType => (BingoSlotType)BingoSlotNo;
    /// <summary>
    /// Looked up in the text table at each read, not stored with the row.
    /// </summary>
    public string BingoBoardName => TextDataTable.instance.GetText(BingoBoardNameIndex);
}

public sealed class EventBingoDataTable : Singleton<EventBingoDataTable>, ITable
{
    /// <summary>
    /// Room for board numbers 0 to 99999 within a season. A larger board number would run into the
    /// keys of the next season.
    /// </summary>
    private const int SEASON_INDEX_OFFSET = 100000;

    private readonly Dictionary<int, EventBingoData?[]> m_Boards = [];

    /// <summary>
    /// Season 3 with board 2 gives 300002. Storing and looking up both go through here, so the two
    /// can't drift apart.
    /// </summary>
    public static int MakeKey(int seasonIndex, int bingoNo) => bingoNo + (seasonIndex * SEASON_INDEX_OFFSET);

    public void LoadPool()
    {
        // The dictionary is kept and filled again, so without this a second load would leave
        // boards that the new data no longer has.
        m_Boards.Clear();
        foreach (var row in TableHelper.ReadBinary<EventBingoData>())
        {
            var key = MakeKey(row.SeasonIndex, row.BingoBoardNo);
            // The board is entered before the place of the row is checked. A board with nothing
            // but bad rows therefore exists as an array of nulls, and is not missing.
            if (!m_Boards.TryGetValue(key, out var board))
                m_Boards.Add(key, board = new EventBingoData?[(int)BingoSlotType.Max]);
            // None and Max are both excluded, which leaves 1 to 18. A bad row is logged and
            // skipped while loading goes on; of two rows for the same place the later one stays.
            if (row.BingoSlotType is > BingoSlotType.None and < BingoSlotType.Max)
                board[row.BingoSlotNo] = row;
            else
                Debug.LogError($"EventBingoDataTable data bingo_slot_no is out of range. SeasonIndex = {row.SeasonIndex}, BingoBoardNo : {row.BingoBoardNo}, BingoSlotNo : {row.BingoSlotNo}");
        }
    }

    /// <summary>By the number of the place; one without a row is empty.</summary>
    public EventBingoData?[]? GetDataFromPool(int seasonIndex, int bingoNo) => m_Boards.GetValueOrDefault(MakeKey(seasonIndex, bingoNo));

    /// <summary>
    /// False also when the board is unknown or its first place has no row.
    /// </summary>
    public bool GetSeasonEventBingoRepeateable(int seasonIndex, int bingoNo) => GetDataFromPool(seasonIndex, bingoNo)?[(int)BingoSlotType.Slot1]?.Repeatable ?? false;
}
