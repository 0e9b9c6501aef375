using static E_RANK_INDEX;

namespace Server;

/// <summary>
/// Keeps the scores of all rankings, works out the places and settles each period once, when somebody next looks or the day begins.
/// A feature feeds its ranking by <see cref="Add(Character, E_RANK_INDEX, long)"/> or <see cref="Set(Character, E_RANK_INDEX, long)"/>,
/// and reads it by <see cref="PlacesOf"/>. What a ranking is says its row in TBL_RANK.
/// </summary>
internal sealed partial class Rankings : Feature
{
    private const int DaysInWeek = 7;

    private readonly Dictionary<E_RANK_INDEX, Func<Character, long>> practice = [];

    /// <summary>Adds to the score of this period.</summary>
    public void Add(Character character, E_RANK_INDEX ranking, long points) => Add(ranking, character.Realm, character.Number, points);

    /// <summary>Replaces the score.</summary>
    public void Set(Character character, E_RANK_INDEX ranking, long score) => Set(ranking, character.Realm, character.Number, score);

    /// <summary>For rankings of guilds: the number is the guild's.</summary>
    public void Add(E_RANK_INDEX ranking, E_REALM realm, long number, long points) =>
        Set(ranking, realm, number, (Open(ranking).Scores.GetValueOrDefault(number)?.Points ?? 0) + points);

    /// <inheritdoc cref="Add(E_RANK_INDEX, E_REALM, long, long)"/>
    public void Set(E_RANK_INDEX ranking, E_REALM realm, long number, long score) => Set(Open(ranking), realm, number, score);

    /// <summary>Takes the character or guild out of the ranking.</summary>
    public void Remove(E_RANK_INDEX ranking, long number) => Open(ranking).Scores.Remove(number);

    public long ScoreOf(E_RANK_INDEX ranking, long number) => Open(ranking).Scores.GetValueOrDefault(number)?.Points ?? 0;

    /// <summary>The ranking of a realm, or of all guilds, best first, as it was last worked out.</summary>
    public List<Place> PlacesOf(E_RANK_INDEX ranking, E_REALM realm) => Refresh(ranking).Places.FindAll(place => place.Realm == ListOf(ranking, realm));

    /// <summary>Null for who is not ranked yet.</summary>
    public Place? PlaceOf(E_RANK_INDEX ranking, long number) => Refresh(ranking).Places.Find(place => place.Number == number);

    /// <summary>Where the character stood before the places were last worked out, or the guild when the last period ended.</summary>
    public Place? LastPlaceOf(E_RANK_INDEX ranking, long number) => Refresh(ranking).LastPlaces.GetValueOrDefault(number);

    /// <summary>Lets the residents have a score in a ranking too, which grows to this by the end of the period.</summary>
    public void LetResidentsPlay(E_RANK_INDEX ranking, Func<Character, long> scoreOf) => practice.Add(ranking, scoreOf);

    /// <param name="most">What the best of them may have at the end of a week. Each week, and in each ranking, it is somebody else.</param>
    public void LetResidentsPlay(E_RANK_INDEX ranking, long most) =>
        LetResidentsPlay(ranking, resident => Residents.Effort(resident, most, (int)ranking + World.State<Standings>((int)ranking).Period));

    /// <summary>Ends the period now: for rankings that an event ends, not the calendar.</summary>
    public void Settle(E_RANK_INDEX ranking) => Settle(ranking, World.State<Standings>((int)ranking));

    /// <summary>Begins an event's ranking, whose last places have stood until now.</summary>
    public void Begin(E_RANK_INDEX ranking)
    {
        var standings = World.State<Standings>((int)ranking);
        standings.Scores.Clear();
        standings.Places.Clear();
        standings.LastPlaces.Clear();
        standings.NextRefresh = 0;
    }

    /// <summary>When the running period ends, in seconds since 1970.</summary>
    public int EndOf(E_RANK_INDEX ranking) => RowOf(ranking) is { } row ? ServerClock.ToEpoch(Clock.StartOf(FirstDayOf(row, PeriodOf(row) + 1))) : 0;

    /// <summary>What somebody does counts from the start, but he has no place before he can see the rankings.</summary>
    private bool IsNewcomer(Character character) => World.Get<ContentLimits>().IsLocked(character, E_CONTENT_TYPE.RANKING) && !Residents.Includes(World, character);

    private static bool IsOfGuilds(E_RANK_INDEX ranking) => ranking is > NORMAL_GUILD_NONE and < WEEKLY_GUILD_MAX;

    /// <summary>Each realm ranks its characters; the guilds of both stand in one list.</summary>
    private static E_REALM ListOf(E_RANK_INDEX ranking, E_REALM realm) => IsOfGuilds(ranking) ? E_REALM.NONE : realm;

    private RankData? RowOf(E_RANK_INDEX ranking) => Tables.Find<RankData>((int)ranking);

    private int PeriodOf(RankData row) => row.GetRankType() switch
    {
        RankDataBase.Types.Daily => Clock.Day,
        RankDataBase.Types.Weekly => (Clock.Day - WeekdayOffset(row)) / DaysInWeek,
        _ => 0,
    };

    private static int FirstDayOf(RankData row, int period) => row.GetRankType() switch
    {
        RankDataBase.Types.Daily => period,
        RankDataBase.Types.Weekly => period * DaysInWeek + WeekdayOffset(row),
        _ => 0,
    };

