/*
 * Holds the class and level table as parallel arrays, in which one row number addresses the same
 * row in each column. Build sorts the rows, fills the columns and then notes where each class
 * begins, and the lookups depend on that order because they use binary search. TryGetRange turns a
 * class into a run of rows, and the searches by level, for the highest level and for a list start
 * from that run. Results are handed out as Handle values, which hold a row number and the block
 * and read the columns on demand.
 */
using Brask.DataBlock.Generic;
using Brask.DataBlock.Generic.Collections;
using Engine;

/// <summary>The rows of <see cref="CharacterStatusData"/> as columns, ordered by class and level.</summary>
public sealed class CharacterStatusDataBlock : DataBlockBase<CharacterStatusData>, IHandleProvider<CharacterStatusDataBlock.Handle>
{
    public bool IsPreplay;

    /// <summary>Where the rows of each class begin, and last the row count.</summary>
    public int[] m_IndexOffsetEnds = [];

    /// <summary>
    /// Ascending over the whole table, with one equal entry for each level of a class, which is
    /// what lets TryGetRange search it.
    /// </summary>
    public int[] Index = [];
    /// <summary>
    /// Ascending only inside the run of one class, for example 1, 2, 3, 1, 2 for two classes. A
    /// binary search must therefore be limited to a run from TryGetRange.
    /// </summary>
    public int[] Level = [];
    public int[] StatusAttack = [];
    public int[] StatusDefence = [];
    public int[] StatusHP = [];
    public int[] StatusHPRegen = [];
    public int[] StatusCriticalRate = [];
    public int[] StatusAccuracyRate = [];
    public int[] StatusEvasionRate = [];
    public int[] StatusMovingSpeed = [];
    public int[] SpellPoint = [];
    public int[] Skill01 = [];
    public int[] Skill02 = [];
    public int[] Skill03 = [];
    public int[] Skill04 = [];
    public int[] Skill05 = [];
    public int[] Skill06 = [];
    public int[] Skill07 = [];
    public int[] Skill08 = [];
    public int[] Skill09 = [];
    public int[] Skill10 = [];
    public int[] Skill11 = [];
    public int[] Skill12 = [];
    public int[] Skill13 = [];
    public int[] Skill14 = [];
    public int[] Skill15 = [];
    public int[] Skill16 = [];
    public int[] Skill17 = [];
    public int[] Skill18 = [];
    public int[] Skill19 = [];
    public int[] Skill20 = [];
    public int[] SkillPassive01 = [];
    public int[] SkillPassive02 = [];
    public int[] SkillPassive03 = [];
    public int[] SkillPassive04 = [];
    public int[] SkillPassive05 = [];
    public int[] SkillPassive06 = [];
    public int[] SkillPassive07 = [];
    public int[] SkillPassive08 = [];
    public int[] SkillPassive09 = [];
    public int[] SkillPassive10 = [];
    public int[] SkillPassive11 = [];
    /// <summary>
    /// This and the next two columns are handed out whole by GetSpecializeSkillSlotCountArrayOf and
    /// are indexed by table row, not by level.
    /// </summary>
    public int[] SpecializeActiveSkillSlotCount = [];
    public int[] SpecializePassiveSkillSlotCount = [];
    public int[] SpecializeChainSkillSlotCount = [];
    public int[] SpecializeSkillPoint = [];

    /// <summary>
    /// Can return null, which CharacterStatusDataTable replaces with an empty block.
    /// </summary>
    public static CharacterStatusDataBlock? Load() => LoadBlock<CharacterStatusDataBlock>();

    /// <summary>
    /// Takes the rows in any order. Until it or a load has filled the arrays they are empty, and
    /// each lookup reports nothing found.
    /// </summary>
    public override void Build(List<CharacterStatusData> rows)
    {
        // The order by class and then by level must be in place before the columns are filled,
        // since the searches and the highest level lookup rest on it.
        FillColumns([.. rows.OrderBy(row => row.Index).ThenBy(row => row.Level)]);
        // Reads the Index column just filled, so it must come second. A row starts a class when
        // its index differs from the one before: 1, 1, 1, 4, 4 gives 0, 3, 5, where the closing 5
        // lets the last class be measured like the others. Without rows the result is a single 0.
        m_IndexOffsetEnds = [.. Enumerable.Range(0, Index.Length).Where(row => row == 0 || Index[row] != Index[row - 1]), Index.Length];
    }

    /// <summary>
    /// The cast to uint turns a negative number into a very large one, so one comparison rejects
    /// both ends. That lets callers pass the negative result of a failed binary search straight in
    /// and get the null handle.
    /// </summary>
    public Handle GetOffsetHandle(int offsetIndex) => (uint)offsetIndex < (uint)Index.Length ? new(offsetIndex, this) : default;

