public struct TowerPlayerData : ISerializer<TowerPlayerData>
{
    public ulong charNo;
    public string charNick;
    public int attackDamageAmount;
    public int attackedDamageAmount;
    public int healAmount;
    public int deathCount;
    public long score;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref charNick);
        se.Serialize(ref attackDamageAmount);
        se.Serialize(ref attackedDamageAmount);
        se.Serialize(ref healAmount);
        se.Serialize(ref deathCount);
        se.Serialize(ref score);
    }
}

/// <summary>A floor of one attribute's tower.</summary>
public struct TowerFloor : ISerializer<TowerFloor>, IEquatable<TowerFloor>
{
    public E_ATTRIBUTE_OPTION_TYPE type;
    public int floor;

    public void Serialize(Serializer se)
    {
        PackHelper.Serialize(se, ref type);
        se.Serialize(ref floor);
    }

    public readonly bool Equals(TowerFloor other) => type == other.type && floor == other.floor;

    public override readonly bool Equals(object? obj) => obj is TowerFloor other && Equals(other);

    public override readonly int GetHashCode() => (int)type ^ floor;

    public static bool operator ==(TowerFloor a, TowerFloor b) => a.Equals(b);

    public static bool operator !=(TowerFloor a, TowerFloor b) => !a.Equals(b);
}

/// <summary>The stars gathered in a group of dungeons, and the rewards taken for them.</summary>
public struct AccrueRewardCounter : ISerializer<AccrueRewardCounter>
{
    public int receipt;
    public int sumOfStars;
    public int groupIndex;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref receipt);
        se.Serialize(ref sumOfStars);
        se.Serialize(ref groupIndex);
    }
}

/// <summary>What each entry into a weekday dungeon costs; later entries cost more.</summary>
public struct WeekdayDungeonEntryRule : ISerializer<WeekdayDungeonEntryRule>
{
    public Price[] todayEntryPrices;
    public Price[] otherDaysEntryPrices;

    public void Serialize(Serializer se)
    {
        se.SerializeVector(ref todayEntryPrices);
        se.SerializeVector(ref otherDaysEntryPrices);
    }

    /// <summary>The price of the next entry; none when no ticket is left.</summary>
    public readonly Price? GetPrice(bool isToday, int remainTicket)
    {
        var prices = isToday ? todayEntryPrices : otherDaysEntryPrices;
        var next = prices.Length - remainTicket;
        return next >= 0 && next < prices.Length ? prices[next] : null;
    }
}
