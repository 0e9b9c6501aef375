/*
 * Holds the quest steps as parallel columns, in which one row offset picks the same step
 * everywhere, and hands out small handles that read a cell when asked. Build fills the columns
 * from raw rows, then indexes the offsets by quest index and by quest group, and files zone events
 * by zone key. A lookup goes from quest index through the offset table to a handle, whose
 * properties lead back into the columns. LoadPool must run before the QuestDataTable lookups can
 * find anything, since they forward to the block it puts in place. An offset has meaning only in
 * the block that gave it.
 */
using System.Collections;
using Engine;
using IntList = SerializableMultiArray<int>.Collection;

/// <summary>
/// Needs no quest index, because it is reached through the offset of its own step.
/// </summary>
public record struct ProgressEventData(QuestProgressEventType EventType, List<string> EventParameters);

/// <summary>
/// Carries the quest index because events are filed by zone, where steps of several quests can
/// meet.
/// </summary>
public record struct MoveQuestZoneEventData(int QuestIndex, QuestProgressEventType EventType, List<string> EventParameters);

/// <summary>All quest steps, one array a column.</summary>
public sealed class QuestDataBlock : DataTableBase, IBuiltFrom<QuestRawData>
{
    public const string ASSET_NAME = nameof(QuestDataBlock);

    /// <summary>
    /// From quest index to row offset, the position shared by all columns.
    /// </summary>
    public OffsetTable m_OffsetTable = new();
    public int[] QuestIndex = [];
    public int[] RefQuestGroupIndex = [];
    public string[] QuestDesc = [];
    public int[] RefMapIndex = [];
    public QUEST_TARGET[] TargetType = [];
    public int[] TargetCount = [];
    public int[] AcceptEventTalkIndex = [];
    public int[] AskEventTalkIndex = [];
    public int[] CompleteEventTalkIndex = [];
    public IntSerializableMultiArray RefAreaIndexList = new();
    public IntSerializableMultiArray RefZoneIndexList = new();
    public IntSerializableMultiArray RefTargetIndexList = new();
    public SerializableMultiArray<ProgressEventData> ProgressEventDataList = new();
    /// <summary>
    /// From quest group to the offsets of its steps, in the order in which Build met the rows.
    /// </summary>
    public SerializableMultiDictionary<int, int> QuestGroupQuestsOffsetDictionary = new();
    public SerializableMultiDictionary<int, MoveQuestZoneEventData> MoveQuestZoneEventDataDictionary = new();

    public static QuestDataBlock? Load() => LoadBlock<QuestDataBlock>();

    /// <summary>Names a zone among those of all maps.</summary>
    public static int ZoneKey(int map, int zone) => map * SceneManager.SERVER_SCENEID_BASE_NUMBER + zone;

    /// <summary>
    /// If quest 1001 is the third row, the offset is 2 and the handle reads element 2 of each
    /// column. On a miss the handle is the default one, so check the result before reading from it.
    /// </summary>
    public bool TryGetValue(int index, out Handle handle)
    {
        var found = m_OffsetTable.TryGetValue(index, out var offset);
        handle = found ? new Handle(offset, this) : default;
        return found;
    }

    /// <summary>In step order, in a new array.</summary>
    public Handle[]? GetQuestGroupQuests(int questGroupIndex) =>
        QuestGroupQuestsOffsetDictionary.TryGetValue(questGroupIndex, out var offsets) ? [.. offsets.Select(offset => new Handle(offset, this))] : null;

    /// <summary>
    /// Null when no step has an event under that key.
    /// </summary>
    public List<MoveQuestZoneEventData>? GetZoneEventData(int zoneKey) => MoveQuestZoneEventDataDictionary.TryGetValue(zoneKey, out var events) ? events : null;

    public RangeCollection GetAllRange() => new(0, QuestIndex.Length);

    public RangeHandle GetRangeHandle() => new(this);

