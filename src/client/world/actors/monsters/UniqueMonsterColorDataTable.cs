/*
 * Maps a unique type to its glow colour and rim values. LoadPool has to run first; until then each
 * lookup gives the white default.
 */
using Engine;

/// <summary>The glow of a unique monster.</summary>
public sealed record UniqueMonsterColorData(int Index, byte colorR, byte colorG, byte colorB, float RimPower = 2, float RimExponential = 2)
{
    /// <summary>
    /// Scales 0–255 to 0–1 at full opacity: (255, 150, 0) becomes about (1, 0.59, 0).
    /// </summary>
    public Color Color => new(colorR / 255f, colorG / 255f, colorB / 255f, 1);
}

/// <summary>Its rows are fixed; there is no file.</summary>
public sealed class UniqueMonsterColorDataTable : Singleton<UniqueMonsterColorDataTable>, ITable
{
    private readonly UniqueMonsterColorData m_DefaultValue = new(-1, 255, 255, 255);
    private readonly Dictionary<int, UniqueMonsterColorData> m_Items = [];

    public void LoadPool() => m_Items[1] = new(1, 255, 150, 0);

    public UniqueMonsterColorData GetItemFromPool(int uniqueType) => m_Items.GetValueOrDefault(uniqueType, m_DefaultValue);
}
