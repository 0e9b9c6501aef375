public sealed partial class UI_SpecialDungeon_Daily
{
    /// <summary>What the server has told, and what the player has chosen. Days count from Monday.</summary>
    public sealed class UIData(SC_WeekDayDungeonInfo weekDayDungeonInfo)
    {
        /// <summary>The dungeons of the chosen day that are not hidden.</summary>
        public List<WeekDayDungeonRuleData> openedMapList { get; private set; } = [];

        /// <summary>0 for none.</summary>
        public int selectedSceneID { get; set; }

        public int dayOfWeek => Weekdays.ToIndex(weekDayDungeonInfo.dayOfWeek);

        public int selectOfWeek { get; set; } = Weekdays.ToIndex(weekDayDungeonInfo.dayOfWeek);

        public bool IsToday => selectOfWeek == dayOfWeek;

        public WeekDayDungeonRuleData? SelectedRule => WeekDayDungeonRuleDataTable.instance.Get(selectedSceneID);

        /// <summary>With the tickets of now: more are sold on the same screen.</summary>
        public TicketSyncInfo Ticket
        {
            get
            {
                var told = IsToday ? weekDayDungeonInfo.todayTicket : weekDayDungeonInfo.otherDaysTicket;
                return told with { tickets = DungeonAccess.Tickets.GetCount(told.ticketType) };
            }
        }

        public E_EVENT_TYPE DiscountEvent => IsToday ? E_EVENT_TYPE.WEEKDAY_DUNGEON_TODAY_COST : E_EVENT_TYPE.WEEKDAY_DUNGEON_OTHER_DAYS_COST;

        /// <summary>By the entries already made; null without a ticket, or when the list has no such price.</summary>
        public Price? NextPrice
        {
            get
            {
                var prices = IsToday ? weekDayDungeonInfo.entryRule.todayEntryPrices : weekDayDungeonInfo.entryRule.otherDaysEntryPrices;
                var used = Math.Max(0, Ticket.capacity - Ticket.tickets);
                return Ticket.tickets > 0 && used < prices.Length ? prices[used] : null;
            }
        }

        public static UIData Create(SC_WeekDayDungeonInfo packet)
        {
            var data = new UIData(packet);
            data.SearchOpenedMapList();
            return data;
        }

        public static bool IsUnlocked(WeekDayDungeonRuleData rule) => QuestManager.instance.IsCompletedMainQuestGroup(rule.GetQuestGroupCondition(DungeonAccess.Realm));

        public static bool CanClearFirstWave(WeekDayDungeonRuleData rule) =>
            WeekDayDungeonWaveDataTable.instance.GetDifficulty(rule.Difficulty) is [var first, ..] && DungeonAccess.Character is { } character
            && character.TotalAttack >= first.PowerMax && character.TotalDefence >= first.DefMax;

        public int Discounted(Price price) => UserDataStorage.InGameEventInfo.Value.GetPrice(DiscountEvent, price.price);

        public void SearchOpenedMapList()
        {
            var limits = UserDataStorage.ContentLimitInfo.Value;
            openedMapList =
                [.. WeekDayDungeonRuleDataTable.instance.GetDay(selectOfWeek).Where((_, index) => !limits.IsContentContainsHideParam(E_CONTENT_TYPE.WEEKDAY_DUNGEON, index + 1))];
            selectedSceneID = GetLastDiffity(openedMapList);
        }

        /// <summary>The hardest dungeon that the character outclasses, else the first that it may enter, else the first.</summary>
        private static int GetLastDiffity(List<WeekDayDungeonRuleData> rules)
        {
            var open = rules.Where((rule, index) => rules.Take(index).All(earlier => earlier.Difficulty <= rule.Difficulty) && IsUnlocked(rule)).ToList();
            return (open.FindLast(CanClearFirstWave) ?? open.FirstOrDefault() ?? rules.FirstOrDefault())?.MapIndex ?? 0;
        }
    }
}
