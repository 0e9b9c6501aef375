/// <summary>What a member has done in the fight against the boss of the hall.</summary>
public sealed class RaidRankingData
{
    /// <summary>
    /// Decides the player's place among equal values in Sort.
    /// </summary>
    public bool IsMe { get; init; }
    public string Name { get; init; } = "";

    /// <summary>His class.</summary>
    public int CharacterIndex { get; init; }
    public int Score { get; init; }
    public int AttackDamageAmount { get; init; }
    public int AttackedDamageAmount { get; init; }
    public int HealAmount { get; init; }
    public int DeathCount { get; init; }

    /// <summary>From 1.</summary>
    public int Ranking { get; set; }
}

/// <summary>All who fought the boss, in the order that was asked for last.</summary>
public sealed class RaidRankingDataCollection : IDataSource
{
    /// <summary>
    /// Each sort puts a new list here instead of reordering the old one, so a loop that is already
    /// running goes on over the former order.
    /// </summary>
    private List<RaidRankingData> m_rows = [];

    public int GetTotalCount() => m_rows.Count;

    /// <summary>
    /// An index below 0 or past the end gives null instead of an exception, so a view may ask for a
    /// row that has just gone.
    /// </summary>
    public object? GetData(int index) => m_rows.ElementAtOrDefault(index);

    /// <summary>
    /// Lets callers use foreach on the collection directly. Clear and Fill change the list in
    /// place, so calling them inside such a loop makes its next step throw.
    /// </summary>
    public List<RaidRankingData>.Enumerator GetEnumerator() => m_rows.GetEnumerator();

    public void Clear() => m_rows.Clear();

    /// <summary>Whoever is no member any more is left out.</summary>
    public void Fill(GuildHallRaidPlayerData[] players)
    {
        // Rows are rebuilt in the order of the array, with Ranking still 0. Call one of the SortBy
        // methods afterwards, since only they number the rows.
        m_rows.Clear();
        foreach (var player in players)
        {
            if (UserDataStorage.GuildInfo.Value.GetInfo((long)player.charNo) is not { } member)
                continue;
            m_rows.Add(new()
            {
                IsMe = member.charNo == UserDataStorage.AccountInfo.Value.SelectedCharacterNumber,
                Name = member.char_nick,
                CharacterIndex = member.charIndex,
                Score = player.score,
                AttackDamageAmount = player.attackDamageAmount,
                AttackedDamageAmount = player.attackedDamageAmount,
                HealAmount = player.healAmount,
                DeathCount = player.deathCount,
            });
        }
    }

    public void SortByScore() => Sort(static row => row.Score, isMeFirst: true);

    public void SortByAttackDamage() => Sort(static row => row.AttackDamageAmount, isMeFirst: true);

    public void SortByHeal() => Sort(static row => row.HealAmount, isMeFirst: true);

    /// <summary>
    /// Damage taken is also ranked from the highest down, but here the player stands behind those
    /// with the same amount.
    /// </summary>
    public void SortByAttackedDamage() => Sort(static row => row.AttackedDamageAmount, isMeFirst: false);

    /// <param name="isMeFirst">Where the player stands among equals.</param>
    private void Sort(Func<RaidRankingData, int> value, bool isMeFirst)
    {
        // True sorts before false when descending, so rows whose IsMe equals isMeFirst lead among
        // equals. With 70, 50 and the player's 50, the player becomes second if isMeFirst is true
        // and third if it is false. Equal values still get different ranks.
        m_rows = [.. m_rows.OrderByDescending(value).ThenByDescending(row => row.IsMe == isMeFirst)];
        foreach (var (index, row) in m_rows.Index())
            row.Ranking = index + 1;
    }
}
