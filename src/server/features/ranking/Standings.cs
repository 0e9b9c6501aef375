namespace Server;

/// <summary>One ranking: the scores of its period, and the places as they were last worked out.</summary>
internal sealed class Standings : IDated
{
    /// <summary>By the number of the character or guild.</summary>
    public Dictionary<long, Score> Scores { get; } = [];
    public List<Place> Places { get; } = [];
    public Dictionary<long, Place> LastPlaces { get; } = [];

    /// <summary>The period that the scores belong to.</summary>
    public int Period { get; set; }

    /// <summary>In seconds since 1970.</summary>
    public int NextRefresh { get; set; }

    public void KeepTo(ServerClock clock) => NextRefresh = clock.Past(NextRefresh);
}

/// <param name="Since">Who reached an equal score first stands before the others.</param>
internal sealed record Score(E_REALM Realm, long Points, int Since);

/// <summary>A place in the ranking of one realm.</summary>
/// <param name="Number">Of the character or guild.</param>
internal sealed record Place(E_REALM Realm, uint Rank, long Number, long Score);

/// <summary>A period of a ranking is over. Characters are rewarded already; whoever ranks others rewards them by <see cref="Rankings.Owe"/>.</summary>
internal sealed record RankingSettled(E_RANK_INDEX Ranking, IReadOnlyList<Place> Places)
{
    public int CountOf(E_REALM realm) => Places.Count(place => place.Realm == realm);
}
