using Engine;

/// <summary>Finds the number of a sound by its key's hash, and by the whole key where another one has the same hash.</summary>
public sealed class AudioKeyOffsetDictionary
{
    private string[]? m_Keys;
    private int[]? m_Values;
    [NotKept] private Dictionary<int, int>? m_Offset;
    [NotKept] private Dictionary<string, int>? m_CollisionFallbackOffset;

    /// <summary>What the asset is to hold.</summary>
    public void AddRange(string[] keys, int[] values) => (m_Keys, m_Values) = (keys, values);

    public bool TryGetValue(AudioKey key, out int offset)
    {
        offset = -1;
        if (m_Offset is null || string.IsNullOrEmpty(key.Key))
            return false;
        if (m_CollisionFallbackOffset!.TryGetValue(key.Key, out offset) || m_Offset.TryGetValue(key.Hash, out offset))
            return true;

        offset = -1;
        return false;
    }

    public void Clear() => m_Offset?.Clear();

    /// <summary>Hashes differ from run to run, so they are worked out after loading.</summary>
    internal void BuildMaps()
    {
        if (m_Keys is not null && m_Values is not null)
        {
            (m_Offset, m_CollisionFallbackOffset) = (new(m_Keys.Length), []);
            for (var i = 0; i < m_Keys.Length; i++)
            {
                if (!m_Offset.TryAdd(new AudioKey(m_Keys[i]).Hash, m_Values[i]))
                    m_CollisionFallbackOffset[m_Keys[i]] = m_Values[i];
            }
        }
        (m_Keys, m_Values) = (null, null);
    }
}