    /// <summary>
    /// Expects a fresh block: the arrays are replaced, but the offset table and both dictionaries
    /// are only added to. Each column is taken from the same list in the same order, which keeps
    /// the offsets aligned.
    /// </summary>
    public void Build(List<QuestRawData> rows)
    {
        QuestIndex = [.. rows.Select(row => row.QuestIndex)];
        RefQuestGroupIndex = [.. rows.Select(row => row.RefQuestGroupIndex)];
        QuestDesc = [.. rows.Select(row => row.QuestDesc)];
        RefMapIndex = [.. rows.Select(row => row.RefMapIndex)];
        TargetType = [.. rows.Select(row => row.TargetType)];
        TargetCount = [.. rows.Select(row => row.TargetCount)];
        AcceptEventTalkIndex = [.. rows.Select(row => row.AcceptEventTalkIndex)];
        AskEventTalkIndex = [.. rows.Select(row => row.AskEventTalkIndex)];
        CompleteEventTalkIndex = [.. rows.Select(row => row.CompleteEventTalkIndex)];
        RefAreaIndexList.SetValues(rows.ConvertAll(row => row.Areas));
        RefZoneIndexList.SetValues(rows.ConvertAll(row => row.Zones));
        RefTargetIndexList.SetValues(rows.ConvertAll(row => row.Targets));
        // A row without progress events still gets an empty list; leaving it out would shift the
        // lists of all later rows.
        ProgressEventDataList.SetValues(rows.ConvertAll(
            row => row.Events(QuestEventTrigger.Progress).Select(slot => new ProgressEventData(slot.Type, slot.Parameters)).ToList()));
        // Rows of groups 5, 5 and 6 get offsets 0, 1 and 2, so group 5 lists 0 and 1, and group 6
        // lists 2.
        foreach (var (offset, row) in rows.Index())
        {
            m_OffsetTable.Add(row.QuestIndex, offset);
            // Relies on the indexer to supply a list for a group not met before.
            QuestGroupQuestsOffsetDictionary[row.RefQuestGroupIndex].Add(offset);
            foreach (var (zoneKey, type, parameters) in row.Events(QuestEventTrigger.EnterZone))
                MoveQuestZoneEventDataDictionary[zoneKey].Add(new(row.QuestIndex, type, parameters));
        }
    }

    public sealed class OffsetTable : SerializableDictionary<int, int>;

    /// <summary>One step. The default value stands for none, and none of its columns may be read.</summary>
    public struct Handle(int offset, QuestDataBlock dataBlock)
    {
        private readonly int m_Offset = offset;
        private readonly QuestDataBlock? m_DataBlock = dataBlock;
        /// <summary>
        /// Filled on the first read of QuestDesc, and kept in this copy of the struct alone.
        /// </summary>
        private string? NounConvertedQuestDesc;

        /// <summary>
        /// Judged by the block and not by the offset, since offset 0 is a real row.
        /// </summary>
        public readonly bool IsNull => !m_DataBlock.Exists();
        public readonly bool IsNotNull => m_DataBlock.Exists();

        public readonly int QuestIndex => Block.QuestIndex[m_Offset];
        public readonly int RefQuestGroupIndex => Block.RefQuestGroupIndex[m_Offset];
        public readonly int RefMapIndex => Block.RefMapIndex[m_Offset];
        public readonly QUEST_TARGET TargetType => Block.TargetType[m_Offset];
        public readonly int TargetCount => Block.TargetCount[m_Offset];
        public readonly int AcceptEventTalkIndex => Block.AcceptEventTalkIndex[m_Offset];
        public readonly int AskEventTalkIndex => Block.AskEventTalkIndex[m_Offset];
        public readonly int CompleteEventTalkIndex => Block.CompleteEventTalkIndex[m_Offset];
        public readonly IntList RefAreaIndexList => Block.RefAreaIndexList.Get(m_Offset);
        public readonly IntList RefZoneIndexList => Block.RefZoneIndexList.Get(m_Offset);
        public readonly IntList RefTargetIndexList => Block.RefTargetIndexList.Get(m_Offset);
        public readonly SerializableMultiArray<ProgressEventData>.Collection ProgressEventData => Block.ProgressEventDataList.Get(m_Offset);
        /// <summary>
        /// The events of the whole block, not just this step's; compare their QuestIndex to pick
        /// out one quest.
        /// </summary>
        public readonly SerializableMultiDictionary<int, MoveQuestZoneEventData> ZoneEventData => Block.MoveQuestZoneEventDataDictionary;