    // Day 0 was a Monday, and a week may begin on any day.
    private static int WeekdayOffset(RankData row) => (row.AdjustDayOfWeek + DaysInWeek - 1) % DaysInWeek;

    /// <summary>The scores of the running period; those of the last one are settled first.</summary>
    private Standings Open(E_RANK_INDEX ranking)
    {
        var standings = World.State<Standings>((int)ranking);
        if (RowOf(ranking) is not { } row || PeriodOf(row) is var period && period == standings.Period)
            return standings;

        if (standings.Period != 0)
            Settle(ranking, standings);
        standings.Period = period;
        return standings;
    }

    private void Settle(E_RANK_INDEX ranking, Standings standings)
    {
        var row = RowOf(ranking)!;
        Practise(ranking, standings, partOfPeriod: 1);

        // Who plays over midnight counts with what he has by then.
        foreach (var character in World.Players.Select(static player => player.Selected).OfType<Character>())
        {
            foreach (var property in PropertiesOf(character).Where(property => property.Ranking == ranking))
                Set(standings, character.Realm, character.Number, property.Score);
        }
        WorkOut(ranking, standings);
        if (IsOfGuilds(ranking))
            KeepPlaces(standings);
        var settled = new RankingSettled(ranking, [.. standings.Places]);
        var date = Clock.StartOf(row.GetRankType() == RankDataBase.Types.Event ? Clock.Day : FirstDayOf(row, standings.Period + 1));
        if (IsReset(row, Clock.StartOf(FirstDayOf(row, standings.Period)), date))
        {
            standings.Scores.Clear();
            standings.Places.Clear();
            standings.NextRefresh = 0;
        }

        foreach (var place in settled.Places.Where(_ => row.IsRewardActive))
        {
            if (World.Accounts.FindCharacter(place.Number) is { } character)
                Owe(character, ranking, place.Rank, settled.CountOf(place.Realm), date);
        }
        World.Raise(settled);
    }

    private void Set(Standings standings, E_REALM realm, long number, long score)
    {
        if (standings.Scores.GetValueOrDefault(number)?.Points != score)
            standings.Scores[number] = new Score(realm, score, Clock.Epoch);
    }

    private static bool IsReset(RankData row, DateTime begin, DateTime end) => row.DataResetType switch
    {
        RankDataBase.ResetTypes.Weekly => true,
        RankDataBase.ResetTypes.Monthly => begin.Month != end.Month,
        _ => false,
    };

    private Standings Refresh(E_RANK_INDEX ranking)
    {
        var standings = Open(ranking);
        if (Clock.Epoch < standings.NextRefresh)
        {
            // The list of the guilds, beside which a guild reads its own place, always has the newest scores.
            if (IsOfGuilds(ranking))
                WorkOut(ranking, standings);
            return standings;
        }

        Practise(ranking, standings, PartOver(ranking));
        foreach (var player in World.Players.Where(player => player.Selected is not null))
            Measure(player.Character);
        standings.NextRefresh = Clock.Epoch + (RowOf(ranking)?.RefreshTerm ?? Tables.Find<RankTotalData>((int)ranking)?.RefreshTerm ?? 0) * 60;
        WorkOut(ranking, standings);
        return standings;
    }

    private void WorkOut(E_RANK_INDEX ranking, Standings standings)
    {
        var isOfGuilds = IsOfGuilds(ranking);
        if (!isOfGuilds)
            KeepPlaces(standings);
        foreach (var number in standings.Scores.Keys.Where(number => isOfGuilds ? World.Get<Guilds>().Find(number) is null : World.Accounts.FindCharacter(number) is null).ToList())
            standings.Scores.Remove(number);

        standings.Places.Clear();
        var isLowBest = RowOf(ranking)?.RankOrderType == RankDataBase.OrderTypes.Ascend;
        // Characters who have done nothing yet have no place.
        var ranked = standings.Scores.Where(pair => isOfGuilds || (pair.Value.Points != 0 && !IsNewcomer(World.Accounts.FindCharacter(pair.Key)!)));
        foreach (var list in ranked.GroupBy(pair => ListOf(ranking, pair.Value.Realm)))
        {
            var ordered = list.OrderBy(pair => isLowBest ? pair.Value.Points : -pair.Value.Points).ThenBy(pair => pair.Value.Since).ThenBy(pair => pair.Key);
            standings.Places.AddRange(ordered.Select((pair, index) => new Place(list.Key, (uint)index + 1, pair.Key, pair.Value.Points)));
        }
    }

    private static void KeepPlaces(Standings standings)
    {
        standings.LastPlaces.Clear();
        foreach (var place in standings.Places)
            standings.LastPlaces.Add(place.Number, place);
    }

    private double PartOver(E_RANK_INDEX ranking)
    {
        if (RowOf(ranking) is not { } row || row.GetRankType() != RankDataBase.Types.Weekly)
            return 1;
        return (Clock.Now - Clock.StartOf(FirstDayOf(row, PeriodOf(row)))) / TimeSpan.FromDays(DaysInWeek);
    }

    private void Practise(E_RANK_INDEX ranking, Standings standings, double partOfPeriod)
    {
        if (practice.GetValueOrDefault(ranking) is not { } scoreOf)
            return;
        foreach (var resident in World.Get<Residents>().All)
            standings.Scores[resident.Number] = new Score(resident.Realm, (long)(scoreOf(resident) * partOfPeriod), Clock.Epoch);
    }
}
