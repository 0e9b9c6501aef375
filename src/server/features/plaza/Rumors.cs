/*
 * Holds the best count of the day for each rumour and realm, and shows a day's records on the
 * following one. Count adds a deed to the character's RumorTally and replaces the realm's record
 * when it is beaten. The change of day happens inside OpenRecords, at its first call on a new day,
 * so the records must be reached through it. Send gives a player the rumours of his own realm
 * only.
 */
namespace Server;

/// <summary>Keeps each realm's records of the day, and tells them as rumours on the next.</summary>
internal sealed class Rumors : Feature
{
    private ILookup<CONTENTS_ACTION, PlazaYesterdayNewsData> RowsByAction =>
        field ??= Tables.Rows<PlazaYesterdayNewsData>().Where(row => row.isActive != 0).ToLookup(row => row.goalAction);

    protected override void Register()
    {
        WhenInGame(Send);
        When<DayBegan>(_ => SendToAll());
        When<Acted>(Count);

        // Today's records so far become the rumours.
        Cheat(E_CHEAT_TYPE.PLAZA_YESTERDAY_RUMOR, (_, _) =>
        {
            var records = OpenRecords();
            // A copy, so that records set later today do not show up among the rumours.
            records.Yesterday = [.. records.Today];
            SendToAll();
            return true;
        });
    }

    private DailyRecords OpenRecords()
    {
        var records = World.State<DailyRecords>();
        if (records.Day == Clock.Day)
            return records;
        // Only records of the day directly before count as yesterday's. If Day is 10 and it is now
        // 12, they are too old and the residents fill everything.
        var yesterday = records.Day == Clock.Day - 1 ? records.Today : [];
        // UnionBy keeps the first entry for a key, so players' records win and a resident appears
        // only where a pair of rumour and realm has none.
        records.Yesterday = [.. yesterday.UnionBy(Seeds(), static record => (record.rumorIndex, record.subject.realm))];
        (records.Today, records.Day) = ([], Clock.Day);
        return records;
    }

    /// <summary>The residents', where no player has done a thing. The values stand in the order of the rumour table.</summary>
    private List<PlazaRumorEntry> Seeds() =>
    [
        .. from champion in PlazaSubjects.Champions(Tables)
           from seed in Tables.Rows<PlazaYesterdayNewsData>().Zip(Tables.Config(Keys.PlazaSeedRumors).IntArrayValue)
           select new PlazaRumorEntry { rumorIndex = seed.First.Index, value = seed.Second, subject = champion },
    ];

    private void SendToAll() => World.Players.FindAll(player => player.Selected is not null).ForEach(Send);

    private void Send(Player player) =>
        player.Send(new SC_PlazaRumorList { rumors = [.. OpenRecords().Yesterday.Where(rumor => rumor.subject.realm == player.Character.Realm)] });

    private void Count(Acted acted)
    {
        if (!RowsByAction.Contains(acted.Action) || World.PlayerOf(acted.Character) is null)
            return;

        // OpenRecords comes before the counting, so the first deed of a day closes the old records
        // and goes into the new ones.
        var (tally, today) = (acted.Character.State<RumorTally>(), OpenRecords().Today);
        if (tally.Day != Clock.Day)
            (tally.Day, tally.Counts) = (Clock.Day, []);

        foreach (var row in RowsByAction[acted.Action].Where(row => acted.CountsFor(row.goalAction, [row.goalRef])))
        {
            var count = tally.Counts[row.Index] = row.goalAction.Count(tally.Counts.GetValueOrDefault(row.Index), acted.Amount);
            Predicate<PlazaRumorEntry> isRival = record => record.rumorIndex == row.Index && record.subject.realm == acted.Character.Realm;
            // A record must be beaten, not equalled: 40 against 40 leaves the earlier holder, 41
            // takes his place.
            if (count <= today.Find(isRival).value)
                continue;
            // The old record goes first, which leaves one for each rumour and realm.
            today.RemoveAll(isRival);
            today.Add(new() { rumorIndex = row.Index, value = count, subject = PlazaSubjects.Of(acted.Character) });
        }
    }

    private sealed class DailyRecords : DayCounts
    {
        public List<PlazaRumorEntry> Today { get; set; } = [];
        public List<PlazaRumorEntry> Yesterday { get; set; } = [];
    }

    private sealed class RumorTally : DayCounts
    {
        public Dictionary<int, long> Counts { get; set; } = [];
    }
}
