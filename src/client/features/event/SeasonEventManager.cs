/*
 * Tracks the seasons in progress and the character's bingo board in each. ChangeSeasonEvent adds,
 * updates or removes a season by its phase, and Recv_SC_CharacterBingo stores a board and
 * announces it. HasRewardBingo joins both with the bingo table and the achieve states. The queries
 * by date use the season table alone, so they work without a notice from the server. Which slot
 * effects were played is kept in Preferences for each character, and Clear does not touch it.
 */
using Engine;

/// <summary>A season that is not over, and how far it is.</summary>
public sealed class SeasonEventServerData(SeasonEventInfo info)
{
    public int m_EventIndex { get; set; } = info.eventIndex;
    public SeasonEventState m_SeasonEventState { get; set; } = info.seasonEventState;
}

/// <summary>The seasons that the server runs, and the character's bingo board in each.</summary>
public sealed class SeasonEventManager : Singleton<SeasonEventManager>
{
    /// <summary>
    /// Keyed by season. A season that ends leaves ProgressSeasonEventDic but keeps its board here
    /// until Clear.
    /// </summary>
    private readonly Dictionary<int, ServerBingoData> m_SeasonBingoNumberDictionary = [];
    /// <summary>
    /// Sorted on first use and kept until Clear, so the season table must be loaded before the
    /// first query.
    /// </summary>
    private List<SeasonEventData>? m_SeasonEventDataOrderList;

    public XAction<SeasonEventServerData> OnChangeeSeasonEventState { get; } = new();
    public XAction<int> OnRemoveSeasonEventState { get; } = new();
    public XAction<ServerBingoData> OnBingoNoUpdate { get; } = new();

    public Dictionary<int, SeasonEventServerData> ProgressSeasonEventDic { get; } = [];
    /// <summary>
    /// A new list each time, so a caller may go through it while seasons are added or removed.
    /// </summary>
    public List<int> ProgressSeasonIndexList => [.. ProgressSeasonEventDic.Keys];

    private static SeasonEventDataTable Table => SeasonEventDataTable.instance;
    private static DateTime Now => InGameEventInformation.Now;

    /// <summary>Those whose reward ends first come first.</summary>
    private List<SeasonEventData> InOrder => m_SeasonEventDataOrderList ??= [.. Table.GetAll().OrderBy(static row => row.m_RewardEndDate)];

    /// <summary>
    /// Rests on the order of the enum: a state put between these two counts as in progress too.
    /// </summary>
    public static bool IsProcessSeasonEventState(SeasonEventState state) => state is >= SeasonEventState.EVENT_PROGRESS and <= SeasonEventState.RANKREWARD_ING;

    public void Clear()
    {
        ProgressSeasonEventDic.Clear();
        m_SeasonEventDataOrderList = null;
        m_SeasonBingoNumberDictionary.Clear();
    }

    public void ChangeSeasonEvent(SeasonEventInfo info, bool fireAction)
    {
        if (!IsProcessSeasonEventState(info.seasonEventState))
        {
            // Remove is false for an unknown season, so a repeated end notice tells listeners
            // nothing.
            if (ProgressSeasonEventDic.Remove(info.eventIndex) && fireAction)
                OnRemoveSeasonEventState.DoEach(info.eventIndex);
            return;
        }

        // A known season keeps its object, so whoever holds it sees the new phase.
        if (!ProgressSeasonEventDic.TryGetValue(info.eventIndex, out var season))
            ProgressSeasonEventDic.Add(info.eventIndex, season = new(info));
        season.m_SeasonEventState = info.seasonEventState;
        // Also fires when the phase is the same as before.
        if (fireAction)
            OnChangeeSeasonEventState.DoEach(season);
    }

    public SeasonEventServerData? GetSeasonEventServerData(int seasonEventIndex) => ProgressSeasonEventDic.GetValueOrDefault(seasonEventIndex);

    /// <summary>
    /// First by reward end in the whole table, whether that season is over, running or still to
    /// come.
    /// </summary>
    public SeasonEventData? GetFirstSeasonEventData() => InOrder.FirstOrDefault();

    /// <summary>The season whose rewards are being handed out.</summary>
    public SeasonEventData? GetPrevSeasonDataByCurrentTIme() => Now is var now
        ? InOrder.FindLast(row => row.m_EventEndDate < now && row.m_RewardStartDate <= now && now <= row.m_RewardEndDate)
        : null;

    /// <summary>
    /// Sorted by reward end, not by start: among the seasons still to begin, the one whose rewards
    /// end first is taken. Null when none is to come.
    /// </summary>
    public SeasonEventData? GetNextSeasonDataByCurrentTIme() => Now is var now ? InOrder.Find(row => row.m_EventStartDate > now) : null;

    /// <summary>
    /// The phase must be exactly EVENT_PROGRESS. Later states up to RANKREWARD_ING keep the season
    /// listed, but its dungeon closed.
    /// </summary>
    public bool CanJoinSeasonEventDungeon(int seasonEventIndex) =>
        Table.GetDataFromPool(seasonEventIndex) is not null && GetSeasonEventServerData(seasonEventIndex) is { m_SeasonEventState: SeasonEventState.EVENT_PROGRESS };

    public bool HasRewardBingo()
    {
        foreach (var season in ProgressSeasonEventDic.Values)
        {
            // The phase is checked only here; the overload with an index answers for a season in
            // any phase.
            if (season.m_SeasonEventState == SeasonEventState.EVENT_PROGRESS && HasRewardBingo(season.m_EventIndex))
                return true;
        }
        return false;
    }

