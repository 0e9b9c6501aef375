namespace Share;

/// <summary>For tables whose key is an action.</summary>
public sealed class CONTENTS_ACTION_Comparer : IEqualityComparer<CONTENTS_ACTION>
{
    public static readonly CONTENTS_ACTION_Comparer Comparer = new();

    public bool Equals(CONTENTS_ACTION x, CONTENTS_ACTION y) => x == y;

    public int GetHashCode(CONTENTS_ACTION obj) => (int)obj;
}