    /// <summary>
    /// The null handle has offset 0, which is also the first row, so it has to be told apart here
    /// and given as -1.
    /// </summary>
    public int GetOffsetIndex(Handle handle) => handle.IsNull ? -1 : handle.Offset;

    /// <summary>
    /// Counts rows, one for each class and level, not classes.
    /// </summary>
    public int GetHandleCount() => Index.Length;

    /// <summary>
    /// Needs the exact level and doesn't fall back to the nearest. The search covers only the
    /// class's run but returns a row number of the whole table; a miss is negative and becomes the
    /// null handle.
    /// </summary>
    public Handle FindByCharacterIndexAndLevel(int characterIndex, int level) =>
        TryGetRange(characterIndex, out var begin, out var count) ? GetOffsetHandle(System.Array.BinarySearch(Level, begin, count, level)) : default;

    /// <summary>
    /// Levels ascend within the run, so its last row has the highest: a run beginning at 3 with 2
    /// rows gives row 4.
    /// </summary>
    public Handle FindMaxLevelDataInCharacterIndex(int characterIndex) =>
        TryGetRange(characterIndex, out var begin, out var count) ? GetOffsetHandle(begin + count - 1) : default;

    /// <summary>
    /// For an unknown class it returns false with begin -1 and count 0. When it returns true, count
    /// is at least 1.
    /// </summary>
    public bool TryGetRange(int characterIndex, out int begin, out int count)
    {
        (begin, count) = (-1, 0);
        // The class's index repeats, so this may land on any of its rows, not necessarily the
        // first.
        var row = System.Array.BinarySearch(Index, characterIndex);
        if (row < 0)
            return false;

        // Finds the run that holds the row. With starts 0, 3, 5, row 3 is found at position 1,
        // while row 4 is missing and gives the complement of 2, the next larger start, so stepping
        // back one also gives 1. Both yield begin 3 and count 2. The row is below the closing row
        // count, so run + 1 stays within the array.
        var found = System.Array.BinarySearch(m_IndexOffsetEnds, row);
        var run = found >= 0 ? found : ~found - 1;
        begin = m_IndexOffsetEnds[run];
        count = m_IndexOffsetEnds[run + 1] - begin;
        return true;
    }

    /// <summary>
    /// Gives null and false for an unknown class, so a list from here is never empty.
    /// </summary>
    public bool TryGetList(int characterIndex, out ReadOnlyList? list)
    {
        list = TryGetRange(characterIndex, out var begin, out var count) ? new(this, begin, count) : null;
        return list is not null;
    }

    /// <summary>
    /// Returns the block's own column, not a copy, so callers must not write to it and should stay
    /// within the range of one class. Other types give null.
    /// </summary>
    public int[]? GetSpecializeSkillSlotCountArrayOf(SpecializeActiveType type) => type switch
    {
        SpecializeActiveType.ActiveSkill => SpecializeActiveSkillSlotCount,
        SpecializeActiveType.PassiveSkill => SpecializePassiveSkillSlotCount,
        SpecializeActiveType.ChainSkill => SpecializeChainSkillSlotCount,
        _ => null,
    };

    /// <summary>
    /// The block may be null only so that an empty list can exist without one.
    /// </summary>
    public sealed class ReadOnlyList(CharacterStatusDataBlock? block, int offset, int count) : SerialRangeList<Handle>(block, offset, count);

    /// <summary>One row. The default value stands for none.</summary>
    public struct Handle(int offset, CharacterStatusDataBlock dataBlock) : IBaseStatus
    {
        /// <summary>
        /// Says nothing about validity by itself, as the default 0 is also a real row.
        /// </summary>
        private int m_Offset = offset;
        private CharacterStatusDataBlock? m_DataBlock = dataBlock;

        public readonly int Offset => m_Offset;
        /// <summary>
        /// Decided by the block alone, for the reason that offset 0 is ambiguous.
        /// </summary>
        public readonly bool IsNull => !m_DataBlock.Exists();
        public readonly bool IsNotNull => m_DataBlock.Exists();

