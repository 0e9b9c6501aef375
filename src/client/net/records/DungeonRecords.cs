public partial struct TowerPlayerData : ISerializer<TowerPlayerData>
{
    public ulong charNo;
    public string charNick;
    public int attackDamageAmount;
    public int attackedDamageAmount;
    public int healAmount;
    public int deathCount;
    public long score;
}

/// <summary>A floor of one attribute's tower.</summary>
public partial struct TowerFloor : ISerializer<TowerFloor>, IEquatable<TowerFloor>
{
    public E_ATTRIBUTE_OPTION_TYPE type;
    public int floor;

    public readonly bool Equals(TowerFloor other) => type == other.type && floor == other.floor;

    public override readonly bool Equals(object? obj) => obj is TowerFloor other && Equals(other);

    public override readonly int GetHashCode() => (int)type ^ floor;

    public static bool operator ==(TowerFloor a, TowerFloor b) => a.Equals(b);

    public static bool operator !=(TowerFloor a, TowerFloor b) => !a.Equals(b);
}

/// <summary>The stars gathered in a group of dungeons, and the rewards taken for them.</summary>
public partial struct AccrueRewardCounter : ISerializer<AccrueRewardCounter>
{
    public int receipt;
    public int sumOfStars;
    public int groupIndex;
}

/// <summary>What each entry into a weekday dungeon costs; later entries cost more.</summary>
public partial struct WeekdayDungeonEntryRule : ISerializer<WeekdayDungeonEntryRule>
{
    public Price[] todayEntryPrices;
    public Price[] otherDaysEntryPrices;

    /// <summary>The price of the next entry; none when no ticket is left.</summary>
    public readonly Price? GetPrice(bool isToday, int remainTicket)
    {
        var prices = isToday ? todayEntryPrices : otherDaysEntryPrices;
        var next = prices.Length - remainTicket;
        return next >= 0 && next < prices.Length ? prices[next] : null;
    }
}
