/// <summary>
/// Random numbers that the game server can repeat: whoever starts from the same seed and draws in the same order gets
/// the same damage.
/// </summary>
public sealed class SyncRandom(int seed)
{
    private const int MaxRandomValue = 0x7FFF;

    private int _seed = seed;

    public void SetSeed(int seed) => _seed = seed;

    /// <summary>The state after the last draw, from which another generator can go on.</summary>
    public int GetSeed() => _seed;

    public int GetMaxRandomValue() => MaxRandomValue;

    public int Random()
    {
        _seed = unchecked(_seed * 214013 + 2531011);
        return (_seed >> 16) & MaxRandomValue;
    }

    /// <summary>A number from the minimum up to, but not including, the maximum.</summary>
    public int RandomRange(int minValue, int maxValue)
    {
        if (minValue >= maxValue)
            return minValue;
        return unchecked(minValue + Random() % (maxValue - minValue));
    }

    /// <summary>A number from the minimum to the maximum, both included.</summary>
    public double RandomRange(double minValue, double maxValue)
    {
        if (minValue >= maxValue)
            return minValue;
        return (maxValue - minValue) * (Random() / (double)MaxRandomValue) + minValue;
    }
}