        /// <summary>
        /// Not readonly, as it stores the converted text in the handle. Called on a temporary copy,
        /// it converts anew each time.
        /// </summary>
        public string QuestDesc => NounConvertedQuestDesc ??= NounSubstitutionUtil.instance.Do(Block.QuestDesc[m_Offset]).text;

        /// <summary>0 for a step without targets.</summary>
        public readonly int FirstTarget => RefTargetIndexList is { Count: > 0 } targets ? targets[0] : 0;

        private readonly QuestDataBlock Block => m_DataBlock!;

        public void Clear() => this = default;
    }

    /// <summary>Whole columns, for reading many rows without handles.</summary>
    public readonly struct RangeHandle(QuestDataBlock dataBlock)
    {
        private readonly QuestDataBlock m_DataBlock = dataBlock;

        /// <summary>
        /// The block's own array, indexed by the offsets that RangeCollection yields; writing to it
        /// changes the table.
        /// </summary>
        public int[] QuestIndex => m_DataBlock.QuestIndex;
    }

    /// <summary>The row offsets from a minimum up to, but without, a maximum.</summary>
    public sealed class RangeCollection(int min, int max) : IEnumerable<int>
    {
        private int m_Min = min, m_Max = max;

        public void Initialize(int min, int max) => (m_Min, m_Max) = (min, max);

        public void Clear() => Initialize(0, 0);

        public IEnumerator<int> GetEnumerator()
        {
            // The end is read again at each step, so calling Initialize or Clear during a loop
            // affects that loop.
            for (var offset = m_Min; offset < m_Max; offset++)
                yield return offset;
        }

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    /// <summary>Chosen rows, in the order of their listed offsets.</summary>
    public sealed class Collection : IEnumerable<Handle>
    {
        private QuestDataBlock? m_DataBlock;

        public List<int> Offset { get; } = [];

        public void Initialize(QuestDataBlock block) => m_DataBlock = block;

        public void Clear()
        {
            Offset.Clear();
            m_DataBlock = null;
        }

        /// <summary>
        /// Call Initialize first, or the handles come out without a block. They are made one by one
        /// as the loop advances.
        /// </summary>
        public IEnumerator<Handle> GetEnumerator() => Offset.Select(offset => new Handle(offset, m_DataBlock!)).GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}

public sealed class QuestDataTable : Singleton<QuestDataTable>, ITable
{
    /// <summary>
    /// Starts as an empty block, so lookups before loading find nothing instead of meeting null.
    /// </summary>
    private QuestDataBlock m_QuestDataBlock = new();

    public void LoadPool()
    {
        using var stopwatch = new StopwatchLogger("QuestDataBlock.Load()");
        // When nothing could be loaded, the block already in place stays.
        if (QuestDataBlock.Load() is var block && block.Exists())
            m_QuestDataBlock = block;
    }

    public QuestDataBlock.Handle Get(int index) => TryGetValue(index, out var handle) ? handle : default;

    public bool TryGetValue(int index, out QuestDataBlock.Handle handle) => m_QuestDataBlock.TryGetValue(index, out handle);

    /// <summary>
    /// Use the two together: the range yields offsets into the arrays of the handle, and both come
    /// from the same block.
    /// </summary>
    public void GetAll(out QuestDataBlock.RangeCollection range, out QuestDataBlock.RangeHandle rangeHandle) =>
        (range, rangeHandle) = (m_QuestDataBlock.GetAllRange(), m_QuestDataBlock.GetRangeHandle());

    public QuestDataBlock.Handle[]? GetQuestGroupQuests(int questGroupIndex) => m_QuestDataBlock.GetQuestGroupQuests(questGroupIndex);

    /// <summary>
    /// Builds the whole handle array just to count it, so keep the result when looping. An unknown
    /// group counts 0.
    /// </summary>
    public int GetQuestGroupQuestCount(int questGroupIndex) => GetQuestGroupQuests(questGroupIndex)?.Length ?? 0;

    public List<MoveQuestZoneEventData>? GetZoneEventData(int zoneKey) => m_QuestDataBlock.GetZoneEventData(zoneKey);
}