        /// <summary>
        /// This and the getters below read the block on each call and don't check for null, so test
        /// IsNull first: on the default handle they throw.
        /// </summary>
        public readonly int Index => m_DataBlock!.Index[m_Offset];
        public readonly int Level => m_DataBlock!.Level[m_Offset];
        public readonly int StatusAttack => m_DataBlock!.StatusAttack[m_Offset];
        public readonly int StatusDefence => m_DataBlock!.StatusDefence[m_Offset];
        public readonly int StatusHP => m_DataBlock!.StatusHP[m_Offset];
        public readonly int StatusHPRegen => m_DataBlock!.StatusHPRegen[m_Offset];
        public readonly int StatusCriticalRate => m_DataBlock!.StatusCriticalRate[m_Offset];
        public readonly int StatusAccuracyRate => m_DataBlock!.StatusAccuracyRate[m_Offset];
        public readonly int StatusEvasionRate => m_DataBlock!.StatusEvasionRate[m_Offset];
        public readonly int StatusMovingSpeed => m_DataBlock!.StatusMovingSpeed[m_Offset];
        public readonly int SpellPoint => m_DataBlock!.SpellPoint[m_Offset];
        public readonly int Skill01 => m_DataBlock!.Skill01[m_Offset];
        public readonly int Skill02 => m_DataBlock!.Skill02[m_Offset];
        public readonly int Skill03 => m_DataBlock!.Skill03[m_Offset];
        public readonly int Skill04 => m_DataBlock!.Skill04[m_Offset];
        public readonly int Skill05 => m_DataBlock!.Skill05[m_Offset];
        public readonly int Skill06 => m_DataBlock!.Skill06[m_Offset];
        public readonly int Skill07 => m_DataBlock!.Skill07[m_Offset];
        public readonly int Skill08 => m_DataBlock!.Skill08[m_Offset];
        public readonly int Skill09 => m_DataBlock!.Skill09[m_Offset];
        public readonly int Skill10 => m_DataBlock!.Skill10[m_Offset];
        public readonly int Skill11 => m_DataBlock!.Skill11[m_Offset];
        public readonly int Skill12 => m_DataBlock!.Skill12[m_Offset];
        public readonly int Skill13 => m_DataBlock!.Skill13[m_Offset];
        public readonly int Skill14 => m_DataBlock!.Skill14[m_Offset];
        public readonly int Skill15 => m_DataBlock!.Skill15[m_Offset];
        public readonly int Skill16 => m_DataBlock!.Skill16[m_Offset];
        public readonly int Skill17 => m_DataBlock!.Skill17[m_Offset];
        public readonly int Skill18 => m_DataBlock!.Skill18[m_Offset];
        public readonly int Skill19 => m_DataBlock!.Skill19[m_Offset];
        public readonly int Skill20 => m_DataBlock!.Skill20[m_Offset];
        public readonly int SkillPassive01 => m_DataBlock!.SkillPassive01[m_Offset];
        public readonly int SkillPassive02 => m_DataBlock!.SkillPassive02[m_Offset];
        public readonly int SkillPassive03 => m_DataBlock!.SkillPassive03[m_Offset];
        public readonly int SkillPassive04 => m_DataBlock!.SkillPassive04[m_Offset];
        public readonly int SkillPassive05 => m_DataBlock!.SkillPassive05[m_Offset];
        public readonly int SkillPassive06 => m_DataBlock!.SkillPassive06[m_Offset];
        public readonly int SkillPassive07 => m_DataBlock!.SkillPassive07[m_Offset];
        public readonly int SkillPassive08 => m_DataBlock!.SkillPassive08[m_Offset];
        public readonly int SkillPassive09 => m_DataBlock!.SkillPassive09[m_Offset];
        public readonly int SkillPassive10 => m_DataBlock!.SkillPassive10[m_Offset];
        public readonly int SkillPassive11 => m_DataBlock!.SkillPassive11[m_Offset];
        public readonly int SpecializeActiveSkillSlotCount => m_DataBlock!.SpecializeActiveSkillSlotCount[m_Offset];
        public readonly int SpecializePassiveSkillSlotCount => m_DataBlock!.SpecializePassiveSkillSlotCount[m_Offset];
        public readonly int SpecializeChainSkillSlotCount => m_DataBlock!.SpecializeChainSkillSlotCount[m_Offset];
        public readonly int SpecializeSkillPoint => m_DataBlock!.SpecializeSkillPoint[m_Offset];

        /// <summary>
        /// Clears only the variable it is called on. Other copies of the handle keep their row.
        /// </summary>
        public void Nullify() => this = default;

        /// <inheritdoc cref="CharacterStatusData.GetSkillIndex"/>
        public readonly int GetSkillIndex(int skillLevel) => NumberedColumns.Pick(skillLevel - 1,
            Skill01, Skill02, Skill03, Skill04, Skill05, Skill06, Skill07, Skill08, Skill09, Skill10, Skill11, Skill12, Skill13, Skill14,
            Skill15, Skill16, Skill17, Skill18, Skill19, Skill20);

        /// <summary>Counted from 1; 0 for none.</summary>
        public readonly int GetPassiveSkillIndex(int passiveSkillLevel) => GetSkillPassive(passiveSkillLevel - 1);

        /// <summary>Counted from 0; 0 for none.</summary>
        public readonly int GetSkillPassive(int index) => NumberedColumns.Pick(index,
            SkillPassive01, SkillPassive02, SkillPassive03, SkillPassive04, SkillPassive05, SkillPassive06, SkillPassive07, SkillPassive08,
            SkillPassive09, SkillPassive10, SkillPassive11);
    }
}
