/*
 * Gives the game one shared access point to the class and level rows, delegating the searches to a
 * CharacterStatusDataBlock that LoadPool installs and ClearList drops. A missing class or level
 * yields a null handle, an empty list or level 1.
 */
using Engine;

/// <summary>The base stats and skills of each class at each level.</summary>
public sealed class CharacterStatusDataTable : Singleton<CharacterStatusDataTable>, ITable
{
    public static readonly CharacterStatusDataBlock.ReadOnlyList EmptySharedCharacterStatusDataList = new(null, 0, 0);

    /// <summary>
    /// Stands in when nothing is loaded, so lookups need no null check: its empty columns make each
    /// search miss.
    /// </summary>
    private static readonly CharacterStatusDataBlock NoRows = new();

    private CharacterStatusDataBlock m_DataBlock = NoRows;

    public void LoadPool() => m_DataBlock = CharacterStatusDataBlock.Load() is var block && block.Exists() ? block : NoRows;

    public void LoadPoolCSV() => LoadPool();

    public void ClearList() => m_DataBlock = NoRows;

    public CharacterStatusDataBlock.Handle GetItem(int characterIndex, int level) =>
        m_DataBlock.FindByCharacterIndexAndLevel(characterIndex, level);

    public CharacterStatusDataBlock.Handle GetItem_MaxLevel(int characterIndex) => m_DataBlock.FindMaxLevelDataInCharacterIndex(characterIndex);

    public CharacterStatusDataBlock.ReadOnlyList GetItems(int characterIndex) =>
        m_DataBlock.TryGetList(characterIndex, out var list) ? list! : EmptySharedCharacterStatusDataList;

    /// <summary>The level at which a slot opens; 1 for one that never does.</summary>
    public int GetItem_SpecializeOpenSlotLevel(SpecializeActiveType type, int characterIndex, int slotIndex)
    {
        if (m_DataBlock.GetSpecializeSkillSlotCountArrayOf(type) is not { } counts || !m_DataBlock.TryGetRange(characterIndex, out var begin, out var count))
            return 1;

        // Takes the first row of the class whose count is exactly slotIndex + 1. With counts 0, 1,
        // 1, 2 on levels 1 to 4, slot 0 opens at level 2 and slot 1 at level 4.
        var row = System.Array.IndexOf(counts, slotIndex + 1, begin, count);
        return row >= 0 ? m_DataBlock.Level[row] : 1;
    }
}
