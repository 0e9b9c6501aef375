namespace Brask.DataTypes;

/// <summary>What is loaded first; the last member is their number.</summary>
public enum LOAD_PRIORITY
{
    IMMEDIATELY = 0,
    UI = 1,
    CHARACTER = 2,
    SOUND = 3,
    EFFECT = 4,
    MAX_COUNT = 5,
}

public class LOAD_PRIORITY_Comparer : IEqualityComparer<LOAD_PRIORITY>
{
    public static readonly LOAD_PRIORITY_Comparer Comparer = new();

    public bool Equals(LOAD_PRIORITY x, LOAD_PRIORITY y) => x == y;

    public int GetHashCode(LOAD_PRIORITY obj) => (int)obj;
}