    /// <summary>A goal of the season's board is reached, and its reward waits.</summary>
    public bool HasRewardBingo(int seasonIndex)
    {
        // False as well while the server has not yet sent a board for the season.
        if (Table.GetDataFromPool(seasonIndex) is null || GetServerBingoData(seasonIndex) is not { } bingo)
            return false;

        foreach (var slot in EventBingoDataTable.instance.GetDataFromPool(seasonIndex, bingo.m_BingoNo) ?? [])
        {
            // Only Done counts, as a Completed goal has been paid out. Slots that are Completed
            // and Done give true, a board of nothing but Completed ones false.
            if (slot is not null && AchieveManager.instance.GetAchieveData(slot.AchieveIndex) is { State: AchieveState.Done })
                return true;
        }
        return false;
    }

    public ServerBingoData? GetServerBingoData(int seasonIndex) => m_SeasonBingoNumberDictionary.GetValueOrDefault(seasonIndex);

    public void Recv_SC_CharacterBingo(SC_CharacterBingo notice)
    {
        var season = notice.seasonEventIndex;
        if (!m_SeasonBingoNumberDictionary.TryGetValue(season, out var bingo))
            m_SeasonBingoNumberDictionary.Add(season, bingo = new());
        bingo.Init(season, notice.curBingoBoardNo, notice.reSetTime);
        // Comes before the announcement, so listeners that draw the new board find the old board's
        // effect flags already cleared.
        IfChangeBingoNumberClearBingoEffectSlotPlay(season, notice.curBingoBoardNo);
        OnBingoNoUpdate.DoEach(bingo);
    }

    /// <summary>Shows the reward that was just taken, once the board's effects have ended.</summary>
    public void ShowBingoReward(AchieveDataBlock.Handle achiveRecord)
    {
        // If the screen is closed, shows no bingo board or has no effect running, the reward opens
        // at once.
        if (PacketFlow.TryGetScreen<UI_SeasonEventMain>(out var screen)
            && screen.GetSeaonEventGamePrefab(SeasonEventType.BINGO) is UI_SeasonEventGame_Bingo board && board.AnyProgressBingoEffectTimer())
        {
            board.OnBingoEffectTimerEnd.Add(Open);
            void Open()
            {
                // Takes itself off first; otherwise the same reward would open again each time
                // effects end.
                board.OnBingoEffectTimerEnd.Remove(Open);
                OpenBingoReward(achiveRecord);
            }
        }
        else
        {
            OpenBingoReward(achiveRecord);
        }
    }

    public void OpenBingoReward(AchieveDataBlock.Handle achiveRecord) => UI_AchieveReward.Show(achiveRecord, isOmake: false);

    /// <summary>
    /// Character 7, season 3 and slot 2 give "CharacterNumber7,Season:3,BingoSlot:2". This text is
    /// the saved key, so a change to it loses the flags already stored.
    /// </summary>
    public string GetBingoEffectSlotPlayKey(int seasonEventIndex, int slotNo) =>
        $"CharacterNumber{CharacterManager.instance.SelectedCharacterNumber.Value},Season:{seasonEventIndex},BingoSlot:{slotNo}";

    public void SaveBingoEffectSlotPlay(int seasonEventIndex, int slotNo, bool play) => Preferences.Set(GetBingoEffectSlotPlayKey(seasonEventIndex, slotNo), play ? 1 : 0);

    /// <summary>
    /// A slot never saved reads as 0, which means not played.
    /// </summary>
    public bool LoadBingoEffectSlotPlay(int seasonEventIndex, int slotNo) => Preferences.Get(GetBingoEffectSlotPlayKey(seasonEventIndex, slotNo), 0) == 1;

    public void IfChangeBingoNumberClearBingoEffectSlotPlay(int seasonEventIndex, int bingoNo)
    {
        var key = $"CharacterNumber{CharacterManager.instance.SelectedCharacterNumber.Value},LastSeasonEventBingoNo:{seasonEventIndex}";
        // Saved 4 and now 5: all slots are cleared and 5 is saved. The same board sent again keeps
        // its flags. With nothing saved the number reads as 0, so a first board other than 0
        // clears them too.
        if (Preferences.Get(key, 0) != bingoNo)
        {
            // Max is the bound and not a slot.
            for (var slot = (int)BingoSlotType.Slot1; slot < (int)BingoSlotType.Max; slot++)
                SaveBingoEffectSlotPlay(seasonEventIndex, slot, play: false);
        }
        // Saved after the clearing, so if that is cut short the next notice does it again.
        Preferences.Set(key, bingoNo);
    }

    /// <summary>The character's board in a season.</summary>
    public sealed class ServerBingoData
    {
        public int m_SeasonEventIndex { get; private set; }
        public int m_BingoNo { get; private set; }

        /// <summary>From then on the player may ask for another board.</summary>
        public DateTime m_CanResetBingoTime { get; private set; }

        public void Init(int season, int board, int lastReset)
        {
            (m_SeasonEventIndex, m_BingoNo) = (season, board);
            // Without the config row the wait is 0 minutes, and another board may be asked for
            // right from the last reset.
            var term = CommonConfigDataTable.instance.GetItemFromPool(CommonConfigData.Keys.BingoRefreshTermMinute)?.IntValue ?? 0;
            // A term of 60 gives one hour after the last reset.
            m_CanResetBingoTime = UtilCode.EpochToDateTime(lastReset).AddMinutes(term);
        }
    }
}
